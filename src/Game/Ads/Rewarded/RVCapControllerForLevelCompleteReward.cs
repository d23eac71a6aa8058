namespace Quenmarsh.Vellacor.Endless;

/// <summary>Films that multiply the reward of a level.</summary>
public sealed class RVCapControllerForLevelCompleteReward : RVCapControllerBase
{
    public static RVCapControllerForLevelCompleteReward? Instance => The<RVCapControllerForLevelCompleteReward>();

    protected override string UsedCountKey => "RVCap_LevelCompleteReward_UsedCount";

    protected override int MaxCount => Caps.RVCapLComplete;
}
