namespace Engine;

/// <summary>
/// Where the game's screen lies in the window, in pixels: its largest 9:16 part, in the middle of a wide window and at the bottom of a tall
/// one. The edges beside which the window goes on lie between two pixels, or pictures would end there half transparent. For that
/// the screen is up to two pixels larger, which the window cuts off.
/// </summary>
readonly record struct ScreenPlace(int Left, int Top, float Scale)
{
    public static ScreenPlace In(SKSizeI window)
    {
        var width = (int)MathF.Ceiling(window.Height * Screen.Width / Screen.Height);
        if (width <= window.Width)
            return new((window.Width - width + 1) / 2, 0, width / Screen.Width);

        var height = (int)MathF.Ceiling(window.Width * Screen.Height / Screen.Width);
        return new(0, window.Height - height, height / Screen.Height);
    }

    /// <summary>A pixel of the window as a point of the game's screen; beside the screen it lies outside of it.</summary>
    public Vector2 ToScreen(float x, float y) => new((x - Left) / Scale, Screen.Height - (y - Top) / Scale);

    /// <summary>An area of the game's screen (y up) in pixels of the window.</summary>
    public SKRect ToWindow(SKRect area) => new(
        Left + area.Left * Scale, Top + (Screen.Height - area.Bottom) * Scale,
        Left + area.Right * Scale, Top + (Screen.Height - area.Top) * Scale);

    /// <summary>
    /// The smallest area that covers the window and has the game's screen in its middle, in units of the screen, y down from its upper left corner.
    /// </summary>
    public SKRect Around => SKRect.Inflate(SKRect.Create(Screen.Width, Screen.Height), Left / Scale, Top / Scale);
}
