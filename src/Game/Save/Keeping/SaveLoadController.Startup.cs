using Quenmarsh.SaveLoadManager;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The way from a loaded save to one that is played with.</summary>
partial class SaveLoadController
{
    SaveStartupState? reportedStartupState;

    /// <summary>The gold that a level built by <see cref="PrepareRecoveryLevel"/> starts with. Only prepared saves set it.</summary>
    public int? RecoveryGold { get; set; }

    /// <summary>The last start-up step: from here on the game runs and saves. False when the save isn't sound after all.</summary>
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
            FailStartupPreparation(error.GetType().Name, error is InvalidDataException);
            return false;
        }

        SetPlaySessionStartRealtime();
        StartupState = SaveStartupState.Ready;
        ArmScheduler();
        ReportStartupHealth("Completed");
        return true;
    }

    /// <param name="reason">One that ends with "Interrupted" names a payment that only a new start of the program can finish.</param>
    /// <param name="recoveryNeeded">The save can't be used as it is.</param>
    public void FailStartupPreparation(string reason, bool recoveryNeeded)
    {
        RequiresApplicationRestart |= reason.EndsWith("Interrupted", StringComparison.Ordinal);
        StartupState = recoveryNeeded || HasLoadError || StartupState == SaveStartupState.RecoveryNeeded
            ? SaveStartupState.RecoveryNeeded
            : SaveStartupState.RetryableFailure;

        StopSaveRequests();
        if (!isLoading)
            ReportStartupHealth("Preparation");

        Log.Error($"Save startup blocked. State={StartupState}, Reason={reason}");
    }

    /// <summary>Builds the level of a player whose save was lost, at the stage that was saved from it.</summary>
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

    /// <summary>Writes the save while it is being prepared. A full disk keeps nobody from playing: the save is written when there is room.</summary>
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

            Log.Error("The save could not be written while the game was made ready", error);
            RetrySoon();
        }
    }

    /// <summary>
    /// Writes a save that a migration has changed, then the preferences. What the migrations started from is kept first.
    /// The result tells what of it lasts; nothing is thrown.
    /// </summary>
    public MigrationCommitResult CommitMigration()
    {
        var started = SaveHealthTelemetry.Start();
        var stage = "Preparation";
        lastWriteReport = null;
        try
        {
            RequirePreparationWrite();
            stage = "SourceProtection";
            MigrationSourceArchive.Protect(Facade, gameData!, MainFile);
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
            return new MigrationCommitResult { FileError = error };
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

    static void FlushPreferences()
    {
        if (!Preferences.Flush())
            throw new IOException("The preferences could not be written.");
    }
}
