namespace Quenmarsh.Leaderboard;

/// <summary>The weekly contest's schedule, prizes and pace.</summary>
public sealed class WeeklyContestSettingsSO
{
    public bool WeeklyContestEnabled = true;

    /// <summary>The number of ranks that the list shows.</summary>
    public int WeeklyGroupSize = 10;
    public int WeeklyDurationDays = 7;
    public DayOfWeek WeeklyStartDay = DayOfWeek.Monday;
    public int WeeklyStartHourLocal;
    public List<RankRewardConfig> WeeklyRewards = [];
    public CompetitionConfig Competition = new();
    public string WeeklyLeaderboardIdPrefix = "weekly_";
    public PlayerMultiplierConfig PlayerMultiplier = new();
}

/// <summary>The pace of the rivals aimed at a range of final ranks, as multiples of the base daily levels.</summary>
public sealed class PlacementBracket
{
    public string Name = "";
    public int MinRank;
    public int MaxRank;

    /// <summary>The bracket's first rival gets no head start when the player joins late.</summary>
    public bool IsLazyUser;
    public float MinMultiplier;
    public float MaxMultiplier;
}
