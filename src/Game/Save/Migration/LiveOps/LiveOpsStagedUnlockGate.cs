using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>
/// An update can bring several features that an advanced player already has the level for. So that they don't all open at once,
/// the save keeps an anchor level and the queued features, which open one by one from there. Each feature asks here for its
/// unlock level and reports when it was offered.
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
        var position = queue.FindIndex(state => state.Feature == feature);
        if (position < 0)
            return false;

        requiredLevel = Anchor + position * Math.Max(setup.levelInterval, 1) + 1;
        return true;
    }

    /// <summary>The queued features in order. Creates the queue on first use if the player needs one.</summary>
    static List<FeatureState> Queue()
    {
        var isQueued = Anchor > 0;
        var features = FeatureState.Active(withoutSeen: !isQueued);
        if (!isQueued)
        {
            // A player below the highest unlock level meets the features one by one anyway.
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

    /// <summary>Later features move up in the queue.</summary>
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

/// <summary>The features that can be queued. Saves hold the numbers.</summary>
public enum LiveOpsStagedUnlockFeature { WeeklyContest, Collection, RollingOffer, SeasonPass, Missions, DrillOffer }
