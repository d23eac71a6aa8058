/*
 * Lets two devices work with one cloud and checks whose progress is kept when both have changed
 * it. A temporary folder serves as the cloud, and each CloudDevice runs a game on it. Several
 * tests begin with SignInWithProgress, which leaves a device at level 60 with its upload pending
 * while the cloud holds level 45. WriteFromAnotherDevice then changes the cloud, and GoHome lets
 * the upload meet that change. The tests wait for a CloudSaveState and compare the device with the
 * head of the cloud.
 */
using Game.Tests.Features;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Quenmarsh.Vellacor.Migration;

namespace Game.Tests.Cloud;

/// <summary>Another device writes to the cloud, while this one has something to upload.</summary>
public sealed class AccountImportTests : IDisposable
{
    readonly DirectoryInfo cloud = Directory.CreateTempSubdirectory("cloud");

    /// <summary>
    /// The devices are disposed when the test method ends, so this runs after they have let go of
    /// the folder.
    /// </summary>
    public void Dispose() => cloud.Delete(recursive: true);

    /// <summary>
    /// Level 70 is above the device's 60 and replaces it. Level 50 is below, so the device stays at
    /// 60 and its upload replaces the 50. Either way both sides end at the same level.
    /// </summary>
    [Theory]
    [InlineData(70, 70)]
    [InlineData(50, 60)]
    public void Progress_from_a_sign_in_gives_way_to_a_higher_level_only(int otherLevel, int level)
    {
        using var device = SignInWithProgress();
        device.WriteFromAnotherDevice(otherLevel);
        CloudDevice.GoHome();
        device.WaitFor(CloudSaveState.Saved);
        Assert.Equal((level, level), (CloudDevice.Level, BackupContent.CampaignLevel(device.ReadHead()!)));
    }

    [Fact]
    public void Killed_at_any_moment_the_higher_level_is_still_played_on()
    {
        // The kill comes 0, 5, 10 and so on up to 35 frames after the restore has become busy,
        // which spreads it over the stages of the restore.
        for (var frames = 0; frames < 40; frames += 5)
        {
            // The rounds share one cloud folder, so each needs an account of its own. Otherwise
            // the second round would find level 70 instead of 45.
            using var device = SignInWithProgress($"Anna {frames}");
            device.WriteFromAnotherDevice(70);
            CloudDevice.GoHome();
            Assert.True(device.Game.AdvanceUntil(static () => CloudRestoreRuntime.IsBusy));
            device.Game.Frame(frames);
            device.Game.Kill();
            device.WaitForHome();
            device.WaitFor(CloudSaveState.Saved);
            Assert.Equal((70, 70), (CloudDevice.Level, BackupContent.CampaignLevel(device.ReadHead()!)));
        }
    }

    [Fact]
    public void Game_restarts_only_once_if_the_restore_fails()
    {
        using var device = SignInWithProgress();
        device.WriteFromAnotherDevice(70);
        CloudDevice.GoHome();
        Assert.True(device.Game.AdvanceUntil(static () => CloudRestoreRuntime.IsBusy));

        // Files of that name belong to the save, so a restore that doesn't know one must not begin.
        var unknown = Path.Combine(device.Game.Host.Folder, MigrationSourceArchive.RecoveryPrefix + "unknown.qmar");
        File.WriteAllText(unknown, "");
        var restarts = 0;
        // Restarts are counted by their log line. The handler is attached just for the 90 that
        // follow, so the earlier starts and the sign-in at the end don't count.
        void Count(LogLine line) => restarts += line.Text.Contains("LoadScene requested | sceneIndex=2", StringComparison.Ordinal) ? 1 : 0;
        Log.Written += Count;
        device.Game.Advance(90);
        Log.Written -= Count;
        // Level 60 shows that the failed restore has left the progress of the device in place,
        // instead of the 70 from the cloud.
        Assert.Equal((1, 60), (restarts, CloudDevice.Level));
        Assert.Equal(CloudSaveState.Conflict, CloudBackupRuntime.State);
        Assert.True(CloudAccountSettings.NeedsAttention);

        // With the unknown file gone, the same sign-in can finish its restore.
        File.Delete(unknown);
        device.SignIn("Anna");
        Assert.Equal(70, CloudDevice.Level);
    }

