namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>One feature's share of a progress snapshot.</summary>
public sealed class SnapshotSection
{
    public const int CurrentSchemaVersion = 1;

    public string? OwnerId;
    public int SchemaVersion;
    public string? GenerationId;
    public SnapshotSectionState State;
    public string? PayloadJson;
    public string? PayloadSha256;

    Content? known;

    /// <summary>True if the section is present and its payload matches its hash.</summary>
    public bool HasIntactPayload() => State == SnapshotSectionState.Present && HasValidPayload();

    /// <summary>True for a present section whose payload matches its hash, and for a missing one without a payload.</summary>
    internal bool HasValidPayload() => SchemaVersion == CurrentSchemaVersion && State switch
    {
        SnapshotSectionState.Present => !string.IsNullOrWhiteSpace(PayloadJson) && PayloadSha256 == BackupJournal.Hash(PayloadJson),
        SnapshotSectionState.Missing => string.IsNullOrEmpty(PayloadJson) && string.IsNullOrEmpty(PayloadSha256),
        _ => false,
    };

    /// <summary>The payload as its feature reads it, once for the same text. It is shared, so it must not be changed.</summary>
    internal T Read<T>(Func<string, T> read) where T : class
    {
        var text = PayloadJson!;
        var content = known;
        if (content?.Text != (object)text)
            known = content = new(text, read(text));

        return (T)content!.Record;
    }

    public static SnapshotSection Present(string ownerId, string generationId, string? payloadJson)
    {
        if (string.IsNullOrWhiteSpace(payloadJson))
            throw new ArgumentException("A present section needs a typed payload.", nameof(payloadJson));

        var section = Missing(ownerId, generationId);
        (section.State, section.PayloadJson, section.PayloadSha256) = (SnapshotSectionState.Present, payloadJson, BackupJournal.Hash(payloadJson));
        return section;
    }

    public static SnapshotSection Missing(string ownerId, string generationId) =>
        new() { OwnerId = ownerId, SchemaVersion = CurrentSchemaVersion, GenerationId = generationId, State = SnapshotSectionState.Missing };

    sealed record Content(string Text, object Record);
}

public enum SnapshotSectionState { Unavailable, Missing, Present }
