namespace UiKit;

/// <summary>Draws the layers of a coin face at the origin with radius 100.</summary>
static class CoinFace
{
    const float FieldRadius = 71.5f;

    static readonly Shape inside = Shape.Disc(0, 1.5f, FieldRadius);

    /// <summary>Rim, pattern and inner field. A standing coin is darker towards the back.</summary>
    public static void Paint(SKCanvas canvas, CoinLook look, bool standing)
    {
        var color = look.Color;
        canvas.Fill(Shape.Disc(0, 0, 100), standing ? Brush.Down(color.Dark(0.22f), look.Dark).Between(-100, 30) : look.Dark);
        canvas.Fill(Shape.Disc(0, 0, 97), Brush.Down(color.Light(0.16f), color, color.Dark(0.16f)));
        look.Pattern.Paint(canvas, look.Accent, look.Dark);
        canvas.Outline(Shape.Disc(0, 0, 95.5f), 3, Brush.Down(White(0.6f), White(0.05f), White(0.22f)));

        canvas.Fill(Shape.Disc(0, 0, 74), color.Dark(0.42f));
        canvas.Fill(inside, Brush.Down(color.Dark(0.14f), color, color.Light(0.22f)));
        ShadeField(canvas, look.Dark);
        canvas.Outline(Shape.Disc(0, 0, 73), 2.5f, Brush.Down(White(0), White(0.55f)));
    }

    /// <summary>The highlight at the upper left of the rim, drawn over the number.</summary>
    public static void PaintShine(SKCanvas canvas)
    {
        using var arc = Arc(86, 200, 70);
        canvas.Outline(arc, 9, White(0.42f), blur: 3);
    }

    public static void PaintNumber(SKCanvas canvas, string text, SKColor foot, SKColor outline)
    {
        var style = new TextStyle("display", NumberSize(text.Length), SKColors.White)
        {
            LowerColor = foot,
            Outline = outline,
            OutlineWidth = 8,
            Depth = 6,
        };
        TextPainter.Draw(canvas, text, Nudge(text), 1, style, maxWidth: 122);
    }

    /// <summary>The bottom colour of the number's gradient.</summary>
    public static SKColor NumberFoot(CoinLook look) => look.Color.Light(look.IsLight ? 0.8f : 0.86f);

    /// <summary>A clockwise arc around the origin.</summary>
    public static SKPath Arc(float radius, float start, float sweep)
    {
        using var arc = new SKPathBuilder();
        arc.AddArc(new(-radius, -radius, radius, radius), start, sweep);
        return arc.Detach();
    }

    static void ShadeField(SKCanvas canvas, SKColor shadow)
    {
        using var clip = canvas.Within(inside);
        canvas.Outline(Shape.Disc(0, 14, 80), 14, shadow.Fade(0.38f), blur: 5);
    }

    static float NumberSize(int digits) => digits switch { 1 => 104, 2 => 90, _ => 66 };

    /// <summary>A leading 1 is narrow, so the pair looks centred a little further left.</summary>
    static float Nudge(string text) => text is ['1', _] ? -2 : 0;

    static SKColor White(float alpha) => SKColors.White.Fade(alpha);
}
