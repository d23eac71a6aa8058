/*
 * Explains a mission event in three illustrated steps. Show pairs the text of each step, found
 * under a key made of the variant and the step, with a MissionWindowArt. That art paints a
 * background for the variant in PaintPlace and the picture of its step in PaintHero. Without an
 * InfoPopup, Show does nothing.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace MissionCenter.Controllers;

/// <summary>How the missions work, behind the "i" of their pages.</summary>
public static class MissionRules
{
    /// <summary>
    /// A further step needs a text for each variant and a case in PaintHero; without the case it
    /// would repeat the picture of step 3.
    /// </summary>
    const int Steps = 3;

    public static void Show(MissionVariant variant) => InfoPopup.Instance?.Show(
        Texts.Get("LiveOps_HowItWorks"), MissionLook.ColorOf(variant),
        [.. Enumerable.Range(1, Steps).Select(step => new InfoStep(new MissionWindowArt(variant, step), Texts.Get($"Mission_{variant}_Rule{step}")))],
        backdrop: variant == MissionVariant.Pursuit ? new TownArt() : new MeadowArt(IsForRules: true));
}

/// <summary>One rule in a round window.</summary>
/// <param name="Step">From 1.</param>
public sealed record MissionWindowArt(MissionVariant Variant, int Step) : RoundWindowArt(MissionLook.ColorOf(Variant))
{
    protected override void PaintPlace(SKCanvas canvas)
    {
        var glass = Shape.Disc(0, 0, GlassRadius + 4);
        if (Variant == MissionVariant.Pursuit)
        {
            canvas.Fill(glass, Brush.Down(SKColor.Parse("#2A2680"), SKColor.Parse("#5B4BD6"), SKColor.Parse("#B066D8")));
            canvas.DrawCentred(new RaysArt(220, SKColor.Parse("#FFE9A0"), 0.4f, 12), 0, 0);
            return;
        }

        // The stops at 0.62 and 0.66 lie so close together that the pale sky turns green almost at
        // once, which draws a horizon below the middle.
        canvas.Fill(glass, Brush.Down(
            (SKColor.Parse("#2FA6D8"), 0), (SKColor.Parse("#8FE0E4"), 0.4f), (SKColor.Parse("#FFF4C8"), 0.62f),
            (SKColor.Parse("#7FCE58"), 0.66f), (SKColor.Parse("#4FAA5A"), 1)));
        canvas.DrawCentred(new RaysArt(220, SKColor.Parse("#FFFBE0"), 0.5f, 12), 0, 0);
    }

    protected override void PaintHero(SKCanvas canvas)
    {
        var isPursuit = Variant == MissionVariant.Pursuit;
        switch (Step)
        {
            case 1:
                HoundArt hound = isPursuit ? new DetectiveArt(0.74f) : new ArcherArt(0.74f);
                canvas.Draw(hound, -166, -120);
                if (!isPursuit)
                    canvas.DrawTurned(new IconArt(Icon.Key, 108), -112, 96, -12);

                break;
            case 2:
                canvas.DrawCentred(new ChestArt(280, ChestTier.Gold, Open: true), 0, -26);
                // The four icons form a shallow arc: x runs from -99 to 99 in steps of 66, the
                // outer two lie at y 104 and the inner two at 120, and the turn goes from -34 to
                // 14.
                for (var i = 0; i < 4; i++)
                    canvas.DrawTurned(new IconArt(isPursuit ? Icon.Magnifier : Icon.Key, 92), -99 + 66 * i, 128 - MathF.Abs(i - 1.5f) * 16, 16 * i - 34);

                break;
            default:
                if (isPursuit)
                    canvas.DrawCentred(new IconArt(Icon.OpenLock, 200), 0, -46);
                else
                    canvas.Draw(new TargetStandArt(0.72f), -144, -178);

                // The sizes are 112, 132 and 152. Each centre rises by 8 while half the size grows
                // by 10, so the lower edges stay nearly level at 168, 170 and 172.
                foreach (var (index, tier) in ((ChestTier[])[ChestTier.Wood, ChestTier.Silver, ChestTier.Royal]).Index())
                    canvas.DrawCentred(new ChestArt(112 + 20 * index, tier), -106 + 104 * index, 112 - 8 * index);

                break;
        }
    }
}
