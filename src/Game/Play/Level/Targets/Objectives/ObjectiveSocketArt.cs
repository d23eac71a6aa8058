/*
 * Paints a round hollow and, when it has a number, a coin in that number's colours with a check
 * mark on top. The hollow is painted in both cases.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One coin of a goal: an empty socket, or a ticked coin.</summary>
/// <param name="VudoNumber">Null for an empty socket.</param>
sealed record ObjectiveSocketArt(int? VudoNumber) : Art
{
    const float Radius = 25;

    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override SKRect Bounds => Grown(4);

    public override void Paint(SKCanvas canvas)
    {
        var seat = Shape.Disc(Radius, Radius, Radius);
        canvas.Fill(seat.Lower(2), SKColors.White);
        canvas.Fill(seat, Palette.Track);
        canvas.InnerShadow(seat, 5, 3, Palette.OnMaple.Fade(0.55f));
        if (VudoNumber is not { } number)
            return;

        var coin = CoinLook.Of(number);
        // The negative inset widens the disc to a radius of 27, past Size, which is why Bounds is
        // grown.
        canvas.Fill(seat.Inset(-2), coin.Dark);
        canvas.Fill(seat.Inset(0.5f), Brush.Down(coin.Color.Light(0.45f), coin.Color, coin.Color.Dark(0.12f)));
        // Shaded from dark to plain, against the ring around it, so the middle looks sunken.
        canvas.Fill(seat.Inset(6), Brush.Down(coin.Color.Dark(0.18f), coin.Color));
        canvas.DrawCentred(new GlyphArt(Glyph.Check, 30, SKColors.White, 20) { Outline = coin.Dark, OutlineWidth = 2, Depth = 1 }, Radius, Radius);
    }
}
