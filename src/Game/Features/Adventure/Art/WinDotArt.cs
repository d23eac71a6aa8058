/*
 * Paints one dot of a win counter, as a gold disc with a tick or as an empty hollow in the track's
 * colour.
 */
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>A win on the counter: gold with a tick, or still open.</summary>
public sealed record WinDotArt(bool IsWon) : Art
{
    const float Radius = 31;

    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Disc(Radius, Radius, Radius), IsWon ? Palette.DeepGold : Palette.Track);
        // With its centre 2 higher and its radius 4 smaller, the inner disc leaves 2 of the outer
        // one at the top and 6 at the bottom.
        canvas.Fill(Shape.Disc(Radius, Radius - 2, Radius - 4), IsWon ? Brush.Metal(Palette.Gold) : Brush.Down(Palette.Track.Dark(0.12f), Palette.Track.Light(0.3f)));
        if (IsWon)
            canvas.DrawCentred(new GlyphArt(Glyph.Check, 36, SKColors.White, 20) { Outline = Palette.DeepGold.Dark(0.3f) }, Radius, Radius - 2);
    }
}
