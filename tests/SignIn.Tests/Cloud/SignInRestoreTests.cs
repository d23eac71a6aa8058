/*
 * Drives sign-ins through the headless game and checks which progress the player ends up with.
 * Most tests first let one device save level 45 with 5000 gold to the account Anna in a temporary
 * cloud folder, close it, and then sign in on a second device with other progress. CloudFaults
 * makes chosen service calls fail, and kills or a blocked file interrupt the restore. Level, gold
 * and preferences are read through static members, so a device is closed before the next one
 * opens. A test that breaks the service sets it back to normal before it tries again.
 */
using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;

namespace Game.Tests.Cloud;

/// <summary>Signing in on one and on two devices, through the splash and back to the home page.</summary>
public sealed class SignInRestoreTests : IDisposable
{
    /// <summary>They change with the time that the restart takes.</summary>
    static readonly string[] runningSections = ["hearts", "races", "player-settings"];

    readonly DirectoryInfo cloud = Directory.CreateTempSubdirectory("cloud");

    public void Dispose() => cloud.Delete(recursive: true);

    [Fact]
    public void First_sign_in_changes_nothing_and_the_progress_is_backed_up()
    {
        using var device = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName);
        var before = CapturedProgress.Capture();

        device.SignIn("Anna");

        // The differing sections are listed by name, so a failure shows what the sign-in has
        // changed.
        Assert.Equal("", Differences(before, CapturedProgress.Capture()));
        Assert.Equal((null, "CloudAccount_NowSaved"), (CloudRestoreRuntime.ConsumeRecoveryMessage(), CloudRestoreRuntime.ConsumeHomeMessage()));
        device.WaitFor(CloudSaveState.Saved);
    }

    /// <summary>
    /// Level decides and gold goes with it: 12 against 45 takes the 5000 from the cloud, while 60
    /// against 45 keeps the device's own 300, although the cloud has more.
    /// </summary>
    [Theory]
    [InlineData(12, 45, 5000)]
    [InlineData(60, 60, 300)]
    public void Second_device_goes_on_with_the_higher_level(int ownLevel, int level, int gold)
    {
        int smallest;
        using (var first = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName))
        {
            first.SignIn("Anna");
            first.WaitFor(CloudSaveState.Saved);
            // Read while the first device still runs, since the preferences belong to the running
            // game.
            smallest = Preferences.GetInt(NextTableTransition.SmallestVudoIndexKey);
        }

        using var second = new CloudDevice(new(ownLevel, "Monday 13:00", Gold: 300), cloud.FullName);
        var sent = new SentEvents(second.Game);
        second.SignIn("Anna");
        Assert.Equal((level, gold), (CloudDevice.Level, CloudDevice.Gold));
        // This value is kept in the preferences, so it shows that the restore brings more than
        // level and gold. When the own progress wins there is nothing to compare.
        if (level != ownLevel)
            Assert.Equal(smallest, Preferences.GetInt(NextTableTransition.SmallestVudoIndexKey));

        // Exactly one restore event may be sent, and its detail names the side that won.
        Assert.Equal(level == 45 ? "Cloud" : "Local", Assert.Single(sent.Named("SaveSync_ES", "CloudRestore"))["Detail"]);
        Assert.True(second.Game.AdvanceUntil(static () => HomeTurn.IsOpen<RestoreMessagePanel>()));
        second.WaitFor(CloudSaveState.Saved);

        // After a restart the values come from what was stored, not from what the restore left in
        // memory.
        second.Game.Restart();
        second.WaitForHome();
        Assert.Equal((level, gold), (CloudDevice.Level, CloudDevice.Gold));
    }

    /// <summary>They were made in different folders. The other one is listed first.</summary>
    [Fact]
    public void Of_two_accounts_with_the_same_name_the_one_played_here_shows_its_level()
    {
        using var device = new CloudDevice(new(45, "Monday 12:00"), cloud.FullName);
        var other = cloud.CreateSubdirectory("other").FullName;
        // An account is created in the folder in use, so this Anna is a different one from the
        // Anna who signs in below.
        UseFolder(other);
        device.Finish(ICloudAccounts.Current.CreateAsync("Anna", ""));
        UseFolder(cloud.FullName);
        device.SignIn("Anna");
        device.SignOut();
        UseFolder(other);
        ISignInSheet.Current!.Begin("request", static _ => { });
        Assert.True(device.Game.AdvanceUntil(static () => RowsOf("Anna").Length == 2));
        // The expected order matters: the first row is the account from the other folder, which
        // was never played here, and the second is the one with level 45.
        Assert.Equal([false, true], RowsOf("Anna").Select(static row => row.Object.AllInChildren<Label>().Any(static label => label.Text == "Level 45")));

        void UseFolder(string folder)
        {
            // The change is asynchronous, so the game is advanced until the task has ended. A
            // failed task doesn't count as completed successfully and fails the assertion.
            var change = ICloudAccounts.Current.UseFolderAsync(folder);
            Assert.True(device.Game.AdvanceUntil(() => change.IsCompletedSuccessfully));
        }

        static CandyButton[] RowsOf(string name) =>
            [.. Scenes.All<CandyButton>().Where(button => button.Object.IsActive && button.Object.AllInChildren<Label>().Any(label => label.Text == name))];
    }

    [Fact]
    public void First_page_of_a_new_game_leads_to_the_account()
    {
        using (var first = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName))
        {
            first.SignIn("Anna");
            first.WaitFor(CloudSaveState.Saved);
        }

        using var second = new CloudDevice(PreparedSave.NewPlayer with { Time = "Monday 13:00" }, new HeadlessHost { CloudFolder = cloud.FullName });
        Tap("I have an account");
        second.Game.Advance(1);
        // Going back from the account page must leave the first page usable, so the same button is
        // tapped again afterwards.
        second.Game.Key(InputKey.Back);
        second.Game.Advance(5);
        Tap("I have an account");
        Tap("Anna");
        Tap("SIGN IN");
        // The restore must have begun before the wait for the home page, or that wait might be met
        // too early.
        Assert.True(second.Game.AdvanceUntil(static () => CloudRestoreRuntime.IsBusy));
        second.WaitForHome();
        Assert.Equal((45, 5000), (CloudDevice.Level, CloudDevice.Gold));
        Assert.DoesNotContain(Scenes.All<CandyButton>(), static button => button.Object.IsActive && Shows(button, "I have an account"));

        void Tap(string text)
        {
            Assert.True(second.Game.AdvanceUntil(() => Scenes.All<CandyButton>().Any(button => button.Object.IsActive && Shows(button, text)), 30), $"There is no button '{text}'.");
            second.Game.Advance(1);
            // The button is looked up again after the extra second, as the page may have changed
            // meanwhile. If several match, the last one is tapped.
            second.Game.Tap(Scenes.All<CandyButton>().Last(button => button.Object.IsActive && Shows(button, text)));
        }

        static bool Shows(CandyButton button, string text) => button.Object.AllInChildren<Label>().Any(label => label.Text == text);
    }

    [Fact]
    public void A_sign_in_during_the_tutorial_is_confirmed_there()
    {
        using var device = new CloudDevice(PreparedSave.NewPlayer with { Time = "Monday 12:00" }, cloud.FullName);
        device.SignIn("Anna");
        Assert.True(device.Game.AdvanceUntil(static () => HomeTurn.IsOpen<RestoreMessagePanel>()));
        // Checked while the message is open, which proves that the tutorial wasn't left for it.
        Assert.Equal(GameStates.TUTORIAL, GameStateManager.Instance!.GetCurrentGameState());
    }

    [Fact]
    public void Progress_of_a_signed_out_account_goes_to_nobody_else()
    {
        using var device = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName);
        device.SignIn("Anna");
        device.WaitFor(CloudSaveState.Saved);
        device.SignOut();
        Assert.Equal(45, CloudDevice.Level);

        // A failed try must neither hand Anna's progress to Ben nor end the signed-out state.
        // Ben's real sign-in then starts at level 1, and Anna gets her 45 and 5000 back.
        Assert.Equal(AccountActionStatus.Offline, device.BeginSignIn("Ben", static () => CloudFaults.Current.Behavior = CloudBehavior.Vanished).Status);
        Assert.True(CloudDevice.Accounts.IsSignedOut && !CloudAccountSettings.NeedsAttention);
        CloudFaults.Current.Behavior = CloudBehavior.Normal;
        device.SignIn("Ben");
        Assert.Equal(1, CloudDevice.Level);

        device.SignOut();
        device.SignIn("Anna");
        Assert.Equal((45, 5000), (CloudDevice.Level, CloudDevice.Gold));
    }

    [Fact]
    public void Reminders_stay_with_the_progress_and_never_come_to_another_player()
    {
        var phone = new TestPhone { IsPermitted = true };
        var host = new HeadlessHost { CloudFolder = cloud.FullName };
        host.AddService(phone);
        using var device = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), host);
        device.WaitForHome();
        HeartController.Instance!.ChangeCurrentHeartAmount(-1);
        device.SignIn("Anna");
        Assert.NotEmpty(phone.Scheduled);

        device.WaitFor(CloudSaveState.Saved);
        device.SignOut();
        device.SignIn("Ben");
        // This proves something because reminders were scheduled for Anna above.
        Assert.Empty(phone.Scheduled);
    }

    [Theory]
    [InlineData(CloudBehavior.Vanished)]
    [InlineData(CloudBehavior.Refuses)]
    public void Without_the_service_the_player_keeps_the_progress_and_can_sign_in_later(CloudBehavior behavior)
    {
        using (var first = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName))
        {
            first.SignIn("Anna");
            first.WaitFor(CloudSaveState.Saved);
        }

        using var second = new CloudDevice(new(12, "Monday 13:00", Gold: 300), cloud.FullName);
        second.BeginSignIn("Anna");
        // The fault starts only after the sign-in call has returned, so it meets the restore that
        // is still to come. The device then keeps level 12 and 300 gold, and the player is told
        // that the restore is deferred.
        CloudFaults.Current.Behavior = behavior;
        second.WaitForHome();
        Assert.Equal((12, 300), (CloudDevice.Level, CloudDevice.Gold));
        Assert.Equal("CloudAccount_RestoreDeferred", CloudRestoreRuntime.ConsumeRecoveryMessage());

        CloudFaults.Current.Behavior = CloudBehavior.Normal;
        second.SignIn("Anna");
        Assert.Equal((45, 5000), (CloudDevice.Level, CloudDevice.Gold));
    }

    /// <summary>The service has made the guest an account, but only its answer would have told. What the guest has bought goes to another account.</summary>
    [Theory]
    [InlineData(12, 45, 15_000)]
    [InlineData(60, 60, 10_300)]
    public void A_guests_progress_that_has_gone_to_an_account_never_comes_back_in_another_one(int guestLevel, int level, int gold)
    {
        using (var first = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName))
        {
            first.SignIn("Anna");
            first.WaitFor(CloudSaveState.Saved);
        }

        using var second = new CloudDevice(new(guestLevel, "Monday 13:00", Gold: 300), cloud.FullName);
        second.Buy(IAPProductType.coinpack_scaled3);
        var faults = CloudFaults.Current;
        // The second call from here on loses its answer, so the service may have acted while the
        // game knows of no linked account.
        second.BeginSignIn("Ben", () => (faults.Behavior, faults.OnlyCall) = (CloudBehavior.LosesAnswers, faults.Calls + 2));
        second.WaitForHome();
        Assert.False(CloudAccountSettings.HasLinkedAccount);
        faults.Behavior = CloudBehavior.Normal;
        second.SignIn("Anna");
        // The pack is worth 10,000 gold and is added to whichever progress wins: 5000 + 10,000 =
        // 15,000 from the cloud at level 45, or 300 + 10,000 = 10,300 from the guest at level 60.
        Assert.Equal((level, gold), (CloudDevice.Level, CloudDevice.Gold));

        second.SignOut();
        second.SignIn("Ben");
        // The guest's progress now belongs to Anna, so Ben must start from level 1 even though the
        // earlier try was made under that name.
        Assert.Equal(1, CloudDevice.Level);
    }

    [Theory]
    [InlineData(60, CloudBehavior.Vanished)]
    [InlineData(60, CloudBehavior.Late)]
    [InlineData(12, CloudBehavior.LosesAnswers)]
    public void Whatever_call_fails_during_a_sign_in_the_next_try_still_finds_the_higher_level(int ownLevel, CloudBehavior behavior)
    {
        using (var first = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName))
        {
            first.SignIn("Anna");
            first.WaitFor(CloudSaveState.Saved);
        }

        // Each round lets one later call fail. The loop has no end condition of its own and
        // returns once a sign-in finishes without reaching the chosen call.
        for (var call = 1; ; call++)
        {
            // The second device uploads its progress, so each round needs the account as it was.
            var folder = cloud.CreateSubdirectory($"{call}").FullName;
            // Only files directly in the folder are copied, so the folders of earlier rounds stay
            // out.
            foreach (var file in cloud.GetFiles())
                file.CopyTo(Path.Combine(folder, file.Name));

            using var second = new CloudDevice(new(ownLevel, "Monday 13:00", Gold: 300), folder);
            var faults = CloudFaults.Current;
            // The number is relative to the calls already made: after 3 calls, round 2 picks call
            // 5.
            var result = second.BeginSignIn("Anna", () => (faults.Behavior, faults.OnlyCall) = (behavior, faults.Calls + call));
            second.WaitForHome();
            if (faults.Calls < faults.OnlyCall)
            {
                // Leaving in round 6 or later means that at least five different calls have
                // failed, so the test can't pass by failing nothing.
                Assert.True(call > 5);
                return;
            }

            faults.Behavior = CloudBehavior.Normal;
            // Wherever the call failed, the player must be able to play and pay before signing in
            // again.
            Assert.True(CloudBuildEnvironment.StorePaymentsAllowed && !CloudAccountSettings.BlocksGameplay);
            // Some failures still leave the account linked. Then no second try is made, and the
            // level below must already be right.
            if (!CloudAccountSettings.HasLinkedAccount)
            {
                Assert.Equal(ownLevel, CloudDevice.Level);
                // A failed try must tell the player something. With a restore pending the text
                // comes from the home message, otherwise from the result's status.
                Assert.NotNull(
                    result.RestorePending ? CloudRestoreRuntime.ConsumeHomeMessage() : CloudAccountPresentation.ResultKey(result.Status, isSignOut: false));
                if (behavior == CloudBehavior.Late)
                    second.Game.Advance(30);

                second.SignIn("Anna");
            }

            Assert.True(CloudDevice.Level == Math.Max(ownLevel, 45), $"When call {call} fails, the player ends at level {CloudDevice.Level}.");
        }
    }

    [Fact]
    public void Killed_at_any_moment_of_a_sign_in_the_player_has_the_old_or_the_new_progress()
    {
        using (var first = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName))
        {
            first.SignIn("Anna");
            first.WaitFor(CloudSaveState.Saved);
        }

        HashSet<(int, int)> seen = [];
        // Each round kills the game one frame later, starting at 0, until two different outcomes
        // have been seen. The limit of 60 frames keeps a restore that never takes effect from
        // looping forever.
        for (var frames = 0; seen.Count < 2; frames++)
        {
            Assert.True(frames < 60, "The restore never ends.");
            using var second = new CloudDevice(new(12, "Monday 13:00", Gold: 300), cloud.FullName);
            second.BeginSignIn("Anna");
            second.Game.Frame(frames);
            second.Game.Kill();
            second.WaitForHome();
            seen.Add((CloudDevice.Level, CloudDevice.Gold));

            if (CloudDevice.Level == 12)
                second.SignIn("Anna");

            // A mixture such as level 45 with 300 gold skips the second sign-in and fails here.
            Assert.Equal((45, 5000), (CloudDevice.Level, CloudDevice.Gold));
        }

        // At least one kill must have come early enough to leave the old progress.
        Assert.Contains((12, 300), seen);
    }

    [Fact]
    public void If_the_disk_refuses_the_new_and_the_old_progress_the_game_waits_for_it()
    {
        using (var first = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName))
        {
            first.SignIn("Anna");
            first.WaitFor(CloudSaveState.Saved);
        }

        using var second = new CloudDevice(new(12, "Monday 13:00", Gold: 300), cloud.FullName);
        second.BeginSignIn("Anna");
        // A directory under the name of the temporary file makes writing the preferences fail
        // until it is deleted.
        var blocker = Directory.CreateDirectory(Path.Combine(second.Game.Host.Folder, "preferences.json.tmp"));
        second.Game.Advance(10);
        // Without a SaveLoadController the game hasn't gone on to play with progress it could not
        // store.
        Assert.Null(SaveLoadController.Instance);
        Assert.Contains(Scenes.All<Label>(), static label => label.Object.IsActive && label.Text == Texts.Get("Save_DiskRefuses"));

        // Once the disk accepts writes the game goes on with the old progress, and a new sign-in
        // brings the account's.
        blocker.Delete();
        second.WaitForHome();
        Assert.Equal((12, 300), (CloudDevice.Level, CloudDevice.Gold));
        second.SignIn("Anna");
        Assert.Equal((45, 5000), (CloudDevice.Level, CloudDevice.Gold));
    }

    /// <summary>The sections that hold other values.</summary>
    static string Differences(ProgressSnapshot left, ProgressSnapshot right) => string.Join(' ', left.Sections!
        .Where(section => !runningSections.Contains(section.OwnerId) && !JToken.DeepEquals(ContentOf(section), ContentOf(right.Find(section.OwnerId!)!)))
        .Select(static section => section.OwnerId));

    /// <summary>
    /// Gives the content to compare, or null if the section has none; two nulls count as equal.
    /// </summary>
    static JObject? ContentOf(SnapshotSection section)
    {
        var content = BackupContent.Content(section);
        // The fingerprint is left out so that a difference in it alone doesn't count as changed
        // progress.
        content?.Remove(nameof(CampaignSnapshot.SourceMigrationFingerprint));
        return content;
    }
}
