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

public sealed class CompetitionConfig
{
    /// <summary>The levels that an average rival plays per day.</summary>
    public int BaseDailyLevels = 10;
    public List<PlacementBracket> Brackets = [];

    public void EnsureDefaultBrackets()
    {
        if (Brackets.Count > 0)
            return;

        Brackets =
        [
            new() { Name = "1st", MinRank = 1, MaxRank = 1, MinMultiplier = 1.7f, MaxMultiplier = 2 },
            new() { Name = "2nd", MinRank = 2, MaxRank = 2, MinMultiplier = 1.5f, MaxMultiplier = 1.7f },
            new() { Name = "3rd", MinRank = 3, MaxRank = 3, MinMultiplier = 1.2f, MaxMultiplier = 1.5f },
            new() { Name = "4th-6th", MinRank = 4, MaxRank = 6, MinMultiplier = 1, MaxMultiplier = 1.2f },
            new() { Name = "7th-9th", MinRank = 7, MaxRank = 9, MinMultiplier = 0.5f, MaxMultiplier = 1 },
        ];
    }

    public PlacementBracket? GetBracket(int index) => Brackets.ElementAtOrDefault(index);

    public PlacementBracket? FindBracketForRank(int rank) => Brackets.Find(bracket => bracket.MinRank <= rank && rank <= bracket.MaxRank);

    /// <summary>The bracket that holds the rank, else the nearest one above it, else the last.</summary>
    public int ResolveBracketIndexForTargetRank(int rank) => Brackets.IndexOf(
        FindBracketForRank(rank) ?? Brackets.Where(bracket => bracket.MinRank <= rank).MaxBy(static bracket => bracket.MinRank) ?? Brackets[^1]);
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

/// <summary>How last week's rank sets the worth of this week's levels.</summary>
public sealed class PlayerMultiplierConfig
{
    public int SuccessRankThreshold = 3;
    public float SuccessMultiplier = 1.3f;
    public int FailureRankThreshold = 5;
    public float MultiplierDecreaseStep = 0.3f;
    public int ConsecutiveFailuresRequired = 2;
    public float MinMultiplierLimit = 0.1f;
    public float DefaultMultiplier = 1;

    /// <param name="previousRank">0 if there was no previous week.</param>
    public (float Multiplier, int Failures) CalculatePlayerMultiplier(int previousRank, WeeklyCompetitionSaveData previous)
    {
        if (previousRank >= 1 && previousRank <= SuccessRankThreshold)
            return (SuccessMultiplier, 0);

        if (previousRank <= FailureRankThreshold)
            return (DefaultMultiplier, 0);

        var failures = previous.consecutiveFailures + 1;
        return failures < ConsecutiveFailuresRequired
            ? (DefaultMultiplier, failures)
            : (Math.Max(MinMultiplierLimit, previous.playerMultiplier - MultiplierDecreaseStep), 0);
    }
}
