using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>
/// An update can bring several features that a far player has the level for. So that they don't all open at once, the save keeps
/// the level at which this was noticed and the features still to come; they open one after the other from there on. Each
/// feature asks here for its level, and tells when the player has met it.
/// </summary>
public static class LiveOpsStagedUnlockGate
{
    static RemoteConfigData? Config => GlobalVariables.RemoteConfigRecord;

    static int? CurrentLevel => GlobalVariables.GameData?.Player is { } player ? Math.Max(1, player.CheckPointRealStage) : null;

    static int Anchor => GetSetPlayerDataValues.GetLiveOpsStagedUnlockAnchorLevel();

    static int Mask => GetSetPlayerDataValues.GetLiveOpsStagedUnlockFeatureMask();

    public static int GetWeeklyContestEffectiveUnlockLevel(int baseUnlockLevel) => LevelOf(LiveOpsStagedUnlockFeature.WeeklyContest, baseUnlockLevel);

    public static int GetCollectionEffectiveUnlockLevel(int remoteUnlockLevel) => LevelOf(LiveOpsStagedUnlockFeature.Collection, remoteUnlockLevel);

    public static int GetRollingOfferEffectiveUnlockLevel(int baseUnlockLevel) =>
        FeatureHistory.HasRollingOfferSeenOrProgressed() ? Math.Max(1, baseUnlockLevel) : LevelOf(LiveOpsStagedUnlockFeature.RollingOffer, baseUnlockLevel);

    public static int GetSeasonPassEffectiveUnlockLevel(int baseUnlockLevel) =>
        FeatureHistory.HasSeasonPassBeenOfferedOrStarted() ? 1 : LevelOf(LiveOpsStagedUnlockFeature.SeasonPass, baseUnlockLevel);

    public static int GetMissionsEffectiveUnlockLevel(int baseUnlockLevel) =>
        FeatureHistory.HasMissionsBeenOfferedOrStarted() ? 1 : LevelOf(LiveOpsStagedUnlockFeature.Missions, baseUnlockLevel);

    public static int GetDrillOfferEffectiveUnlockLevel(int baseUnlockLevel) =>
        FeatureHistory.HasSavedDrillOfferUnlockOrShownOffer() || CurrentLevel == Math.Max(1, baseUnlockLevel)
            ? Math.Max(1, baseUnlockLevel)
            : LevelOf(LiveOpsStagedUnlockFeature.DrillOffer, baseUnlockLevel);

    public static bool IsWeeklyContestStagingSatisfied(int baseUnlockLevel, int currentLevel) =>
        GetWeeklyContestEffectiveUnlockLevel(baseUnlockLevel) is var level && (baseUnlockLevel >= level || Math.Max(1, currentLevel) >= level);

    public static bool IsCollectionVisible() =>
        Config is { CollectionSetup.isCollectionActive: true }
        && (!TryGetStagedRequiredLevel(LiveOpsStagedUnlockFeature.Collection, out var level) || CurrentLevel >= level);

    public static void MarkWeeklyContestOffered() => RemoveFeatureFromStagedQueue(LiveOpsStagedUnlockFeature.WeeklyContest);
    public static void MarkCollectionOffered() => RemoveFeatureFromStagedQueue(LiveOpsStagedUnlockFeature.Collection);
    public static void MarkRollingOfferOffered() => RemoveFeatureFromStagedQueue(LiveOpsStagedUnlockFeature.RollingOffer);
    public static void MarkSeasonPassOffered() => RemoveFeatureFromStagedQueue(LiveOpsStagedUnlockFeature.SeasonPass);
    public static void MarkMissionsOffered() => RemoveFeatureFromStagedQueue(LiveOpsStagedUnlockFeature.Missions);
    public static void MarkDrillOfferOffered() => RemoveFeatureFromStagedQueue(LiveOpsStagedUnlockFeature.DrillOffer);

    /// <summary>The level at which a feature of the queue opens; false when it isn't in the queue.</summary>
    public static bool TryGetStagedRequiredLevel(LiveOpsStagedUnlockFeature feature, out int requiredLevel)
    {
        requiredLevel = 0;
        if (Config?.LiveOpsStagedUnlockSetup is not { enabled: true } setup)
            return false;

        var queue = Queue();
        var place = queue.FindIndex(state => state.Feature == feature);
        if (place < 0)
            return false;

        requiredLevel = Anchor + place * Math.Max(setup.levelInterval, 1) + 1;
        return true;
    }

    /// <summary>The features still to come, in their order. A player seen here for the first time gets a queue if it takes one.</summary>
    static List<FeatureState> Queue()
    {
        var isQueued = Anchor > 0;
        var features = FeatureState.Active(withoutMet: !isQueued);
        if (!isQueued)
        {
            // Who hasn't passed all their levels meets them one by one anyway.
            if (features.Count == 0 || !(CurrentLevel > features.Max(state => state.ActivationLevel)))
                return [];

            GetSetPlayerDataValues.SetLiveOpsStagedUnlockAnchorLevel(CurrentLevel.Value);
        }

        if (!isQueued || Mask == 0)
            GetSetPlayerDataValues.SetLiveOpsStagedUnlockFeatureMask(features.Sum(state => MaskOf(state.Feature)));

        return
        [
            .. features
                .Where(state => (Mask & MaskOf(state.Feature)) != 0)
                .OrderBy(state => state.Feature == LiveOpsStagedUnlockFeature.Missions)
                .ThenBy(state => state.ActivationLevel)
                .ThenBy(state => state.Feature),
        ];
    }

    /// <summary>The features behind it move up.</summary>
    static void RemoveFeatureFromStagedQueue(LiveOpsStagedUnlockFeature feature)
    {
        var isQueued = Mask == 0 ? Anchor > 0 : (Mask & MaskOf(feature)) != 0;
        if (!isQueued)
            return;

        GetSetPlayerDataValues.SetLiveOpsStagedUnlockFeatureMask(Mask & ~MaskOf(feature));
        if (Mask == 0)
            GetSetPlayerDataValues.SetLiveOpsStagedUnlockAnchorLevel(0);

        SaveLoadController.Instance?.SaveGameData();
    }

    static int LevelOf(LiveOpsStagedUnlockFeature feature, int baseLevel) =>
        Math.Max(Math.Max(1, baseLevel), TryGetStagedRequiredLevel(feature, out var staged) ? staged : 1);

    static int MaskOf(LiveOpsStagedUnlockFeature feature) => 1 << (int)feature;
}

/// <summary>The features that can wait for each other. Their numbers are part of the save.</summary>
public enum LiveOpsStagedUnlockFeature { WeeklyContest, Collection, RollingOffer, SeasonPass, Missions, DrillOffer }
