/*
 * Writes saves with ProgressStorage, as a head, a manifest for each generation and numbered
 * chunks, and reads them back with CloudProgressStore. The tests cover the change to the newer
 * form, the deletion of old generations, uploads that break off at any of their calls, and
 * documents that are damaged or gone. Document and PathOf reach single documents below the user's
 * head, past both stores. Calls to the cloud are counted by CloudFaults, and the test of broken
 * uploads depends on that count.
 */
using Game.Tests.Cloud.Service;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;

namespace Game.Tests.Cloud.Store;

/// <summary>Saves in the older form, made of several documents, over the real cloud folder.</summary>
public sealed class ProgressStorageTests : IDisposable
{
    const int Dda = 3;
    const int Bucket = 1;

    readonly CloudComputers computers = new();
    readonly string userId;
    /// <summary>
    /// Used for uploading only; Read goes through the newer store, which has to understand this
    /// form.
    /// </summary>
    readonly ProgressStorage storage = new(new CloudProgressDocuments(), static _ => true);

    public ProgressStorageTests() => userId = computers.Register("Anna").Id;

    AccountSession Session => new(userId, AccountSyncFence.Shared.Epoch, [CloudProviders.Google]);

    public void Dispose() => computers.Dispose();

    [Fact]
    public void Store_reads_the_older_form_and_replaces_it_with_the_next_upload()
    {
        // Slightly more than one chunk, so chunks 0 and 1 must exist and chunk 2 must not.
        var snapshot = Snapshot("a", ProgressStorageProtocol.ChunkBytes + 1000);
        Assert.Equal((CloudWriteStatus.Saved, 1, false), Upload(snapshot, 0));
        Assert.NotNull(Document("generations/a/chunks/1"));
        Assert.Null(Document("generations/a/chunks/2"));

        var read = Read();
        Assert.Equal((CloudReadStatus.Found, "a", 1L), (read.Status, read.Snapshot!.GenerationId, read.Snapshot.CloudRevision));
        Assert.Equal(snapshot.Find("campaign")!.PayloadJson, read.Snapshot.Find("campaign")!.PayloadJson);
        Assert.NotNull(read.CommittedAtUtc);

        var store = CloudProgressStore.ForBackup(false, static _ => true);
        // The newer store goes on from the revision of the older form: expecting 0 is a conflict,
        // expecting 1 saves revision 2.
        Assert.Equal(CloudWriteStatus.Conflict, computers.Finish(store.UploadAsync(Session, Snapshot("b"), 0)).Status);
        Assert.Equal(2, computers.Finish(store.UploadAsync(Session, Snapshot("b"), 1)).Revision);
        Assert.Equal("b", Read().Snapshot!.GenerationId);
    }

    [Fact]
    public void Two_earlier_generations_are_kept_and_older_ones_deleted()
    {
        // Stores g0 to g3 as revisions 1 to 4, each expecting the one before.
        for (var i = 0; i < 4; i++)
            Assert.Equal((CloudWriteStatus.Saved, i + 1, false), Upload(Snapshot($"g{i}"), i));

        // The head g3 keeps g2 and g1; the manifest of g0 is gone, and its chunk as well.
        Assert.Equal([false, true, true, true], Enumerable.Range(0, 4).Select(i => Document($"generations/g{i}") is not null));
        Assert.Null(Document("generations/g0/chunks/0"));
        Assert.Equal("g3", Read().Snapshot!.GenerationId);

        // Known by its receipt, though the head has moved on.
        Assert.Equal((CloudWriteStatus.Saved, 1, false), Upload(Snapshot("g0"), 0));
        // The head is at revision 4, so a new generation that expects 3 is a conflict. The known
        // g3 with a longer payload is Incompatible instead, as one id may not stand for two
        // contents.
        Assert.Equal(CloudWriteStatus.Conflict, Upload(Snapshot("late"), 3).Status);
        Assert.Equal(CloudWriteStatus.Incompatible, Upload(Snapshot("g3", 9), 3).Status);
    }

