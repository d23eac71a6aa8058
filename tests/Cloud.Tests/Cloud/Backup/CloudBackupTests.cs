/*
 * Drives CloudBackup without the game and compares its state with the revision that the cloud
 * really holds. Capture builds a small snapshot, Enqueue hands it over, and Tick lets the backup
 * work at the time in now. Open creates a new CloudBackup over the journal in the current device's
 * folder, which stands for a restart, or for another device after computers.Use. Time moves for
 * the backup only when a test changes now, so waits can be checked to the half second.
 */
using Game.Tests.Cloud.Service;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;

namespace Game.Tests.Cloud.Backup;

/// <summary>Uploads from several devices over the real cloud folder.</summary>
public sealed class CloudBackupTests : IDisposable
{
    const int Dda = 3;
    const int Bucket = 1;

    readonly CloudComputers computers = new();
    readonly string userId;
    /// <summary>
    /// The clock given to TickAsync, in seconds. It is separate from computers.Advance, which lets
    /// calls go on.
    /// </summary>
    double now;

    public CloudBackupTests() => userId = computers.Register("Anna").Id;

    /// <summary>
    /// Built anew at each use, so that it carries the fence's present epoch.
    /// </summary>
    AccountSession Session => new(userId, AccountSyncFence.Shared.Epoch, [CloudProviders.Google]);

    /// <summary>
    /// Where the current device notes the captures that it still has to upload.
    /// </summary>
    string Journal => Path.Combine(computers.DataFolder, BackupJournal.FolderName, BackupJournal.Hash(userId), "backup.json");

    public void Dispose() => computers.Dispose();

    [Fact]
    public void Captures_are_uploaded_one_after_the_other_and_only_once()
    {
        var backup = Open();
        // With nothing uploaded yet an idle tick must not claim Saved.
        Tick(backup);
        Assert.Equal(CloudSaveState.Pending, backup.State);

        var first = Capture("a", level: 3);
        Enqueue(backup, first);
        // Differs from the first in its generation alone, so it adds no second entry.
        Enqueue(backup, Capture("b", level: 3));
        Assert.Equal(1, backup.PendingCount);
        Tick(backup);
        Assert.Equal((CloudSaveState.Saved, 1L), (backup.State, Revision));

        // The same content as the uploaded one, so nothing is queued. Level 6 below is new content
        // and becomes revision 2.
        Enqueue(backup, Capture("c", level: 3));
        Assert.False(backup.HasPending);
        Enqueue(backup, Capture("d", level: 6));
        Tick(backup);
        Assert.Equal((CloudSaveState.Saved, 2L), (backup.State, Revision));
    }

    [Fact]
    public void A_kill_before_the_answer_is_noted_doesnt_look_like_another_device()
    {
        var backup = Open();
        Enqueue(backup, Capture("a", level: 3));
        CloudFaults.Current.Behavior = CloudBehavior.Slow;
        var upload = backup.TickAsync(now);
        byte[] journal = [];
        while (!upload.IsCompleted)
        {
            // Read before each advance, so after the loop this is the journal as it was just
            // before the upload ended.
            journal = File.ReadAllBytes(Journal);
            computers.Advance(0.5f);
        }

        CloudFaults.Current.Behavior = CloudBehavior.Normal;
        Assert.Equal(CloudSaveState.Saved, backup.State);
        // Puts the device back to the moment when the cloud had the upload but the journal didn't
        // say so.
        File.WriteAllBytes(Journal, journal);

        backup = Open();
        Assert.Equal(1, backup.PendingCount);
        Tick(backup);
        // Still revision 1: the backup has recognised its own upload and neither reports a
        // conflict nor writes it twice.
        Assert.Equal((CloudSaveState.Saved, 1L), (backup.State, Revision));
    }

    [Fact]
    public void Another_devices_copy_is_replaced_only_by_permission()
    {
        var backup = Open();
        Enqueue(backup, Capture("a", level: 3));
        Tick(backup);

        // The folder of the second device has no journal of the first upload, so the copy in the
        // cloud is foreign to it.
        computers.Use("second");
        computers.SignIn("Anna");
        backup = Open();
        var local = Capture("b", level: 9);
        Enqueue(backup, local);
        Tick(backup);
        Assert.Equal((CloudSaveState.Conflict, "a", 1L), (backup.State, backup.ConflictSnapshot?.GenerationId, Revision));

        // The callback decides about the copy that is in the cloud at that moment. A refusal
        // changes nothing, and consent lets the next tick write revision 2.
        Assert.False(computers.Finish(backup.TryRebaseUploadAsync(local, static (_, _, _) => false)));
        Assert.True(computers.Finish(backup.TryRebaseUploadAsync(local, static (_, _, cloud) => cloud.GenerationId == "a")));
        Tick(backup);
        Assert.Equal((CloudSaveState.Saved, 2L), (backup.State, Revision));

        // The first device notices, and keeps what it has.
        computers.Use("first");
        backup = Open();
        Enqueue(backup, Capture("c", level: 6));
        Tick(backup);
        // The first device last knew revision 1 and now meets "b". Its own capture stays queued
        // instead of being dropped.
        Assert.Equal((CloudSaveState.Conflict, "b", 1), (backup.State, backup.ConflictSnapshot?.GenerationId, backup.PendingCount));
    }

