using Quenmarsh.SaveLoadManager;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Start-up preparation: the steps between loading a save and playing with it.</summary>
partial class SaveLoadController
{
    SaveStartupState? reportedStartupState;

    /// <summary>The gold that a level built by <see cref="PrepareRecoveryLevel"/> starts with. Only prepared saves set it.</summary>
    public int? RecoveryGold { get; set; }

    /// <summary>The last attempt to archive the migration source failed.</summary>
    public bool SourceArchiveRecoveryRequired { get; private set; }

    public bool CanRetryStartup =>
        !RequiresApplicationRestart
        && (StartupState == SaveStartupState.RetryableFailure || (StartupState == SaveStartupState.RecoveryNeeded && SourceArchiveRecoveryRequired));

    /// <summary>Ends the start-up: from here on the game runs and saves. False if the save fails validation.</summary>
    public bool CompleteStartupPreparation()
    {
        if (!CanPrepareStartup)
            return false;

        try
        {
            GameDataValidation.ValidateForSave(gameData);
            if (GlobalVariables.CurrentLevelData is { } level)
                GameDataValidation.ValidateBoard(level);
        }
        catch (Exception error)
        {
            FailStartupPreparation(error.GetType().Name, error is InvalidDataException, error);
            return false;
        }

        SetPlaySessionStartRealtime();
        StartupState = SaveStartupState.Ready;
        ArmScheduler();
        EndFinishedRecovery();
        ReportStartupHealth("Completed");
        return true;
    }

    /// <param name="reason">A reason ending in "Interrupted" names a grant that only a program restart can finish.</param>
    /// <param name="recoveryNeeded">The save can't be used as it is.</param>
    /// <param name="cause">Logged as an error of its own, as analytics knows the text of the other one.</param>
    public void FailStartupPreparation(string reason, bool recoveryNeeded, Exception? cause = null)
    {
        RequiresApplicationRestart |= reason.EndsWith("Interrupted", StringComparison.Ordinal);
        StartupState = recoveryNeeded || HasLoadError || StartupState == SaveStartupState.RecoveryNeeded
            ? SaveStartupState.RecoveryNeeded
            : SaveStartupState.RetryableFailure;

        StopSaveRequests();
        if (!isLoading)
            ReportStartupHealth("Preparation");

        if (cause is not null)
            Log.Error(reason, cause);

        Log.Error($"Save startup blocked. State={StartupState}, Reason={reason}");
    }

    /// <summary>Rebuilds the board at the recovered stage after the save was lost.</summary>
    public void PrepareRecoveryLevel()
    {
        if (gameData is not { LocalRecoveryTargetStage: > 0 and var stage })
            return;

        if (stage != 1 && !LoadCustomCheckpoint.PrepareRecovery(stage))
            Log.Warning($"[SaveRecovery] Saved checkpoint {stage} cannot be represented by the active catalog; starting with the clean initial board.");

        if (RecoveryGold is { } gold)
            GlobalVariables.CurrentLevelData.CurrentMoneyAmount = gold;

        gameData.LocalRecoveryTargetStage = 0;
        SaveGameDataForStartup();
    }

    /// <summary>Writes the save during start-up. If storage is unavailable, play goes on and the write is retried.</summary>
    public void SaveGameDataForStartup()
    {
        RequirePreparationWrite();
        var started = SaveHealthTelemetry.Start();
        var isWritten = false;
        try
        {
            Write(WriteMode.Plain);
            isWritten = true;
            FlushPreferences();
            RecordSaveCompletion();
            Observe("StartupSave", "FileWritten", started, lastWriteReport);
        }
        catch (Exception error)
        {
            Observe("StartupSave", isWritten ? "FileWrittenPrefsFailed" : "FileFailed", started, lastWriteReport, isWritten ? "Preferences" : null, error);
            if (!SaveRecoveryArchive.IsUnavailable(error))
                throw;

            Log.Error("Start-up save failed; it will be retried", error);
            RetrySoon();
        }
    }

