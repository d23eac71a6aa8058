/*
 * Paints a season badge on a grid of 100 around its centre, scaled to Length. Ribbon ends go
 * first, then a star for a great badge, the shield and the emblem, so that each part overlaps the
 * ones behind it.
 */
using SkiaSharp;
using static Quenmarsh.Vellacor.Endless.ProfilePainting;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A shield with two ribbon ends; a great one is golden and has a star behind it.</summary>
public sealed record SeasonBadgeArt(string Emblem, SKColor Color, bool IsGreat, float Length) : Art
{
    const string Shield = "M0 -44 Q18 -34 37 -34 V2 Q36 30 0 46 Q-36 30 -37 2 V-34 Q-18 -34 0 -44 Z";
    const string RibbonEnds = "M-26 14 L-37 52 L-23 47 L-14 59 L0 24 L14 59 L23 47 L37 52 L26 14 Z";

    public override SKSize Size => new(Length, Length);
    /// <summary>
    /// Leaves room to 62 from the centre; the star's tips reach 56 and the ribbons 59 downwards.
    /// </summary>
    public override SKRect Bounds => Grown(0.12f * Length);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Length / 2, Length / 2, Length / 100);
        var metal = IsGreat ? Palette.Gold : Palette.Silver;
        canvas.Shadow(Shape.Disc(0, 2, 40), 6, 4, 0.35f);
        canvas.FillContour(RibbonEnds, Brush.Down(Color.Dark(0.4f), Color), Color.Dark(0.55f), 3);
        if (IsGreat)
            canvas.FillContour(Star(14, 56, 43), Metal(Palette.Orange.Light(0.2f)), Palette.DeepGold.Dark(0.3f), 3);

        canvas.FillContour(Shield, Metal(metal), metal.Dark(0.58f), 5);
        // The same shield at 0.8 of its size leaves the metal one visible around it as a rim.
        using (canvas.Moved(0, 0, 0.8f))
            canvas.FillContour(Shield, Brush.Down(Color.Dark(0.3f), Color.Light(0.25f)), metal.Dark(0.4f), 3);

        canvas.DrawCentred(new IconArt(Emblem, 50), 0, -2);
    }
}
