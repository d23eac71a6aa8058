using Newtonsoft.Json;

namespace Services;

/// <summary>What this device remembers of the cloud: its folder, who is signed in, and the accounts used here.</summary>
sealed class CloudDevice
{
    public const string FileName = "cloud-device.json";

    DeviceRecord record = new();

    /// <summary>What was changed before the file could be read, as another program holds it. Null once it was read.</summary>
    List<Action<DeviceRecord>>? waiting = [];

    public CloudDevice()
    {
        TryRead();
        if (Runtime.Current.Host.GivenCloudFolder is { } given && given != Folder)
            UseFolder(given);
    }

    public string Folder => record.Folder is "" ? Runtime.Current.Host.OwnCloudFolder : record.Folder;

    public bool IsFolderChosen => record.Folder is not "";

    /// <summary>
    /// Whether a missing database is simply made. In a folder that the player chose earlier, only signing in does that: the folder of a
    /// drive that isn't connected looks empty.
    /// </summary>
    public bool CanMakeDatabase { get; private set; }

    /// <summary>Null while nobody is signed in.</summary>
    public string? UserId => record.UserId is "" ? null : record.UserId;

    public IReadOnlyList<StoredAccount> Accounts => record.Accounts;

    static string FilePath => Path.Combine(Runtime.Current.Host.DataFolder, FileName);

    public void UseFolder(string folder)
    {
        var stored = folder == Runtime.Current.Host.OwnCloudFolder ? "" : folder;
        Change(record => record.Folder = stored);
    }

    /// <summary>Remembers who is signed in, and the accounts of that user.</summary>
    public void SetUser(string? userId, IEnumerable<StoredAccount> accounts) => Change(record =>
    {
        record.UserId = userId ?? "";
        foreach (var account in accounts)
        {
            record.Accounts.RemoveAll(known => known.Id == account.Id);
            record.Accounts.Add(account);
        }
    });

    public void Forget(string userId)
    {
        if (waiting is not null || record.Accounts.Exists(account => account.UserId == userId))
            Change(record => record.Accounts.RemoveAll(account => account.UserId == userId));
    }

    /// <summary>Reads the file, if that hasn't been possible yet. False if another program still holds it.</summary>
    public bool TryRead()
    {
        if (waiting is null)
            return true;

        if (Read() is not { } stored)
            return false;

        CanMakeDatabase = Runtime.Current.Host.GivenCloudFolder is not null || stored.Folder is "";
        waiting.ForEach(change => change(stored));
        (record, waiting) = (stored, null);
        return true;
    }

    /// <summary>Null if the file is there and can't be read now.</summary>
    static DeviceRecord? Read()
    {
        try
        {
            if (Files.WhenFree(() => CheckedFile.Read(FilePath)) is not { } text)
                return new();

            var read = Json.ReadStrict<DeviceRecord>(text);
            return read is { Folder: not null, UserId: not null, Accounts: not null } && read.Accounts.TrueForAll(static account => account?.IsValid == true)
                ? read
                : throw new JsonSerializationException("An account is incomplete.");
        }
        catch (JsonException error)
        {
            Log.Error("The file of the cloud accounts used on this device is damaged and is set aside", error);
            CheckedFile.TrySetAside(FilePath);
            return new();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The file of the cloud accounts used on this device can't be read yet: {error.Message}");
            return null;
        }
    }

    /// <summary>A file that couldn't be read is never replaced: the accounts in it would be lost.</summary>
    void Change(Action<DeviceRecord> change)
    {
        waiting?.Add(change);
        if (waiting is null || !TryRead())
            change(record);

        if (waiting is null)
            Write();
    }

    void Write()
    {
        try
        {
            Directory.CreateDirectory(Runtime.Current.Host.DataFolder);
            CheckedFile.Write(FilePath, Json.Write(record), isPrivate: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The sign-in holds until the program ends.
            Log.Error("The cloud accounts used on this device could not be written", error);
        }
    }

    sealed class DeviceRecord
    {
        /// <summary>Empty for the installation's own.</summary>
        public string Folder = "";

        public string UserId = "";
        public List<StoredAccount> Accounts = [];
    }
}

/// <summary>An account as the folder and the devices store it.</summary>
sealed record StoredAccount
{
    public string Id = "";
    public string Name = "";

    /// <summary>Salted and slowly hashed; empty for none.</summary>
    public string Password = "";

    /// <summary>The user that it signs in; empty if it was never used.</summary>
    public string UserId = "";

    public bool IsValid => Id is { Length: > 0 } && Name is { Length: > 0 } && Password is not null && UserId is not null;
}
