namespace Quenmarsh.Leaderboard;

/// <summary>One row of a board.</summary>
public sealed record LeaderboardEntry
{
    public const string LocalPlayerId = "local";

    public string PlayerId = "";
    public string DisplayName = "";
    public string CountryCode = "";
    public long Score;

    /// <summary>The position on the board, from 1.</summary>
    public int Rank;

    /// <summary>A row of the profile catalogue, like the three ids below; -1 if none is chosen.</summary>
    public int AvatarId;
    public int FrameId;
    public int BadgeId;
    public int TextDisplayId;

    public bool IsLocalPlayer => PlayerId == LocalPlayerId;

    public PlayerVisuals Visuals
    {
        get => new(AvatarId, FrameId, BadgeId, TextDisplayId);
        init => (AvatarId, FrameId, BadgeId, TextDisplayId) = value;
    }

    /// <summary>Sorts by score, ties by id, and numbers the ranks. The player comes after rivals with the same score.</summary>
    public static List<LeaderboardEntry> ReassignRanks(IEnumerable<LeaderboardEntry> entries)
    {
        List<LeaderboardEntry> ranked = [.. entries.OrderByDescending(static entry => entry.Score).ThenBy(static entry => entry.PlayerId, StringComparer.Ordinal)];
        foreach (var (index, entry) in ranked.Index())
            entry.Rank = index + 1;

        return ranked;
    }
}
