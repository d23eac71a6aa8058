/// <summary>When ads may show, and how many.</summary>
public sealed class AdsSetupRemote
{
    public int LevelRewardMultiplier = 2;
    public RVCapRemoteData RVCapRemoteData = new();

    /// <summary>A revive is only offered to who has tried a level several times.</summary>
    public bool ReviveAfterFailEnabled;

    /// <summary>From which level on, and at which attempt: "0:3/30:4" means at the third one, from level 30 on at the fourth.</summary>
    public string ReviveAfterFailCount = "0:3/30:4/75:5";

    /// <summary>How many times the reward of a level is given for a film.</summary>
    public int GetEffectiveLevelRewardMultiplier() => Math.Max(1, LevelRewardMultiplier);
}
