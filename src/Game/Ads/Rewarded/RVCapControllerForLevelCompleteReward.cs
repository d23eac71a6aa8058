namespace Quenmarsh.Vellacor.Endless;

/// <summary>The daily cap of ads that multiply a level's reward.</summary>
public sealed class RVCapControllerForLevelCompleteReward : RVCapControllerBase
{
    public static RVCapControllerForLevelCompleteReward? Instance => The<RVCapControllerForLevelCompleteReward>();

    protected override string UsedCountKey => "RVCap_LevelCompleteReward_UsedCount";

    protected override int MaxCount => Caps.RVCapLComplete;
}
