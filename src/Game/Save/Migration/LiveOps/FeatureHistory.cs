/*
 * Each check reduces saved traces of one feature to a yes or no, and a single trace is enough.
 * Contest and rolling offer read the loaded player, while the others ask their feature's own store
 * or controller. Missions and the drill offer prefer a running controller and fall back to stored
 * data.
 */
using MissionCenter.Controllers;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quenmarsh.Collection;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>Which live features the player has seen, according to their saves. An unreadable save counts as not seen.</summary>
static class FeatureHistory
{
    /// <summary>
    /// Null until the game data is loaded; the checks built on it then return false.
    /// </summary>
    static PlayerData? Player => GlobalVariables.GameData?.Player;

    public static bool HasWeeklyContestBeenPlayed() => Player is { } player
        && (player.LeaderboardAnalyticsWeeklyContestCounter > 0
            || !string.IsNullOrEmpty(player.LeaderboardAnalyticsLastTrackedWeeklyId)
            || !string.IsNullOrEmpty(player.LeaderboardAnalyticsLastCompletedEventWeeklyId)
            || !string.IsNullOrEmpty(player.LeaderboardWeeklyRankPopupTrackedWeeklyId));

    public static bool HasCollectionBeenOffered() => CollectionSaveManager.HasEverEnteredSeason;

    /// <summary>Its button shows as soon as its first period begins; the panel can come some visits later.</summary>
    public static bool HasRollingOfferSeenOrProgressed() => Player is { } player
        && (player.RollingOfferLockedPeriodEndUtcTicks > 0
            || player.RollingOfferCurrentStep > 0
            || player.RollingOfferPremiumUnlocked
            || player.RollingOfferUnlockPanelShown
            || player.RollingOfferLastShownActivationStartUtcTicks > 0);

    /// <summary>
    /// Broader than the next check: any state other than Disable counts here, even one that the
    /// next check doesn't list.
    /// </summary>
    public static bool HasSeasonPassBegun() => SeasonPassSaveManager.StoredState != SeasonPassState.Disable;

    public static bool HasSeasonPassBeenOfferedOrStarted() =>
        SeasonPassSaveManager.StoredState is SeasonPassState.Offered or SeasonPassState.Started or SeasonPassState.RewardClaimRemaining;

    /// <summary>
    /// A completed tutorial settles it. Otherwise a controller's answer is final, even false; the
    /// JSON save is read only when no controller exists, and a missing or empty start time then
    /// means no.
    /// </summary>
    public static bool HasMissionsBeenOfferedOrStarted() =>
        MissionTutorial.IsCompleted
        || (MissionCenterSaveController.Instance?.HasEverJoined
            ?? Saved(MissionCenterSaveController.SaveKey)?["lastJoinedEventStartTime"] is JValue { Value: string { Length: > 0 } });

    public static bool HasSavedDrillOfferUnlockOrShownOffer()
    {
        // Must stay ahead of both reads below, so that neither the controller nor the store is
        // consulted before this check.
        CloudRestoreBoundary.RequireReady();
        // A controller that hasn't loaded its save can't answer yet, so the stored offer is used
        // instead.
        if (DrillOfferController.Instance is { HasLoadedSaveData: true } running)
            return running.HasStartedOrShownOffer;

        return DrillOfferStore.Peek() is { } offer
            && (offer.HasUnlocked || offer.HasShownCycleOffer || offer.IsCycleActive || offer.PendingExpiredClaimRecovery);
    }

    /// <summary>A feature's JSON save in the preferences; null if it is missing or damaged.</summary>
    static JObject? Saved(string key)
    {
        try
        {
            return Preferences.Has(key) ? Json.ReadDocument(Preferences.GetText(key)) : null;
        }
        catch (JsonException)
        {
            // Only damaged JSON ends up here and looks like a missing save; other exceptions reach
            // the caller.
            return null;
        }
    }
}
