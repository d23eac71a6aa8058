namespace UiKit;

/// <summary>A pane of glass screwed over two neighbouring slots.</summary>
public sealed record GlassArt : Art
{
    const float Margin = 10;

    /// <summary>The size of both slots. Align its corner with the left slot's.</summary>
    public override SKSize Size => new(BoardPlan.ColumnStep + SlotPlan.Width, SlotPlan.Height);

    public override SKRect Bounds => Grown(30, below: 12);

    public override void Paint(SKCanvas canvas)
    {
        var pane = Shape.Box(-Margin, -Margin, Size.Width + 2 * Margin, Size.Height + 2 * Margin, 54);
        canvas.Outline(pane.Inset(3).Lower(9), 8, Palette.Shadow.Fade(0.35f), blur: 7);
        canvas.Fill(pane, Brush.Down(
            SKColor.Parse("#F0FCFF").Fade(0.42f), SKColor.Parse("#BFE8F5").Fade(0.2f), SKColor.Parse("#D8F4FF").Fade(0.4f)));
        PaintReflections(canvas, pane);
        canvas.Outline(pane.Inset(4), 8, Brush.Down(SKColors.White, SKColor.Parse("#BCE6F4"), SKColors.White.Fade(0.9f)));

        foreach (var y in (float[])[22, Size.Height - 22])
        {
            PaintScrew(canvas, 22, y);
            PaintScrew(canvas, Size.Width - 22, y);
        }
    }

    static void PaintReflections(SKCanvas canvas, Shape pane)
    {
        using var clip = canvas.Within(pane);
        using var slants = Contour.Of(
            "M160 -12 H234 L44 407 H-30 Z M260 -12 H286 L96 407 H70 Z M420 -12 H460 L270 407 H230 Z");
        canvas.Fill(slants, Brush.Down(SKColors.White.Fade(0.46f), SKColors.White.Fade(0.1f)));
    }

    static void PaintScrew(SKCanvas canvas, float x, float y)
    {
        canvas.Shadow(Shape.Disc(x, y, 15), 3, 3, 0.45f);
        canvas.Fill(Shape.Disc(x, y, 14), Brush.Down(SKColors.White, SKColor.Parse("#8FA3B5")));
        canvas.Line(x - 6, y - 5, x + 6, y + 5, 4, SKColor.Parse("#5E7082"));
    }
}
