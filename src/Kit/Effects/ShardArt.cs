/*
 * Picks one of the fixed contours by Form, strokes a dark edge and fills over its inner half.
 */
namespace UiKit;

/// <summary>A fragment in one of a few shapes.</summary>
public sealed record ShardArt(SKColor Color, int Form) : Art
{
    /// <summary>
    /// Form is an index into this array, so Paint throws outside 0 to 3. Coordinates stay within
    /// the 56 by 50 of Size.
    /// </summary>
    static readonly string[] forms = ["M4 10 L40 0 L54 22 L20 46 Z", "M0 16 L56 4 L50 18 L8 30 Z", "M12 0 L46 14 L36 50 L4 34 Z", "M0 40 L22 0 L44 34 Z"];

    /// <summary>One of each shape.</summary>
    public static ShardArt[] All(SKColor color) => [.. forms.Select((_, form) => new ShardArt(color, form))];

    public override SKSize Size => new(56, 50);

    public override SKRect Bounds => Grown(4);

    public override void Paint(SKCanvas canvas)
    {
        using var splinter = Contour.Of(forms[Form]);
        canvas.Outline(splinter, 4, Color.Dark(0.35f));
        canvas.Fill(splinter, Brush.Down(Color.Light(0.6f), Color, Color.Dark(0.15f)));
    }
}
