/*
 * Fills a board entry in place with the player's trimmed username, or a localized fallback when
 * that is missing or blank, and the four look ids of the profile identity.
 */
using Quenmarsh.Leaderboard;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>The player's name and look on the boards.</summary>
public static class LeaderboardLocalProfileResolver
{
    public static string ResolveDisplayName() =>
        GlobalVariables.GameData?.GetUsername()?.Trim() is { Length: > 0 } name ? name : Texts.Get("Leaderboard_You").ToString();

    public static void ApplyToEntry(LeaderboardEntry entry)
    {
        entry.DisplayName = ResolveDisplayName();
        (entry.AvatarId, entry.FrameId, entry.BadgeId, entry.TextDisplayId, _) = ProfileUserDataVariableService.Identity;
    }
}
