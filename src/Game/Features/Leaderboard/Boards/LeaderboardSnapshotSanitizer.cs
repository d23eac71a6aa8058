using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>Gives every row of a board a name of its own.</summary>
public static class LeaderboardSnapshotSanitizer
{
    const string DefaultBaseName = "Player";

    public static bool IsMissingDisplayName([NotNullWhen(false)] string? displayName) => displayName?.Trim() is null or "" or "---" or "--" or "-" or "." or "...";

    /// <summary>Namesakes are numbered from 2; the player keeps the plain name.</summary>
    public static void EnsureUniqueDisplayNames(LeaderboardSnapshot snapshot)
    {
        foreach (var namesakes in snapshot.Entries.GroupBy(NormalizeBaseName, StringComparer.OrdinalIgnoreCase))
        {
            var ordered = namesakes.OrderByDescending(static entry => entry.IsLocalPlayer).ThenBy(static entry => entry.PlayerId, StringComparer.Ordinal);
            foreach (var (index, entry) in ordered.Index())
                entry.DisplayName = index == 0 ? NormalizeBaseName(entry) : $"{namesakes.Key} {index + 1}";
        }
    }

    /// <summary>The entry's id, or its place on the board if it has none.</summary>
    public static string SeedOf(LeaderboardEntry entry) => entry.PlayerId != "" ? entry.PlayerId : $"{entry.CountryCode}|{entry.Rank}|{entry.Score}";

    /// <summary>31 bits of FNV-1a: the same on every device and in every run.</summary>
    public static int ComputeStableHash(string value) =>
        value == "" ? 0 : (int)(value.Aggregate(2166136261, static (hash, unit) => unchecked((hash ^ unit) * 16777619)) & int.MaxValue);

    static string NormalizeBaseName(LeaderboardEntry entry) =>
        IsMissingDisplayName(entry.DisplayName) ? $"{DefaultBaseName}{ComputeStableHash(SeedOf(entry)) % 9000 + 1000}" : entry.DisplayName.Trim();
}
