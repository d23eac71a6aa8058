/*
 * Defines the paths and fields of the chunked form, builds its documents and checks them. The
 * manifest is the centre: chunks, head and receipt take their values from it, and the checks of
 * chunks and receipts compare them with it again. Each check starts with the versions and demands
 * an exact number of fields, so a document with an unknown extra field is refused. Numbers are
 * stored as long and lists as List<object>, because the typed access accepts nothing else.
 */
using System.Globalization;
using Document = System.Collections.Generic.IReadOnlyDictionary<string, object>;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// The documents of the older form: the head names a generation, whose manifest describes the chunks that hold the snapshot, and whose
/// receipt proves that it was committed.
/// </summary>
partial class ProgressStorageProtocol
{
    /// <summary>
    /// Part of the stored form: CheckManifest recomputes chunk sizes from it, so another value
    /// would make existing saves of more than one chunk unreadable. With eight chunks a payload can
    /// have 4,194,304 bytes.
    /// </summary>
    public const int ChunkBytes = 512 * 1024;
    public const int MaxChunks = 8;

    /// <summary>Generations before the live one that the cloud keeps.</summary>
    const int MostPrevious = 2;

    const long ChunkedVersion = 1;
    /// <summary>
    /// These counts include the version fields and must match what the New methods write. A head
    /// has three versions and five fields of its own; a chunk has two versions and six.
    /// </summary>
    const int HeadFields = 8;
    const int ManifestFields = 11;
    const int ChunkFields = 8;
    const int ReceiptFields = 9;

    /// <summary>
    /// NewReceipt copies these from the manifest and CheckReceipt compares them. Another key here
    /// also changes the number of receipt fields.
    /// </summary>
    static readonly string[] sharedWithReceipt = ["generationId", "expectedRevision", "revision", "snapshotHash"];

    /// <summary>
    /// The id goes into the path as it is, so callers pass one that ValidId accepts, which rules
    /// out slashes.
    /// </summary>
    public static string ManifestPath(string generation) => $"generations/{generation}";

    public static string ChunkPath(string generation, int index) => string.Create(CultureInfo.InvariantCulture, $"{ManifestPath(generation)}/chunks/{index}");

    public static string ReceiptPath(string generation) => $"receipts/{generation}";

    public static void CheckHead([NotNull] Document? head)
    {
        CheckVersions(head, hasSchema: true);
        Require(head.Count == HeadFields && head.ContainsKey("committedAt") && Number(head, "revision") is > 0 and <= MaxRevision);
        var generation = Text(head, "generationId");
        Require(ValidId(generation) && ValidHash(Text(head, "snapshotHash")));
        var previous = List(head, "previous");
        // Every commit adds one previous generation until the list is full: revision 1 has none,
        // revision 2 has one, and from 3 on there are two.
        Require(previous.Count == Math.Min(MostPrevious, Number(head, "revision") - 1) && previous.TrueForAll(static id => ValidId(id as string)));
        // The live id and the previous ones must all differ, or a generation could be both in use
        // and due for deletion.
        Require(previous.Append(generation).Distinct().Count() == previous.Count + 1);
    }

    public static void CheckManifest([NotNull] Document? manifest, string generation)
    {
        CheckVersions(manifest, hasSchema: true);
        // The caller says which generation it asked for, so a manifest that names another one
        // fails even if it is sound in itself.
        Require(manifest.Count == ManifestFields && Text(manifest, "generationId") == generation && ValidId(generation));
        var expected = Number(manifest, "expectedRevision");
        Require(expected is >= 0 and < MaxRevision && Number(manifest, "revision") == expected + 1);
        var length = Number(manifest, "byteCount");
        Require(length is > 0 and <= MaxChunks * ChunkBytes && Number(manifest, "chunkCount") == ChunksOf(length) && ValidHash(Text(manifest, "snapshotHash")));
        var (hashes, sizes) = (List(manifest, "chunkHashes"), List(manifest, "chunkSizes"));
        Require(hashes.Count == ChunksOf(length) && sizes.Count == hashes.Count && hashes.TrueForAll(static hash => ValidHash(hash as string)));
        // All chunks are full except perhaps the last. For 1,200,000 bytes the sizes must be
        // 524,288, 524,288 and 151,424.
        for (var i = 0; i < sizes.Count; i++)
            Require(sizes[i] is long size && size == Math.Min(ChunkBytes, length - ((long)i * ChunkBytes)));
    }

    /// <summary>The chunk's part of the payload.</summary>
    public static byte[] CheckChunk(Document? chunk, Document manifest, int index)
    {
        // The manifest must have passed CheckManifest, since its lists are indexed and cast here
        // without further checks. Chunks carry no schema version.
        CheckVersions(chunk, hasSchema: false);
        Require(chunk.Count == ChunkFields && Text(chunk, "generationId") == Text(manifest, "generationId"));
        Require(Number(chunk, "expectedRevision") == Number(manifest, "expectedRevision") && Number(chunk, "index") == index);
        Require(chunk.GetValueOrDefault("bytes") is byte[]);
        var bytes = (byte[])chunk["bytes"];
        Require(Number(chunk, "byteCount") == bytes.Length && List(manifest, "chunkSizes")[index] is long size && size == bytes.Length);
        // The first comparison ties the chunk to its place in the manifest, the second one proves
        // that the bytes are those that were hashed.
        Require(Text(chunk, "hash") == (string)List(manifest, "chunkHashes")[index] && Text(chunk, "hash") == Hash(bytes));
        return bytes;
    }

