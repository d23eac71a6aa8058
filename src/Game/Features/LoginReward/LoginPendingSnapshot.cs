namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>A picked login reward that isn't paid yet, stored as JSON under "LoginReward_PendingReward".</summary>
public sealed class LoginPendingSnapshot
{
    public string DayId = "";
    public string RewardType = "";

    /// <summary>Empty for the type's own group.</summary>
    public string RewardGroupId = "";

    public int Amount;
    public string Tier = "";

    /// <summary>The timed hearts were already granted when the player picked the box.</summary>
    public bool RewardAppliedOnSelect;
}
