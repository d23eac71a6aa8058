/*
 * Works out the content of the files that a restore replaces or deletes. GetFiles starts with null
 * for each save, leaderboard and retained migration source, then fills in what the projection has.
 * The encoders write into a scratch folder below the data folder and the bytes are read back from
 * there, so the live saves aren't touched here. The migration source has to be encoded before the
 * main save, because it sets the fingerprint that the main save carries.
 */
using System.Text;
using Quenmarsh.Core.SaveSystem;
using Quenmarsh.Leaderboard;
using Quenmarsh.Vellacor.Migration;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The files are written into a scratch folder by whatever writes them in the game, so that they have exactly its form.</summary>
public sealed partial class RestoreLocalPlan
{
    const string FolderName = "VellacorRestore";
    const string ScratchPrefix = "encode-";

    /// <summary>The new files by key; null deletes.</summary>
    Dictionary<string, byte[]?> GetFiles(Dictionary<string, object?> preferences, byte[]? acceptedBinding)
    {
        // Starting from null deletes whatever gets no new content below, such as leftover
        // temporary saves of the replaced progress. Distinct is needed because a retained source
        // and its unfinished write give the same key, on which ToDictionary would throw.
        var files = RestoreLocalFiles.OfSaves(RestoreLocalFiles.SaveNames).Concat(RestoreLocalFiles.LeaderboardFiles).Concat(FindRetainedSources())
            .Distinct().ToDictionary(static key => key, static byte[]? (_) => null);
        // Without an accepted binding neither key enters the result, which differs from null, as
        // that would delete the file.
        if (acceptedBinding is not null)
            (files[RestoreLocalFiles.BindingFile], files[RestoreLocalFiles.RequestFile]) = (acceptedBinding, null);

        var parent = Path.Combine(directory, FolderName);
        DeleteOldScratch(parent);
        var scratch = Path.Combine(parent, $"{ScratchPrefix}{Guid.NewGuid():N}");
        Directory.CreateDirectory(scratch);
        try
        {
            var saves = new DataManagerFacadeAdapter(scratch);
            // Must stay ahead of the main save: it changes projection.Root, which is encoded next.
            AddMigrationSource(files, saves, preferences);
            files[KeyOf(SaveLoadController.MainFile)] = files[KeyOf(SaveLoadController.BackupFile)] =
                Encode(saves, projection.Root, SaveLoadController.MainFile, GameDataValidation.ValidateForSave);
            // Without a challenge the key keeps its null, so an old challenge file is deleted; the
            // drill below works alike.
            if (projection.Challenge.Challenge is { } challenge)
                files[KeyOf(ChallengeSaveLoadController.SaveFileName)] = Encode(saves, challenge, ChallengeSaveLoadController.SaveFileName);

            if (projection.Challenge.Drill is { } drill)
                files[KeyOf(DrillOfferStore.FileName)] = Encode(saves, drill, DrillOfferStore.FileName);

            files[RestoreLocalFiles.LeaderboardFile] = files[RestoreLocalFiles.LeaderboardCopy] = EncodeLeaderboard(scratch, projection.Events.Leaderboard);
            files[RestoreLocalFiles.SelectionFile] = Encoding.UTF8.GetBytes(Json.Write(selection));
            files[RestoreLocalFiles.BackupJournalOf(selection.TargetUid!)] = EncodeBackupJournal(scratch);
            return files;
        }
        finally
        {
            // Runs after a failure too, as the folder holds a readable copy of the progress.
            Directory.Delete(scratch, recursive: true);
        }
    }

    /// <summary>
    /// Relies on the plain ending being the first in SaveEndings: "DrillOfferData" becomes
    /// "file:DrillOfferData.qmar".
    /// </summary>
    static string KeyOf(string saveName) => RestoreLocalFiles.Prefix + saveName + RestoreLocalFiles.SaveEndings[0];

    static byte[] Encode<T>(DataManagerFacadeAdapter saves, T record, string name, Action<T>? validate = null) where T : class
    {
        saves.Save(record, name, validate);
        return saves.LoadBytes(name);
    }

    /// <summary>Null for no leaderboard.</summary>
    static byte[]? EncodeLeaderboard(string folder, LeaderboardSaveData? data)
    {
        if (data is null)
            return null;

        var path = Path.Combine(folder, RestoreLocalFiles.LeaderboardFile[RestoreLocalFiles.Prefix.Length..]);
        var file = SavedObject<LeaderboardSaveData>.OnPath(path);
        file.data = data;
        file.SaveJson();
        // Loads what was just written, so that the comparison below covers the stored form; a
        // difference ends the plan with an exception.
        file.LoadJson();
        Require(file.JsonText == Json.Write(data), "Leaderboard local readback differs.");
        return File.ReadAllBytes(path);
    }

