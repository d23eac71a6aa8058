/*
 * Runs CloudProgressStore against a cloud folder that several simulated computers share, with
 * CloudFaults deciding how its calls behave. Uploads name the revision they expect to replace, and
 * the tests follow that number through turns between devices, broken calls, sign-outs and damaged
 * heads. Read and Upload start the asynchronous work and let CloudComputers finish it, so a test
 * that must interfere halfway calls the store itself. The last test leaves the store aside and
 * checks the size and hash limits of the payload codec.
 */
using Game.Tests.Cloud.Service;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;

namespace Game.Tests.Cloud.Store;

/// <summary>Uploads and reads over the real cloud folder.</summary>
public sealed class CloudProgressStoreTests : IDisposable
{
    /// <summary>
    /// Snapshots are written with these two values and reads ask for them; a read with Dda + 1
    /// finds the save incompatible.
    /// </summary>
    const int Dda = 3;
    const int Bucket = 1;

    readonly CloudComputers computers = new();
    readonly string userId;

    public CloudProgressStoreTests() => userId = computers.Register("Anna").Id;

    /// <summary>
    /// Takes the fence epoch at each access, so a test that needs an older session has to keep it
    /// in a variable.
    /// </summary>
    AccountSession Session => new(userId, AccountSyncFence.Shared.Epoch, [CloudProviders.Google]);

    string Path => $"Vellacor_Progress/{userId}";

    static CloudProgressStore Store => CloudProgressStore.ForBackup(false, static _ => true);

    public void Dispose() => computers.Dispose();

    [Fact]
    public void Devices_take_turns_by_revision()
    {
        Assert.Equal(CloudReadStatus.Missing, Read().Status);
        // With nothing stored the only fitting expectation is 0, so 3 is a conflict and writes
        // nothing.
        Assert.Equal(CloudWriteStatus.Conflict, Upload(Snapshot("a"), 3).Status);
        var snapshot = Snapshot("a");
        Assert.Equal(1, Upload(snapshot, 0).Revision);
        // An upload does not stamp the new revision on the snapshot passed in; it is in the result
        // and in what a later read returns.
        Assert.Equal(0, snapshot.CloudRevision);

        computers.Use("second");
        computers.SignIn("Anna");
        var read = Read();
        Assert.Equal((CloudReadStatus.Found, "a", 1L), (read.Status, read.Snapshot!.GenerationId, read.Snapshot.CloudRevision));
        Assert.Equal(snapshot.Find("campaign")!.PayloadJson, read.Snapshot.Find("campaign")!.PayloadJson);
        Assert.NotNull(read.CommittedAtUtc);
        Assert.Equal(2, Upload(Snapshot("b"), 1).Revision);

        computers.Use("first");
        // The first device still expects revision 1, but the second has moved the head to 2, so
        // its upload is refused and \"b\" stays.
        Assert.Equal(CloudWriteStatus.Conflict, Upload(Snapshot("c"), 1).Status);
        Assert.Equal("b", Read().Snapshot!.GenerationId);
        // A save for another Dda is handed over as MigrationSource. The null error code tells this
        // case from damaged data, which is Incompatible too but reports InvalidData.
        var other = computers.Finish(Store.ReadAsync(Session, Dda + 1, Bucket));
        Assert.Equal((CloudReadStatus.Incompatible, "b", null), (other.Status, other.MigrationSource?.GenerationId, other.ErrorCode));
    }

    /// <summary>
    /// The rows differ in whether the write took effect. If only its answer was lost or late, the
    /// upload must still end as Saved with revision 1; if it was refused or never arrived, the
    /// revision is 0 and the service's error code is passed on.
    /// </summary>
    [Theory]
    [InlineData(CloudBehavior.LosesAnswers, CloudWriteStatus.Saved, null)]
    [InlineData(CloudBehavior.Late, CloudWriteStatus.Saved, null)]
    [InlineData(CloudBehavior.Refuses, CloudWriteStatus.Unavailable, "permission-denied")]
    [InlineData(CloudBehavior.Vanished, CloudWriteStatus.Unavailable, "unavailable")]
    public void Upload_finds_out_what_became_of_it(CloudBehavior behavior, CloudWriteStatus expected, string? code)
    {
        // The first call of an upload reads the head, the second writes it.
        (CloudFaults.Current.Behavior, CloudFaults.Current.OnlyCall) = (behavior, CloudFaults.Current.Calls + 2);
        // OnlyCall limits the fault to the write, so the repeated uploads below meet a working
        // service.
        var result = Upload(Snapshot("a"), 0);
        Assert.Equal((expected, code), (result.Status, result.ErrorCode));
        Assert.Equal(expected == CloudWriteStatus.Saved ? 1 : 0, result.Revision);

        // Repeating it changes nothing; another content under the same id is refused.
        Assert.Equal(1, Upload(Snapshot("a"), 0).Revision);
        Assert.Equal(CloudWriteStatus.Incompatible, Upload(Snapshot("a", level: 9), 0).Status);
    }

