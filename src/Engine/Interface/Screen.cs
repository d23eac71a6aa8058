namespace Engine;

/// <summary>The game's screen: always 1080 × 1920 units, y up from the lower left corner, whatever the window measures.</summary>
public static class Screen
{
    public const float Width = 1080;
    public const float Height = 1920;

    const float LeastRenderScale = 0.1f;

    /// <summary>In seconds. By then a page has faded in.</summary>
    const float LongestFade = 0.25f;

    public static Vector2 Size => new(Width, Height);

    /// <summary>The part that no notch or rounded corner hides: on a desktop all of it.</summary>
    public static SKRect SafeArea => new(0, 0, Width, Height);

    /// <summary>Limits the drawing rate on weak machines. The update rate is unaffected.</summary>
    public static int PicturesPerSecond
    {
        get => Runtime.Current.Screen.PicturesPerSecond;
        set => Runtime.Current.Screen.PicturesPerSecond = Math.Max(1, value);
    }

    /// <summary>The part of the window's resolution in which art is painted, up to 1. Less blurs the picture, but takes less time and memory.</summary>
    public static float RenderScale
    {
        get => Runtime.Current.Screen.RenderScale;
        set
        {
            Runtime.Current.Screen.RenderScale = Math.Clamp(value, LeastRenderScale, 1);
            Redraw();
        }
    }

    /// <summary>Rasterises art on worker threads ahead of time, so that showing it doesn't stall a frame.</summary>
    public static void PaintSoon(params IEnumerable<Art> pieces) => Runtime.Current.Screen.Expected.UnionWith(pieces.Select(static piece => (piece, 1f)));

    /// <summary>Like <see cref="PaintSoon"/>, for art that will show at about twice its size.</summary>
    public static void PaintLargeSoon(Art piece) => Runtime.Current.Screen.Expected.Add((piece, 2));

    /// <summary>
    /// For a page that starts to slide or fade in: the window leaves it out and pauses its tweens until its art is painted, so that it
    /// enters whole and stalls no frame. What it will cover must stay on the screen meanwhile.
    /// </summary>
    public static void ShowWhenPainted(SceneObject page) => Runtime.Current.Screen.Waiting.Add(page);

    /// <param name="covering">Called when the page has faded in, to hide what it covers. Hidden earlier, that would leave a plain ground to fade over.</param>
    public static void ShowWhenPainted(SceneObject page, Action covering)
    {
        ShowWhenPainted(page);
        if (Runtime.Current.Screen.Waiting.Holds(page))
            Tweens.Later(page, LongestFade, covering).Unscaled().UntilHidden();
        else
            covering();
    }

    /// <summary>Requests a redraw; needed only for changes that the engine can't detect.</summary>
    public static void Redraw() => Runtime.Current.Screen.NeedsDrawing = true;
}