    public static void CheckReceipt([NotNull] Document? receipt, Document manifest)
    {
        CheckVersions(receipt, hasSchema: true);
        Require(receipt.Count == ReceiptFields && receipt.ContainsKey("committedAt"));
        Require(Text(receipt, "pruneGenerationId") is var outdated && (outdated is "" || ValidId(outdated)));
        // Proves that the receipt belongs to this very upload, not just to the same id. The values
        // are numbers and strings, so Equals compares their content.
        Require(Array.TrueForAll(sharedWithReceipt, key => receipt.TryGetValue(key, out var value) && value.Equals(manifest[key])));
    }

    /// <summary>
    /// Holds no commit time, so the same payload, id and revision give an equal manifest again,
    /// which WriteImmutable accepts when an upload is repeated.
    /// </summary>
    public static Document NewManifest(string generation, long expectedRevision, byte[] payload)
    {
        var chunks = payload.Chunk(ChunkBytes).ToList();
        return new Dictionary<string, object>(Versions(hasSchema: true))
        {
            ["generationId"] = generation,
            ["expectedRevision"] = expectedRevision,
            ["revision"] = expectedRevision + 1,
            ["byteCount"] = (long)payload.Length,
            ["snapshotHash"] = Hash(payload),
            ["chunkCount"] = (long)chunks.Count,
            ["chunkSizes"] = chunks.ConvertAll(static chunk => (object)(long)chunk.Length),
            ["chunkHashes"] = chunks.ConvertAll(static chunk => (object)Hash(chunk)),
        };
    }

    /// <summary>
    /// The hash comes from the manifest, so the bytes must be the part of the payload at that
    /// index.
    /// </summary>
    public static Document NewChunk(Document manifest, int index, byte[] bytes) => new Dictionary<string, object>(Versions(hasSchema: false))
    {
        ["generationId"] = manifest["generationId"],
        ["expectedRevision"] = manifest["expectedRevision"],
        ["index"] = (long)index,
        ["bytes"] = bytes,
        ["byteCount"] = (long)bytes.Length,
        ["hash"] = List(manifest, "chunkHashes")[index],
    };

    /// <param name="old">The head that it replaces; null for none.</param>
    public static Document NewHead(Document manifest, Document? old) => new Dictionary<string, object>(Versions(hasSchema: true))
    {
        ["generationId"] = manifest["generationId"],
        ["revision"] = manifest["revision"],
        ["snapshotHash"] = manifest["snapshotHash"],
        ["previous"] = old is null ? new List<object>() : [old["generationId"], .. List(old, "previous").Take(MostPrevious - 1)],
        ["committedAt"] = ICloudDatabase.ServerTime,
    };

    /// <inheritdoc cref="NewHead"/>
    public static Document NewReceipt(Document manifest, Document? old)
    {
        // Records the outdated id because the old head is gone after the commit. If the old head
        // is C with B and A before it, the new one, D, lists C and B, and the receipt names A.
        var receipt = new Dictionary<string, object>(Versions(hasSchema: true))
        {
            ["committedAt"] = ICloudDatabase.ServerTime,
            ["pruneGenerationId"] = OutdatedBy(old),
        };
        foreach (var key in sharedWithReceipt)
            receipt[key] = manifest[key];

        return receipt;
    }

    /// <summary>The generation that falls out of the head's list when another one is committed; empty for none.</summary>
    public static string OutdatedBy(Document? old) =>
        old is not null && List(old, "previous") is { Count: MostPrevious } previous ? (string)previous[^1] : "";

    /// <summary>
    /// Equal counts, with each field of one found in the other, leave no room for extra fields. A
    /// missing left document is never the same.
    /// </summary>
    public static bool SameDocument(Document? left, Document right) =>
        left?.Count == right.Count && right.All(field => left.TryGetValue(field.Key, out var value) && SameValue(value, field.Value));

    /// <summary>
    /// Equals on arrays and lists would compare references, so their content is compared. The
    /// counts are checked first because Zip stops at the shorter list.
    /// </summary>
    static bool SameValue(object left, object right) => (left, right) switch
    {
        (byte[] a, byte[] b) => a.AsSpan().SequenceEqual(b),
        (List<object> a, List<object> b) => a.Count == b.Count && a.Zip(b).All(static pair => SameValue(pair.First, pair.Second)),
        _ => left.Equals(right),
    };

    /// <summary>
    /// Rounds up: 524,288 bytes make one chunk, 524,289 make two.
    /// </summary>
    static long ChunksOf(long length) => (length + ChunkBytes - 1) / ChunkBytes;

    static Dictionary<string, object> Versions(bool hasSchema)
    {
        var versions = new Dictionary<string, object> { ["protocolVersion"] = ChunkedVersion, ["writerVersion"] = ChunkedVersion };
        if (hasSchema)
            versions["schemaVersion"] = ChunkedVersion;

        return versions;
    }

    /// <summary>
    /// A document of the compressed form has protocol version 2 and fails here, before its other
    /// fields are looked at.
    /// </summary>
    static void CheckVersions([NotNull] Document? document, bool hasSchema)
    {
        Require(document is not null && Number(document, "protocolVersion") == ChunkedVersion && Number(document, "writerVersion") == ChunkedVersion);
        Require(!hasSchema || Number(document, "schemaVersion") == ChunkedVersion);
    }
}