    [Fact]
    public void Service_that_is_away_or_too_slow_makes_a_read_unavailable()
    {
        Upload(Snapshot("a"), 0);
        CloudFaults.Current.Behavior = CloudBehavior.Vanished;
        // OnlyCall is not set here, so the fault is not tied to one call and both reads of the
        // line meet it. A service that is away gives its own code, one that is too slow gives
        // Timeout.
        Assert.Equal((CloudReadStatus.Unavailable, "unavailable"), (Read().Status, Read().ErrorCode));
        CloudFaults.Current.Behavior = CloudBehavior.Late;
        Assert.Equal((CloudReadStatus.Unavailable, "Timeout"), (Read().Status, Read().ErrorCode));
    }

    [Fact]
    public void Nothing_is_done_for_an_account_that_may_not_synchronise()
    {
        // Kept from before the fence closes, for the read after the sign-out at the end.
        var session = Session;
        AccountSyncFence.Shared.Block();
        Assert.Equal("Cancelled", Read().ErrorCode);
        Assert.Equal(CloudWriteStatus.SessionChanged, Upload(Snapshot("a"), 0).Status);

        // A restore reads behind the closed fence, until that moves on.
        var restore = Session;
        // The restore store is made for this one session. Missing shows that it really looked into
        // the folder, where the backup store was cancelled; once Resume moves the fence on, the
        // same store and session are cancelled as well.
        var store = CloudProgressStore.ForRestore(restore, static _ => true);
        Assert.Equal(CloudReadStatus.Missing, computers.Finish(store.ReadAsync(restore, Dda, Bucket)).Status);
        AccountSyncFence.Shared.Resume();
        Assert.Equal("Cancelled", computers.Finish(store.ReadAsync(restore, Dda, Bucket)).ErrorCode);

        computers.Authentication.SignOut();
        Assert.Equal("Cancelled", computers.Finish(Store.ReadAsync(session, Dda, Bucket)).ErrorCode);
    }

    [Fact]
    public void Account_change_during_an_upload_ends_it()
    {
        CloudFaults.Current.Behavior = CloudBehavior.Slow;
        // Started but not finished, so that the sign-out falls into the running upload. Finish
        // then brings it to its end, which must be SessionChanged and not Unavailable, as no
        // service failed.
        var upload = Store.UploadAsync(Session, Snapshot("a"), 0);
        computers.Authentication.SignOut();
        var result = computers.Finish(upload);
        Assert.Equal((CloudWriteStatus.SessionChanged, "Cancelled"), (result.Status, result.ErrorCode));
    }

    /// <summary>With the revision that a damaged head still shows; none for what a newer version could have written.</summary>
    public static TheoryData<string, long?, Action<Dictionary<string, object>>> Damages => new()
    {
        { "a changed bit", 2, static head => head["bytes"] = ((byte[])head["bytes"]).Select(static (value, i) => i == 40 ? (byte)(value ^ 4) : value).ToArray() },
        { "a cut payload", 2, static head => head["bytes"] = ((byte[])head["bytes"])[..^1] },
        { "no commit time", 2, static head => head.Remove("committedAt") },
        { "a hash in capitals", 2, static head => head["encodedHash"] = ((string)head["encodedHash"]).ToUpperInvariant() },
        { "a revision of 0", 0, static head => head["revision"] = 0L },
        { "a number as text", null, static head => head["revision"] = "1" },
        { "another revision than the snapshot", null, static head => head["revision"] = 3L },
        { "a field too many", null, static head => head["more"] = 1L },
        { "an older protocol", null, static head => head["protocolVersion"] = 1L },
        { "a newer protocol", null, static head => head["protocolVersion"] = 3L },
        { "a newer writer", null, static head => head["writerVersion"] = 3L },
    };

