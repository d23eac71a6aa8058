/*
 * Builds the offer page, a thundercloud over three piles of coins with a cup on each, and the
 * sheet with the start button below. AddPillar places each pile and stores its hidden arc and its
 * cup in strikes. StrikeCups then goes through that list without end, so it needs BuildLook to
 * have run.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class MergeComboOfferCanvas
{
    const float CloudY = 556;
    const float StrikeIntervalSeconds = 0.28f;
    const float ArcSeconds = 0.4f;
    const float PauseSeconds = 2.2f;

    /// <summary>The piles with their cups: the middle, the foot, the size and the coins.</summary>
    static readonly (float X, float Foot, float Size, string Coins)[] pillars = [(206, 1310, 0.9f, "5 18 2"), (540, 1350, 1.16f, "18 2 18"), (874, 1310, 0.9f, "2 5")];

    /// <summary>
    /// In the order of pillars, so the strikes go from left to right.
    /// </summary>
    readonly List<(Picture Arc, Picture Cup)> strikes = [];

    Picture cloud;

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        Kit.Surround(Object, ComboColors.Night);
        Kit.Picture(Object, new StormArt(540, 620, 1130)).At(0, 0).CatchesTouches = true;
        foreach (var (index, (x, foot, size, coins)) in pillars.Index())
            AddPillar(index, x, foot, size, coins);

        Kit.Picture(Object, new ComboBankArt()).At(0, ComboBankArt.Top);
        cloud = Kit.Picture(Object, new ThunderCloudArt(680)).CentredAt(540, CloudY);
        ComboTitle.Add(Object, 138, arch: 34).CentredAt(540, 150).Show(Texts.Get("ComboRush_Title"));
        Countdown.On(Kit.TimeChip(Object, color: ComboColors.Night, height: 54).CentredAt(540, 262), static () => MergeComboTimeController.TimeLeft);
        popUpBackground = Object.AddChild("Sheet");
        popUpBackground.Transform.Fill();
        Kit.Picture(popUpBackground, SheetArt.OfAnySize).At(40, 1400, 1000, 458);
        var sentence = Kit.Sentence(popUpBackground, Texts.Get("ComboRush_OfferText"), 52).At(90, 1432, 900, 170);
        sentence.Style = new TextStyle("name", 52, Palette.Ink);
        Kit.Button(popUpBackground, Texts.Get("ComboRush_Start"), width: 560, height: 150, textSize: 84).CentredAt(540, 1710).Clicked = ContinueClicked;
    }

    void AddPillar(int index, float x, float foot, float size, string coins)
    {
        var pillar = new ComboPillarArt(112 * size, 36 * size, coins);
        // The height of the pile's upper face, from which the glow, the cup and the arc's end are
        // measured: the foot less the art's height gives its top edge, and FaceY leads down to the
        // face.
        var top = foot - pillar.Size.Height + pillar.FaceY;
        Kit.Picture(Object, pillar).CentredAt(x, foot - pillar.Size.Height / 2);
        Kit.Glow(Object, 190 * size, SKColor.Parse("#FFF3A0").Fade(0.9f), 0.1f).CentredAt(x, top - 96 * size);
        var cup = Kit.Picture(Object, new ComboCupArt(202 * size)).CentredAt(x, top - 92 * size);
        // The arcs start closer together than the cups stand. For the pile at 206 that is 540 -
        // 0.56 * 334, about 353, so the arc leans outwards.
        var (fromX, fromY, toY) = (540 + 0.56f * (x - 540), index == 1 ? 760f : 730, top - 170 * size);
        // The middle pile stands right below its start, which would make the arc 0 wide without
        // the lower bound of 1.
        var arc = Kit.Picture(Object, new ElectricArcArt(Math.Max(1, MathF.Abs(x - fromX)), toY - fromY, index + 2, IsMirrored: x < fromX));
        arc.CentredAt((x + fromX) / 2, (fromY + toY) / 2).Object.SetActive(false);
        strikes.Add((arc, cup));
    }

    /// <summary>The cloud strikes one cup after another.</summary>
    IEnumerator<Wait> StrikeCups()
    {
        cloud.Breathe(1.04f);
        while (true)
        {
            foreach (var (arc, cup) in strikes)
            {
                arc.Object.SetActive(true);
                // The last fade left the arc transparent, so it needs its full colour back before
                // each strike.
                arc.Color = SKColors.White;
                arc.FadeTo(0, ArcSeconds).UntilHidden().OnComplete(() => arc.Object.SetActive(false));
                cup.Beat(1.1f);
                Particles.PlayOnce(cup.Object, Effects.Sparkles);
                // Shorter than the fade of 0.4 s, so the next arc lights up while the last still
                // glows. A round takes 3 * 0.28 + 2.2 = 3.04 s, long enough for each arc to be
                // hidden again before its next turn.
                yield return StrikeIntervalSeconds;
            }

            yield return PauseSeconds;
        }
    }
}
