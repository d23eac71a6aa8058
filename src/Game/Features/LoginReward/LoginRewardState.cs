namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>The days of the login reward, stored as JSON under "LoginReward_SecurityState". A day is written as "yyyy-MM-dd".</summary>
public sealed class LoginRewardState
{
    /// <summary>The latest day seen on the clock, which detects a clock that was set back.</summary>
    public string LatestObservedDayId = "";

    public List<string> ClaimedDayIds = [];

    /// <summary>The days on which the player closed the offer without a pick.</summary>
    public List<string> RejectedDayIds = [];

    public string LastClaimedRewardDayId = "";
    public string LastClaimedRewardType = "";
    public string LastClaimedRewardGroup = "";

    /// <summary>Claims in a row of the same reward group.</summary>
    public int SameRewardStreak;

    public string DailyRewardAnalyticsCycleStartDayId = "";
    public string LastDailyRewardTriggerDayId = "";
    public string LastDailyRewardClaimDayId = "";

    /// <summary>The day for which <see cref="DailyRewardStreak"/> was last computed.</summary>
    public string LastDailyRewardStreakPreparedDayId = "";

    /// <summary>The number of days on which the offer was shown.</summary>
    public int DailyRewardID;

    public int DailyRewardTotalClaimed;

    /// <summary>Days in a row with a claim.</summary>
    public int DailyRewardStreak;
}