    [Fact]
    public void A_conflict_after_the_first_upload_is_settled_by_signing_in_again()
    {
        using var device = SignInWithProgress();
        CloudDevice.GoHome();
        device.WaitFor(CloudSaveState.Saved);
        device.WriteFromAnotherDevice(70);
        Assert.False(CloudAccountSettings.NeedsAttention);

        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
        // These level-ups come after the first upload, so both the device and the cloud have moved
        // on from the copy they had in common. That makes the next upload a conflict.
        for (var stage = 61; stage <= 63; stage++)
            EventTypes.LEVEL_UP.Raise(new LevelUpEParams(stage, stage, isRealCheckPoint: true, attemptCount: 1));

        CloudDevice.GoHome();
        device.WaitFor(CloudSaveState.Conflict);
        device.Game.Advance(5);
        Assert.True(CloudAccountSettings.NeedsAttention);

        device.SignIn("Anna");
        Assert.Equal(70, CloudDevice.Level);
        Assert.False(CloudAccountSettings.NeedsAttention);
        device.WaitFor(CloudSaveState.Saved);
    }

    /// <summary>
    /// The other device is behind, or was ahead for a while. Packs were opened on both, and this player has bought the golden pass, goes on in it and
    /// has used a booster.
    /// </summary>
    [Theory]
    [InlineData(false, 60)]
    [InlineData(true, 60)]
    [InlineData(true, 62)]
    public void Opened_packs_and_used_boosters_stop_no_backup(bool isPayer, int otherLevel)
    {
        using var device = new CloudDevice(new(60, "2026-12-10T12:00", Gold: 300), cloud.FullName);
        // This pack is there before the first upload, so both sides know it. Later "there" is
        // added in the cloud and "here" on the device, and the album must end with the three of
        // them.
        CardPacks.EnterSeason(static album => album.persistedPackDeliveryIds.Add("both"));
        (GlobalVariables.GameData.Player.IAP_Count, GlobalVariables.GameData.Player.HammerCount) = (isPayer ? 1 : 0, 5);
        PlayedSeason.Start(step: 3, isGolden: isPayer);
        device.SignIn("Anna");
        device.WaitFor(CloudSaveState.Saved);
        CloudDevice.LeaveHome();
        device.WriteFromAnotherDevice(otherLevel, openedPack: "there");
        // This holds in the case with level 62 against 60. The purchase backup meets a cloud that
        // is ahead, and the conflict must be reached before the player overtakes it with level 63.
        if (otherLevel > CloudDevice.Level)
        {
            CloudBackupRuntime.RequestPurchaseBackup(GlobalVariables.GameData, "order");
            CloudDevice.GoHome();
            device.WaitFor(CloudSaveState.Conflict);
            CloudDevice.LeaveHome();
        }

        CardPacks.EnterSeason(static album => album.persistedPackDeliveryIds.Add("here"));
        // The count falls from 5 to 2, so the newer progress has fewer boosters than the cloud's
        // copy. That must not hold the backup up.
        GlobalVariables.GameData.Player.HammerCount = 2;
        PlayedSeason.Earn(keys: 3);
        Win(61, 63);
        // Saved alone could still be the state of the earlier upload. The third pack shows that
        // the other device's copy has been merged in.
        Assert.True(device.Game.AdvanceUntil(() => CloudBackupRuntime.State == CloudSaveState.Saved && CardPacks.Album.persistedPackDeliveryIds.Count > 2, 60));
        Assert.Equal(63, BackupContent.CampaignLevel(device.ReadHead()!));
        Assert.False(CloudAccountSettings.NeedsAttention);
        Assert.Equal(["both", "here", "there"], CardPacks.Album.persistedPackDeliveryIds.Order());
    }

