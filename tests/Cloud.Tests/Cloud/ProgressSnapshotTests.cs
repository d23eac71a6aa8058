/*
 * Checks when a progress snapshot counts as complete for a user, and when it fits a difficulty
 * version and checkpoint bucket. Complete builds a snapshot that passes, and each entry of Faults
 * spoils a fresh one in place before it is judged again. The compatibility test first sends the
 * snapshot through a copy and its text form, so it judges what a reader of the stored text would
 * get.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud;

public sealed class ProgressSnapshotTests
{
    const string User = "player";

    /// <summary>
    /// The repeated owner overwrites section 5 with section 6, so the number of sections stays
    /// right and only the owners give the fault away.
    /// </summary>
    public static TheoryData<string, Action<ProgressSnapshot>> Faults => new()
    {
        { "another account", static snapshot => snapshot.OwnerUserId = "somebody" },
        { "no difficulty version", static snapshot => snapshot.SourceDdaVersion = -1 },
        { "no capture time", static snapshot => snapshot.CapturedAtUtcTicks = 0 },
        { "a section too few", static snapshot => snapshot.Sections = snapshot.Sections![1..] },
        { "an owner twice", static snapshot => snapshot.Sections![5] = snapshot.Sections[6] },
        { "no campaign", static snapshot => snapshot.Put(SnapshotSection.Missing("campaign", "capture")) },
        { "a section of another capture", static snapshot => snapshot.Put(SnapshotSection.Missing("drill", "older")) },
        { "a changed payload", static snapshot => snapshot.Find("campaign")!.PayloadJson = "{}" },
        { "a hash in capitals", static snapshot => snapshot.Find("campaign")!.PayloadSha256 = snapshot.Find("campaign")!.PayloadSha256!.ToUpperInvariant() },
        { "an event in a reduced snapshot", static snapshot =>
            {
                snapshot.SchemaVersion = ProgressSnapshot.PaidScopeSchemaVersion;
                snapshot.Put(SnapshotSection.Present("races", "capture", "{}"));
            }
        },
    };

    [Theory, MemberData(nameof(Faults))]
    public void Refuses_an_incomplete_snapshot(string fault, Action<ProgressSnapshot> damage)
    {
        var snapshot = Complete();
        // The undamaged snapshot has to pass first, or the refusal below would prove nothing about
        // the fault.
        Assert.True(snapshot.IsCompleteFor(User));

        damage(snapshot);
        Assert.False(snapshot.IsCompleteFor(User), fault);
    }

    [Fact]
    public void Snapshot_fits_only_its_own_difficulty_version_and_bucket()
    {
        var snapshot = ProgressSnapshot.Read(BackupJournal.Copy(Complete()).Write());
        // Complete sets version 3 and bucket 1. Each refusal below changes just one of the two.
        Assert.True(snapshot.IsCompatible(User, 3, 1));
        Assert.False(snapshot.IsCompatible(User, 4, 1));
        Assert.False(snapshot.IsCompatible(User, 3, 2));
        Assert.Contains("\"PayloadJson\":null", snapshot.Write(), StringComparison.Ordinal);
    }

    static ProgressSnapshot Complete()
    {
        var snapshot = ProgressSnapshot.Create(User, "capture");
        (snapshot.SourceBuild, snapshot.SourceDdaVersion, snapshot.SourceCheckpointBucket, snapshot.CapturedAtUtcTicks) = ("1.0", 3, 1, 1);
        // A missing campaign is one of the faults, so this section must be present for the
        // snapshot to pass.
        snapshot.Put(SnapshotSection.Present("campaign", "capture", "{\"Level\":3}"));
        return snapshot;
    }
}
