using System.Security.Cryptography;
using System.Text;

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

    /// <summary>True if the section is present and its payload matches its hash.</summary>
    public bool HasIntactPayload() =>
        State == SnapshotSectionState.Present && !string.IsNullOrWhiteSpace(PayloadJson) && PayloadSha256 == Hash(PayloadJson);

    public static SnapshotSection Present(string ownerId, string generationId, string? payloadJson)
    {
        if (string.IsNullOrWhiteSpace(payloadJson))
            throw new ArgumentException("A present section needs a typed payload.", nameof(payloadJson));

        var section = Missing(ownerId, generationId);
        (section.State, section.PayloadJson, section.PayloadSha256) = (SnapshotSectionState.Present, payloadJson, Hash(payloadJson));
        return section;
    }

    public static SnapshotSection Missing(string ownerId, string generationId) =>
        new() { OwnerId = ownerId, SchemaVersion = CurrentSchemaVersion, GenerationId = generationId, State = SnapshotSectionState.Missing };

    /// <summary>SHA-256 of the text as UTF-8, in lower-case hexadecimal digits.</summary>
    internal static string Hash(string payload) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(payload)));
}

public enum SnapshotSectionState { Unavailable, Missing, Present }