    /// <summary>What a killed restore has left there is a copy of somebody's progress.</summary>
    static void DeleteOldScratch(string parent)
    {
        if (!Directory.Exists(parent))
            return;

        foreach (var folder in Directory.GetDirectories(parent, ScratchPrefix + "*"))
            Directory.Delete(folder, recursive: true);
    }

    /// <summary>Copies of earlier migration sources, each named after its content.</summary>
    IEnumerable<string> FindRetainedSources() =>
        Directory.GetFiles(directory, MigrationSourceArchive.RecoveryPrefix + "*.qmar*").Select(static path =>
        {
            var key = RestoreLocalFiles.Prefix + Path.GetFileName(path);
            // The search pattern also finds unfinished writes. A name ending in
            // ".qmar.cloud-restore" is listed under the key ending in ".qmar", the file it was
            // meant to become.
            if (RestoreLocalFiles.IsTemporary(key))
                key = key[..^RestoreLocalFiles.TemporaryEnding.Length];

            // A file with the prefix but without a valid hash or known ending stops the restore,
            // instead of being deleted or left behind unnoticed.
            return RestoreLocalFiles.IsAllowed(key) ? key : throw new InvalidDataException("Unrecognized retained migration source.");
        });

    /// <summary>Later migrations start from the restored progress, so its source has to be replaced too.</summary>
    void AddMigrationSource(Dictionary<string, byte[]?> files, DataManagerFacadeAdapter saves, Dictionary<string, object?> preferences)
    {
        var source = MigrationSourcePreferences.Capture();
        // Capture gives the device's present values, so those that the restore sets are
        // overwritten with the planned ones; the others stay as captured.
        foreach (var entry in source.Values.Where(entry => preferences.ContainsKey(entry.Key)))
        {
            var value = preferences[entry.Key];
            // A planned int 5 gives Exists true, IntValue 5, an empty string and 0 as float. A
            // planned null gives Exists false and defaults throughout.
            entry.Exists = value is not null;
            entry.StringValue = value as string ?? "";
            entry.IntValue = value as int? ?? 0;
            entry.FloatValue = value as float? ?? 0;
        }

        source.LegacyDDA = new() { RawReadSucceeded = true };
        var content = Encode(
            saves, new MigrationSourceSnapshot { GameData = projection.Root, Preferences = source }, MigrationSourceArchive.SourceName, MigrationSourceSnapshot.Validate);
        var fingerprint = MigrationSourceArchive.Fingerprint(content);
        MigrationSourceArchive.Validate(content, fingerprint);
        // Can only be set after encoding, since the fingerprint is computed from the encoded bytes
        // and they can't contain their own.
        projection.Root.MigrationSourceFingerprint = fingerprint;
        // The second key is the retained copy named after its content. If that file already
        // exists, this replaces the null which would have deleted it.
        files[KeyOf(MigrationSourceArchive.SourceName)] = files[KeyOf(MigrationSourceArchive.RecoveryPrefix + fingerprint)] = content;
    }

    /// <summary>A new journal that knows the cloud copy which the restore was decided on.</summary>
    byte[] EncodeBackupJournal(string scratch)
    {
        var head = selection.CloudHead;
        var revision = head?.CloudRevision ?? 0;
        new BackupJournal(scratch, selection.TargetUid!).Change(record =>
        {
            // An upload is pending if the progress came from login sources or there is no cloud
            // copy. With a head at revision 7 and no login sources it isn't, and both revisions
            // become 7.
            record.ImportUploadPending = selection.LoginSources is not null || head is null;
            (record.AcknowledgedRevision, record.ExpectedRevision) = (revision, revision);
            // A missing head counts as revision 0, so past this point head can't be null.
            if (revision == 0)
                return;

            (record.AcknowledgedGeneration, record.AcknowledgedHash) = (head!.GenerationId, BackupContent.Hash(head));
            (record.CleanHashVersion, record.AcknowledgedCleanHash) = (1, BackupContent.RefreshHash(head));
        });
        // The journal was given the scratch folder itself as its root, so this path lacks the
        // backup folder that the file's key contains.
        return File.ReadAllBytes(Path.Combine(scratch, BackupJournal.Hash(selection.TargetUid!), "backup.json"));
    }
}
