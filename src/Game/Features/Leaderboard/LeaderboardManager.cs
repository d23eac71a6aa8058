/*
 * Takes in the player's scores, keeps them in one save and turns board entries into snapshots for
 * the UI. A score call changes the save through the weekly service or directly; a refresh then
 * fetches the entries, stores the snapshot in its Last property and raises the board's event, so
 * listeners can read the new snapshot. Everything reaches the save and the services through
 * Current, which builds them on first use and again when the remote setup changes, while the
 * loaded save is kept.
 */
using System.Globalization;
using Quenmarsh.Core.EventBasedSystem;
using Quenmarsh.Telemetry;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Leaderboard;

namespace Quenmarsh.Leaderboard;

/// <summary>
/// The entry to the three boards. The weekly contest ranks this week's points; the world and country boards rank the level. Every
/// operation answers at once, writes the save at most once and then raises its events. The save is read on first use.
/// </summary>
public sealed partial class LeaderboardManager : Component
{
    const int FetchLimit = 1000;

    public readonly GameEvent weeklyPointsChangedEvent = new();
    public readonly GameEvent weeklyBoardUpdatedEvent = new();
    public readonly GameEvent weeklyStateChangedEvent = new();
    public readonly GameEvent globalBoardUpdatedEvent = new();
    public readonly GameEvent countryBoardUpdatedEvent = new();
    public readonly GameEvent onLeaderboardButtonClickedEvent = new();

    /// <summary>
    /// Outlives a change of the remote setup: new services are built around the same loaded save,
    /// so unsaved changes aren't lost.
    /// </summary>
    LeaderboardSaveSO? save;
    BoardServices? services;

    public static LeaderboardManager? Instance => The<LeaderboardManager>();

    public LeaderboardGeneralSettingsSO GeneralSettings { get; } = new();

    public LeaderboardSaveSO Save => Current.Save;

    public FakeLeaderboardBackend Backend => Current.Backend;

    public LeaderboardSnapshot? LastWeeklySnapshot { get; private set; }

    public LeaderboardSnapshot? LastGlobalSnapshot { get; private set; }

    public LeaderboardSnapshot? LastCountrySnapshot { get; private set; }

    /// <summary>The services for the present remote setup; a new setup replaces them.</summary>
    BoardServices Current => services is { } known && known.Setup == GlobalVariables.RemoteConfigRecord.LeaderboardSetup ? known : CreateServices();

    /// <summary>
    /// Missing player data and stages below 1 both count as level 1, so callers never see 0 or a
    /// negative level.
    /// </summary>
    public static int GetCurrentPlayerLevel() => Math.Max(1, GlobalVariables.GameData?.Player?.CheckPointRealStage ?? 1);

    public bool IsFeatureUnlocked() => IsFeatureUnlocked(GetCurrentPlayerLevel());

    public bool IsFeatureUnlocked(int level) => level >= GeneralSettings.UnlockLevel;

    /// <summary>
    /// The world and country boards share one score, so both types give the same number here.
    /// </summary>
    public long GetSavedScore(LeaderboardType type) => type == LeaderboardType.WeeklyContest ? Save.CurrentWeeklyPoints : Save.TotalLifetimeScore;

    public string GetSavedCountryCode() => Save.LastCountryCode;

    /// <summary>
    /// Null until the board's first refresh; the country board answers for any type that isn't
    /// weekly or global.
    /// </summary>
    public LeaderboardSnapshot? SnapshotOf(LeaderboardType type) => type switch
    {
        LeaderboardType.WeeklyContest => LastWeeklySnapshot,
        LeaderboardType.Global => LastGlobalSnapshot,
        _ => LastCountrySnapshot,
    };

    /// <summary>Reports a won level to all three boards, without refreshing them.</summary>
    public void UpdateCompletionProgress(int level)
    {
        if (!IsFeatureUnlocked(level))
            return;

        // Read before the update below, which can start or end the week and so change the answer.
        var wasRunning = Weekly.CanSyncScore && Gate.IsWeeklyCountingAllowed(level);
        if (GeneralSettings.GlobalEnabled || GeneralSettings.CountryEnabled)
            Save.TotalLifetimeScore = level;

        // The board refresh is left out here, but the weekly events for points and state can still
        // be raised.
        UpdateWeeklyProgress(level, refreshBoard: false);
        if (wasRunning)
            return;

        // A level that can't score in the contest is reported as a plain submission.
        SubmitGlobalScore(level, refreshBoard: false);
        SubmitCountryScore(GetSavedCountryCode(), level, refreshBoard: false);
    }

