namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Clears the features' own saved state after a local recovery, once the cloud has confirmed that the account has no save.
/// That state may belong to a different player than the rebuilt root.
/// </summary>
public static class SaveRecoveryFeatures
{
    const int MaxUserIdLength = 256;
    const string MainKey = RestoreTransaction.FilePrefix + "GameData.qmar";
    const string BackupKey = RestoreTransaction.FilePrefix + "BackupGameData.qmar";

    static readonly string[] keptPreferences =
        ["SelectedLanguage", "SelectedLanguageCode", "IsLanguageManuallyChanged", "mute_vibration", "ClearGameplayScreen"];

    public static readonly string[] FeatureFiles =
    [
        .. from stem in new[] { "GameData", "BackupGameData", "ChallangeGameData", "DrillOfferData" }
           from suffix in new[] { "", ".tmp", ".previous", ".repair", ".reset", ".reset.tmp" }
           select $"{RestoreTransaction.FilePrefix}{stem}.qmar{suffix}",
        RestoreTransaction.FilePrefix + "leaderboardsaveso.qmar",
    ];

    public static string Journal(string directory) => SaveRecoveryArchive.InFolder(directory, "feature-transaction");

    public static void IsolateAfterConfirmedMissing(string directory, string authenticatedUid)
    {
        if (string.IsNullOrWhiteSpace(authenticatedUid) || authenticatedUid.Length > MaxUserIdLength || authenticatedUid.Any(char.IsControl))
            throw new ArgumentException("Feature isolation requires an authenticated owner.");

        RollbackInterrupted(directory);
        var store = new DataManagerFacadeAdapter(directory) { CaptureDiagnostics = true };
        var root = store.Load<GameData>(SaveLoadController.MainFile, GameDataValidation.PrepareForLoad);
        if (store.LastReport is not { Source: "Main", CandidateFailures: 0 })
            throw new InvalidDataException("Feature isolation requires the validated canonical campaign.");
        if (!root.LocalRecoveryNeedsFeatureIsolation)
            return;
        if (!SaveRecoveryArchive.MatchesOwner(root, authenticatedUid))
            throw new InvalidDataException("Feature isolation belongs to another local owner.");

        if (!new RestoreTransaction(Journal(directory), directory).TryInstall(BuildPlan(root, Preferences.Keys.Keys)))
            throw new InvalidDataException("Feature isolation was not installed.");
    }

    /// <summary>The new content by storage key; null deletes the file or preference.</summary>
    public static Dictionary<string, byte[]?> BuildPlan(GameData root, IEnumerable<string> preferenceKeys)
    {
        var plan = preferenceKeys.Except(keptPreferences)
            .Select(static key => RestoreTransaction.PreferencePrefix + key)
            .Concat(FeatureFiles)
            .ToDictionary(static key => key, static byte[]? (_) => null);
        root.LocalRecoveryNeedsFeatureIsolation = false;
        GameDataValidation.ValidateForSave(root);
        plan[MainKey] = plan[BackupKey] = SaveRecordTypes.Format.Write(root);
        return plan;
    }

    public static void RequireFeatureKeys(IReadOnlyCollection<string> keys)
    {
        var areOwn = keys.All(static key => key.StartsWith(RestoreTransaction.PreferencePrefix, StringComparison.Ordinal) || FeatureFiles.Contains(key));
        if (!areOwn || !keys.Contains(MainKey) || !keys.Contains(BackupKey))
            throw new InvalidDataException("Feature recovery journal contains a different owner store.");
    }

    public static void RollbackInterrupted(string directory)
    {
        var transaction = new RestoreTransaction(Journal(directory), directory);
        if (transaction.ReadPendingKeys() is not { } keys)
            return;

        RequireFeatureKeys(keys);
        transaction.Rollback();
    }

    public static void ArchiveInterrupted(string directory)
    {
        if (Directory.Exists(Journal(directory)))
            Directory.Move(Journal(directory), SaveRecoveryArchive.InFolder(directory, $"feature-interrupted-{Guid.NewGuid():N}"));
    }
}
