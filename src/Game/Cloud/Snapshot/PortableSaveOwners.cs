using System.Collections.Immutable;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The features that have a section in a progress snapshot.</summary>
public static class PortableSaveOwners
{
    /// <summary>In the order in which a capture writes them.</summary>
    public static readonly ImmutableArray<string> RequiredIds =
    [
        "campaign", "purchase-deliveries", "collection", "rolling-offer", "season-pass", "hearts", "challenge", "drill", "daily-rewards",
        "calendar", "missions", "races", "win-streak", "hat-rush", "merge-combo", "lava-quest", "ancient-adventure", "profile-unlocks",
        "reward-popup", "player-settings", "offers", "usage-limits", "leaderboard",
    ];

    public static bool Contains(string? ownerId) => ownerId is not null && RequiredIds.Contains(ownerId);

    /// <summary>True if a reduced snapshot can hold the section. Those of the timed events never are in one.</summary>
    public static bool SelectedCloudOwner(string? id) =>
        id is "campaign" or "purchase-deliveries" or "collection" or "rolling-offer" or "season-pass" or "hearts" or "challenge" or "drill"
            or "profile-unlocks" or "player-settings";
}
