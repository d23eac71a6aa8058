using Quenmarsh.SaveLoadManager;
using Races.RaceCommon.Scripts.Core;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>When the save is written: from time to time, when something important happened, on pause and on quit.</summary>
partial class SaveLoadController
{
    const double SavingPeriod = 30;
    const double BackupSavingPeriod = 60;

    /// <summary>A backup follows a main save at this distance at least.</summary>
    const double MinBackupGap = 5;

    const double RequestDelay = 0.1;
    const double RetryDelay = 1;

    const string LastTableIndexKey = "LastTableIndex";
    const string LastOpenedVudoNumberKey = "LastOpedenVudoNumber";
    const string CurrentMoneyAmountKey = "CurrentMoneyAmount";

    static readonly EventTypes[] savedMoments = [EventTypes.CHECKPOINT_REACHED, EventTypes.TABLE_CHANGED_SAVE_IT, EventTypes.LEVEL_FAIL_SOFT];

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

    /// <summary>Writes the save now. When that fails it is tried again in a moment; false: it isn't on the disk yet.</summary>
    public bool SaveGameData()
    {
        CompleteScheduledSave(wait: true);
        if (GrantInProgress.Claim is not null)
            return false;

        var started = SaveHealthTelemetry.Start();
        var isWritten = false;
        try
        {
            RequireOrdinarySave();
            Write(WriteMode.Plain);
            isWritten = true;
            RecordSaveCompletion();
            RecordCloudCommit(gameData!.SaveRevision, TakeCloudPriority());
            FlushPreferences();
            saveHealth.RecordSave(started, SaveHealthSink, lastWriteReport);
            return true;
        }
        catch (Exception error)
        {
            NoteFailedSave(started, lastWriteReport, isWritten, error);
            if (!isWritten)
                RetrySoon();

            return isWritten;
        }
    }

    /// <summary>No save runs, and none will before the next start-up steps are through.</summary>
    public void StopSaveRequests()
    {
        CompleteScheduledSave(wait: true);
        isSchedulerArmed = false;
        requestedSave = null;
    }

    /// <summary>Holds all saves back while a cloud save is put in place.</summary>
    public void PauseCloudWrites(bool paused)
    {
        cloudWritesPaused = paused;
        if (paused)
            StopSaveRequests();
        else if (IsReady)
            ArmScheduler();
    }

    protected override void WhenPaused(bool paused)
    {
        if (paused)
            SaveBeforeLeaving();
        else if (IsReady)
            SetPlaySessionStartRealtime();
    }

    protected override void WhenQuitting() => SaveBeforeLeaving();

    void SaveBeforeLeaving()
    {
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

        var now = Time.Real;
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

    void RequireOrdinarySave()
    {
        if (RaceRewardPersistence.HasInterruptedGrant(gameData))
            throw new InvalidOperationException("Race reward application was interrupted; reload the prepared save before continuing.");
        if (!IsReady)
            throw new InvalidOperationException($"Ordinary save requires accepted startup data. State={StartupState}");
    }

    void RecordSaveCompletion()
    {
        requestedSave = null;
        lastMainSave = Time.Real;
        HasUnwrittenProgress = false;
    }

    void RetrySoon()
    {
        HasUnwrittenProgress = true;
        requestedSave = Time.Real + RetryDelay;
    }

    void NoteFailedSave(long started, SaveFileReport? report, bool isWritten, Exception error)
    {
        if (saveHealth.RecordSave(started, SaveHealthSink, report, isWritten, error))
            Log.Error("The save could not be written; what was saved before stays as it is", error);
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
