namespace Quenmarsh.Vellacor.Endless;

/// <summary>The multiplier on the reward panel, shown in place of the hat rush's. It has no content yet.</summary>
[StandIn("combo rush")]
public sealed class MergeComboRewardStrip : RewardPanelPart
{
    public override bool CanShow => MergeComboController.Instance is { CanShowMergeComboMultiplierAtCompleteUI: true };
}
