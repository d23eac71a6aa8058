/*
 * Turns what the disk holds, or what the last scene kept in memory, into the game data that play
 * starts from. LoadGameData resets the state of the previous load, looks for a save, creates a
 * first one only if nothing points to earlier play, and then accepts the result. An exception at
 * any of these steps ends in RecoverLocalProgress, which is given the root if one had been found
 * by then.
 */
using Quenmarsh.SaveLoadManager;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Finds the player's save, or makes the first one.</summary>
partial class SaveLoadController
{
    /// <summary>Any of these keys proves an earlier game, so a fresh save must not be created.</summary>
    static readonly string[] preferencesOfPlayers =
        ["GameVersion", LevelValuesVirtual.MaxReachedVudoNumberKey, LastOpenedVudoNumberKey, LegacyDDASourceStore.PendingKey];

    long startupStarted;
    bool isLoading;

    GameData LoadGameData()
    {
        BeginLoading();
        GameData? found = null;
        SaveFileReport? report = null;
        // The stage and blocked texts only tell the report below which step failed; a failure
        // while stage is still "Recover" is reported without a stage.
        var stage = "Recover";
        var blocked = "Blocked";
        try
        {
            var isNew = !TryFindSave(out found);
            if (isNew)
            {
                stage = "CreateFresh";
                blocked = "UnexpectedFreshBlocked";
                RequireNoHistory();
                // The special outcome covers only the history check; a failure while creating the
                // save is an ordinary "Blocked".
                blocked = "Blocked";
                found = CreateFresh();
            }

            report = Facade.LastReport;
            LogRepair(report);
            stage = "SourceProtection";
            PrepareRecoveredPreferences(found!);
            Accept(found!, isNew ? "FreshCreated" : OutcomeOf(report), report);
            return found!;
        }
        catch (Exception error)
        {
            Log.Error("Save load failed; starting local recovery", error);
            Observe("Load", blocked, startupStarted, Facade.LastReport, stage == "Recover" ? null : stage, error);
            // A root that was found but failed in a later step is passed on as intact; if the
            // search or the creation threw, it is null.
            return RecoverLocalProgress(found, error, fallbackRepaired: report is { Repaired: true });
        }
        finally
        {
            isLoading = false;
        }
    }

    void BeginLoading()
    {
        // Must come first: it waits for a running background save, so the files aren't read while
        // the worker writes them, and it disarms the scheduler.
        StopSaveRequests();
        MigrationSourcePreferences.CaptureValuesOnce();
        Facade.EnableVerifiedSourceCache(prepare);
        Facade.CaptureDiagnostics = true;
        // RequireNoHistory relies on this value later in the same load.
        localRecovery = SaveRecoveryArchive.IsPending(Facade.DirectoryPath);
        startupStarted = SaveHealthTelemetry.Start();
        highestSaveRevision = 0;
        SourceArchiveRecoveryRequired = false;
        reportedStartupState = null;
        StartupState = SaveStartupState.Loading;
        isLoading = true;
    }

    bool TryFindSave(out GameData? found)
    {
        var isNewer = Unwritten.IsNewer;
        var kept = Unwritten.Take();
        // A kept root that is newer than the disk wins, and the files aren't searched. HasReward
        // stays as it is on this path until a save is written.
        if (isNewer)
        {
            found = GoOnWith(kept!);
            return true;
        }

        Unwritten.HasReward = false;

        // Without the leaderboards, for instance, the game could only ask for a restart.
        if (kept is null && IsAnyHeldWithCopy(UnwrittenSave.IsOfFeature))
            throw new IOException("Another program holds a feature's file and its copy.");

        GameData? whole = null;
        try
        {
            found = RecoverSave(ObserveSaveRevision);
        }
        catch (FileNotFoundException)
        {
            // FileNotFoundException is an IOException, so this catch has to precede the others.
            // Null sends the caller on to the first save.
            found = null;
        }
        catch (IOException error) when (IsDiskFull(error) && (whole = TryReadMainSave()) is not null)
        {
            // The filter has already read the main save. Had that given null, the error would have
            // passed to the next catch or out to LoadGameData.
            Log.Error("Disk full: continuing with the main save, without copies", error);
            HasUnwrittenProgress = true;
            found = whole;
        }
        catch (IOException error) when (kept is not null && SaveRecoveryArchive.IsUnavailable(error))
        {
            Log.Warning($"The save can't be read now; going on with what the last scene had: {error.Message}");
            found = GoOnWith(kept);
        }

        return found is not null;
    }

    /// <summary>
    /// The kept root may be ahead of the file, so the committed revision is the one on the disk.
    /// HasUnwrittenProgress makes ArmScheduler plan the next main save after 1 second instead of
    /// 30.
    /// </summary>
    GameData GoOnWith(GameData kept)
    {
        CloudCommittedRevision = Unwritten.RevisionOnDisk;
        HasUnwrittenProgress = true;
        return kept;
    }

