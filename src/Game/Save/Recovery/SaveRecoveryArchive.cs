using System.Globalization;
using System.Security;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Last-resort recovery: installs the best surviving file, or rebuilds a save at the stage found in the damaged ones. All files are
/// archived before anything is changed.
/// </summary>
public static class SaveRecoveryArchive
{
    const string Folder = "VellacorSaveRecovery";
    const string Marker = "pending";
    const string MarkerBeingWritten = "pending.tmp";
    const string OwnerUncertain = "owner-uncertain";
    const string Replacement = "replacement";
    const string Complete = "complete";
    const int HighestStage = 100_000;

    /// <summary>A rebuilt save keeps the old revision unless that is close to overflowing.</summary>
    const long HighestRevision = long.MaxValue - 1000;

    static readonly RecordFormat format = SaveRecordTypes.Format;

    /// <summary>A recovery has happened that no cloud has confirmed yet.</summary>
    public static bool IsPending(string directory) =>
        File.Exists(InFolder(directory, Marker)) || File.Exists(InFolder(directory, MarkerBeingWritten)) || IsOwnerUncertain(directory);

    /// <summary>The owner of the local save could not be established.</summary>
    public static bool IsOwnerUncertain(string directory) => File.Exists(InFolder(directory, OwnerUncertain));

    /// <summary>Whether a recovery has put files aside, as opposed to one that only waits.</summary>
    public static bool HasArchive(string directory) => Directory.Exists(InFolder(directory, "")) && Directory.EnumerateDirectories(InFolder(directory, "")).Any();

    public static void MarkPending(string directory, bool ownerUncertain)
    {
        Directory.CreateDirectory(InFolder(directory, ""));
        if (ownerUncertain)
            WriteVerified(InFolder(directory, OwnerUncertain), [1]);
        if (File.Exists(InFolder(directory, Marker)))
            return;

        WriteVerified(InFolder(directory, MarkerBeingWritten), [1]);
        File.Move(InFolder(directory, MarkerBeingWritten), InFolder(directory, Marker));
    }

    public static void ClearAfterCloudRestore(string directory)
    {
        foreach (var marker in new[] { MarkerBeingWritten, Marker, OwnerUncertain })
        {
            if (File.Exists(InFolder(directory, marker)))
                File.Delete(InFolder(directory, marker));
        }
    }

    /// <summary>A player who gave up all progress must not get it back by a recovery.</summary>
    public static void RetireAfterExplicitReset(string directory)
    {
        var folder = InFolder(directory, "");
        if (Directory.Exists(folder))
            Directory.Move(folder, $"{folder}_Reset_{Guid.NewGuid():N}");
    }

    /// <summary>Installs the best available save. <c>IsIntact</c> is false if that is an older copy or a rebuilt record.</summary>
    /// <param name="create">Makes the save of a new player.</param>
    /// <param name="intact">A save that the caller could load, if any.</param>
    /// <param name="localOwner">The account that this installation belongs to.</param>
    /// <param name="rebuild">Builds a new record at the saved stage even if a usable save exists.</param>
    /// <param name="initialOnly">A new record starts at stage 1, whatever the saved stage.</param>
    public static (GameData Root, bool IsIntact) Recover(
        DataManagerFacadeAdapter files,
        Func<GameData> create,
        GameData? intact = null,
        string? localOwner = null,
        bool rebuild = false,
        bool initialOnly = false)
    {
        var sources = SaveRecoverySource.ReadAll(files.DirectoryPath);
        var (chosen, lost, isSave) = Choose(sources, intact, localOwner, files.DirectoryPath);
        if (rebuild)
            chosen = null;

        var root = chosen is null ? Rebuild(create(), lost, isSave, localOwner, initialOnly) : Clone(chosen);
        GameDataValidation.PrepareForLoad(root);

        Archive(files.DirectoryPath, sources, root);
        Install(files, root);
        return (root, chosen is not null && chosen == intact);
    }

    /// <summary>The best save in a folder that must not be changed; none if nothing in it can be read.</summary>
    /// <param name="localOwner">The account that this installation belongs to.</param>
    public static GameData? FindBest(string directory, string? localOwner)
    {
        try
        {
            return Choose(SaveRecoverySource.ReadAvailable(directory), intact: null, localOwner, directory).Chosen;
        }
        catch (Exception error) when (IsUnavailable(error))
        {
            return null;
        }
    }

    /// <summary>The account that the newest readable save is proven to belong to; null for none.</summary>
    public static string? FindVerifiedOwner(string directory) => Directory.Exists(directory)
        ? SaveRecoverySource.ReadAll(directory).OrderBy(static source => source.Priority).Select(static source => source.Decode()).FirstOrDefault(static save => save is not null)
            ?.VerifiedOwnerId
        : null;

    /// <summary>Whether the storage failed, as opposed to files that were read and found bad. Then nothing may be touched.</summary>
    public static bool IsUnavailable(Exception? error) => error switch
    {
        null => false,
        UnauthorizedAccessException or SecurityException => true,
        IOException and not (EndOfStreamException or FileNotFoundException) => true,
        AggregateException many => many.InnerExceptions.Any(IsUnavailable),
        _ => IsUnavailable(error.InnerException),
    };

