using Quenmarsh.SaveLoadManager;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud;

/// <summary>A device with a player's files, on which snapshots are installed while no game runs.</summary>
sealed class StoppedDevice : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("device");
    readonly PreparedSave player;
    readonly BackupCatalog catalog;

    /// <param name="act">What the player does before the device is stopped.</param>
    public StoppedDevice(PreparedSave player, BackupCatalog catalog, Action? act = null)
    {
        (this.player, this.catalog) = (player, catalog);
        Play(act ?? (static () => { }));
    }

    /// <summary>Runs nothing, but has the device's preferences.</summary>
    public HeadlessGame Game { get; private set; } = null!;

    public string Folder => folder.FullName;

    public string Journal => Path.Combine(Folder, "VellacorRestore", "transaction");

    /// <summary>What is on the device now.</summary>
    public ProgressSnapshot Capture() =>
        new CloudBackupCapture(catalog).CaptureCommittedAtStartup(new(CapturedProgress.User, operationEpoch: 0), static _ => true);

    /// <summary>Starts the game, and closes it again. Its progress can always be captured.</summary>
    public void Play(Action act)
    {
        Game?.Dispose();
        using (var game = Stage.PlayLevel(player, new() { Folder = Folder }))
        {
            game.Advance(3);
            act();
            game.Advance(1);
            CapturedProgress.Capture();
        }

        var host = new HeadlessHost { Folder = Folder };
        host.Utc = TimeZoneInfo.ConvertTimeToUtc(PreparedSave.ParseTime(player.Time!)!.Value, host.Zone);
        Game = Stage.Play(host: host);
    }

    /// <param name="other">Another progress of the same account, of which the paid part is kept.</param>
    public RestoreLocalPlan Plan(ProgressSnapshot selected, ProgressSnapshot? other = null)
    {
        var root = new DataManager(Folder).Load<GameData>("GameData", GameDataValidation.PrepareForLoad);
        var clock = TimeZoneInfo.ConvertTime(new DateTimeOffset(Game.Host.Utc, TimeSpan.Zero), Game.Host.Zone);
        var target = new RestoreTarget(root, catalog, selected.SourceDdaVersion, selected.SourceCheckpointBucket, PlayerSession: 2, BaseHeartCap: 5, clock);
        var selection = new RestoreSelection { TargetUid = CapturedProgress.User, Selected = selected, Other = other, CloudHead = selected, SelectedCloud = true };
        selected.CloudRevision = 1;
        var projection = RestoreProjection.CreateFromSnapshot(target, selected, other, CapturedProgress.User, allowedLocalOwnerId: null);
        return RestoreLocalPlan.Create(Folder, projection, selection, CapturedProgress.User, BackupPreferences.Inventory(), acceptedBinding: null);
    }

    public void Install(RestoreLocalPlan plan, IRestoreStorage? storage = null, RestoreFiles? files = null)
    {
        var transaction = new RestoreTransaction(Journal, storage ?? plan.Storage, files);
        var id = transaction.Stage(plan.Before, plan.After);
        Assert.Equal(RestoreOutcome.Applied, transaction.Recover(CapturedProgress.User).Outcome);
        transaction.Complete(id, CapturedProgress.User);
    }

    public void Dispose()
    {
        Game.Dispose();
        folder.Delete(recursive: true);
    }
}
