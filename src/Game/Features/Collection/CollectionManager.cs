using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Decides which season runs. It follows the calendar until the player enters a season, and then keeps them in it.</summary>
public sealed class CollectionManager : Component
{
    /// <summary>Cycles start at local time, and time zones lie up to 26 hours apart.</summary>
    const long SameCycleSeconds = 26 * 3600;

    CollectionSeasonData? baseSeason;
    bool isResolved;

    public static CollectionManager? Instance => The<CollectionManager>();

    /// <summary>Null while the collection doesn't run. The first call loads the season.</summary>
    public CollectionSeasonData? ActiveSeason
    {
        get
        {
            if (!isResolved)
                UpdateSeasonFromCalendar();

            return baseSeason;
        }
    }

    /// <summary>The sets whose cards are all owned, in album order.</summary>
    public List<CollectionSetData> CompletedSets =>
        ActiveSeason?.allSets.FindAll(static set => set.Cards.TrueForAll(static card => Save.HasCard(card.id))) ?? [];

    public List<CollectionSetData> ReadyToClaimSets => CompletedSets.FindAll(static set => !Save.CurrentData.claimedSetRewardIDs.Contains(set.setID));

    /// <summary>Every set's reward is claimed and the grand prize is not.</summary>
    public bool IsGrandPrizeReady => Save.CurrentData is { grandPrizeClaimed: false } data
        && ActiveSeason?.allSets.TrueForAll(set => data.claimedSetRewardIDs.Contains(set.setID)) == true;

    /// <summary>The player is in a season that the calendar has left.</summary>
    public bool HasPendingOfflineTransition
    {
        get
        {
            if (!Save.CurrentData.IsOfferShown || ActiveSeason is null)
                return false;

            if (!LiveOpsCalendarBasicRegistry.IsLiveOpActiveToday(LiveOpKey.Collection))
                return true;

            return Cycle.Current(LiveOpKey.Collection) is { } cycle && HasLeftSavedCycle(cycle);
        }
    }

    static CollectionSaveManager Save => CollectionSaveManager.Instance!;

    /// <summary>0 when the calendar has no current cycle.</summary>
    public static long GetCurrentCycleStartUnix() => Cycle.Current(LiveOpKey.Collection) is { } cycle ? StartUnixOf(cycle) : 0;

    public static CollectionSeasonData? ResolveSeasonFromCalendar()
    {
        var variant = LiveOpsCalendarBasicRegistry.GetActiveConfig(LiveOpKey.Collection)?.variantName;
        if (FindSeasonForVariant(variant) is { } season)
            return season;

        Log.Error($"[CollectionManager] No season mapping found for calendar variant '{variant}'! Falling back to first mapped season.");
        return CollectionSeasons.First;
    }

    public static CollectionSeasonData? FindSeasonForVariant(string? variantName) => CollectionSeasons.ForVariant(variantName);

    public static CollectionSeasonData? FindSeasonByID(int seasonId) => CollectionSeasons.ById(seasonId);

    public void UpdateSeasonFromCalendar()
    {
        (baseSeason, isResolved) = (null, true);
        if (Cycle.Current(LiveOpKey.Collection) is not { } cycle)
            return;

        var season = ResolveSeasonFromCalendar();
        var data = Save.CurrentData;
        if (!data.IsOfferShown)
            Follow(cycle, season?.seasonID ?? CollectionSaveData.NoSeason);
        else if (data.activeSeasonID > 0 && data.activeSeasonID != season?.seasonID)
            season = FindSeasonByID(data.activeSeasonID) ?? season;

        baseSeason = season;
        if (season is not null)
            Log.Info($"<color=green>Active Season Set: {season.ActiveSeasonName}</color>");
    }

    /// <summary>Empties the album and moves the player into the calendar's season.</summary>
    public void TransitionToNextSeason()
    {
        var isRunning = Cycle.Current(LiveOpKey.Collection) is not null;
        StartEmptyAlbum((isRunning ? ResolveSeasonFromCalendar()?.seasonID : null) ?? CollectionSaveData.NoSeason);
        UpdateSeasonFromCalendar();
        CollectionEventTypes.NEW_SEASON_STARTED.Raise();
    }

    static long StartUnixOf(Cycle cycle)
    {
        var start = DateTime.SpecifyKind(cycle.Start, DateTimeKind.Unspecified);
        return new DateTimeOffset(start, cycle.Config.useUtcTime ? TimeSpan.Zero : Time.Zone.GetUtcOffset(start)).ToUnixTimeSeconds();
    }

    static bool HasLeftSavedCycle(Cycle cycle)
    {
        var data = Save.CurrentData;
        var seasonId = FindSeasonForVariant(cycle.Variant)?.seasonID;
        if (seasonId is not null && data.activeSeasonID > 0 && data.activeSeasonID != seasonId)
            return true;

        // A save from before the cycle start was recorded.
        if (data.activeCycleStartUnix == 0 && data.activeSeasonID == seasonId)
        {
            data.activeCycleStartUnix = StartUnixOf(cycle);
            Save.SaveData();
        }

        return data.activeCycleStartUnix == 0 || Math.Abs(data.activeCycleStartUnix - (double)StartUnixOf(cycle)) > SameCycleSeconds;
    }

    static void StartEmptyAlbum(int seasonId)
    {
        Save.CurrentData.userHistoricalCollectionID++;
        Save.ExecuteWipe(seasonId, GetCurrentCycleStartUnix());
    }

    /// <summary>Writes the calendar's season into a save that hasn't entered one.</summary>
    static void Follow(Cycle cycle, int seasonId)
    {
        var data = Save.CurrentData;
        if (data.currentLoopIndex > 0)
        {
            // A loop that was earned but never entered ends with its season; the next one starts as a base season.
            if (!HasLeftSavedCycle(cycle))
                return;

            StartEmptyAlbum(seasonId);
            Save.CurrentData.IsTutorialShown = data.IsTutorialShown;
            Save.SaveData();
            return;
        }

        // Claims outlive a damaged album. If the fresh one took their cycle id, its sets could never be claimed.
        var historicalId = data.userHistoricalCollectionID > 0 ? data.userHistoricalCollectionID : CollectionClaimPersistence.LastHistoricalId + 1;
        var wanted = (seasonId, StartUnixOf(cycle), historicalId);
        if (wanted == (data.activeSeasonID, data.activeCycleStartUnix, data.userHistoricalCollectionID))
            return;

        (data.activeSeasonID, data.activeCycleStartUnix, data.userHistoricalCollectionID) = wanted;
        Save.SaveData();
    }
}
