/*
 * Shows the multiplier that giving up would cost, as a sentence and on the multiplier track.
 * BuildLook lays out the card, and WhenActive reads the current multiplier and has the track show
 * the loss.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Warns that giving up loses the multiplier.</summary>
public sealed class MergeComboWarning : WarningContent
{
    const float CardHeight = 430;
    const float TrackScale = 0.76f;

    Label sentence = null!;
    MergeComboMultiplierTrack track = null!;

    /// <summary>
    /// Needs a running rush and a streak above zero; a missing controller counts as false.
    /// </summary>
    public override bool CanShow => MergeComboController.Instance?.CanShowMergeComboAreYouSure() == true;

    public override SKColor Color => ComboColors.Storm;

    protected override void BuildLook()
    {
        Kit.Picture(Object, new OfferArt(Width, CardHeight, ComboColors.Storm)).At(0, 0);
        Kit.Glow(Object, 170, SKColor.Parse("#BFF3FF").Fade(0.6f)).CentredAt(Width / 2, 160);
        Kit.Picture(Object, new ThunderCloudArt(350, IsWorried: true)).CentredAt(Width / 2, 156);
        track = Object.AddChild("Multiplier").Add<MergeComboMultiplierTrack>();
        track.Object.Transform.Scale = new Vector3(TrackScale);
        // Centred 64 above the card's lower edge, at 366, so it moves along if the card's height
        // changes.
        track.CentredAt(Width / 2 + 6, CardHeight - 64);
        sentence = Kit.Sentence(Object, size: 40).At(0, CardHeight + 16, Width, Height - CardHeight - 16);
    }

    protected override void WhenActive()
    {
        sentence.Text = Texts.Get("ComboRush_LoseMultiplierFormat", MergeComboPointsController.Multiplier);
        track.ShowLoss();
        PunchRestartTitle();
    }
}
