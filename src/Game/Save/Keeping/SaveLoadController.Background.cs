namespace Quenmarsh.Vellacor.Endless;

/// <summary>Background saves: the main thread serialises the record and a worker writes it. One runs at a time.</summary>
partial class SaveLoadController
{
    BackgroundSave? scheduled;

    void SaveInBackground(string fileName)
    {
        // Half a payment must not reach the disk; a request stays and is tried again.
        if (GrantInProgress.Claim is not null || NativePurchasePersistence.DefersRootSave || IsSaveRefused())
            return;

        var started = SaveHealthTelemetry.Start();
        try
        {
            NativePurchasePersistence.FlushPreferencesBeforeSave(gameData, FlushPreferences);
            WithCurrentLevel(root => scheduled = Begin(fileName, root, started));
        }
        catch (Exception error)
        {
            NoteFailedSave(started, report: null, isWritten: false, error);
            if (fileName == MainFile)
                RetrySoon();

            return;
        }

        if (fileName == MainFile)
            requestedSave = null;
    }

    BackgroundSave Begin(string fileName, GameData root, long started)
    {
        var save = new BackgroundSave(fileName, root.SaveRevision, started);
        var isBackup = fileName == BackupFile;
        var write = Facade.PrepareBackgroundSave(root, fileName, validate, prepare, recovering: isBackup, isBackup ? () => CheckBackupSource(save) : null);
        save.Begin(write);
        if (!isBackup)
            save.HasPriority = TakeCloudPriority();

        return save;
    }

    /// <summary>Run by the worker: a backup must not hide a newer save that still waits for its repair.</summary>
    void CheckBackupSource(BackgroundSave save)
    {
        RecoverSave(candidate => save.HighestRevisionSeen = Math.Max(save.HighestRevisionSeen, candidate.SaveRevision));
        if (save.HighestRevisionSeen >= save.Revision)
            throw new InvalidDataException("Backup source advanced beyond its captured revision.");
    }

    /// <summary>Collects the result of a background save.</summary>
    void CompleteScheduledSave(bool wait)
    {
        if (scheduled is not { } save || (!wait && !save.IsDone))
            return;

        scheduled = null;
        var isMain = save.FileName == MainFile;
        var isWritten = false;
        try
        {
            lastWriteReport = save.Result();
            isWritten = true;
            RequirePreferencesWritten(save.PreferencesWritten);
            if (isMain)
            {
                NoteWritten();
                RecordCloudCommit(save.Revision, save.HasPriority);
            }

            saveHealth.RecordSave(save.Started, SaveHealthSink, lastWriteReport);
        }
        catch (Exception error)
        {
            NoteFailedSave(save.Started, Facade.LastReport, isWritten, error);
            if (isMain)
            {
                cloudPriorityRequested |= save.HasPriority;
                RetrySoon();
            }
            else
            {
                nextBackupSave = Time.Real + RetryDelay;
            }
        }

        highestSaveRevision = Math.Max(highestSaveRevision, save.HighestRevisionSeen);
    }
}
