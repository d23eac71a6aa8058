/*
 * Turns the remote config into the list of active live features and their unlock levels, from
 * which LiveOpsStagedUnlockGate builds its queue. Active first makes one row per feature, with its
 * active flag, its level and a check of the player's history, and then filters the rows. The
 * result follows the order of the rows, not the levels; the gate sorts it.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>An enabled feature and its own unlock level.</summary>
readonly record struct FeatureState(LiveOpsStagedUnlockFeature Feature, int ActivationLevel)
{
    /// <summary>
    /// The other rows take their level from the config. While the contest is active and unseen,
    /// this one keeps the gate from starting a queue until the player is past level 25.
    /// </summary>
    const int WeeklyContestFallbackActivationLevel = 25;

    /// <param name="withoutSeen">Leaves out features that the player has already seen.</param>
    public static List<FeatureState> Active(bool withoutSeen)
    {
        var config = GlobalVariables.RemoteConfigRecord;
        // Both mission setups share one row, which opens at the lower level: 12 and 8 give 8. Rows
        // are built for inactive features too, so DefaultIfEmpty below keeps Min from throwing on
        // an empty list.
        var missions = new[] { config.MissionCenterSetupData, config.MissionPursuitSetupData }.Where(setup => setup is { IsActive: true }).ToList();
        (bool IsActive, LiveOpsStagedUnlockFeature Feature, int Level, Func<bool> WasSeen)[] features =
        [
            (config.LeaderboardSetup is { isLeaderBoardActive: true }, LiveOpsStagedUnlockFeature.WeeklyContest,
                WeeklyContestFallbackActivationLevel, FeatureHistory.HasWeeklyContestBeenPlayed),
            (config.CollectionSetup is { isCollectionActive: true }, LiveOpsStagedUnlockFeature.Collection,
                config.CollectionSetup?.collectionUnlockLevel ?? 1, FeatureHistory.HasCollectionBeenOffered),
            (config.RollingOfferSetup is { enabled: true }, LiveOpsStagedUnlockFeature.RollingOffer,
                config.RollingOfferSetup?.unlock_level ?? 1, FeatureHistory.HasRollingOfferSeenOrProgressed),
            (config.SeasonPassSetup is { isActive: true }, LiveOpsStagedUnlockFeature.SeasonPass,
                config.SeasonPassSetup?.activationLevel ?? 1, FeatureHistory.HasSeasonPassBegun),
            (missions.Count > 0, LiveOpsStagedUnlockFeature.Missions,
                missions.Select(setup => setup.UnlockLevel).DefaultIfEmpty(1).Min(), FeatureHistory.HasMissionsBeenOfferedOrStarted),
            (config.DrillOfferSetup is { drill_offer_enabled: true }, LiveOpsStagedUnlockFeature.DrillOffer,
                config.DrillOfferSetup?.drill_offer_unlock_level ?? 1, FeatureHistory.HasSavedDrillOfferUnlockOrShownOffer),
        ];
        // WasSeen runs only for active features and only if withoutSeen is set. The gate clears it
        // once a queue exists, so a feature seen since then keeps its place until it is marked as
        // offered.
        return
        [
            .. from feature in features
               where feature.IsActive && !(withoutSeen && feature.WasSeen())
               select new FeatureState(feature.Feature, Math.Max(1, feature.Level)),
        ];
    }
}