    [Theory]
    [InlineData(CloudBehavior.LosesAnswers)]
    [InlineData(CloudBehavior.Vanished)]
    public void Upload_that_broke_off_anywhere_can_be_repeated(CloudBehavior behavior)
    {
        Upload(Snapshot("first"), 0);
        var failures = 0;
        // Breaks the first call of one upload, the second call of the next and so on, until an
        // upload ends before its fault is reached. Each round adds one revision, so the call
        // number is also the revision to expect: \"first\" left 1, call1 expects 1 and makes 2.
        for (var call = 1; ; call++)
        {
            var (id, revision) = ($"call{call}", call);
            var before = CloudFaults.Current.Calls;
            (CloudFaults.Current.Behavior, CloudFaults.Current.OnlyCall) = (behavior, before + call);
            var result = Upload(Snapshot(id), revision);
            // Has to be read before the repetition and the reads below, which add calls of their
            // own.
            var isReached = CloudFaults.Current.Calls >= before + call;
            CloudFaults.Current.Behavior = CloudBehavior.Normal;
            if (result.Status != CloudWriteStatus.Saved)
            {
                failures++;
                Assert.Equal(CloudWriteStatus.Unavailable, result.Status);
                // Repeats with the same id and expected revision, whichever documents the broken
                // attempt had already written.
                Assert.Equal(CloudWriteStatus.Saved, Upload(Snapshot(id), revision).Status);
            }

            Assert.Equal((id, revision + 1L), (Read().Snapshot!.GenerationId, Read().Snapshot!.CloudRevision));
            if (!isReached)
                break;
        }

        // Without this the test would also pass if the faults never took effect; at least four
        // uploads must have failed.
        Assert.True(failures > 3);
    }

    /// <summary>
    /// The path is relative to the user's head, and an empty one means the head itself; null
    /// instead of a change deletes the document. The manifest of another revision has both its
    /// numbers changed, so it is consistent in itself and contradicts only the head.
    /// </summary>
    public static TheoryData<string, string, Action<Dictionary<string, object>>?> Damages => new()
    {
        { "the second chunk is missing", "generations/a/chunks/1", null },
        { "the manifest is missing", "generations/a", null },
        { "a byte has changed", "generations/a/chunks/0", static chunk => chunk["bytes"] = ((byte[])chunk["bytes"]).Select(static (part, i) => i == 9 ? (byte)0 : part).ToArray() },
        { "a chunk is cut", "generations/a/chunks/1", static chunk => chunk["bytes"] = ((byte[])chunk["bytes"])[..^1] },
        { "the chunk is another one's", "generations/a/chunks/0", static chunk => chunk["generationId"] = "b" },
        { "the manifest announces too much", "generations/a", static manifest => manifest["byteCount"] = 5_000_000L },
        { "the manifest is of another revision", "generations/a", static manifest => (manifest["expectedRevision"], manifest["revision"]) = (1L, 2L) },
        { "a first revision has an earlier one", "", static head => head["previous"] = new List<object> { "b" } },
        { "the hash is another one", "", static head => head["snapshotHash"] = new string('0', 64) },
    };

    [Theory, MemberData(nameof(Damages))]
    public void Damaged_or_missing_documents_are_noticed(string damage, string path, Action<Dictionary<string, object>>? apply)
    {
        // The digits alone fill one chunk, and the JSON around them spills into a second, which
        // some of the damages need.
        Upload(Snapshot("a", ProgressStorageProtocol.ChunkBytes), 0);
        if (apply is null)
        {
            computers.Finish(ICloudDatabase.Current.DeleteAsync(PathOf(path)));
        }
        else
        {
            var document = new Dictionary<string, object>(Document(path)!);
            apply(document);
            computers.Finish(ICloudDatabase.Current.SetAsync(PathOf(path), document));
        }

        var read = Read();
        // Damage must be told from Missing, which would look like an account without a save.
        Assert.True((read.Status, read.ErrorCode, read.Snapshot) == (CloudReadStatus.Incompatible, "InvalidData", null), damage);
    }

    /// <summary>
    /// For an empty path the trailing slash is cut off, which leaves the path of the head.
    /// </summary>
    string PathOf(string path) => $"Vellacor_Progress/{userId}/{path}".TrimEnd('/');

    IReadOnlyDictionary<string, object>? Document(string path) => computers.Finish(ICloudDatabase.Current.GetAsync(PathOf(path))).Fields;

    CloudReadResult Read() => computers.Finish(CloudProgressStore.ForBackup(false, static _ => true).ReadAsync(Session, Dda, Bucket));

    (CloudWriteStatus Status, long Revision, bool CleanupPending) Upload(ProgressSnapshot snapshot, long expectedRevision)
    {
        var result = computers.Finish(storage.Upload(Session, snapshot, expectedRevision));
        return (result.Status, result.Revision, result.CleanupPending);
    }

    /// <summary>
    /// The length is the number of digits in Level. It makes a save span several chunks, or gives
    /// one generation two different contents.
    /// </summary>
    ProgressSnapshot Snapshot(string generation, int length = 1)
    {
        var snapshot = ProgressSnapshot.Create(userId, generation);
        (snapshot.SourceBuild, snapshot.SourceDdaVersion, snapshot.SourceCheckpointBucket, snapshot.CapturedAtUtcTicks) = ("1.0", Dda, Bucket, 1);
        snapshot.Put(SnapshotSection.Present("campaign", generation, $"{{\"Level\":{new string('1', length)}}}"));
        return snapshot;
    }
}
