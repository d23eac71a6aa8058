/*
 * Stacks a shadow, a darker disc and a light gradient disc, and adds a blue centre when dotted.
 */
namespace UiKit;

/// <summary>The cream knob of a switch or, with a blue dot, of a slider.</summary>
public sealed record KnobArt(float Radius, bool Dotted = false) : Art
{
    const float Lip = 4;

    public static readonly KnobArt Toggle = new(32), Slider = new(30, Dotted: true);

    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override SKRect Bounds => Grown(12, below: 8);

    public override void Paint(SKCanvas canvas)
    {
        var knob = Shape.Disc(Radius, Radius, Radius);
        canvas.Shadow(knob, 8, 4.5f, 0.4f);
        // Grown by 1 and lowered by 3, this disc ends exactly Lip below the knob: at radius 32 its
        // bottom is 64 + 1 + 3 = 68.
        canvas.Fill(knob.Inset(-1).Lower(Lip - 1), SKColor.Parse("#D8B58A"));
        canvas.Fill(knob, Brush.Down(SKColors.White, SKColor.Parse("#FFEFD6")));
        if (Dotted)
            canvas.Fill(Shape.Disc(Radius, Radius, 11), Palette.Blue);
    }
}
