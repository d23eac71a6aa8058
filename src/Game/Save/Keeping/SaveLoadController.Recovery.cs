using System.Globalization;
using Quenmarsh.SaveLoadManager;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Recovery from a save that can't be loaded, and the explicit progress reset.</summary>
partial class SaveLoadController
{
    /// <summary>Values that belong to a save which is lost.</summary>
    static readonly string[] preferencesOfLostSave =
    [
        LastTableIndexKey,
        LastOpenedVudoNumberKey,
        CurrentMoneyAmountKey,
        LevelValuesVirtual.MaxReachedVudoNumberKey,
        NextTableTransition.SmallestVudoIndexKey,
    ];

    bool localRecovery;
    bool wasReloaded;

    /// <summary>Another program keeps the save from being read, or one of the smaller files together with its copy.</summary>
    public static bool IsSaveHeld => Files.IsHeld(Path.Combine(Runtime.Current.SaveFolder, MainFile + SaveFile.Extension)) || IsAnyHeldWithCopy(static _ => true);

    /// <summary>The player's save can't be used; progress lasts only until the program ends.</summary>
    public bool IsTemporaryRecovery => Unwritten.IsTemporary;

    /// <inheritdoc cref="UnwrittenSave.WasHeld"/>
    public static bool WasSaveHeld => Unwritten.WasHeld;

    /// <summary>The save was repaired with losses, so the cloud may hold a better one.</summary>
    public bool RecoveryNeedsCloudRead { get; private set; }

    /// <summary>The last save failed. It's tried again every second.</summary>
    public bool HasUnwrittenProgress { get; private set; }

    /// <inheritdoc cref="UnwrittenSave.HasReward"/>
    public static bool HasUnwrittenReward => Unwritten.HasReward;

    static UnwrittenSave Unwritten => Runtime.Current.Part<UnwrittenSave>();

    static bool IsAnyHeldWithCopy(Predicate<string> isWanted) =>
        new DirectoryInfo(Runtime.Current.SaveFolder) is { Exists: true } folder && folder.EnumerateFiles(Files.CopyOf("*"), new EnumerationOptions())
            .Any(copy => isWanted(copy.Name) && Files.IsHeld(copy.FullName) && Files.IsHeld(Path.ChangeExtension(copy.FullName, null)));

    /// <summary>Loads the save again before an automatic scene reload. Works once per controller.</summary>
    public bool PrepareAutomaticRecovery()
    {
        if (RequiresApplicationRestart || wasReloaded)
            return false;

        wasReloaded = true;
        GlobalVariables.GameData = gameData = LoadGameData();
        GlobalVariables.CurrentLevelData = null!;
        GlobalVariables.IsRestarted = false;
        return true;
    }

    /// <summary>Deletes all progress. If that fails, saving is blocked until the next start.</summary>
    public void ResetAllProgress()
    {
        CompleteScheduledSave(wait: true);
        startupStarted = SaveHealthTelemetry.Start();
        reportedStartupState = null;
        try
        {
            var root = CreateInitialGameData();
            root.Settings = gameData?.Settings?.ResetToDefaults() ?? root.Settings;
            Facade.Reset(root, MainFile, validate, BackupFile, ProtectedFile, MigrationSourceFile);
            SaveRecoveryArchive.RetireAfterExplicitReset(Facade.DirectoryPath);
            if (!IsTemporaryRecovery && CloudAccountService.IsLocalRecovery)
                CloudAccountService.CompleteLocalRecovery();

            localRecovery = RecoveryNeedsCloudRead = false;
            Publish(root);
        }
        catch (Exception error)
        {
            BlockSave(error);
            throw;
        }

        GlobalVariables.CurrentLevelData = null!;
        StopSaveRequests();
        Preferences.Flush();
    }

    void Publish(GameData root)
    {
        GlobalVariables.GameData = gameData = root;
        StartupState = SaveStartupState.Loading;
    }

    void BlockSave(Exception error)
    {
        CanSaveDataOnQuit = false;
        HasLoadError = true;
        StartupState = SaveStartupState.RecoveryNeeded;
        StopSaveRequests();
        GlobalVariables.GameData = gameData = null!;
        ReportStartupHealth("Load", error);
        Log.Error("Save recovery blocked. Existing recovery sources were retained", error);
        EventManager.Instance?.SendCustomEvent("Error_ES", DescribePlayer());
    }