    public void UpdateAllLeaderboardProgress()
    {
        if (!IsFeatureUnlocked())
            return;

        // Works with two sources: the weekly contest gets the player's present level, the other
        // boards get the saved score once more, which also refreshes them.
        UpdateWeeklyProgress(GetCurrentPlayerLevel());
        SubmitLifetimeScores(Save.TotalLifetimeScore);
    }

    /// <summary>Extra weekly points don't add to the levels: the higher of both counts.</summary>
    public void AddPointsToAllLeaderboards(int points)
    {
        var level = GetCurrentPlayerLevel();
        // Starts or ends the week first, so that the points are offered to the week that is
        // current now.
        InitWeeklyProgression(level);
        var hasScored = Gate.IsWeeklyCountingAllowed(level) && Weekly.TryAddPoints(points);
        // Negative points can't push the score below zero: a score of 5 with -8 points gives 0.
        // This score changes even when the weekly contest didn't take the points.
        if (GeneralSettings.GlobalEnabled)
            Save.TotalLifetimeScore = Math.Max(0, Save.TotalLifetimeScore + points);
        Save.SaveChanges();
        if (hasScored)
        {
            weeklyPointsChangedEvent.Invoke();
            RefreshWeeklyBoard();
        }

        // Sent whether or not the points counted; the totals show what is in the save afterwards.
        Report("Weekly_Points_Added", ("pointsAdded", points), ("totalWeekly", CurrentWeeklyPoints), ("totalLifetime", Save.TotalLifetimeScore));
    }

    public void SubmitLifetimeScores(long totalScore)
    {
        SubmitGlobalScore(totalScore);
        SubmitCountryScore(GetSavedCountryCode(), totalScore);
    }

    /// <summary>
    /// A locked feature ignores the call unless bypassLock is set. With the world board switched
    /// off the score isn't stored, yet the submission is still reported.
    /// </summary>
    public void SubmitGlobalScore(long totalScore, bool refreshBoard = true, bool bypassLock = false)
    {
        if (!bypassLock && !IsFeatureUnlocked())
            return;

        if (GeneralSettings.GlobalEnabled)
            Save.TotalLifetimeScore = totalScore;

        if (refreshBoard)
            RefreshGlobalBoard();

        Save.SaveChanges();
        Report("Global_Score_Submitted", ("score", totalScore));
    }

    public void SubmitCountryScore(string countryCode, long totalScore, bool refreshBoard = true, bool bypassLock = false)
    {
        if (!bypassLock && !IsFeatureUnlocked())
            return;

        // An empty code leaves the saved country and score alone, so it can't wipe a known
        // country. Otherwise both change together, the code in upper case: "de" is kept as "DE".
        if (GeneralSettings.CountryEnabled && countryCode != "")
            (Save.LastCountryCode, Save.TotalLifetimeScore) = (countryCode.ToUpperInvariant(), totalScore);

        if (refreshBoard)
            RefreshCountryBoard(countryCode);

        Save.SaveChanges();
        Report("Country_Score_Submitted", ("country", countryCode), ("score", totalScore));
    }

    public void RefreshGlobalBoard()
    {
        if (!GeneralSettings.GlobalEnabled)
            return;

        LastGlobalSnapshot = FetchSnapshot(LeaderboardType.Global, GeneralSettings.GlobalLeaderboardId);
        Save.SaveChanges();
        globalBoardUpdatedEvent.Invoke();
    }

    public void RefreshCountryBoard(string countryCode)
    {
        if (!GeneralSettings.CountryEnabled)
            return;

        // An empty code shows the fallback country without saving it. Upper case makes "de" and
        // "DE" lead to the same board id, the prefix followed by "DE".
        var code = countryCode == "" ? CountryDetector.DefaultFallbackCountryCode : countryCode.ToUpperInvariant();
        LastCountrySnapshot = FetchSnapshot(LeaderboardType.Country, GeneralSettings.CountryLeaderboardIdPrefix + code);
        Save.SaveChanges();
        countryBoardUpdatedEvent.Invoke();
    }

