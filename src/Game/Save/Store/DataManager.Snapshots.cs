namespace Quenmarsh.SaveLoadManager;

/// <summary>
/// Snapshots: the record is serialised once, and exactly these bytes are written and compared, to one file or two, now or by a worker.
/// </summary>
partial class DataManager
{
    const string NullMigration = "Cannot save a null migration root.";

    /// <summary>Set while a save and its backup are written together.</summary>
    EarlyWrite? earlyBackup;

    /// <summary>Saves a migrated record. Throws a distinct exception if it is unknown whether the old file was replaced.</summary>
    /// <exception cref="MigrationCommitUncertainException"/>
    public void SaveMigration<T>(T data, string fileName, Action<T>? validate = null, Action<T>? prepareExisting = null, bool recovering = false)
        where T : class => Run("Migration", () => Commit(Freeze(data, validate, NullMigration), fileName, validate, prepareExisting, recovering));

    /// <summary>Saves the same bytes as the main save and as its backup.</summary>
    /// <param name="mainCommitted">Called between the two. From then on the save holds, even if the backup fails.</param>
    public void SavePaired<T>(T data, string main, string backup, Action<T>? validate, Action<T>? prepareExisting, Action mainCommitted) where T : class
    {
        RequireDistinct(main, backup);
        CommitPair(() => Freeze(data, validate, NullMigration), main, backup, validate, prepareExisting, mainCommitted);
    }

    /// <summary>Serialises the record now and returns the rest of the save as a job for a worker.</summary>
    /// <param name="verifyRecoverySource">Called by the worker first; it stops the save by throwing.</param>
    public Func<SaveFileReport?> PrepareBackgroundSave<T>(
        T data,
        string fileName,
        Action<T>? validate = null,
        Action<T>? prepareExisting = null,
        bool recovering = false,
        Action? verifyRecoverySource = null) where T : class
    {
        // The worker must not ask the game for its folder.
        directory = DirectoryPath;
        var bytes = format.Write(data);
        return () =>
        {
            verifyRecoverySource?.Invoke();
            return Run("Save", () =>
            {
                var snapshot = Thaw<T>(bytes);
                Write(snapshot, fileName, validate, prepareExisting, recovering);
                Remember(snapshot, validate, prepareExisting, fileName);
                return activeReport;
            });
        };
    }

    /// <summary>Like <see cref="SavePaired"/>, as a job for a worker.</summary>
    /// <param name="captured">The record as it is being saved, whatever happens to the original meanwhile.</param>
    public Func<SaveFileReport?> PrepareBackgroundPair<T>(
        T data,
        string main,
        string backup,
        Action<T>? validate,
        Action<T>? prepareExisting,
        out Func<T> captured) where T : class
    {
        RequireDistinct(main, backup);
        directory = DirectoryPath;
        var bytes = format.Write(data);
        var frozen = new Lazy<T>(() => (T)format.Read(bytes));
        captured = () => frozen.Value;
        return () => CommitPair(() => Thaw<T>(bytes), main, backup, validate, prepareExisting, mainCommitted: () => { });
    }

    /// <summary>The bytes of a record, and the record decoded from them, which nobody else holds.</summary>
    sealed record Snapshot<T>(T Record, byte[] Bytes);

    static void RequireDistinct(string main, string backup)
    {
        if (main == backup)
            throw new ArgumentException("Paired save requires distinct destinations.");
    }

    /// <param name="missing">The error if there is no record.</param>
    Snapshot<T> Freeze<T>(T data, Action<T>? validate, string missing) where T : class
    {
        Enter(SaveStage.Validate);
        if (data is null)
            throw new InvalidDataException(missing);

        validate?.Invoke(data);
        var snapshot = Thaw<T>(Serialize(data));
        return snapshot.Record.GetType() == data.GetType() ? snapshot : throw new InvalidDataException("Written save root type changed.");
    }

    Snapshot<T> Thaw<T>(byte[] bytes) where T : class => new(Decode<T>(bytes, prepare: null), bytes);

    SaveFileReport? CommitPair<T>(
        Func<Snapshot<T>> freeze,
        string main,
        string backup,
        Action<T>? validate,
        Action<T>? prepareExisting,
        Action mainCommitted) where T : class
    {
        lock (fileLock)
        {
            try
            {
                // Either file may reach the device first: a start takes the main one, old or new.
                files.PutsOffFolderFlush = true;
                var snapshot = Run("Migration", () =>
                {
                    var frozen = freeze();
                    earlyBackup = new EarlyWrite(files, FileOf(backup).Repair, frozen.Bytes);
                    Commit(frozen, main, validate, prepareExisting, recovering: false);
                    return frozen;
                });
                mainCommitted();
                var report = Run("Migration", () =>
                {
                    Commit(snapshot, backup, validate, prepareExisting, recovering: true);
                    return activeReport;
                });

                verifiedSources.Clear();
                Remember(snapshot, validate, prepareExisting, main, backup);
                return report;
            }
            catch (Exception)
            {
                verifiedSources.Clear();
                throw;
            }
            finally
            {
                earlyBackup?.End();
                earlyBackup = null;
                files.PutsOffFolderFlush = false;
                files.FlushFolder(FileOf(main).Main);
            }
        }
    }

    /// <summary>Writes a snapshot, once more if another program held the file just then.</summary>
    void Commit<T>(Snapshot<T> snapshot, string fileName, Action<T>? validate, Action<T>? prepareExisting, bool recovering) where T : class
    {
        var hasPromotionStarted = false;
        for (var attempt = 1; ; attempt++)
        {
            Note(report => report.Attempts = attempt);
            try
            {
                Write(snapshot, fileName, validate, prepareExisting, recovering, () => hasPromotionStarted = true);
                VerifyFrozenBytes(FileOf(fileName).Main, snapshot.Bytes, SaveStage.MainReadback);
                return;
            }
            catch (IOException error) when (attempt == 1 && Files.FaultOf(error) is FileFault.Sharing or FileFault.Locked)
            {
                Note(report => report.RetryError = SaveFileReport.ClassifyError(error));
            }
            catch (Exception error) when (hasPromotionStarted)
            {
                throw new MigrationCommitUncertainException(error);
            }
        }
    }

    /// <summary>Notes what was written, if a load would accept it. Preparing may change the record, so this comes last.</summary>
    void Remember<T>(Snapshot<T> snapshot, Action<T>? validate, Action<T>? prepareExisting, params ReadOnlySpan<string> fileNames) where T : class
    {
        var prepare = prepareExisting ?? validate;
        if (!verifiedSources.Fit(prepare) || !Passes(snapshot.Record, prepare))
            return;

        foreach (var name in fileNames)
            verifiedSources.Remember(FileOf(name).Main, snapshot.Bytes, validate);
    }
}