    /// <summary>Whether a save belongs to an account. One that names no account belongs to everybody.</summary>
    public static bool MatchesOwner(GameData? record, string? owner)
    {
        if (record is null)
            return false;

        string[] named = [.. new[] { record.OwnerId, record.VerifiedOwnerId }.OfType<string>().Where(id => id != "")];
        return Array.TrueForAll(named, id => id == owner);
    }

    /// <returns>The save to go on with, if any; the first that could be read at all; whether that was a save, not an archive.</returns>
    static (GameData? Chosen, GameData? First, bool IsSave) Choose(List<SaveRecoverySource> sources, GameData? intact, string? localOwner, string directory)
    {
        var (first, isSave) = (intact, true);
        if (MatchesOwner(intact, localOwner))
            return (intact, first, isSave);

        foreach (var source in sources.OrderBy(source => source.Priority))
        {
            if (source.Decode() is not { } record)
                continue;

            var isTrusted = source.IsTrustedBy(first) || (localOwner is not null && record.OwnerId == localOwner);
            if (first is null)
                (first, isSave) = (record, !source.IsMigrationArchive);
            if (isTrusted && MatchesOwner(record, localOwner) && IsSound(record))
                return (record, first, isSave);
        }

        if (first is null && IsPending(directory) && ReadReplacement(directory) is { } earlier)
            return (MatchesOwner(earlier, localOwner) ? earlier : null, earlier, isSave);

        return (null, first, isSave);
    }

    static bool IsSound(GameData record)
    {
        try
        {
            GameDataValidation.PrepareForLoad(record);
            return true;
        }
        catch (Exception error) when (!IsUnavailable(error))
        {
            return false;
        }
    }

    /// <summary>A new player's save that remembers how far the lost one was.</summary>
    static GameData Rebuild(GameData root, GameData? lost, bool isSave, string? localOwner, bool initialOnly)
    {
        var stage = lost is { LocalRecoveryTargetStage: > 0 } ? lost.LocalRecoveryTargetStage : lost?.Player?.CheckPointRealStage ?? 1;
        var isOwn = MatchesOwner(lost, localOwner);
        if (initialOnly || stage is < 1 or > HighestStage || (localOwner is not null && !isOwn))
            stage = 1;

        root.LocalRecoveryTargetStage = stage;
        root.LocalRecoveryNeedsFeatureIsolation = !(isSave && isOwn);
        root.TutorialDataMigratedFromPreferences = true;
        root.TutorialShownCount = stage > 1 ? 1 : 0;
        root.SetTutorialVariant(GlobalVariables.RemoteConfigRecord is { TutorialVariant: >= 2 } ? 2 : 1);
        root.SaveRevision = lost is { SaveRevision: >= 0 and < HighestRevision } ? lost.SaveRevision : 0;
        return root;
    }

    static GameData Clone(GameData record)
    {
        var copy = (GameData)format.Read(format.Write(record));
        copy.MigrationSourceFingerprint = null;
        return copy;
    }

    static void Archive(string directory, List<SaveRecoverySource> sources, GameData root)
    {
        var time = Time.UtcNow.ToString("yyyyMMdd'T'HHmmssfffffff", CultureInfo.InvariantCulture);
        var folder = InFolder(directory, $"{time}-{Guid.NewGuid():N}");
        Directory.CreateDirectory(folder);
        foreach (var source in sources)
            WriteVerified(Path.Combine(folder, source.Name), source.Bytes);

        WriteVerified(Path.Combine(folder, "preferences.json"), Preferences.Export());
        new DataManagerFacadeAdapter(folder).Save<GameData>(root, Replacement, GameDataValidation.ValidateForSave);
        WriteVerified(Path.Combine(folder, Complete), [1]);
        MarkPending(directory, ownerUncertain: false);
    }

    /// <summary>The reset is resumable, so a crash during the install loses nothing.</summary>
    static void Install(DataManagerFacadeAdapter files, GameData root)
    {
        files.DeleteUnfinishedReset(SaveLoadController.MainFile);
        files.Reset<GameData>(
            root,
            SaveLoadController.MainFile,
            GameDataValidation.ValidateForSave,
            SaveLoadController.BackupFile,
            SaveLoadController.ProtectedFile,
            SaveLoadController.MigrationSourceFile);
        files.Save<GameData>(root, SaveLoadController.BackupFile, GameDataValidation.ValidateForSave);
    }

    /// <summary>What the newest finished recovery put in place.</summary>
    static GameData? ReadReplacement(string directory)
    {
        foreach (var folder in Directory.GetDirectories(InFolder(directory, "")).OrderDescending(StringComparer.Ordinal))
        {
            if (!File.Exists(Path.Combine(folder, Complete)))
                continue;

            try
            {
                return new DataManagerFacadeAdapter(folder).Load<GameData>(Replacement, GameDataValidation.PrepareForLoad);
            }
            catch (Exception error) when (!IsUnavailable(error))
            {
                Log.Error($"The recovered save in {folder} can't be read", error);
            }
        }

        return null;
    }

    static void WriteVerified(string path, byte[] bytes)
    {
        using (var file = new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.None))
        {
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }

        if (!File.ReadAllBytes(path).AsSpan().SequenceEqual(bytes))
            throw new IOException("Recovery archive readback differs.");
    }

    internal static string InFolder(string directory, string name) => Path.Combine(directory, Folder, name);
}
