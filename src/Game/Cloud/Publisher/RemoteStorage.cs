using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>
/// The publisher's own storage: typed values, saved on this device and in the cloud. The game doesn't start this module, since it signs a
/// user in by itself; to start it, pass <see cref="Initialize"/> to <see cref="VrelCore.Initialize"/>. Only
/// <see cref="ClearDeletedAccountMetadata"/> works without that.
/// </summary>
public static class RemoteStorage
{
    const string Collection = "VS_SaveData";

    public static event Action? OnInitialized;

    /// <summary>A copy from the cloud has replaced the local data.</summary>
    public static event Action? OnRemoteDataUpdated;

    public static event Action<SyncState>? OnSyncStateChanged;

    public static bool IsInitialized { get; private set; }

    public static bool IsDataReady => InternalStorage is { IsDataReady: true };

    public static SyncState CurrentSyncState => InternalStorage?.Cloud.CurrentState ?? SyncState.LocalOnly;

    public static MergeConflictData? CurrentMergeConflictData => InternalStorage?.Local.Data.mergeConflictData.Clone();

    /// <summary>Null while the module isn't started.</summary>
    internal static CloudDocumentsStorage? InternalStorage { get; private set; }

    /// <summary>For an operation that needs the module to be started.</summary>
    static LocalStorage? Started
    {
        get
        {
            if (InternalStorage is null)
                StorageLog.Fail("CloudDocuments storage is not initialized. RemoteStorage requires CloudDocuments to function.");

            return InternalStorage?.Local;
        }
    }

    /// <summary>Loads the local data. The cloud is first used by a save.</summary>
    public static void Initialize()
    {
        if (IsInitialized)
        {
            StorageLog.Warn("Initialize called again; skipping duplicate bootstrap.");
            return;
        }

        RemoteStorageAnalytics.SendCloudUidToAnalytics();
        InternalStorage = new(Collection, VrelSettingsService.GetSettings<RemoteStorageSettings>().AuthenticationTimeoutSeconds);
        VrelCore.OnDeleteProgressConfirmed += HandleDeleteProgressConfirmed;
        VrelApplicationHandle.OnAppQuit += HandleApplicationQuitting;
        IsInitialized = true;
        Raise(OnInitialized, nameof(OnInitialized));
        StorageLog.Info("Initialized successfully. Local data ready; cloud sync starts on demand.");
    }

    public static void SetInt(string key, int value) => Started?.SetInt(key, value);

    public static void SetFloat(string key, float value) => Started?.SetFloat(key, value);

    public static void SetString(string key, string? value) => Started?.SetString(key, value);

    public static void SetValue<T>(string key, T value) => Started?.SetValue(key, value);

    public static int GetInt(string key, int defaultVal = 0) => Started?.GetInt(key, defaultVal) ?? defaultVal;

    public static float GetFloat(string key, float defaultVal = 0) => Started?.GetFloat(key, defaultVal) ?? defaultVal;

    [return: NotNullIfNotNull(nameof(defaultVal))]
    public static string? GetString(string key, string? defaultVal = "") => Started?.GetString(key, defaultVal) ?? defaultVal;

    public static T? GetValue<T>(string key, T? defaultVal = default) => Started is { } local ? local.GetValue(key, defaultVal) : defaultVal;

    public static bool HasKey(string key) => Started?.HasKey(key) == true;

    public static void DeleteKey(string key) => Started?.DeleteKey(key);

    /// <inheritdoc cref="CloudDocumentsStorage.Save"/>
    public static Task<bool> Save(MergeConflictData? mergeConflictData = null) =>
        Started is null ? Task.FromResult(false) : InternalStorage!.Save(mergeConflictData);

    /// <summary>
    /// Asks the player whether to delete the account. This module's data go with it, on the device and in the cloud; deleting them alone
    /// would leave the game's own cloud save behind.
    /// </summary>
    public static void DeleteAll()
    {
        if (Started is not null)
            CloudAccountDeletionPanel.Open(CloudAccountService.IsDeletionRestricted);
    }

    /// <summary>Removes from this device what the module knows of a deleted account, also if it was never started.</summary>
    /// <exception cref="InvalidOperationException">Cloud work may still write.</exception>
    public static void ClearDeletedAccountMetadata()
    {
        if (!AccountSyncFence.Shared.IsBlocked || !AccountSyncFence.Shared.WhenIdle().IsCompletedSuccessfully)
            throw new InvalidOperationException("Account work must drain before local deletion cleanup.");

        (InternalStorage?.Local ?? new()).ClearAll();
        RemoteStorageAnalytics.ClearPersistedUid();
        FacebookLogin.Logout();
        DeviceSecrets.Forget();
    }

    internal static void RaiseRemoteDataUpdated() => Raise(OnRemoteDataUpdated, nameof(OnRemoteDataUpdated));

    internal static void RaiseSyncStateChanged(SyncState newState) => Raise(() => OnSyncStateChanged?.Invoke(newState), nameof(OnSyncStateChanged));

    /// <summary>The player has confirmed elsewhere that all progress shall go.</summary>
    static Task HandleDeleteProgressConfirmed()
    {
        DeleteAll();
        return Task.CompletedTask;
    }

    static void HandleApplicationQuitting()
    {
        VrelCore.OnDeleteProgressConfirmed -= HandleDeleteProgressConfirmed;
        VrelApplicationHandle.OnAppQuit -= HandleApplicationQuitting;
        InternalStorage?.Dispose();
        (InternalStorage, IsInitialized) = (null, false);
    }

    static void Raise(Action? subscribers, string name)
    {
        try
        {
            subscribers?.Invoke();
        }
        catch (Exception error)
        {
            StorageLog.Fail($"{name} subscriber threw: {error.Message}");
        }
    }
}
