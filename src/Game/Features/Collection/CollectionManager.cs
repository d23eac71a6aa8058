using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Decides which season runs. It follows the calendar until the player enters a season, and then keeps them in it.</summary>
public sealed class CollectionManager : Component
{
    CollectionSeasonData? baseSeason;
    bool isResolved;

    /// <summary>The calendar's cycle when the season was last resolved.</summary>
    Cycle? resolvedCycle;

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

    /// <summary>The season that the player has entered is over.</summary>
    public bool HasPendingOfflineTransition => Save.CurrentData.IsOfferShown && ActiveSeason is not null && IsSavedSeasonOver(Scheduled);

    /// <summary>The player can enter a season: none is theirs, or theirs begins after now while the calendar has another one.</summary>
    public bool CanEnterSeason => ActiveSeason is not null && (!Save.CurrentData.IsOfferShown || CanLeaveWaitingSeason);

    /// <summary>Until the end of the player's season; its whole length if it begins after now.</summary>
    public static TimeSpan TimeLeft
    {
        get
        {
            var run = Save.CurrentData.Run;
            return TimeSpan.FromTicks(Math.Clamp((run.End - Time.UtcNow).Ticks, 0, (run.End - run.Start).Ticks));
        }
    }

    static Cycle? Scheduled => Cycle.Current(LiveOpKey.Collection);

    /// <summary>The player has joined a season while the clock was ahead, or the clock is behind now.</summary>
    static bool CanLeaveWaitingSeason =>
        Save.CurrentData is { IsInSeason: true, Run: { IsAhead: true } run } && Scheduled is { } cycle && !run.IsSameAs(cycle.Run);

    static CollectionSaveManager Save => CollectionSaveManager.Instance!;

    /// <summary>Claims hold this number, so a season never gets one that a claim has already.</summary>
    static int NextHistoricalId => Math.Max(Save.CurrentData.userHistoricalCollectionID, CollectionClaimPersistence.LastHistoricalId) + 1;

    /// <summary>0 when the calendar has no current cycle.</summary>
    public static long GetCurrentCycleStartUnix() => Scheduled is { } cycle ? UnixTimeOf(cycle.Run.Start) : 0;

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

    /// <summary>Also brings back an album that was left while the clock was wrong.</summary>
    public void UpdateSeasonFromCalendar()
    {
        var cycle = Scheduled;
        (isResolved, resolvedCycle) = (true, cycle);

        // A loop that was earned but never entered ends with its season; the next one starts as a base season.
        if (cycle is not null && Save.CurrentData is { IsOfferShown: false, IsInSeason: true } && IsSavedSeasonOver(cycle))
            StartEmptyAlbum(CollectionSaveData.NoSeason);

        Save.TryReturnToSeason(cycle?.Run);
        var season = Save.CurrentData.IsInSeason ? StayInSeason(cycle) : FollowCalendar(cycle);
        if (season == baseSeason)
            return;

        baseSeason = season;
        if (season is not null)
            Log.Info($"<color=green>Active Season Set: {season.ActiveSeasonName}</color>");
    }

    /// <summary>For a clock or a calendar that changes while the game runs. Call it at home, while no page is open.</summary>
    public void FollowClock()
    {
        if (Scheduled == resolvedCycle || HasPendingOfflineTransition)
            return;

        var (season, album) = (baseSeason, Save.CurrentData);
        UpdateSeasonFromCalendar();
        if (season == baseSeason && album == Save.CurrentData)
            return;

        CollectionClaimPersistence.RepairAlbum();
        CollectionEventTypes.NEW_SEASON_STARTED.Raise();
    }

    /// <summary>Puts a season aside that begins after now, so that the player can enter today's.</summary>
    public void LeaveWaitingSeason()
    {
        if (CanLeaveWaitingSeason)
            TransitionToNextSeason();
    }

    /// <summary>Puts the album away and moves the player into the calendar's season.</summary>
    public void TransitionToNextSeason()
    {
        StartEmptyAlbum((Scheduled is not null ? ResolveSeasonFromCalendar()?.seasonID : null) ?? CollectionSaveData.NoSeason);
        UpdateSeasonFromCalendar();
        CollectionEventTypes.NEW_SEASON_STARTED.Raise();
    }

    static long UnixTimeOf(DateTime utc) => (utc - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerSecond;

    /// <summary>A season that is on or waits for its time isn't over, whatever the calendar says. The calendar can prolong it.</summary>
    static bool IsSavedSeasonOver(Cycle? cycle) =>
        FindSeasonByID(Save.CurrentData.activeSeasonID) is null || (Save.CurrentData.Run is { IsAhead: false, IsOn: false } && !IsSavedSeason(cycle));

    /// <summary>The calendar runs the season that the player has entered. Old saves lack its start.</summary>
    static bool IsSavedSeason([NotNullWhen(true)] Cycle? cycle) =>
        cycle is { } current && Save.CurrentData is var data && FindSeasonForVariant(current.Variant)?.seasonID == data.activeSeasonID
        && (data.activeCycleStartUnix == 0 || data.Run.IsSameAs(current.Run));

    static void StartEmptyAlbum(int seasonId)
    {
        var isTutorialShown = Save.CurrentData.IsTutorialShown;
        Save.DeferFlush(() =>
        {
            var historicalId = NextHistoricalId;
            Save.ExecuteWipe(seasonId, seasonId == CollectionSaveData.NoSeason ? 0 : GetCurrentCycleStartUnix());
            Save.CurrentData.userHistoricalCollectionID = historicalId;
        });
        Save.CurrentData.IsTutorialShown = isTutorialShown;
        Save.SaveData();
    }

    static CollectionSeasonData? StayInSeason(Cycle? cycle)
    {
        if (cycle is null && IsSavedSeasonOver(cycle))
            return null;

        // The start is part of the claims' ids, so it stays as it was.
        var data = Save.CurrentData;
        if (IsSavedSeason(cycle))
        {
            var (start, run) = (data.activeCycleStartUnix, cycle.Value.Run);
            Write(data.activeSeasonID, start > 0 ? start : UnixTimeOf(run.Start), UnixTimeOf(run.End), data.userHistoricalCollectionID);
        }

        return FindSeasonByID(data.activeSeasonID) ?? (cycle is null ? null : ResolveSeasonFromCalendar());
    }

    /// <summary>Writes the calendar's season into a save that hasn't entered one.</summary>
    static CollectionSeasonData? FollowCalendar(Cycle? cycle)
    {
        if (cycle is not { Run: var run })
            return null;

        // Claims outlive a damaged album. If the fresh one took their cycle id, its sets could never be claimed.
        var season = ResolveSeasonFromCalendar();
        var historicalId = Save.CurrentData.userHistoricalCollectionID;
        Write(
            season?.seasonID ?? CollectionSaveData.NoSeason, UnixTimeOf(run.Start), UnixTimeOf(run.End),
            historicalId > 0 ? historicalId : NextHistoricalId);
        return season;
    }

    static void Write(int seasonId, long startUnix, long endUnix, int historicalId)
    {
        var data = Save.CurrentData;
        var wanted = (seasonId, startUnix, endUnix, historicalId);
        if (wanted == (data.activeSeasonID, data.activeCycleStartUnix, data.activeCycleEndUnix, data.userHistoricalCollectionID))
            return;

        (data.activeSeasonID, data.activeCycleStartUnix, data.activeCycleEndUnix, data.userHistoricalCollectionID) = wanted;
        Save.SaveData();
    }
}
