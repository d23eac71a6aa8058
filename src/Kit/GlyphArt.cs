/*
 * Turns a Glyph into path data on a 100-unit grid and strokes it at the wanted length. Paint
 * scales the canvas, has PaintOutline lay down the optional outline and its extrusion, then
 * strokes the glyph itself on top. Booster and OnButton only preset the colours and thicknesses.
 */
namespace UiKit;

/// <summary>Icons drawn as strokes with round caps.</summary>
public enum Glyph { Close, Check, Plus, Back, Next, Menu, Info, Undo, Reverse, Shuffle, Restart }

/// <summary>A stroked glyph. Thicknesses are measured on a 100-unit grid.</summary>
public sealed record GlyphArt(Glyph Glyph, float Length, SKColor Color, float Thickness = 14) : Art
{
    /// <summary>If set, the stroke is a vertical gradient from <see cref="Color"/> to this colour.</summary>
    public SKColor? LowerColor { get; init; }

    /// <summary>
    /// Null leaves out the extrusion too, though OutlineWidth and Depth still enlarge Bounds.
    /// </summary>
    public SKColor? Outline { get; init; }

    /// <summary>In canvas units.</summary>
    public float OutlineWidth { get; init; } = 3;

    /// <summary>How far the outline is extruded downwards, in canvas units.</summary>
    public float Depth { get; init; } = 2;

    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(OutlineWidth + 0.1f * Length, below: Depth);

    /// <summary>The blue glyph of a booster tile.</summary>
    public static GlyphArt Booster(Glyph glyph, float length) => new(glyph, length, SKColor.Parse("#7FD0FF"), glyph == Glyph.Shuffle ? 10 : 15)
    {
        LowerColor = SKColor.Parse("#2A7DEB"),
        Outline = SKColor.Parse("#1B56AE"),
        OutlineWidth = glyph == Glyph.Shuffle ? 3 : 4.5f,
        Depth = 4,
    };

    /// <summary>The white glyph of a coloured button.</summary>
    public static GlyphArt OnButton(Glyph glyph, float length, SKColor button) =>
        new(glyph, length, SKColors.White, 17) { Outline = button.Dark(0.5f), OutlineWidth = 2.75f };

    public override void Paint(SKCanvas canvas)
    {
        // From here on one unit is a hundredth of Length, which the gradient limits 10 and 90
        // below also rely on.
        using var place = canvas.Moved(0, 0, Length / 100);
        using var lines = Contour.Of(Lines(Glyph));
        if (Outline is { } outline)
            PaintOutline(canvas, lines, outline);

        canvas.Outline(lines, Thickness, LowerColor is { } lower ? Brush.Down(Color, lower).Between(10, 90) : Color);
    }

    void PaintOutline(SKCanvas canvas, SKPath lines, SKColor color)
    {
        // Undoes the canvas scale for sizes given in canvas units. At a length of 50 the unit is
        // 2, so an outline of 3 becomes 6 on the grid and is drawn 3 wide again.
        var unit = 100 / Length;
        var width = Thickness + 2 * OutlineWidth * unit;
        // Stacks copies from the lowest upwards in steps of 2, close enough to merge into one
        // solid side. A depth of 4 draws at 4 and 2, and the stroke after the loop adds the one at
        // 0.
        for (var down = Depth; down > 0; down -= 2)
        {
            using var lower = canvas.Moved(0, down * unit);
            canvas.Outline(lines, width, color);
        }

        canvas.Outline(lines, width, color);
    }

    /// <summary>
    /// A new Glyph needs a case here, or painting it throws. The one-unit line in Info comes out as
    /// its dot, thanks to the round caps.
    /// </summary>
    static string Lines(Glyph glyph) => glyph switch
    {
        Glyph.Close => "M26 26 L74 74 M74 26 L26 74",
        Glyph.Check => "M20 53 L42 74 L81 29",
        Glyph.Plus => "M50 20 V80 M20 50 H80",
        Glyph.Back => "M60 20 L30 50 L60 80",
        Glyph.Next => "M40 20 L70 50 L40 80",
        Glyph.Menu => "M22 30 H78 M22 50 H78 M22 70 H78",
        Glyph.Info => "M50 44 V76 M50 24 V25",
        Glyph.Undo => "M38 16 L18 36 L38 56 M18 36 H58 A22 22 0 0 1 58 80 H34",
        Glyph.Reverse => "M32 80 V22 M14 40 L32 20 L50 40 M68 20 V78 M50 60 L68 80 L86 60",
        Glyph.Shuffle => "M8 26 H20 C44 26 44 74 68 74 H90 M8 74 H20 C44 74 44 26 68 26 H90 M78 12 L92 26 L78 40 M78 60 L92 74 L78 88",
        Glyph.Restart => "M76 36 A30 30 0 1 0 79 57 M79 14 V38 H55",
        _ => throw new ArgumentOutOfRangeException(nameof(glyph), glyph, "No lines are drawn for this sign."),
    };
}
