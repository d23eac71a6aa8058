/*
 * Draws a gift box around the middle of its foot, with y negative upwards. The body is the same in
 * both states; then an open box gets a dark mouth, and a closed one gets a shadow and the separate
 * lid art. The size doesn't depend on IsOpen, so the box keeps its place when it opens.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>A gift box with a bow, or without its lid.</summary>
public sealed record GiftBoxArt(SKColor Color, bool IsOpen = false) : Art
{
    /// <summary>The middle of the foot, from the upper left corner.</summary>
    public static readonly Vector2 Foot = new(112, 252);

    public override SKSize Size => new(2 * Foot.X, Foot.Y);

    /// <summary>
    /// The shadow under the foot is as wide as the whole size, reaches below it and is blurred, so
    /// it needs room outside.
    /// </summary>
    public override SKRect Bounds => Grown(24, below: 30);

    public override void Paint(SKCanvas canvas)
    {
        var (edge, band) = (Color.Dark(0.6f), GiftLidArt.BandOf(Color));
        using var place = canvas.Moved(Foot.X, Foot.Y);
        canvas.Fill(Shape.Oval(0, 2, 112, 15), Palette.Shadow.Fade(0.55f), 6);
        var body = Shape.Box(-90, -126, 180, 128, 18);
        canvas.Fill(body.Inset(-5), edge);
        canvas.Fill(body, SeaColors.Round(Color));
        canvas.Fill(Shape.Box(-24, -126, 48, 128), band.Dark(0.5f));
        canvas.Fill(Shape.Box(-20, -126, 40, 128), SeaColors.Round(band));
        if (IsOpen)
        {
            canvas.Fill(Shape.Oval(0, -126, 95, 20), edge);
            canvas.Fill(Shape.Oval(0, -126, 88, 15), Brush.Down(edge.Dark(0.5f), Color.Dark(0.3f)));
            return;
        }

        canvas.Fill(Shape.Box(-90, -126, 180, 26), Palette.Shadow.Fade(0.35f), 5);
        canvas.DrawCentred(new GiftLidArt(Color), 0, GiftLidArt.CentreAboveFoot);
    }
}
