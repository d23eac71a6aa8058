/*
 * Replaces the saved state of the features and the root save in one journaled transaction.
 * IsolateAfterConfirmedMissing first undoes an interrupted run, then loads the main save, lets
 * BuildPlan work out the new content, and stages it together with a capture of the old. The
 * journal is a folder inside the recovery folder, so RollbackInterrupted can find it after a crash
 * and restore the old state. ArchiveInterrupted moves it aside instead.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Clears the features' own saved state after a local recovery, once the cloud has confirmed that the account has no save.
/// That state may belong to a different player than the rebuilt root.
/// </summary>
public static class SaveRecoveryFeatures
{
    const int MaxUserIdLength = 256;
    const string MainKey = RestoreLocalFiles.Prefix + "GameData.qmar";
    const string BackupKey = RestoreLocalFiles.Prefix + "BackupGameData.qmar";

    /// <summary>
    /// BuildPlan leaves these names out of the plan, so the transaction neither deletes nor
    /// rewrites them.
    /// </summary>
    static readonly string[] keptPreferences =
        ["SelectedLanguage", "SelectedLanguageCode", "IsLanguageManuallyChanged", "mute_vibration", "ClearGameplayScreen"];

    public static readonly string[] FeatureFiles =
        [.. RestoreLocalFiles.OfSaves("GameData", "BackupGameData", "ChallangeGameData", "DrillOfferData"), .. RestoreLocalFiles.LeaderboardFiles];

    public static string Journal(string directory) => SaveRecoveryArchive.InFolder(directory, "feature-transaction");

    public static void IsolateAfterConfirmedMissing(string directory, string authenticatedUid)
    {
        // Checked before anything on disk is touched. An id of 256 characters passes; one of 257,
        // a blank one or one with a control character is refused.
        if (string.IsNullOrWhiteSpace(authenticatedUid) || authenticatedUid.Length > MaxUserIdLength || authenticatedUid.Any(char.IsControl))
            throw new ArgumentException("Feature isolation requires an authenticated owner.");

        // Must come before the load, which would otherwise read a half-installed state, and before
        // Stage, which uses the same journal folder.
        RollbackInterrupted(directory);
        var store = new DataManagerFacadeAdapter(directory) { CaptureDiagnostics = true };
        var root = store.Load<GameData>(SaveLoadController.MainFile, GameDataValidation.PrepareForLoad);
        // A save that came from a fallback file, or a load in which any candidate failed, is not
        // accepted as the base for deleting other state.
        if (store.LastReport is not { Source: "Main", CandidateFailures: 0 })
            throw new InvalidDataException("Feature isolation requires the validated canonical campaign.");
        // BuildPlan clears this flag in the save it writes, so a second call after a success ends
        // here.
        if (!root.LocalRecoveryNeedsFeatureIsolation)
            return;
        // A save that names no account passes too; one that names a different account is refused.
        if (!SaveRecoveryArchive.MatchesOwner(root, authenticatedUid))
            throw new InvalidDataException("Feature isolation belongs to another local owner.");

        var plan = BuildPlan(root, Preferences.Keys.Keys);
        var storage = new RestoreLocalStorage(directory, plan.Keys);
        var transaction = new RestoreTransaction(Journal(directory), storage);
        // The captured old values go in with the plan, so a rollback has something to return to.
        var id = transaction.Stage(
            storage.Capture(authenticatedUid, $"before-{Guid.NewGuid():N}"), new() { UserId = authenticatedUid, GenerationId = $"isolated-{Guid.NewGuid():N}", Values = plan });
        try
        {
            // Any other outcome is thrown into the catch below and so leads to a rollback.
            if (transaction.Recover(authenticatedUid).Outcome != RestoreOutcome.Applied)
                throw new InvalidDataException("Feature isolation was not installed.");

            transaction.Complete(id, authenticatedUid);
            RestoreTransaction.DeleteCompleted(Journal(directory));
        }
        catch
        {
            // TryRollback logs the expected storage errors instead of throwing them, so the caller
            // still gets the error that caused the rollback.
            TryRollback(transaction);
            throw;
        }
    }

    /// <summary>The new content by storage key; null deletes the file or preference. Preferences that belong to the device itself stay.</summary>
    public static Dictionary<string, byte[]?> BuildPlan(GameData root, IEnumerable<string> preferenceKeys)
    {
        // Everything starts as a deletion. With the preferences "mute_vibration" and "x", only "x"
        // enters the plan, mapped to null, followed by the feature files. ToDictionary throws on a
        // repeated key, so FeatureFiles must not contain duplicates.
        var plan = RestoreLocalStorage.PreferenceTypes(preferenceKeys).Keys.Except(keptPreferences)
            .Select(static key => RestoreLocalStorage.PreferencePrefix + key)
            .Concat(FeatureFiles)
            .ToDictionary(static key => key, static byte[]? (_) => null);
        // Changes the caller's root, and must happen before the write below, or the stored save
        // would ask for isolation again.
        root.LocalRecoveryNeedsFeatureIsolation = false;
        GameDataValidation.ValidateForSave(root);
        // Set last, so that both root saves get the same bytes in place of a deletion.
        plan[MainKey] = plan[BackupKey] = SaveRecordTypes.Format.Write(root);
        return plan;
    }

    /// <summary>
    /// Throws unless each key is a preference or a feature file and both root saves are among them.
    /// A journal that lists only the main save is refused.
    /// </summary>
    public static void RequireFeatureKeys(IReadOnlyList<string> keys)
    {
        var areOwn = keys.All(static key => key.StartsWith(RestoreLocalStorage.PreferencePrefix, StringComparison.Ordinal) || FeatureFiles.Contains(key));
        if (!areOwn || !keys.Contains(MainKey) || !keys.Contains(BackupKey))
            throw new InvalidDataException("Feature recovery journal contains a different owner store.");
    }

    public static void RollbackInterrupted(string directory)
    {
        if (RestoreTransaction.ReadPendingKeys(Journal(directory)) is not { } keys)
        {
            // Nothing is pending, but the remains of a completed run may still lie there if the
            // program stopped before deleting them.
            RestoreTransaction.DeleteCompleted(Journal(directory));
            return;
        }

        // Checked before the rollback writes, so a journal with foreign keys can't change files
        // outside this feature set.
        RequireFeatureKeys(keys);
        new RestoreTransaction(Journal(directory), new RestoreLocalStorage(directory, keys)).RollbackLocal();
    }

    /// <summary>
    /// Renames the journal without undoing its changes; RollbackInterrupted then no longer finds
    /// it. The fresh id avoids a clash with earlier archives.
    /// </summary>
    public static void ArchiveInterrupted(string directory)
    {
        if (Directory.Exists(Journal(directory)))
            Directory.Move(Journal(directory), SaveRecoveryArchive.InFolder(directory, $"feature-interrupted-{Guid.NewGuid():N}"));
    }

    /// <summary>If it fails, the next start tries again.</summary>
    static void TryRollback(RestoreTransaction transaction)
    {
        try
        {
            transaction.RollbackLocal();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning($"The isolation of the features could not be undone yet: {error.Message}");
        }
    }
}
