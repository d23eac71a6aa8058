using Quenmarsh.SaveLoadManager;
using Races.RaceCommon.Scripts.Core;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>When the save is written: periodically, on request, on pause and on quit.</summary>
partial class SaveLoadController
{
    const double SavingPeriod = 30;
    const double BackupSavingPeriod = 60;

    /// <summary>Minimum seconds between a main save and the next backup.</summary>
    const double MinBackupGap = 5;

    const double RequestDelay = 0.1;
    const double RetryDelay = 1;

    /// <summary>The longest that a due save waits for moves to land. Moves can overlap without end, and none lands while time stands still.</summary>
    const double MaxWaitForMoves = 5;

    /// <summary>Each waits half a second for a file that another program holds.</summary>
    const int MaxTriesAtEnd = 20;

    const string LastTableIndexKey = "LastTableIndex";
    const string LastOpenedVudoNumberKey = "LastOpedenVudoNumber";
    const string CurrentMoneyAmountKey = "CurrentMoneyAmount";

    static readonly EventTypes[] saveEvents = [EventTypes.CHECKPOINT_REACHED, EventTypes.TABLE_CHANGED_SAVE_IT, EventTypes.LEVEL_FAIL_SOFT];

    bool isSchedulerArmed;
    double nextMainSave;
    double nextBackupSave;
    double? lastMainSave;
    double? requestedSave;

    /// <summary>Whether pause and quit write the save.</summary>
    public bool CanSaveDataOnQuit { get; private set; } = true;

    /// <summary>A save is being written, or one was asked for.</summary>
    public bool HasScheduledSave => scheduled is not null || requestedSave is not null;

    /// <summary>Asks for a save in a moment. Several requests in a row make one save.</summary>
    public void RequestGameDataSave()
    {
        if (!IsReady)
            return;

        cloudPriorityRequested = true;
        requestedSave ??= Time.Real + RequestDelay;
    }

    public void OnSaveGameData(object? parameter) => RequestGameDataSave();

    /// <summary>Writes the save and the preferences now. A failure is reported and retried every second while play goes on.</summary>
    public void SaveGameData() => TrySaveGameData();

    /// <summary>Saves like <see cref="SaveGameData"/>, for callers that must know the result.</summary>
    /// <returns>False if the save was refused, or if the file or the preferences are not on the disk yet.</returns>
    public bool TrySaveGameData()
    {
        CompleteScheduledSave(wait: true);
        if (GrantInProgress.Claim is not null || NativePurchasePersistence.DefersRootSave)
        {
            RequestGameDataSave();
            return false;
        }

        if (IsSaveRefused())
            return false;

        LandMoves();
        var started = SaveHealthTelemetry.Start();
        var isWritten = false;
        try
        {
            NativePurchasePersistence.FlushPreferencesBeforeSave(gameData, FlushPreferences);
            Write(WriteMode.Plain);
            isWritten = true;
            FlushPreferences();
            RecordSaveCompletion();
            RecordCloudCommit(gameData!.SaveRevision, TakeCloudPriority());
            saveHealth.RecordSave(started, SaveHealthSink, lastWriteReport);
            return true;
        }
        catch (Exception error)
        {
            NoteFailedSave(started, lastWriteReport, isWritten, error);
            RetrySoon();
            return false;
        }
    }

    /// <summary>Waits for a running save and stops the scheduler until the next completed start-up.</summary>
    public void StopSaveRequests()
    {
        CompleteScheduledSave(wait: true);
        isSchedulerArmed = false;
        requestedSave = null;
    }

    /// <summary>
    /// Refuses all saves while a cloud save may be put in place, so that the record in memory can't overwrite the new file. Whoever does put
    /// one in place never lifts the pause: the next scene loads the new save.
    /// </summary>
    public void PauseCloudWrites(bool paused)
    {
        cloudWritesPaused = paused;
        if (paused)
        {
            StopSaveRequests();
            HasUnwrittenProgress = false;
        }
        else if (IsReady)
        {
            // What was asked for during the pause was dropped.
            ArmScheduler();
            requestedSave = Time.Real + RequestDelay;
        }
    }

