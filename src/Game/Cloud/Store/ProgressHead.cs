using System.Text;
using static Quenmarsh.Vellacor.Endless.CloudSave.ProgressStorageProtocol;
using Document = System.Collections.Generic.IReadOnlyDictionary<string, object>;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The document that holds an account's whole progress, compressed, with its revision and hashes.</summary>
public static class ProgressHead
{
    const long Protocol = 2;
    const long Schema = 1;
    const string Encoding = "gzip";
    const int FieldCount = 12;

    static readonly (string Key, long Value)[] versions = [("protocolVersion", Protocol), ("writerVersion", Protocol), ("schemaVersion", Schema)];

    /// <summary>Makes the document that follows the expected revision. The snapshot gets that document's revision.</summary>
    public static Document Encode(ProgressSnapshot? snapshot, string userId, long expectedRevision)
    {
        Require(snapshot?.IsCompleteFor(userId) == true);
        snapshot.CloudRevision = expectedRevision + 1;
        var raw = Utf8.GetBytes(snapshot.Write());
        var bytes = ProgressPayloadCodec.Encode(raw);
        return new Dictionary<string, object>
        {
            ["protocolVersion"] = Protocol,
            ["writerVersion"] = Protocol,
            ["schemaVersion"] = Schema,
            ["generationId"] = snapshot.GenerationId!,
            ["revision"] = snapshot.CloudRevision,
            ["encoding"] = Encoding,
            ["bytes"] = bytes,
            ["byteCount"] = (long)bytes.Length,
            ["decodedByteCount"] = (long)raw.Length,
            ["encodedHash"] = Hash(bytes),
            ["snapshotHash"] = Hash(raw),
            ["committedAt"] = ICloudDatabase.ServerTime,
        };
    }

    /// <exception cref="InvalidDataException">The document isn't a sound one of this form.</exception>
    public static void Check([NotNull] Document? head)
    {
        Require(head?.Count == FieldCount && head.ContainsKey("committedAt"));
        Require(Array.TrueForAll(versions, version => Number(head, version.Key) == version.Value));
        Require(ValidId(Text(head, "generationId")) && Number(head, "revision") is > 0 and <= MaxRevision);
        Require(Text(head, "encoding") == Encoding && ValidHash(Text(head, "snapshotHash")) && ValidHash(Text(head, "encodedHash")));
        Require(Number(head, "byteCount") is > 0 and <= ProgressPayloadCodec.MaxEncodedBytes);
        Require(Number(head, "decodedByteCount") is > 0 and <= ProgressPayloadCodec.MaxDecodedBytes);
        Require(head.GetValueOrDefault("bytes") is byte[]);
        var bytes = (byte[])head["bytes"];
        Require(bytes.Length == Number(head, "byteCount") && Hash(bytes) == Text(head, "encodedHash"));
    }

    /// <summary>
    /// True if this form was written, but isn't whole any more. What a newer version has written isn't damaged: it has another version or
    /// more fields, or its hashes are right.
    /// </summary>
    public static bool IsDamaged(Document head)
    {
        if (head.Count > FieldCount || !head.ContainsKey("revision") || Array.Exists(versions, version => head.GetValueOrDefault(version.Key) is not long found || found != version.Value))
            return false;

        try
        {
            Unpack(head);
            return false;
        }
        catch (InvalidDataException)
        {
            return true;
        }
    }

    /// <summary>The snapshot in the document. Whether it suits this device is for the caller to decide.</summary>
    public static ProgressSnapshot Decode(Document? head)
    {
        var raw = Unpack(head);
        ProgressSnapshot snapshot;
        try
        {
            snapshot = ProgressSnapshot.Read(Utf8.GetString(raw));
        }
        catch (Exception error) when (error is DecoderFallbackException or InvalidDataException)
        {
            throw new InvalidDataException("Invalid compressed progress snapshot.", error);
        }

        Require(snapshot.GenerationId == Text(head, "generationId") && snapshot.CloudRevision == Number(head, "revision"));
        return snapshot;
    }

    static byte[] Unpack([NotNull] Document? head)
    {
        Check(head);
        return ProgressPayloadCodec.Decode((byte[])head["bytes"], Number(head, "decodedByteCount"), Text(head, "snapshotHash"));
    }

    /// <summary>False for the head of the older form, which <see cref="ProgressStorage"/> reads.</summary>
    public static bool IsCompressed(Document head) => Number(head, "protocolVersion") == Protocol;

    /// <summary>0 if there is no document.</summary>
    public static long Revision(Document? head) => head is null ? 0 : Number(head, "revision");
}
