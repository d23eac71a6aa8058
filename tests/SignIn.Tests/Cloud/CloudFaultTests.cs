/*
 * Makes the cloud service, its folder, the disk or the save fail around a sign-in or an upload,
 * and checks that the player keeps whole progress and that a later attempt succeeds.
 * CloudFaults.Current counts the calls, and OnlyCall picks the one that goes wrong, so a loop can
 * move the fault from call to call. Other tests give two copies of the progress different
 * purchases or season claims and check what a sign-in makes of them. Many start from
 * BackUpFirstDevice, or a first device like it, that fills the cloud and is disposed before the
 * next one starts.
 */
using Game.Tests.Features;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;

namespace Game.Tests.Cloud;

/// <summary>A service that fails, a folder that vanishes, and a save that has to be repaired.</summary>
public sealed class CloudFaultTests : IDisposable
{
    readonly DirectoryInfo cloud = Directory.CreateTempSubdirectory("cloud");

    public void Dispose() => cloud.Delete(recursive: true);

    [Theory]
    [InlineData(CloudBehavior.Refuses)]
    [InlineData(CloudBehavior.LosesAnswers)]
    [InlineData(CloudBehavior.Late)]
    public void Whichever_call_of_a_sign_in_fails_the_player_has_the_old_or_the_new_progress(CloudBehavior behavior)
    {
        BackUpFirstDevice();
        var isReached = true;
        // The number of calls in a sign-in isn't known here, so the loop goes on until the chosen
        // call is not reached. If there were 5, the sixth round would run without a fault and be
        // the last.
        for (var call = 1; isReached; call++)
        {
            using var second = new CloudDevice(new(12, "Monday 13:00", Gold: 300), cloud.FullName);
            var faults = CloudFaults.Current;
            // The fault is armed in the callback and counted from there: with 4 calls made so far,
            // round 1 hits the fifth. The calls before that point are left alone.
            second.BeginSignIn("Anna", proven: () => (faults.Behavior, faults.OnlyCall) = (behavior, faults.Calls + call));
            second.WaitForHome();
            // Level and gold are compared as a pair, so a mixture such as level 12 with 5000 gold
            // fails.
            Assert.Contains((CloudDevice.Level, CloudDevice.Gold), new[] { (12, 300), (45, 5000) });
            // This has to be read before the steps below. They make further calls, which could
            // carry the counter past the chosen one and keep the loop going.
            isReached = faults.Calls >= faults.OnlyCall;
            faults.Behavior = CloudBehavior.Normal;

            // An answer that is still on its way holds the next sign-in up.
            second.Game.Advance(60);
            // A round whose sign-in got through in spite of the fault is at level 45 already and
            // needs no second one.
            if (CloudDevice.Level == 12)
                second.SignIn("Anna");

            Assert.Equal((45, 5000), (CloudDevice.Level, CloudDevice.Gold));
            second.WaitFor(CloudSaveState.Saved);
        }
    }

