/*
 * Paints one row from a lowered, darker copy, a gradient face and a white outline. Mine selects
 * the golden colours and also adds the shadow, so Bounds has to choose its margins by the same
 * flag.
 */
namespace UiKit;

/// <summary>A ranking row. The player's own is golden and has a shadow.</summary>
public sealed record RowArt(float Width, float Height, bool Mine = false) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Mine ? Grown(21, below: 6) : Grown(0, below: 5);

    public override void Paint(SKCanvas canvas)
    {
        var color = SKColor.Parse(Mine ? "#FFD36B" : "#F6E4C8");
        var row = Shape.Box(0, 0, Width, Height, 34);
        if (Mine)
            canvas.Shadow(row, 6, 7, 0.3f);

        // Drawn before the face, so only its lowest 5 units stay visible as the lip.
        canvas.Fill(row.Lower(5), SKColor.Parse(Mine ? "#D98A1E" : "#E2C8A2"));
        canvas.Fill(row, Brush.Down(color.Light(0.55f), color));
        canvas.Outline(row.Inset(2.5f), 4, Brush.Down(SKColors.White, SKColors.White.Fade(0.2f)));
    }
}