    /// <summary>Archives the migration source, then writes the migrated save and the preferences. Failures are returned, not thrown.</summary>
    public MigrationCommitResult CommitMigration()
    {
        var started = SaveHealthTelemetry.Start();
        var stage = "Preparation";
        lastWriteReport = null;
        try
        {
            RequirePreparationWrite();
            NativePurchasePersistence.FlushPreferencesBeforeSave(gameData, FlushPreferences);
            stage = "SourceProtection";
            PreserveMigrationSource();
            stage = null;
            Write(WriteMode.Migration);
            RecordSaveCompletion();
        }
        catch (Exception error)
        {
            var isUncertain = error is MigrationCommitUncertainException;
            if (isUncertain)
                FailStartupPreparation("MigrationCommitUnverified", recoveryNeeded: true);

            Observe("Migration", isUncertain ? "CommitUncertain" : "FileFailed", started, lastWriteReport ?? Facade.LastReport, stage, error);
            var isPutOff = !isUncertain && SaveRecoveryArchive.IsUnavailable(error);
            if (isPutOff)
                RetrySoon();

            return new MigrationCommitResult { FileError = error, IsPutOff = isPutOff };
        }

        try
        {
            FlushPreferences();
            Observe("Migration", "FileCommitted", started, lastWriteReport);
            return new MigrationCommitResult { FileCommitted = true };
        }
        catch (IOException error)
        {
            Observe("Migration", "FileCommittedPrefsFailed", started, lastWriteReport, "Preferences", error);
            return new MigrationCommitResult { FileCommitted = true, PreferencesError = error };
        }
    }

    /// <summary>Gets a failed start-up ready for another attempt by archiving the migration source, if that is what failed.</summary>
    public bool TryPrepareStartupRetry()
    {
        if (!CanRetryStartup)
            return false;

        try
        {
            if (SourceArchiveRecoveryRequired)
                PreserveMigrationSource();

            return true;
        }
        catch (Exception error)
        {
            Log.Error("Save startup retry preparation failed", error);
            return false;
        }
    }

    void PreserveMigrationSource()
    {
        SourceArchiveRecoveryRequired = true;
        try
        {
            MigrationSourceArchive.Protect(Facade, gameData!, MainFile);
        }
        catch (Exception error) when (!SaveRecoveryArchive.IsUnavailable(error))
        {
            // The next ordinary save would write the migrated record without its archive. A full or locked disk doesn't stop play.
            FailStartupPreparation("MigrationSourceProtectionFailed", error is InvalidDataException);
            throw;
        }

        SourceArchiveRecoveryRequired = false;
    }

    /// <summary>A migration that was put off needs its archive before the first save replaces the old record.</summary>
    void PreservePutOffSource()
    {
        if (!SourceArchiveRecoveryRequired)
            return;

        try
        {
            MigrationSourceArchive.Protect(Facade, gameData!, MainFile);
        }
        catch (Exception error) when (!SaveRecoveryArchive.IsUnavailable(error))
        {
            Log.Error("The save from before the migration can't be archived", error);
        }

        SourceArchiveRecoveryRequired = false;
    }

    void RequirePreparationWrite()
    {
        CompleteScheduledSave(wait: true);
        if (!CanPrepareStartup && !IsReady)
            throw new InvalidOperationException($"Preparation save requires loaded campaign data. State={StartupState}");
    }

    void ReportStartupHealth(string stage, Exception? error = null)
    {
        if (reportedStartupState == StartupState)
            return;

        var operation = reportedStartupState is null ? "Startup" : "ReadinessChange";
        reportedStartupState = StartupState;
        Observe(operation, StartupState.ToString(), startupStarted, stage: stage, error: error);
    }

    void Observe(string operation, string outcome, long started, SaveFileReport? report = null, string? stage = null, Exception? error = null, GameData? loadedRoot = null) =>
        saveHealth.Observe(operation, outcome, started, SaveHealthSink, report, stage, error, loadedRoot);

    /// <summary>Writes the preferences that a step relies on.</summary>
    /// <exception cref="IOException">They could not be written.</exception>
    public void FlushPreferences() => RequirePreferencesWritten(Preferences.Flush());

    static void RequirePreferencesWritten(bool written)
    {
        if (!written)
            throw new IOException("The preferences could not be written.");
    }
}
