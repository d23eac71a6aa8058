namespace Engine;

/// <summary>
/// Where the game's screen lies in the window, in pixels: its largest 9:16 part,
/// in the middle of a wide window and at the bottom of a tall one.
/// </summary>
readonly record struct ScreenPlace(int Left, int Top, float Scale)
{
    public static ScreenPlace In(SKSizeI window)
    {
        var scale = Math.Min(window.Width / Screen.Width, window.Height / Screen.Height);
        var left = (window.Width - Screen.Width * scale) / 2;
        var top = window.Height - Screen.Height * scale;
        return new((int)MathF.Round(left), (int)MathF.Round(top), scale);
    }

    /// <summary>A pixel of the window as a point of the game's screen; beside the screen it lies outside of it.</summary>
    public Vector2 ToScreen(float x, float y) => new((x - Left) / Scale, Screen.Height - (y - Top) / Scale);

    /// <summary>An area of the game's screen (y up) in pixels of the window.</summary>
    public SKRect ToWindow(SKRect area) => new(
        Left + area.Left * Scale, Top + (Screen.Height - area.Bottom) * Scale,
        Left + area.Right * Scale, Top + (Screen.Height - area.Top) * Scale);

    /// <summary>
    /// An area around the game's screen that covers the window, in units of the screen, y down from its upper left corner. The screen is in its middle.
    /// </summary>
    public SKRect Around(SKSizeI window) =>
        SKRect.Create(-Left / Scale, -Top / Scale, window.Width / Scale, (window.Height + Top) / Scale);
}
