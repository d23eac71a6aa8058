using Newtonsoft.Json;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>A restore that was decided while the game ran, for the next splash to carry out. The fields are written in this order.</summary>
public sealed class RestoreRequest
{
    public int Version = 1;

    /// <summary>The account that the restore is for.</summary>
    public string? TargetUid;

    /// <summary>The progress on this device; null during a local recovery.</summary>
    public ProgressSnapshot? Local;

    public ProgressSnapshot? Cloud;

    /// <summary>Whether the cloud copy was chosen; null until the choice is made.</summary>
    public bool? SelectedCloud;

    public bool Recovery;

    /// <summary>The cloud copy must still fit the progress on this device when it is installed.</summary>
    public bool AutomaticRefresh;

    /// <summary>The player has just signed in. Only the program that wrote such a request may carry it out.</summary>
    public bool ExplicitLogin;

    /// <summary>Another device has written, while progress from a sign-in still waited for its upload.</summary>
    public bool AccountImport;
}

/// <summary>The files that a restore leaves in a folder of its own.</summary>
public sealed class RestoreRequestFiles(string dataFolder)
{
    const int MaxLength = 32 * 1024 * 1024;
    const string CancelledPrefix = "cancelled-";

    readonly string folder = Path.Combine(dataFolder, "VellacorRestore");

    public string JournalPath => Path.Combine(folder, "transaction");

    public bool HasRequest => File.Exists(RequestPath);

    string RequestPath => Path.Combine(folder, "request.json");

    /// <summary>Returns the hash by which the request can be recognised.</summary>
    public string Write(RestoreRequest request)
    {
        var payload = Json.Write(request);
        var document = new Document { Payload = payload, Hash = BackupJournal.Hash(payload) };
        var text = Json.Write(document);
        Directory.CreateDirectory(folder);
        Files.WriteAtomically(RequestPath, ProgressStorageProtocol.Utf8.GetBytes(text), isPrivate: true);
        return File.ReadAllText(RequestPath) == text ? document.Hash : throw new IOException("Restore choice was not persisted.");
    }

    /// <exception cref="InvalidDataException">The file is damaged.</exception>
    public (RestoreRequest Request, string Hash) Read()
    {
        const string Incomplete = "Restore request is incomplete.";

        Require(new FileInfo(RequestPath).Length <= MaxLength, "Restore request exceeds its limit.");
        try
        {
            var document = Json.Read<Document>(Files.WhenFree(() => File.ReadAllText(RequestPath)));
            Require(document is { Payload: not null, Hash: not null } && document.Hash == BackupJournal.Hash(document.Payload), Incomplete);
            return (Json.Read<RestoreRequest>(document.Payload) ?? throw new InvalidDataException(Incomplete), document.Hash);
        }
        catch (JsonException error)
        {
            throw new InvalidDataException(Incomplete, error);
        }
    }

    /// <summary>Removes the request, once the journal has the restore. Requests that were given up earlier go too, as they hold somebody's progress.</summary>
    public void Delete()
    {
        File.Delete(RequestPath);
        foreach (var path in Directory.GetFiles(folder, CancelledPrefix + "*"))
            File.Delete(path);
    }

    /// <summary>Keeps a request that was given up, for support.</summary>
    public void Retain()
    {
        if (HasRequest)
            File.Move(RequestPath, Path.Combine(folder, $"{CancelledPrefix}{Guid.NewGuid():N}.json"));
    }

    /// <summary>Sets a damaged journal aside, so that it doesn't stop every later start.</summary>
    public void Archive()
    {
        if (!Directory.Exists(JournalPath) && !HasRequest)
            return;

        var archive = Path.Combine(folder, $"recovery-{Guid.NewGuid():N}");
        Directory.CreateDirectory(archive);
        if (Directory.Exists(JournalPath))
            Directory.Move(JournalPath, Path.Combine(archive, Path.GetFileName(JournalPath)));

        if (HasRequest)
            File.Move(RequestPath, Path.Combine(archive, Path.GetFileName(RequestPath)));
    }

    sealed class Document
    {
        public string? Payload;
        public string? Hash;
    }
}
