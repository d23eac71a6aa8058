/*
 * Paints a fan of three cards with a star on the front one, in a coordinate system 100 units wide
 * whose origin is the middle of the art. PaintCard is called for the two side cards first, because
 * later cards cover earlier ones.
 */
namespace UiKit;

/// <summary>Three cards fanned out, the front one in the pack's color.</summary>
public sealed record CardPackArt(float Length, SKColor Color) : Art
{
    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.12f * Length);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Length / 2, Length / 2, Length / 100);
        PaintCard(canvas, -1, Palette.Teal);
        PaintCard(canvas, 1, Palette.Orange);
        PaintCard(canvas, 0, Color);
        canvas.DrawCentred(new IconArt(Icon.Star, 42, 0.25f), 0, 0);
    }

    static void PaintCard(SKCanvas canvas, int side, SKColor color)
    {
        // Side is -1, 0 or 1: the left card moves 17 left and 5 down and turns by -13 degrees,
        // while 0 leaves the front card upright in the middle.
        using var place = canvas.Moved(17 * side, 5 * Math.Abs(side), turn: 13 * side);
        var card = Shape.Box(-29, -41, 58, 82, 9);
        canvas.Shadow(card, 4, 3, 0.35f);
        canvas.Fill(card, SKColors.White);
        canvas.Fill(card.Inset(3.5f), Brush.Down(color.Light(0.3f), color, color.Dark(0.15f)));
    }
}