    /// <summary>The main save, if nothing is wrong with it.</summary>
    GameData? TryReadMainSave()
    {
        // Loading can succeed from another copy, so the report must name "Main" as the source. A
        // missing file also gives null, because its exception is an IOException.
        try
        {
            var save = Facade.Load(MainFile, prepare);
            return Facade.LastReport?.Source == "Main" ? save : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return null;
        }
    }

    static bool IsDiskFull(Exception error) => Files.FaultOf(error) == FileFault.DiskFull;

    /// <summary>
    /// Missing files alone don't prove a new player. Throwing here sends LoadGameData into recovery
    /// instead of letting a fresh save hide lost progress.
    /// </summary>
    void RequireNoHistory()
    {
        // The splash can begin a recovery before there is a first save.
        var hasPlayed = (localRecovery && (SaveRecoveryArchive.HasArchive(Facade.DirectoryPath) || CloudAccountService.LocalOwnerUserId is not null))
            || Array.Exists(preferencesOfPlayers, Preferences.Has)
            || Facade.FilesExistWithPrefix(MigrationSourceFile);
        if (hasPlayed)
            throw new InvalidDataException("Player history exists but no save candidate is available.");
    }

    /// <summary>
    /// Only a full disk is tolerated, since the root can be played from memory and saved later. Any
    /// other failure leaves before the new-user mark is set.
    /// </summary>
    GameData CreateFresh()
    {
        var root = CreateInitialGameData();
        GameDataValidation.PrepareForLoad(root);
        try
        {
            Facade.Save(root, MainFile, validate);
        }
        catch (IOException error) when (IsDiskFull(error))
        {
            Log.Error("Disk full: the first save will be retried", error);
            HasUnwrittenProgress = true;
        }

        new PlayerPrefManager().SetNewUserOpenApp(1);
        return root;
    }

    static GameData CreateInitialGameData()
    {
        // Without a remote config the version is 0 and both home page flags are false. A version
        // of -3 also becomes 0, while 5 stays 5.
        var config = GlobalVariables.RemoteConfigRecord;
        var root = new GameData(1, 1, Vector3.Zero, Vector3.Zero, 1, Vector3.Zero, Vector3.Zero, 1, 1)
        {
            DDAData = new DDASaveData { LastAppliedDDAVersion = Math.Max(0, config?.DDAVersion ?? 0) },
            IsStartedWithHomePage = config is { HomePageActive: true },
            IsStartedWithScaledHomePage = config is { HomePageActive: true, OverrideEconomy1: 4 },
        };
        CheckPointBucketMigration.MarkNewPlayer(root.Player);
        return root;
    }

    void Accept(GameData root, string outcome, SaveFileReport? report)
    {
        gameData = root;
        HasLoadError = false;
        // Progress in a temporary recovery isn't the player's real save, so pause and quit don't
        // write it, and it isn't counted as a local load below.
        CanSaveDataOnQuit = !IsTemporaryRecovery;
        ReportLoadedBoard(root);
        Observe("Load", outcome, startupStarted, report, "Completed", loadedRoot: root);
        if (!IsTemporaryRecovery)
            SaveSyncAnalytics.LocalLoad(report is { Repaired: true } ? "Recovered" : "Success");
    }

    static void LogRepair(SaveFileReport? report)
    {
        // Tested before Repaired, so that a return to the protected copy is logged as an error
        // even if the report is also marked as repaired.
        if (report is { Source: "Protected" })
            Log.Error("No current save could be read; going back to the pre-migration copy. The damaged files were kept with the ending .damaged");
        else if (report is { Repaired: true })
            Log.Warning($"The main save was repaired from another copy ({report.Source})");
    }

    /// <summary>
    /// The first match wins, so a reset counts as such even if marked as repaired. A null report
    /// matches neither pattern and gives "MainLoaded".
    /// </summary>
    static string OutcomeOf(SaveFileReport? report) => report switch
    {
        { Source: "Reset" } => "ResetCompleted",
        { Repaired: true } => "FallbackRepaired",
        _ => "MainLoaded",
    };

    /// <summary>Audits the loaded board. A failure here doesn't affect the load.</summary>
    static void ReportLoadedBoard(GameData root)
    {
        if (!root.Player.HasLevelExists(PlayerData.CurrentLevelKey))
            return;

        try
        {
            var findings = SaveDataAuditor.AuditSaveData(root.Player.GetCurrentLevelValuesVirtual());
            if (findings.Count == 0)
                return;

            Log.Warning("Save audit: " + string.Join("; ", findings.Values));
            // Added after the log line, which therefore lists only the findings.
            findings["Type"] = "SaveCorruptionDetected_OnLoad";
            EventManager.Instance?.SendWithFixedEvents("Bug_ES", findings);
        }
        catch (Exception error)
        {
            Log.Error("Save audit failed", error);
        }
    }
}