    [Fact]
    public void A_refused_capture_gives_way_to_a_newer_one()
    {
        var backup = Open();
        // Random bytes hardly compress, and as Base64 they still carry MaxEncodedBytes of
        // information, so with the rest of the snapshot they exceed the limit. The fixed seed
        // makes each run the same.
        var noise = new byte[ProgressPayloadCodec.MaxEncodedBytes];
        new Random(1).NextBytes(noise);
        Enqueue(backup, Capture("a", level: 3, Convert.ToBase64String(noise)));
        Tick(backup);
        Tick(backup);
        Assert.Equal((CloudSaveState.Error, 1), (backup.State, backup.PendingCount));

        Enqueue(backup, Capture("b", level: 6));
        // As long as the longest wait after a failure, so that no earlier wait can hold the new
        // capture back.
        now += 60;
        Tick(backup);
        Tick(backup);
        Assert.Equal((CloudSaveState.Saved, 1L), (backup.State, Revision));
    }

    [Fact]
    public void Waits_longer_after_each_failure()
    {
        var backup = Open();
        Enqueue(backup, Capture("a", level: 3));
        CloudFaults.Current.Behavior = CloudBehavior.Vanished;
        // The wait doubles from 2 to 32 and then stops at 60 instead of 64. Each round fails once,
        // ticks half a second too early without a call to the cloud, and then moves on to the
        // exact end of the wait.
        foreach (var wait in (int[])[2, 4, 8, 16, 32, 60, 60])
        {
            Tick(backup);
            Assert.Equal(CloudSaveState.Offline, backup.State);
            var calls = CloudFaults.Current.Calls;
            now += wait - 0.5;
            Tick(backup);
            Assert.Equal(calls, CloudFaults.Current.Calls);
            now += 0.5;
        }

        CloudFaults.Current.Behavior = CloudBehavior.Normal;
        Tick(backup);
        Assert.Equal(CloudSaveState.Saved, backup.State);
    }

    [Fact]
    public void Reads_at_once_when_the_folder_is_back()
    {
        var backup = Open();
        Enqueue(backup, Capture("a", level: 3));
        CloudFaults.Current.Behavior = CloudBehavior.Vanished;
        // Five failures use up the waits from 2 to 32, so the failure after the loop starts one of
        // 60 seconds.
        for (var failure = 0; failure < 5; failure++, now += 60)
            Tick(backup);

        Tick(backup);
        now++;
        Tick(backup);
        Assert.Equal(CloudSaveState.Offline, backup.State);
        CloudFaults.Current.Behavior = CloudBehavior.Normal;
        // Only two of the 60 seconds have passed, so it is the folder's return and not the end of
        // the wait that lets the upload through.
        now++;
        Tick(backup);
        Assert.Equal(CloudSaveState.Saved, backup.State);
    }

    /// <summary>
    /// The next revision follows from what is left in the cloud: 2 is unreadable but still counted,
    /// so 3 follows; an older database holds 1, so 2 follows; without a document the count begins
    /// at 1.
    /// </summary>
    [Theory]
    [InlineData("damaged", 3)]
    [InlineData("older", 2)]
    [InlineData("missing", 1)]
    public void Goes_on_if_the_cloud_has_lost_what_this_device_has_uploaded(string fate, int revision)
    {
        var backup = Open();
        Enqueue(backup, Capture("a", level: 3));
        Tick(backup);
        // The whole database at revision 1, put back later for the "older" case.
        var first = File.ReadAllBytes(computers.Database);
        Enqueue(backup, Capture("b", level: 6));
        Tick(backup);

        var path = $"Vellacor_Progress/{userId}";
        if (fate == "older")
            File.WriteAllBytes(computers.Database, first);
        else if (fate == "missing")
            computers.Finish(ICloudDatabase.Current.DeleteAsync(path));
        else
            computers.Finish(ICloudDatabase.Current.SetAsync(path, new Dictionary<string, object>(computers.Finish(ICloudDatabase.Current.GetAsync(path)).Fields!) { ["bytes"] = new byte[100] }));

        backup = Open();
        // Level 6 is what "b" had, so the filling is needed to make this new content. Otherwise
        // there might be nothing to upload.
        Enqueue(backup, Capture("c", level: 6, "played on"));
        Tick(backup);
        Assert.Equal((CloudSaveState.Saved, (long)revision), (backup.State, Revision));
    }

    /// <summary>
    /// Zero stands for no snapshot in the cloud.
    /// </summary>
    long Revision => Read()?.CloudRevision ?? 0;

    ProgressSnapshot? Read() => computers.Finish(CloudProgressStore.ForBackup(false, static _ => true).ReadAsync(Session, Dda, Bucket)).Snapshot;

    CloudBackup Open() => new(
        Session, static _ => true, CloudProgressStore.ForBackup(false, static _ => true),
        new(Path.Combine(computers.DataFolder, BackupJournal.FolderName), userId), Dda, Bucket);

    void Tick(CloudBackup backup) => computers.Finish(backup.TickAsync(now));

    /// <summary>
    /// True means that the capture was accepted, not that it is queued: one with known content
    /// returns true as well.
    /// </summary>
    void Enqueue(CloudBackup backup, ProgressSnapshot snapshot) =>
        Assert.True(computers.Finish(backup.EnqueueAsync(snapshot, BackupContent.Hash(snapshot), static () => true, detail: "Level")));

    /// <summary>
    /// The level and the filling make the content. The generation stands in the snapshot and in its
    /// payload, but two captures that differ in it alone count as equal.
    /// </summary>
    ProgressSnapshot Capture(string generation, int level, string filling = "")
    {
        var snapshot = ProgressSnapshot.Create(userId, generation);
        (snapshot.SourceBuild, snapshot.SourceDdaVersion, snapshot.SourceCheckpointBucket, snapshot.CapturedAtUtcTicks) = ("1.0", Dda, Bucket, 1);
        snapshot.Put(SnapshotSection.Present(
            CampaignSnapshot.OwnerId, generation, $$"""{"GenerationId":"{{generation}}","Player":{"CheckPointRealStage":{{level}}},"Filling":"{{filling}}"}"""));
        return snapshot;
    }
}
