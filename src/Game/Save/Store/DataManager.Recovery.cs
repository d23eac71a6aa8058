namespace Quenmarsh.SaveLoadManager;

partial class DataManager
{
    /// <summary>
    /// Loads the save from wherever it survived, and repairs the main file. With revisions, the newest survivor is taken when
    /// the main file is unusable.
    /// </summary>
    /// <param name="protectedFileName">A copy that is made once from the first save found, and never replaced while valid.</param>
    /// <param name="migrationArchiveFileName">Deleted together with the others when a reset has to be finished.</param>
    public T Recover<T>(
        string fileName,
        Action<T>? prepare = null,
        string? backupFileName = null,
        string? protectedFileName = null,
        string? migrationArchiveFileName = null,
        Func<T, long>? revision = null) where T : class => Run("Recover", () =>
    {
        var main = FileOf(fileName);
        SaveFile? backup = backupFileName is null ? null : FileOf(backupFileName);
        SaveFile? protectedCopy = protectedFileName is null ? null : FileOf(protectedFileName);
        if (backup is { } file)
            Note(report => report.NoteBackupAge(file.Main));

        if (Exists(main.Reset))
            return RequireSource(() => CompleteReset(fileName, prepare, backupFileName, protectedFileName, migrationArchiveFileName));

        var found = LoadCandidates(RecoveryCandidates(main, backup, protectedCopy), prepare, main, backup, protectedCopy, revision);
        return RequireSource(() => Repair(found, prepare, main, backup, protectedCopy));
    });

    /// <summary>Replaces the whole save. Once begun, a reset is finished by the next recovery or reset, whatever happens.</summary>
    public void Reset<T>(
        T data,
        string fileName,
        Action<T>? validate = null,
        string? backupFileName = null,
        string? protectedFileName = null,
        string? migrationArchiveFileName = null) where T : class => Run("Reset", () =>
    {
        Enter(SaveStage.Validate);
        if (data is null)
            throw new InvalidDataException("Cannot reset to a null root.");

        validate?.Invoke(data);
        var file = FileOf(fileName);
        if (!Exists(file.Reset))
            BeginReset(data, file, validate);

        CompleteReset(fileName, validate, backupFileName, protectedFileName, migrationArchiveFileName);
    });

    /// <summary>Forgets a reset that has begun. Only for a caller that keeps its record elsewhere.</summary>
    public void DeleteUnfinishedReset(string fileName)
    {
        lock (fileLock)
            files.Delete(FileOf(fileName).Reset);
    }

    /// <summary>Renames the files of a damaged save, so that a new one can begin and nothing is lost.</summary>
    public void SetAside(string fileName)
    {
        lock (fileLock)
        {
            var file = FileOf(fileName);
            foreach (var path in (string[])[file.Reset, .. file.Candidates])
            {
                if (Exists(path))
                    files.Move(path, Files.DamagedName(path));
            }
        }
    }

    static IEnumerable<string> RecoveryCandidates(SaveFile main, SaveFile? backup, SaveFile? protectedCopy)
    {
        string[] others = backup is { } other
            ? [other.Main, other.Temporary, main.Previous, other.Previous]
            : [main.Previous];
        return [main.Main, main.Temporary, .. others, .. protectedCopy?.Candidates ?? []];
    }

    /// <summary>A source that vanishes after it was chosen is a storage failure, not a missing save.</summary>
    static T RequireSource<T>(Func<T> work)
    {
        try
        {
            return work();
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            throw new IOException("An existing save source could not be recovered.", error);
        }
    }

    T Repair<T>(Candidate<T> found, Action<T>? prepare, SaveFile main, SaveFile? backup, SaveFile? protectedCopy) where T : class
    {
        if (backup?.Candidates.Contains(found.Path) == true)
            Note(report => report.NoteBackupAge(found.Path));
        if (protectedCopy is { } copy)
            Protect(found.Path, copy, prepare);
        if (found.Path == main.Main)
            return found.Record;

        if (protectedCopy?.Candidates.Contains(found.Path) == true)
            KeepDamagedFiles([.. main.Candidates, .. backup?.Candidates ?? []]);

        CopyAndVerify(found.Path, main.Repair, prepare, SaveStage.RepairCopy, SaveStage.TempReadback);
        Promote(main.Repair, main.Main, prepare);
        Read(main.Main, prepare, SaveStage.MainReadback);
        Note(report => report.Repaired = true);
        return found.Record;
    }

    /// <summary>The protected copy may be far older than the files that replace it, so those are copied for support.</summary>
    void KeepDamagedFiles(string[] paths)
    {
        foreach (var path in paths.Where(File.Exists))
            WriteVerifiedBytes(ReadBytes(path), Files.DamagedName(path), SaveStage.RepairCopy);
    }

    void Protect<T>(string source, SaveFile copy, Action<T>? prepare) where T : class
    {
        Enter(SaveStage.ProtectSource);
        if (Exists(copy.Main) && Passes(copy.Main, path => Read(path, prepare, SaveStage.ProtectSource)))
            return;

        CopyAndVerify(source, copy.Repair, prepare, SaveStage.ProtectSource);
        Promote(copy.Repair, copy.Main, prepare);
    }

    void BeginReset<T>(T data, SaveFile file, Action<T>? validate) where T : class
    {
        var bytes = Serialize(data);
        Enter(SaveStage.Write);
        WriteBytes(file.ResetTemporary, bytes);
        var record = Read(file.ResetTemporary, validate, SaveStage.TempReadback);
        Enter(SaveStage.TempReadback);
        if (record.GetType() != data.GetType())
            throw new InvalidDataException("Reset save root type changed.");

        Enter(SaveStage.Move);
        files.Move(file.ResetTemporary, file.Reset);
    }

    /// <summary>Installs the record of a reset that has begun. Its file goes last, so a crash only repeats this.</summary>
    T CompleteReset<T>(string fileName, Action<T>? prepare, string? backupFileName, string? protectedFileName, string? migrationArchiveFileName) where T : class
    {
        Note(report => report.Source = "Reset");
        var file = FileOf(fileName);
        var record = Read(file.Reset, prepare);

        Enter(SaveStage.ResetCleanup);
        DeleteWriteCandidates(file);
        foreach (var other in new[] { backupFileName, protectedFileName }.OfType<string>())
            DeleteFile(other);
        if (migrationArchiveFileName is not null)
            DeleteArchive(migrationArchiveFileName);

        CopyAndVerify(file.Reset, file.Repair, prepare, SaveStage.RepairCopy, SaveStage.TempReadback);
        Promote(file.Repair, file.Main, prepare);
        Read(file.Main, prepare, SaveStage.MainReadback);

        Enter(SaveStage.ResetCleanup);
        files.Delete(file.Reset);
        return record;
    }

    void DeleteArchive(string name)
    {
        DeleteFile(name);
        DeleteFile(name + "_Inputs");
        foreach (var copy in Directory.GetFiles(DirectoryPath, name + "_Recovery_*"))
            files.Delete(copy);
    }
}
