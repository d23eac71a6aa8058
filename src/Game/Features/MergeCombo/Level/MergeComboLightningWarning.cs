/*
 * Shows the points of the current level as a loss, with a minus sign and a sentence. BuildLook
 * lays out the card, and WhenActive fills in the numbers each time the warning appears.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Warns that giving up loses the lightning of this level.</summary>
public sealed class MergeComboLightningWarning : WarningContent
{
    const float CardHeight = 430;

    Label count = null!;
    Label sentence = null!;

    /// <summary>
    /// Comparing with true turns a missing controller into false.
    /// </summary>
    public override bool CanShow => MergeComboController.Instance?.CanShowMergeComboLightningsAreYouSure() == true;

    public override SKColor Color => ComboColors.Storm;

    protected override void BuildLook()
    {
        Kit.Picture(Object, new OfferArt(Width, CardHeight, ComboColors.Storm)).At(0, 0);
        Kit.Glow(Object, 230, SKColor.Parse("#FFE95A").Fade(0.7f)).CentredAt(Width / 2, 180);
        Kit.Picture(Object, new BoltArt(330, 6)).CentredAt(Width / 2, 180).Breathe();
        Kit.Picture(Object, new ThunderCloudArt(220, IsWorried: true)).CentredAt(150, 300);
        count = Kit.Number(Object).At(Width / 2, 350, 600);
        count.Style = ComboColors.Points(130);
        // Takes the height left below the card after a gap of 16, so it starts at 446.
        sentence = Kit.Sentence(Object, size: 40).At(0, CardHeight + 16, Width, Height - CardHeight - 16);
    }

    protected override void WhenActive()
    {
        // Read once, so both texts agree: 40 points give -40 in each place that shows them.
        var points = MergeComboSaveLoadController.PointsInLevel;
        count.Text = $"-{points}";
        sentence.Text = Texts.Get("ComboRush_LoseLightningFormat", points);
        PunchRestartTitle();
    }
}
