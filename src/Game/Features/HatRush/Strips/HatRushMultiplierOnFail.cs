namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>Shows what giving up loses: the multiplier drains to the first step, again and again.</summary>
public sealed class HatRushMultiplierOnFail : HatRushMultiplierTrack
{
    protected override bool IsCompact => true;

    protected override void WhenActive() => StartSequence(RepeatLoss(Race.GetMultiplierIndex));
}
