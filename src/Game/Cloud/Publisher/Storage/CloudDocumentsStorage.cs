namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>The module's data: on this device, and as one document of the user in the cloud.</summary>
public sealed class CloudDocumentsStorage : IDisposable
{
    readonly AppForegroundTracker foreground = new();
    bool isDisposed;

    public CloudDocumentsStorage(string collection, int authenticationTimeoutSeconds)
    {
        Local.Load();
        Cloud = new(collection, Local, foreground, authenticationTimeoutSeconds);
        Cloud.OnSyncStateChanged += RemoteStorage.RaiseSyncStateChanged;
    }

    public LocalStorage Local { get; } = new();

    public CloudSyncManager Cloud { get; }

    /// <summary>False while two users are merged, when somebody else may be signed in. Nothing goes to the cloud then.</summary>
    public bool IsDataReady { get; set; } = true;

    /// <summary>Saves on this device in any case. True if the cloud has the data too.</summary>
    /// <param name="mergeConflictData">Replaces the stored one; null leaves it.</param>
    public async Task<bool> Save(MergeConflictData? mergeConflictData = null)
    {
        if (mergeConflictData is not null)
            Local.Data.mergeConflictData = mergeConflictData;

        PersistLocally();
        if (!IsDataReady)
            return false;

        try
        {
            return await Cloud.SaveToCloud();
        }
        catch (Exception error)
        {
            StorageLog.Warn($"Cloud save failed: {error.Message}. Local data is safe.");
            return false;
        }
    }

    public void PersistLocally()
    {
        Local.Data.mergeConflictData.SaveTimeUtc = TimeUtils.ToUnixTime(Time.UtcNow);
        Local.Persist();
    }

    /// <summary>Fetches the cloud copy again, if somebody is signed in.</summary>
    public async Task LoadAll()
    {
        if (Cloud.IsAuthenticated)
            await Cloud.PullAndMerge();
    }

    public void Dispose()
    {
        if (isDisposed)
            return;

        isDisposed = true;
        foreground.Dispose();
        Local.Persist();
        Cloud.OnSyncStateChanged -= RemoteStorage.RaiseSyncStateChanged;
        Cloud.Dispose();
    }
}