    [Theory, MemberData(nameof(Damages))]
    public void Damaged_head_gives_way_to_the_copy_before_it_and_a_newer_versions_stays(string damage, long? revision, Action<Dictionary<string, object>> apply)
    {
        Upload(Snapshot("a"), 0);
        Upload(Snapshot("b"), 1);
        // Damages a copy of the stored fields and writes it back through the database itself, past
        // the store, so that the store first meets the damage when reading.
        var head = new Dictionary<string, object>(computers.Finish(ICloudDatabase.Current.GetAsync(Path)).Fields!);
        apply(head);
        computers.Finish(ICloudDatabase.Current.SetAsync(Path, head));
        var read = Read();
        if (revision is { } damaged)
        {
            // The older generation comes back under the revision of the damaged head, not under
            // its own 1, so that the next upload can name it. With 2 shown, expecting 1 is a
            // conflict and expecting 2 saves revision 3; with 0 shown, expecting 0 saves revision
            // 1.
            Assert.True((read.Status, read.Snapshot?.GenerationId, read.Snapshot?.CloudRevision, read.DamagedRevision) == (CloudReadStatus.Found, "a", damaged, damaged), damage);
            Assert.Equal(CloudWriteStatus.Conflict, Upload(Snapshot("c"), 1).Status);
            Assert.Equal(damaged + 1, Upload(Snapshot("c"), damaged).Revision);
            Assert.Equal(("c", 0L), (Read().Snapshot!.GenerationId, Read().DamagedRevision));
        }
        else
        {
            Assert.True((read.Status, read.ErrorCode) == (CloudReadStatus.Incompatible, "InvalidData"), damage);
            // A head that cannot be understood must not be overwritten, even by an upload that
            // expects 2, the revision it was stored with.
            Assert.NotEqual(CloudWriteStatus.Saved, Upload(Snapshot("c"), 2).Status);
        }
    }

    [Fact]
    public void Codec_refuses_what_is_too_long_or_not_as_announced()
    {
        // Zeros compress well, so a payload of exactly the decoded limit stays below the encoded
        // one. That length is accepted; an empty payload or one byte more is not.
        var raw = new byte[ProgressPayloadCodec.MaxDecodedBytes];
        var encoded = ProgressPayloadCodec.Encode(raw);
        var hash = ProgressStorageProtocol.Hash(raw);
        Assert.Equal(raw, ProgressPayloadCodec.Decode(encoded, raw.Length, hash));
        Assert.Throws<InvalidDataException>(() => ProgressPayloadCodec.Encode([]));
        Assert.Throws<InvalidDataException>(() => ProgressPayloadCodec.Encode(new byte[raw.Length + 1]));
        Assert.Throws<InvalidDataException>(() => ProgressPayloadCodec.Decode(encoded, raw.Length - 1, hash));

        // A trailer that promises less than the data holds.
        BitConverter.TryWriteBytes(encoded.AsSpan(encoded.Length - 4), 100);
        // The trailer, the announced length and the hash all agree on 100 zero bytes here, so only
        // the amount that really comes out gives the data away.
        Assert.Throws<InvalidDataException>(() => ProgressPayloadCodec.Decode(encoded, 100, ProgressStorageProtocol.Hash(new byte[100])));

        // Random bytes hardly compress, so the encoded form stays above its limit; the fixed seed
        // makes each run the same.
        var noise = new byte[ProgressPayloadCodec.MaxEncodedBytes + 1];
        new Random(1).NextBytes(noise);
        Assert.Throws<InvalidDataException>(() => ProgressPayloadCodec.Encode(noise));
    }

    CloudReadResult Read() => computers.Finish(Store.ReadAsync(Session, Dda, Bucket));

    CloudWriteResult Upload(ProgressSnapshot snapshot, long expectedRevision) =>
        computers.Finish(Store.UploadAsync(Session, snapshot, expectedRevision));

    /// <summary>
    /// The same generation and level give the same content, as the capture time is fixed too.
    /// Repeated uploads rely on this; another level under the same generation makes a contradicting
    /// save.
    /// </summary>
    ProgressSnapshot Snapshot(string generation, int level = 3)
    {
        var snapshot = ProgressSnapshot.Create(userId, generation);
        (snapshot.SourceBuild, snapshot.SourceDdaVersion, snapshot.SourceCheckpointBucket, snapshot.CapturedAtUtcTicks) = ("1.0", Dda, Bucket, 1);
        snapshot.Put(SnapshotSection.Present("campaign", generation, $"{{\"Level\":{level}}}"));
        return snapshot;
    }
}
