namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// Deletes all files of the player from the data folder. The account's binding stays, as it tells that a clean-up is under way, and so does
/// what other accounts have left here: their archives and the journals of their backups.
/// </summary>
public static class AccountDeletionLocal
{
    const string AccountsFolder = "VellacorAccounts";
    const string ResetPrefix = "VellacorSaveRecovery_Reset_";

    static readonly string[] folders = [BackupJournal.FolderName, "VellacorRestore", AccountsFolder, "VellacorSaveRecovery"];

    /// <exception cref="InvalidDataException">Something in the folder is a link. Nothing is deleted then.</exception>
    public static void Clean(string directory, string deletedUserId)
    {
        // The player may have moved the data folder and left a link, but a link inside it could lead to anything.
        directory = Path.GetFullPath(directory);
        directory = new DirectoryInfo(directory).ResolveLinkTarget(returnFinalTarget: true)?.FullName ?? directory;
        var (files, emptied) = (new List<string>(), new List<string>());
        foreach (var file in Directory.GetFiles(directory).Where(static file => IsProgress(Path.GetFileName(file))))
        {
            RequireRegular(file);
            files.Add(file);
        }

        var accounts = Path.Combine(directory, AccountsFolder);
        var retired = Directory.GetDirectories(directory, ResetPrefix + "*")
            .Where(static folder => Guid.TryParseExact(Path.GetFileName(folder)[ResetPrefix.Length..], "N", out _));
        foreach (var folder in folders.Select(name => Path.Combine(directory, name)).Where(Path.Exists).Concat(retired))
            Collect(folder, files, emptied);

        foreach (var file in files.Where(file => file != Path.Combine(accounts, "binding.json") && !IsOthers(file, deletedUserId)))
            File.Delete(file);

        foreach (var folder in emptied.Where(folder => folder != accounts && !Directory.EnumerateFileSystemEntries(folder).Any()))
            Directory.Delete(folder);
    }

    /// <summary>Whether the file is the journal, the archive or the archive's name of another account. A damaged archive is nobody's.</summary>
    static bool IsOthers(string file, string deletedUserId)
    {
        var (name, folder, deleted) = (Path.GetFileName(file), Path.GetDirectoryName(file)!, BackupJournal.Hash(deletedUserId));
        if (Path.GetFileName(Path.GetDirectoryName(folder)) == BackupJournal.FolderName)
            return ProgressStorageProtocol.ValidHash(Path.GetFileName(folder)) && Path.GetFileName(folder) != deleted;

        if (Path.GetFileName(folder) != AccountsFolder)
            return false;

        if (name.StartsWith(AccountBindingStore.OwnerArchivePrefix, StringComparison.Ordinal))
            return !name.Contains(deleted, StringComparison.Ordinal);

        try
        {
            return name.StartsWith(AccountBindingStore.ArchivePrefix, StringComparison.Ordinal) && ProgressSnapshot.Read(File.ReadAllText(file)).OwnerUserId is { } owner
                && owner != deletedUserId;
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }

    /// <summary>The save, the small saves beside it, and all their copies. Preferences that were damaged and set aside hold progress, too.</summary>
    static bool IsProgress(string name)
    {
        const string Save = ".qmar";

        // A damaged file was renamed by an ending of its own.
        return Array.Exists(RestoreLocalFiles.SaveEndings, ending => name.EndsWith(ending, StringComparison.Ordinal))
            || name.Contains(Save + ".copy", StringComparison.Ordinal)
            || name.Contains(Save + ".damaged", StringComparison.Ordinal)
            || name.StartsWith("preferences.json.damaged", StringComparison.Ordinal)
            || RestoreLocalFiles.IsTemporary(RestoreLocalFiles.Prefix + name);
    }

    static void Collect(string folder, List<string> files, List<string> emptied)
    {
        RequireRegular(folder);
        foreach (var file in Directory.GetFiles(folder))
        {
            RequireRegular(file);
            files.Add(file);
        }

        foreach (var inner in Directory.GetDirectories(folder))
            Collect(inner, files, emptied);

        emptied.Add(folder);
    }

    static void RequireRegular(string path)
    {
        if (File.GetAttributes(path).HasFlag(FileAttributes.ReparsePoint))
            throw new InvalidDataException("Linked account data cannot be removed.");
    }
}