    /// <summary>The gold was bought on the device that isn't as far. A cloud that was lost meanwhile counts its copies from 1 again.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_purchase_on_another_device_the_backup_waits_for_the_sign_in(bool isCloudLost)
    {
        PreparedSave player = new(60, "2026-12-10T12:00", Gold: 300);
        // The two devices have separate folders for their saves but use the same cloud.
        var (host, secondHost) = (HostIn("first"), HostIn("second"));
        using (var first = new CloudDevice(player, host))
        {
            first.WaitForHome();
            first.SignIn("Anna");
            first.WaitFor(CloudSaveState.Saved);
            Win(61, 63);
            WaitForRevision(first, 2);
        }

        using (var second = new CloudDevice(player with { Level = 12 }, secondHost))
        {
            second.WaitForHome();
            second.SignIn("Anna");
            second.WaitFor(CloudSaveState.Saved);
            // GetFiles doesn't look into subfolders, so the saves of both devices, which HostIn
            // puts below the cloud folder, survive this.
            if (isCloudLost)
                Array.ForEach(cloud.GetFiles(), static file => file.Delete());

            second.Game.Restart();
            second.WaitForHome();
            second.Buy(IAPProductType.coinpack_scaled3);
            // In an emptied cloud the purchase makes the first copy. Otherwise the count goes on
            // from the 2 that the first device has reached.
            WaitForRevision(second, isCloudLost ? 1 : 4);
        }

        // The same folder as before, so this is the first device again, with its save at level 63
        // and no knowledge of the purchase.
        using var device = new CloudDevice(player, HostIn("first"));
        device.WaitForHome();
        Win(64, 66);
        device.WaitFor(CloudSaveState.Conflict);
        device.Game.Advance(60);
        // The state and the cloud's level are checked again after a long wait, because the backup
        // must not settle the conflict by itself.
        Assert.Equal((CloudSaveState.Conflict, 63), (CloudBackupRuntime.State, BackupContent.CampaignLevel(device.ReadHead()!)));

        device.SignIn("Anna");
        // The level comes from this device and the gold from the other one: its 300 and the 10,000
        // it has bought.
        Assert.Equal((66, 10_300), (CloudDevice.Level, CloudDevice.Gold));
        device.WaitFor(CloudSaveState.Saved);

        // While the cloud has no head the comparison with null is false, so the wait goes on. A
        // higher revision than asked for is accepted too.
        static void WaitForRevision(CloudDevice device, int revision) =>
            Assert.True(device.Game.AdvanceUntil(() => device.ReadHead()?.CloudRevision >= revision && CloudBackupRuntime.State == CloudSaveState.Saved, 60));
    }

    /// <summary>
    /// CreateSubdirectory returns a folder that exists already, so the same name gives a later
    /// device the save of an earlier one.
    /// </summary>
    HeadlessHost HostIn(string folder) => new() { CloudFolder = cloud.FullName, Folder = cloud.CreateSubdirectory(folder).FullName };

    /// <summary>
    /// Both ends are included: Win(61, 63) plays three levels. The stage is stored before the event
    /// is raised, so that the player's data already has it when the listeners run.
    /// </summary>
    static void Win(int first, int last)
    {
        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
        for (var stage = first; stage <= last; stage++)
        {
            GlobalVariables.GameData.Player.CheckPointRealStage = stage;
            EventTypes.LEVEL_UP.Raise(new LevelUpEParams(stage, stage, isRealCheckPoint: true, attemptCount: 1));
        }

        CloudDevice.GoHome();
    }

    /// <summary>The account has level 45 in the cloud, and this device brings level 60. The upload is held back.</summary>
    CloudDevice SignInWithProgress(string name = "Anna")
    {
        // The first device is disposed before the second starts, and leaves nothing but its copy
        // in the cloud.
        using (var first = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName))
        {
            first.SignIn(name);
            first.WaitFor(CloudSaveState.Saved);
        }

        var second = new CloudDevice(new(60, "Monday 13:00", Gold: 300), cloud.FullName);
        second.SignIn(name);
        // Away from home the upload waits. The check of the head below makes sure that it hasn't
        // slipped through before the test begins. The caller has to dispose the returned device.
        CloudDevice.LeaveHome();
        Assert.Equal(45, BackupContent.CampaignLevel(second.ReadHead()!));
        return second;
    }
}
