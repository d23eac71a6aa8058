/*
 * Paints a rank as a medal or as a numbered disc, with all measures taken from Length.
 */
using System.Globalization;
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>A rank on the track: a medal for the first three, else a number on a disc.</summary>
public sealed record RankArt(int Rank, float Length, SKColor Disc) : Art
{
    const int Medals = 3;

    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(2, below: 0.06f * Length);

    public override void Paint(SKCanvas canvas)
    {
        // Anything up to 3, zero and below included, goes to MedalArt, and the return keeps the
        // disc from being painted over it.
        if (Rank <= Medals)
        {
            canvas.Draw(new MedalArt(Rank, Length), 0, 0);
            return;
        }

        var middle = Length / 2;
        // The shadow has the disc's size but lies 3 lower, so just its lower rim shows. Length 100
        // gives a radius of 44 and lettering of 50.
        canvas.Fill(Shape.Disc(middle, middle + 3, 0.44f * Length), Palette.Shadow.Fade(0.3f));
        canvas.Fill(Shape.Disc(middle, middle, 0.44f * Length), Disc);
        TextPainter.Draw(canvas, Rank.ToString(CultureInfo.InvariantCulture), middle, middle, new("display", 0.5f * Length, SKColors.White));
    }
}
