namespace Quenmarsh.Leaderboard;

/// <summary>A board as it was last fetched, in the order of its ranks.</summary>
public sealed record LeaderboardSnapshot(LeaderboardType Type, string BoardId, List<LeaderboardEntry> Entries, DateTime LastUpdated)
{
    public LeaderboardEntry? LocalEntry => Entries.Find(static entry => entry.IsLocalPlayer);
}

public enum LeaderboardType { WeeklyContest, Global, Country }
