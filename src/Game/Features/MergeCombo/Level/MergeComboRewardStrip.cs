/*
 * Adds a storm-coloured strip to the reward panel, with the time left, the current multiplier and
 * the track of its steps. BuildLook creates the parts; WhenActive sets the text, starts the
 * track's step and may raise a sound.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The combo rush on the reward panel, in place of the hat rush: the won level charges the next cell of the multiplier.</summary>
public sealed class MergeComboRewardStrip : RewardPanelPart
{
    const float Height = 258;
    const float TrackScale = 0.79f;

    Label nextPoints = null!;
    MergeComboMultiplierTrack track = null!;

    /// <summary>
    /// A missing controller fails the pattern too, which hides the strip.
    /// </summary>
    public override bool CanShow => MergeComboController.Instance is { CanShowMergeComboMultiplierAtCompleteUI: true };

    protected override void BuildLook()
    {
        AddStrip(Height, ComboColors.Storm, Texts.Get("ComboRush_Title"));
        Kit.Picture(Object, new ThunderCloudArt(190, Throws: true)).CentredAt(92, 82).Breathe(1.05f);
        // Passed as a function, so the countdown can ask for the time left again.
        Countdown.On(
            Kit.TimeChip(Object, color: ComboColors.Night, height: 44).CentredAt(StripWidth - 110, 42), static () => MergeComboTimeController.TimeLeft, "ComboRush_TimeOver");
        // Starts at 180 and is 210 narrower than the strip, which leaves 30 free at the right.
        nextPoints = Kit.Sentence(Object, size: 32, color: SKColors.White).Aligned(TextAlign.Left).At(180, 90, StripWidth - 210);
        nextPoints.Wraps = false;
        track = Object.AddChild("Multiplier").Add<MergeComboMultiplierTrack>();
        track.Object.Transform.Scale = new Vector3(TrackScale);
        track.CentredAt(StripWidth / 2 + 6, 200);
    }

    protected override void WhenActive()
    {
        nextPoints.Text = Texts.Get("ComboRush_NextLightningFormat", MergeComboPointsController.Multiplier);
        track.ShowStepUp();
        // The sound needs a real rise: a streak from 2 to 3 plays it, an unchanged one stays
        // silent.
        if (MergeComboSaveLoadController.MergeComboStreakCount > MergeComboSaveLoadController.MergeComboStreakCountBefore)
            AudioEnum.LiveOpsLevelCompleteComboRushProgressionUpdate.Raise();
    }
}
