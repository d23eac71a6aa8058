/*
 * Fills a strip of the reward panel with the hats for the next win and a small multiplier track.
 * BuildLook creates the label and the track once, and WhenActive then fills them from the race's
 * current state.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The hat rush on the reward panel: what the next win earns.</summary>
public sealed class HatRushRewardStrip : RewardPanelPart
{
    HatRushMultiplierUI track = null!;
    Label nextWin = null!;

    /// <summary>
    /// Without a controller the comparison is null == true, hence false, which is what lets
    /// WhenActive use the instance unchecked.
    /// </summary>
    public override bool CanShow => HatRushController.Instance?.CanShowHatRushInCheckPointUI() == true;

    protected override void BuildLook()
    {
        AddStrip(190, HatRushColors.Violet, Texts.Get("HatRush_Title"));
        Kit.Picture(Object, HatArt.Token(132)).CentredAt(88, 96);
        Kit.Picture(Object, new SparkArt(16)).CentredAt(146, 34);
        Kit.Picture(Object, new SparkArt(11)).CentredAt(24, 60);
        nextWin = Kit.Sentence(Object, size: 30, color: SKColors.White).Aligned(TextAlign.Right).At(StripWidth - 28, 40, 330);
        nextWin.Wraps = false;
        track = Object.AddChild("Multiplier").Add<HatRushMultiplierUI>().At(176, 96);
    }

    protected override void WhenActive()
    {
        var race = HatRushController.Instance!;
        nextWin.Text = race.HasHatRushCompleted() ? Texts.Get("HatRush_RaceOver") : Texts.Get("HatRush_NextWinFormat", race.GetNextWinHats());
        // These flags make the hat jump and leave out the sound.
        track.SetUserMultiplier(race.GetPrevMultiplierValue(), race.GetMultiplierIndex(), animation: true, loop: false);
    }
}