    /// <summary>Refreshes the world and the country board, each in a frame of its own.</summary>
    public void ScheduleDeferredPlayersBoardsRefresh()
    {
        // Drops a refresh that is still waiting, so that opening the page twice in a row doesn't
        // rebuild both boards twice.
        this.StopSequences();
        StartSequence(RefreshPlayersBoards());
    }

    public void OpenLeaderboard(int playerLevel)
    {
        if (IsFeatureUnlocked(playerLevel))
        {
            // The week is brought up to date before the board is built, or the page could open on
            // the ranks of a week that is over. The two other boards follow in later frames.
            InitWeeklyProgression(playerLevel);
            RefreshWeeklyBoard();
            ScheduleDeferredPlayersBoardsRefresh();
        }

        Report("Leaderboard_Opened", ("playerLevel", playerLevel));
    }

    public void OnLeaderboardButtonClicked()
    {
        OpenLeaderboard(GetCurrentPlayerLevel());
        onLeaderboardButtonClickedEvent.Invoke();
    }

    static LeaderboardSnapshot CreateSnapshot(LeaderboardType type, string boardId, List<LeaderboardEntry> entries)
    {
        var snapshot = new LeaderboardSnapshot(type, boardId, entries, LeaderboardClock.Now);
        // The profile goes onto the player's entry before the names are made unique, so that the
        // check covers the entry as it will be shown.
        if (snapshot.LocalEntry is { } player)
            LeaderboardLocalProfileResolver.ApplyToEntry(player);

        LeaderboardSnapshotSanitizer.EnsureUniqueDisplayNames(snapshot);
        return snapshot;
    }

    /// <summary>
    /// Values are written in the invariant culture, so a number reads the same whatever the
    /// device's language. Keys must differ within one call, as ToDictionary throws on a duplicate.
    /// </summary>
    static void Report(string eventName, params (string Key, object Value)[] parameters) => TelemetryEvents.Custom(
        eventName, parameters.ToDictionary(static parameter => parameter.Key, static parameter => Convert.ToString(parameter.Value, CultureInfo.InvariantCulture)!));

    LeaderboardSnapshot FetchSnapshot(LeaderboardType type, string boardId) => CreateSnapshot(type, boardId, Backend.FetchLeaderboard(boardId, FetchLimit));

    IEnumerator<Wait> RefreshPlayersBoards()
    {
        yield return Wait.NextFrame;
        RefreshGlobalBoard();
        yield return Wait.NextFrame;
        RefreshCountryBoard(GetSavedCountryCode());
    }

    /// <summary>Writes the save before a cloud backup reads it.</summary>
    public void FlushCloudBackup()
    {
        // Reads the field and not the Save property, which would load the save and build the
        // services just to find nothing to write.
        if (save is { HasChanges: true })
            save.SaveManual();
    }

    BoardServices CreateServices()
    {
        // True only for the first build in this component. A later setup change neither loads the
        // save nor detects the country again, so a country chosen meanwhile stays.
        var isFirst = save is null;
        var loaded = save ?? new LeaderboardSaveSO();
        if (isFirst)
            loaded.Init();

        save = loaded;
        var served = GlobalVariables.RemoteConfigRecord.LeaderboardSetup;
        // The balance is applied from a clone, or from a default setup if none is served.
        var setup = served?.Clone() ?? new LeaderboardSetup();
        var weekly = LeaderboardRemoteBalanceApplier.ApplyWeeklyContestBalance(Assets.Load<WeeklyContestSettingsSO>("leaderboard/weekly-contest"), setup);
        var rivals = LeaderboardRemoteBalanceApplier.ApplyFakeBackendBalance(Assets.Load<FakeLeaderboardSettingsSO>("leaderboard/rivals"), setup);
        var backend = new FakeLeaderboardBackend(rivals, weekly, save);
        if (isFirst)
            backend.OnCountryDetected(CountryDetector.DetectCountry());

        backend.AssignBrackets();
        // Stores the served setup, not the clone, because Current compares it with the remote one.
        // With none served both sides are null, so the services are still reused.
        return services = new(served, save, backend, new WeeklyContestService(weekly, backend, save), new LeaderboardWeeklyBotScorePaceLimiter(weekly, save));
    }

    sealed record BoardServices(
        LeaderboardSetup? Setup, LeaderboardSaveSO Save, FakeLeaderboardBackend Backend, WeeklyContestService Weekly, LeaderboardWeeklyBotScorePaceLimiter Pace);
}
