namespace Quenmarsh.Leaderboard;

/// <summary>The settings of one weekly competition.</summary>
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