    [Theory]
    [InlineData(CloudBehavior.Refuses)]
    [InlineData(CloudBehavior.LosesAnswers)]
    [InlineData(CloudBehavior.Vanished)]
    public void Whichever_call_of_an_upload_fails_it_is_repeated(CloudBehavior behavior)
    {
        using var device = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName);
        device.SignIn("Anna");
        var faults = CloudFaults.Current;
        for (var revision = 1; revision < 6; revision++)
        {
            // From the second round on, the fault of the round before is still armed here. The
            // service is set back to normal after the upload has recovered from it.
            device.WaitFor(CloudSaveState.Saved);
            faults.Behavior = CloudBehavior.Normal;
            // The revision must match exactly. If an upload whose answer was lost were stored a
            // second time, the number would be too high.
            Assert.Equal(revision, device.ReadHead()!.CloudRevision);

            GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
            GlobalVariables.GameData.Player.IAP_Count++;
            // Each round raises three stages of its own, 20 to 22 in round 2 for example, and so
            // has something new to upload. The fault then moves one call further into the upload
            // with each round.
            for (var stage = revision * 10; stage < revision * 10 + 3; stage++)
                EventTypes.LEVEL_UP.Raise(new LevelUpEParams(stage, stage, isRealCheckPoint: true, attemptCount: 1));

            (faults.Behavior, faults.OnlyCall) = (behavior, faults.Calls + revision);
            CloudDevice.GoHome();
            // The state is still Saved from the upload before. Without this time the next wait
            // could end before the new upload has begun.
            device.Game.Advance(3);
        }
    }

    [Fact]
    public void If_the_game_cannot_restart_the_player_goes_on_and_can_sign_in_later()
    {
        BackUpFirstDevice();
        using var second = new CloudDevice(new(12, "Monday 13:00", Gold: 300), cloud.FullName);
        // The event can be raised several times in a sign-in. The condition picks the moment at
        // which time stands still and nobody holds the boundary, and takes it, so the sign-in
        // can't begin its own restart.
        ICloudAuthentication.Current.StateChanged += static () =>
        {
            // The game is stopped, and its progress captured.
            if (Time.Scale == 0 && CloudRestoreBoundary.Version == 0)
                CloudRestoreBoundary.Begin("other work");
        };
        second.BeginSignIn("Anna");
        second.Game.Advance(3);
        Assert.False(CloudRestoreRuntime.IsBusy);
        // A time scale of 1 shows that the game, which was stopped for the restore, is running
        // again.
        Assert.Equal((12, 300, 1f), (CloudDevice.Level, CloudDevice.Gold, Time.Scale));
        Assert.True(CloudAccountSettings.NeedsAttention && CloudDevice.Accounts.CanPlayLocal);

        // The restart gets rid of the other work that held the boundary, so the same sign-in now
        // goes through.
        second.Game.Restart();
        second.WaitForHome();
        second.SignIn("Anna");
        Assert.Equal((45, 5000), (CloudDevice.Level, CloudDevice.Gold));
    }

    [Fact]
    public void If_the_disk_takes_nothing_during_a_sign_in_the_game_goes_on_as_soon_as_it_does()
    {
        BackUpFirstDevice();
        using var second = new CloudDevice(new(12, "Monday 13:00", Gold: 300), cloud.FullName);
        var accounts = Path.Combine(second.Game.Host.DataFolder, "VellacorAccounts");
        // A folder will be created under this name, which keeps a file from being written there.
        var request = Path.Combine(second.Game.Host.DataFolder, "VellacorRestore", "request.json.tmp");
        // The handler may run more than once. The folder it creates is also its mark for having
        // done the work, since a second move of the accounts would fail.
        ICloudAuthentication.Current.StateChanged += () =>
        {
            // The game is stopped. Nothing can be written from now on.
            if (Time.Scale > 0 || Directory.Exists(request))
                return;

            Directory.CreateDirectory(request);
            // The accounts folder makes way for a file of the same name, so nothing can be written
            // to a path below it.
            Directory.Move(accounts, accounts + "-away");
            File.WriteAllText(accounts, "");
        };
        second.BeginSignIn("Anna");
        second.Game.Advance(3);
        // The player has to be told why the game stands still.
        Assert.Contains(Scenes.All<Label>(), static label => label.Object.IsActive && label.Text == Texts.Get("Save_DiskRefuses"));

        // The file must go before the folder can have its name back. No new sign-in follows: the
        // one that was held up has to finish by itself.
        File.Delete(accounts);
        Directory.Move(accounts + "-away", accounts);
        Directory.Delete(request);
        second.Game.Advance(2);
        second.WaitForHome();
        Assert.Equal((45, 5000), (CloudDevice.Level, CloudDevice.Gold));
    }

    [Fact]
    public void After_the_folder_was_lost_the_next_backup_brings_the_account_and_its_progress_back()
    {
        using var device = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName);
        device.SignIn("Anna");
        device.WaitFor(CloudSaveState.Saved);
        var userId = CloudDevice.Accounts.Session!.UserId;
        foreach (var file in cloud.GetFiles())
            file.Delete();

        device.Game.Restart();
        device.WaitForHome();
        // The cloud is empty at this point, so level and gold can only come from the device's own
        // save.
        Assert.Equal((45, 5000), (CloudDevice.Level, CloudDevice.Gold));

        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
        for (var stage = 46; stage <= 48; stage++)
            EventTypes.LEVEL_UP.Raise(new LevelUpEParams(stage, stage, isRealCheckPoint: true, attemptCount: 1));

        CloudDevice.GoHome();
        device.WaitFor(CloudSaveState.Saved);
        // An emptied cloud counts from 1 again, although this device has uploaded before.
        Assert.Equal(1, device.ReadHead()!.CloudRevision);
        // Ends the first device before the second starts. The using declaration disposes it once
        // more at the end of the method.
        device.Dispose();

        using var second = new CloudDevice(new(5, "Monday 12:00"), cloud.FullName);
        second.SignIn("Anna");
        // The level stays 45 because the loop raises the events without storing a stage in the
        // player's data. The same user id shows that the old account came back and no new one was
        // made.
        Assert.Equal((userId, 45, 5000), (CloudDevice.Accounts.Session!.UserId, CloudDevice.Level, CloudDevice.Gold));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_repaired_save_opens_the_store_again_after_signing_in(bool hasCloudCopy)
    {
        using var device = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName);
        device.SignIn("Anna");
        device.DamageSave(hasCloudCopy);
        Assert.False(CloudBuildEnvironment.StorePaymentsAllowed);
        Assert.True(CloudAccountSettings.NeedsAttention);
        // Read after the damage: without a cloud copy the sign-in has nothing better to offer, and
        // the level that the repair has left must stay.
        var level = hasCloudCopy ? 45 : CloudDevice.Level;

        device.SignIn("Anna");
        Assert.True(device.Game.AdvanceUntil(static () => CloudBuildEnvironment.StorePaymentsAllowed));
        device.WaitForHome();
        Assert.Equal(level, CloudDevice.Level);
        device.WaitFor(CloudSaveState.Saved);
    }

    /// <summary>
    /// Level 12 gives way to the account's 45, while level 60 is kept. The purchases must be there
    /// in both cases, whichever progress is taken.
    /// </summary>
    [Theory]
    [InlineData(12, 45)]
    [InlineData(60, 60)]
    public void What_was_paid_for_on_one_device_is_there_on_the_other(int ownLevel, int level)
    {
        using (var first = new CloudDevice(PlayedSeason.Player with { Level = 45 }, cloud.FullName))
        {
            PlayedSeason.Start(step: 6, isGolden: true, bank: 300);
            GlobalVariables.GameData.HasPermanentNoAds = true;
            first.SignIn("Anna");
            first.WaitFor(CloudSaveState.Saved);
        }

        using var second = new CloudDevice(PlayedSeason.Player with { Level = ownLevel, Gold = 300 }, cloud.FullName);
        PlayedSeason.Start(step: 8);
        // Makes sure that the second device starts without either purchase, so that the check
        // after the sign-in proves where they come from.
        Assert.False(GlobalVariables.GameData.HasPermanentNoAds || SeasonPassSaveManager.Instance!.Data.IsVip);
        second.SignIn("Anna");
        Assert.Equal((level, true, true), (CloudDevice.Level, GlobalVariables.GameData.HasPermanentNoAds, SeasonPassSaveManager.Instance!.Data.IsVip));
    }

    /// <summary>The rewards of step 3 were claimed in the progress that gives way. If that was the account's, they are paid again; a guest's are dropped.</summary>
    [Theory]
    [InlineData(45, 12, false)]
    [InlineData(12, 45, true)]
    public void Season_rewards_go_with_the_steps_that_were_claimed_for_them(int accountLevel, int guestLevel, bool isPaidAgain)
    {
        using (var first = new CloudDevice(PlayedSeason.Player with { Level = accountLevel }, cloud.FullName))
        {
            // The side with the higher level claims step 1 and the other one step 3. With 45 in
            // the account and 12 on the device, the account claims step 1 and the guest's step 3
            // is lost.
            Claim(accountLevel > guestLevel ? 1 : 3);
            first.SignIn("Anna");
            first.WaitFor(CloudSaveState.Saved);
        }

        using var second = new CloudDevice(PlayedSeason.Player with { Level = guestLevel }, cloud.FullName);
        Claim(guestLevel > accountLevel ? 1 : 3);
        second.SignIn("Anna");
        AssertPaidOnce(isPaidAgain);
    }

    [Fact]
    public void Season_rewards_of_a_device_that_is_not_as_far_are_paid_again()
    {
        using var device = new CloudDevice(PlayedSeason.Player with { Level = 60 }, cloud.FullName);
        device.SignIn("Anna");
        Claim(3);
        // The claim must reach the cloud before the device forgets it below. The time that follows
        // keeps the wait from ending on the Saved of the sign-in.
        CloudBackupRuntime.RequestPurchaseBackup();
        device.Game.Advance(10);
        device.WaitFor(CloudSaveState.Saved);
        CloudDevice.LeaveHome();
        device.WriteFromAnotherDevice(level: 45);

        // Here step 3 was never claimed.
        GlobalVariables.GameData.SeasonPassClaims?.Clear();
        // What the device itself has noted about paid rewards has to go as well, or it would still
        // know of step 3.
        Preferences.Delete(PaidOnDevice.Key);
        // AssertPaidOnce counts the undos, so the one from the first claim must not be left over.
        GlobalVariables.GameData.Player.UndoCount = 0;
        Claim(1);
        device.SignOut();
        device.SignIn("Anna");
        AssertPaidOnce(isPaidAgain: true);
    }

    /// <summary>
    /// Starts the season afresh at step 6, so both tracks of steps 1 and 3 can be claimed. It fails
    /// at once if either claim is turned down.
    /// </summary>
    static void Claim(int step)
    {
        PlayedSeason.Start(step: 6, isGolden: true);
        Assert.True(PlayedSeason.TryClaim(step) && PlayedSeason.TryClaim(step, isPaidTrack: true));
    }

    /// <summary>Step 3 pays an undo on the free track.</summary>
    static void AssertPaidOnce(bool isPaidAgain)
    {
        Assert.Equal(isPaidAgain ? [1, 3] : [1], PlayedSeason.Data.ClaimedNormalRewards);
        Assert.Equal(isPaidAgain ? [0, 1, 3] : [0, 1], PlayedSeason.Data.ClaimedVipRewards);
        Assert.Equal(isPaidAgain ? 1 : 0, GlobalVariables.GameData.Player.UndoCount);
        // The claim must succeed in both cases but end with one undo: if step 3 was paid again the
        // count stays 1, otherwise it goes from 0 to 1.
        Assert.True(PlayedSeason.TryClaim(3));
        Assert.Equal(1, GlobalVariables.GameData.Player.UndoCount);
    }

    void BackUpFirstDevice()
    {
        using var first = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName);
        first.SignIn("Anna");
        first.WaitFor(CloudSaveState.Saved);
    }
}