    protected override void WhenPaused(bool paused)
    {
        if (paused)
            SaveBeforeLeaving();
        else if (IsReady)
            SetPlaySessionStartRealtime();
    }

    /// <summary>The window is closed by then, so there is time to wait for another program that holds the save.</summary>
    protected override void WhenQuitting()
    {
        SaveBeforeLeaving();
        for (var tries = 1; tries < MaxTriesAtEnd && HasUnwrittenProgress && IsReady && CanSaveDataOnQuit; tries++)
            SaveGameData();
    }

    /// <summary>For a save that can't wait: rainbow coins convert and glass breaks only when a move lands.</summary>
    static void LandMoves()
    {
        if (TransferController.Instance is { IsTransferring: true } transfers)
            transfers.FinishTransfers();
    }

    void SaveBeforeLeaving()
    {
        LandMoves();
        CompleteScheduledSave(wait: true);
        if (IsReady)
        {
            DDAWelcomeBackController.UpdateLastActivityTimestamp();
            FlushCurrentSessionPlaytime();
            if (CanSaveDataOnQuit)
                SaveGameData();
        }

        saveHealth.Flush(SaveHealthSink);
    }

    void ArmScheduler()
    {
        isSchedulerArmed = true;
        nextMainSave = Time.Real + (HasUnwrittenProgress ? RetryDelay : SavingPeriod);
        nextBackupSave = Time.Real + BackupSavingPeriod;
    }

    void ProcessSaveRequests()
    {
        CompleteScheduledSave(wait: false);
        if (scheduled is not null || !isSchedulerArmed || !IsReady)
            return;

        // A move in flight would be saved without its effects on special coins.
        var now = Time.Real;
        if (TransferController.Instance is { IsTransferring: true } transfers)
        {
            if (now > Math.Min(nextMainSave, requestedSave ?? nextMainSave) + MaxWaitForMoves)
                transfers.FinishTransfers();

            return;
        }

        if (now >= nextMainSave)
        {
            nextMainSave = now + SavingPeriod;
            MirrorLevelInPreferences();
            SaveInBackground(MainFile);
        }
        else if (now >= requestedSave)
        {
            SaveInBackground(MainFile);
        }

        if (scheduled is null && now >= nextBackupSave)
            SaveBackup(now);
    }

    void SaveBackup(double now)
    {
        if (lastMainSave is { } last && now - last < MinBackupGap)
        {
            nextBackupSave = last + MinBackupGap;
            return;
        }

        nextBackupSave = now + BackupSavingPeriod;
        SaveInBackground(BackupFile);
    }

    /// <summary>A refused save is no disk failure: it is logged, but neither retried nor shown to the player.</summary>
    bool IsSaveRefused()
    {
        if (RaceRewardPersistence.HasInterruptedGrant(gameData))
            Log.Warning("Race reward application was interrupted; reload the prepared save before continuing.");
        else if (!IsReady)
            Log.Warning($"Ordinary save requires accepted startup data. State={StartupState}");
        else
            return false;

        requestedSave = null;
        return true;
    }

    void RecordSaveCompletion()
    {
        requestedSave = null;
        NoteWritten();
    }

    void NoteWritten()
    {
        lastMainSave = Time.Real;
        HasUnwrittenProgress = Unwritten.HasReward = false;
    }

    void RetrySoon()
    {
        HasUnwrittenProgress = true;
        requestedSave = Time.Real + RetryDelay;
    }

    void NoteFailedSave(long started, SaveFileReport? report, bool isWritten, Exception error)
    {
        if (saveHealth.RecordSave(started, SaveHealthSink, report, isWritten, error))
            Log.Error(isWritten ? "The save was written, but the preferences were not" : "Save failed; the previous files were kept", error);
    }

    /// <summary>Support looks here first when a player has lost something.</summary>
    static void MirrorLevelInPreferences()
    {
        if (GlobalVariables.CurrentLevelData is not { } level)
            return;

        Preferences.SetInt(LastTableIndexKey, level.CurrentTableIndex);
        Preferences.SetInt(LastOpenedVudoNumberKey, level.LastOpenedVudoNumber);
        Preferences.SetFloat(CurrentMoneyAmountKey, level.CurrentMoneyAmount);
    }
}
