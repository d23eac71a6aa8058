/*
 * Paints the still ring around the wheel and fixes where its lamps sit. SpinCreatorUI uses the
 * same LampAt and Lamps to lay lit lamps exactly over the unlit ones painted here.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The wheel's fixed rim with its lamps, all unlit.</summary>
public sealed record WheelRimArt : Art
{
    public const int Lamps = 24;
    public const float LampRadius = 14;

    const float Radius = 466;
    const float LampCircle = 428;

    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override SKRect Bounds => Grown(50, below: 24);

    /// <summary>A lamp's offset from the hub.</summary>
    public static Vector2 LampAt(int index)
    {
        // Lamp 0 is straight up where y grows upwards, as in the scene, but at the bottom on the
        // canvas. The places still coincide, because 24 even steps look the same upside down.
        var (sin, cos) = MathF.SinCos(index * MathF.Tau / Lamps);
        return LampCircle * new Vector2(sin, cos);
    }

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Radius, Radius);
        canvas.Shadow(Shape.Disc(0, 0, 462), 22, 18, 0.5f);
        canvas.Fill(Shape.Disc(0, 10, Radius), Palette.Gold.Dark(0.55f));
        canvas.Fill(Shape.Disc(0, 0, 464), Fairground.Metal);
        canvas.Fill(Shape.Disc(0, 0, 450), Brush.Down(Fairground.Candy, Fairground.Candy.Dark(0.35f)));
        canvas.InnerShadow(Shape.Disc(0, 0, 450), 4, 4, Fairground.Night.Fade(0.6f));
        // Reaches 13 past the turning face, so a metal ring of radius 405 frames it.
        canvas.Fill(Shape.Disc(0, 0, WheelFaceArt.Radius + 13), Fairground.Metal);
        for (var i = 0; i < Lamps; i++)
            Fairground.PaintLamp(canvas, LampAt(i).X, LampAt(i).Y, LampRadius, isLit: false);
    }
}
