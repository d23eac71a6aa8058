namespace Engine;

/// <summary>The game's screen: always 1080 × 1920 units, y up from the lower left corner, whatever the window measures.</summary>
public static class Screen
{
    public const float Width = 1080;
    public const float Height = 1920;

    public static Vector2 Size => new(Width, Height);

    /// <summary>The part that no notch or rounded corner hides: on a desktop all of it.</summary>
    public static SKRect SafeArea => new(0, 0, Width, Height);

    /// <summary>How many pictures a second are drawn at most, to spare weak machines. The game's frames keep their pace.</summary>
    public static int PicturesPerSecond
    {
        get => Runtime.Current.Screen.PicturesPerSecond;
        set => Runtime.Current.Screen.PicturesPerSecond = Math.Max(1, value);
    }

    /// <summary>Lets the other cores paint what will show soon: play would stutter if a large piece had to be painted as it appears.</summary>
    public static void PaintSoon(params IEnumerable<Art> pieces) => Runtime.Current.Screen.Expected.UnionWith(pieces.Select(static piece => (piece, 1f)));

    /// <summary>The same for a piece that will show at about twice its size.</summary>
    public static void PaintLargeSoon(Art piece) => Runtime.Current.Screen.Expected.Add((piece, 2));

    /// <summary>Asks for a new picture; needed only where something draws what the layer can't see changing.</summary>
    public static void Redraw() => Runtime.Current.Screen.NeedsDrawing = true;
}