    /// <summary>What support needs to find a player whose save is lost.</summary>
    static Dictionary<string, object> DescribePlayer()
    {
        var facts = new Dictionary<string, object>
        {
            ["Type"] = "GameDataLoadError",
            ["FileName"] = MainFile,
            ["EventDate"] = Time.UtcNow.ToString("dd.MM.yyyy", CultureInfo.InvariantCulture),
            ["AttributionId"] = GlobalVariables.AttributionId ?? "",
        };
        foreach (var key in new[] { "GameVersion", "NewInstallDate", "NewInstallVersion" }.Where(Preferences.Has))
            facts[key] = Preferences.GetText(key);

        if (Preferences.Has(LevelValuesVirtual.MaxReachedVudoNumberKey))
            facts["MaxReachedVudoNumber"] = Preferences.GetInt(LevelValuesVirtual.MaxReachedVudoNumberKey);

        return facts;
    }

    /// <summary>Continues with the best surviving copy, or with a temporary one if storage is unavailable.</summary>
    GameData RecoverLocalProgress(GameData? intact, Exception reason, bool fallbackRepaired)
    {
        RecoveryNeedsCloudRead = !localRecovery;
        localRecovery = true;
        try
        {
            RecoverFromArchive(intact, reason, fallbackRepaired);
        }
        catch (Exception error)
        {
            PlayWithoutStorage(intact, error);
        }

        HasLoadError = RequiresApplicationRestart = false;
        CanSaveDataOnQuit = !IsTemporaryRecovery;
        highestSaveRevision = gameData!.SaveRevision;
        Publish(gameData);
        return gameData;
    }

    void RecoverFromArchive(GameData? intact, Exception reason, bool fallbackRepaired)
    {
        var isUnavailable = SaveRecoveryArchive.IsUnavailable(reason);
        if (!IsTemporaryRecovery)
            CloudAccountService.EnterLocalRecovery(ownerUncertain: false, lastsForRun: isUnavailable);

        if (isUnavailable)
            throw new IOException("Original storage is unavailable; keep it unchanged.", reason);

        var isRebuilt = false;
        var (root, isIntact) = SaveRecoveryArchive.Recover(Facade, Rebuild, intact, CloudAccountService.LocalOwnerUserId);
        PrepareRecoveredPreferences(root);

        // Not during an earlier recovery: what that one lost is still missing.
        if (isIntact && RecoveryNeedsCloudRead)
        {
            if (IsTemporaryRecovery)
                SaveRecoveryArchive.ClearAfterCloudRestore(Facade.DirectoryPath);

            CloudAccountService.CompleteValidatedLocalRepair();
            localRecovery = RecoveryNeedsCloudRead = CloudAccountService.IsLocalRecovery;
        }

        if (!IsTemporaryRecovery)
            SaveSyncAnalytics.LocalLoad(isRebuilt ? "Fail" : isIntact && !fallbackRepaired ? "Success" : "Recovered", isRebuilt ? reason : null);

        gameData = root;
        var state = root.LocalRecoveryTargetStage > 0 ? $"rebuilt at stage {root.LocalRecoveryTargetStage}" : "whole";
        Log.Warning($"[SaveRecovery] Local progress prepared; original evidence retained and cloud upload suspended. The save is {state}");

        GameData Rebuild()
        {
            isRebuilt = true;
            return CreateInitialGameData();
        }
    }

    void PlayWithoutStorage(GameData? intact, Exception reason)
    {
        Log.Error("[SaveRecovery] Original storage retained; temporary local play", reason);
        var root = intact ?? SaveRecoveryArchive.FindBest(Facade.DirectoryPath, CloudAccountService.LocalOwnerUserId) ?? CreateInitialGameData();
        root.MigrationSourceFingerprint = null;
        root.LocalRecoveryTargetStage = 0;
        gameData = root;
        Unwritten.MoveToTemporaryFolder();
        Facade = new();
        try
        {
            Facade.Save(root, MainFile, validate);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error("The temporary save could not be written; progress is kept in memory only", error);
        }
    }

    void RequestCloudRead()
    {
        RecoveryNeedsCloudRead = false;
        CloudRestoreRuntime.RestartForLocalRecovery();
    }

    /// <summary>A repaired save that is on the disk ends the recovery of players who have no account to restore from.</summary>
    void EndFinishedRecovery()
    {
        if (localRecovery && IsReady && !HasUnwrittenProgress && !IsTemporaryRecovery)
            localRecovery = !CloudAccountService.EndRecoveryWithoutAccount();

        RecoveryNeedsCloudRead &= localRecovery;
    }

    static void PrepareRecoveredPreferences(GameData root)
    {
        if (root.LocalRecoveryTargetStage <= 0)
            return;

        LegacyDDASourceStore.ForgetForLocalRecovery();
        foreach (var key in preferencesOfLostSave)
            Preferences.Delete(key);

        Preferences.Flush();
    }
}
