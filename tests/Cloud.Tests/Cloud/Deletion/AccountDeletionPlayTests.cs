/*
 * Deletes an account through the real pages of the game and checks what is left on the device, in
 * the cloud and on a second device. Prepare makes a device with a saved player and closes it; Open
 * and Start launch it again from the same folder, with or without waiting for the home page.
 * BeginDeletion goes through the confirmations, and Tap waits for each button, so the tests read
 * like the player's steps. ReadBinding and Database show how far the deletion has come locally and
 * in the cloud. The devices share one cloud folder, but the running game is static, so they are
 * played one after the other.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;

namespace Game.Tests.Cloud.Deletion;

/// <summary>Deleting the account through the whole game, on one and on two devices.</summary>
public sealed class AccountDeletionPlayTests : IDisposable
{
    /// <summary>
    /// Holds the cloud folder and one folder for each device, so that a device can be closed and
    /// opened again within a test.
    /// </summary>
    readonly DirectoryInfo root = Directory.CreateTempSubdirectory("deletion");

    string CloudFolder => Path.Combine(root.FullName, "cloud");

    /// <summary>
    /// The raw file as text, good enough to search for a name or an operation id.
    /// </summary>
    string Database => File.ReadAllText(Path.Combine(CloudFolder, "vellacor-cloud.db"));

    public void Dispose() => root.Delete(recursive: true);

    [Fact]
    public void Deleted_from_the_settings_the_account_is_gone_and_a_new_game_can_be_played()
    {
        Prepare("first", 45);
        using var device = Open("first");
        // This file must go with the account, so the test makes sure that there is one.
        var secrets = Path.Combine(device.Game.Host.DataFolder, "device-account.json");
        File.WriteAllText(secrets, "{}");
        SettingsPanel.Instance!.ChangeActivation(true);
        Tap(device, "Delete account");
        Tap(device, "CONTINUE");
        device.Game.Advance(1);
        // One letter short, so the button stays off. Spaces around the word and the case of its
        // letters don't matter, as the next entry shows.
        Type("delet");
        Assert.False(Button("DELETE FOR EVER")!.IsInteractable);
        Type(" Delete ");
        // Tapped twice: one page asks for the word, the next for the account, and both have this
        // button.
        Tap(device, "DELETE FOR EVER");
        Tap(device, "DELETE FOR EVER");
        Tap(device, "START ANEW");
        device.WaitForHome();

        Assert.Equal((1, null, false), (CloudDevice.Level, ICloudAuthentication.Current.CurrentUser, CloudAccountService.IsDeletionRestricted));
        Assert.False(File.Exists(secrets));
        Assert.Empty(device.Finish(ICloudAccounts.Current.ListAsync()).Accounts);
        // The player's name must be gone from the device's own list of accounts as well as from
        // the cloud.
        Assert.DoesNotContain("Anna", File.ReadAllText(Path.Combine(device.Game.Host.DataFolder, "cloud-device.json")), StringComparison.Ordinal);
        Assert.DoesNotContain("Anna", Database, StringComparison.Ordinal);

        // The same name signs in again as a new account. The old deletion must not catch it,
        // neither now nor after a restart.
        device.SignIn("Anna");
        Assert.True(CloudDevice.Accounts.CanSync(CloudDevice.Accounts.Session));
        device.Game.Restart();
        device.WaitForHome();
        Assert.Equal(1, CloudDevice.Level);
        Assert.True(CloudDevice.Accounts.CanSync(CloudDevice.Accounts.Session));
    }

    /// <param name="moment">How far the deletion has come when the program is killed.</param>
    /// <param name="loses">Then the cloud folder is lost too.</param>
    [Theory]
    [InlineData("recorded", false)]
    [InlineData("not answered", false)]
    [InlineData("cleaning", false)]
    [InlineData("cleaning", true)]
    [InlineData("finished", true)]
    public void Killed_at_any_moment_the_same_deletion_goes_on(string moment, bool loses)
    {
        Prepare("first", 45);
        using var device = Open("first");
        // With LosesAnswers the cloud carries out the request but the device doesn't hear of it.
        // Slow leaves time to kill the program between two steps.
        BeginDeletion(device, moment == "not answered" ? CloudBehavior.LosesAnswers : CloudBehavior.Slow);
        // Stops at the first frame in which the wanted step can be seen from outside: in the
        // binding file, in the cloud's database or on the screen.
        Assert.True(device.Game.AdvanceUntil(() => moment switch
        {
            "recorded" => ReadBinding(device).Phase == AccountBinding.Deleting,
            "cleaning" => ReadBinding(device).RemoteDeletionCleanupStarted,
            "finished" => Button("START ANEW") is not null,
            _ => ReadBinding(device).DeletionOperationId is { } id && Database.Contains(id, StringComparison.Ordinal),
        }));
        device.Game.Kill();
        // Read before the deletion goes on, since the binding is Ready again at the end and the id
        // of this run is needed below.
        var binding = ReadBinding(device);
        if (loses)
            Directory.Delete(CloudFolder, recursive: true);

        if (moment == "recorded")
        {
            // The cloud has never heard of it, so the player has to prove the account again.
            Tap(device, "TRY AGAIN");
            Tap(device, "DELETE FOR EVER");
        }

        // If the program was killed on the last page, nothing is left to confirm and the game goes
        // home by itself.
        if (moment != "finished")
            Tap(device, "START ANEW");

        device.WaitForHome();
        Assert.Equal((1, AccountBinding.Ready), (CloudDevice.Level, ReadBinding(device).Phase));
        // The id from before the kill is in the cloud, so the same deletion was continued. If the
        // folder was lost, there is nothing to compare.
        if (!loses)
            Assert.Contains(binding.DeletionOperationId!, Database, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Another_device_finishes_the_deletion_and_brings_nothing_back(bool isPlaying)
    {
        // Both devices are signed in to the same account, each with its own level: 60 on the
        // second, 45 on the first.
        Prepare("second", 60);
        Prepare("first", 45);
        if (isPlaying)
        {
            // The second device was open all the time, so it hears of the deletion when the player comes back to it.
            using var second = Open("second");
            Assert.Equal(60, CloudDevice.Level);
            var known = ICloudAuthentication.Current.CurrentUser!;
            // Goes straight to the cloud and not through the deletion page, as if another device
            // had asked for it.
            DeleteInTheCloud(second, known.Id);
            // Makes sure that the account is really closed in the cloud before the game gets to
            // notice it.
            Assert.Throws<CloudDatabaseException>(() => second.Finish(ICloudDatabase.Current.GetAsync($"users/{known.Id}")));
            second.Game.Advance(61);
            // Coming back from the background makes the game ask the cloud again.
            second.Game.Minimise(1);
            Tap(second, "START ANEW");
            Check(second);
            return;
        }

        using (var first = Open("first"))
        {
            BeginDeletion(first);
            Tap(first, "START ANEW");
            first.WaitForHome();
        }

        // Start and not Open, because the deletion page comes before the home page and waiting for
        // home would fail.
        using var later = Start("second");
        Tap(later, "START ANEW");
        Check(later);

        // Level 1 instead of 60, no owner and no account: neither the old progress nor the sign-in
        // has come back.
        void Check(CloudDevice device)
        {
            device.WaitForHome();
            Assert.Equal((1, null), (CloudDevice.Level, CloudAccountService.LocalOwnerUserId));
            Assert.Empty(device.Finish(ICloudAccounts.Current.ListAsync()).Accounts);
        }
    }

    [Fact]
    public void What_was_bought_before_the_deletion_is_not_delivered_to_the_new_game()
    {
        Prepare("first", 45);
        // Keeps the order open although it was paid and delivered, so that the store can offer it
        // again after the deletion.
        var store = new HeldStore { KeepsOrders = true };
        var host = HostOf("first");
        host.AddService(store);
        using var device = new CloudDevice(new PreparedSave(Time: "Monday 13:00"), host);
        device.WaitForHome();
        IAPManager.Instance!.Buy(IAPProductType.coinpack_scaled1, IAPLocation.Unknown);
        Purchases.Sheet.Choose(StoreResult.Paid);
        device.Game.Advance(1);
        IAPSuccessUI.Instance!.OnClickCloseButton();
        Tap(device, "COLLECT");
        // The prepared 5000 and the pack's 1000, so the purchase has been delivered once.
        Assert.Equal(6000, CloudDevice.Gold);

        BeginDeletion(device);
        // From here on the store lets orders be closed, so that the new game can settle the old
        // one.
        store.KeepsOrders = false;
        Tap(device, "START ANEW");
        device.WaitForHome();
        device.Game.Advance(2);
        // Below 1000, the worth of the pack, so it can't have been paid out again, and the old
        // gold is gone too.
        Assert.InRange(CloudDevice.Gold, 0, 999);
        // The order is closed all the same. Left open, it would come up again at later starts.
        Assert.Empty(IStore.Current.OpenOrders);
    }

    [Fact]
    public void If_the_cloud_has_forgotten_the_deletion_the_player_keeps_the_progress()
    {
        Prepare("first", 45);
        using var device = Open("first");
        // The device is told of a deletion that the cloud doesn't know. On the restart the cloud's
        // word counts, and level 45 stays.
        CloudAccountService.ObserveRemoteDeletion(CloudAccountService.LocalOwnerUserId!);
        device.Game.Restart();
        device.WaitForHome();
        Assert.Equal((45, false), (CloudDevice.Level, CloudAccountService.IsDeletionRestricted));
        Assert.True(CloudDevice.Accounts.CanSync(CloudDevice.Accounts.Session));
    }

    [Fact]
    public void If_the_cloud_takes_a_running_deletion_back_the_game_goes_on()
    {
        Prepare("first", 45);
        var host = HostOf("first");
        // One answer for the launch, one for the return from the background and one for the
        // question that follows. "pending" holds the game and the last "none" releases it.
        var answers = new DeletionAnswers("none", "pending", "none");
        host.AddService(answers);
        using var device = new CloudDevice(new PreparedSave(Time: "Monday 13:00"), host);
        device.WaitForHome();
        device.Game.Advance(61);
        device.Game.Minimise(1);
        // A time scale of 0 shows that the game stands still while the deletion is pending.
        Assert.True(device.Game.AdvanceUntil(static () => Time.Scale == 0));
        Assert.True(device.Game.AdvanceUntil(static () => Time.Scale == 1 && !CloudAccountService.IsDeletionRestricted, 30));
        // Zero left means that the service was asked exactly three times. A further call would
        // make it negative.
        Assert.Equal((45, 0), (CloudDevice.Level, answers.Left));
        // Saving must work again once the restriction is lifted.
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
    }

    [Fact]
    public void Without_the_cloud_folder_the_player_goes_on_and_the_next_start_asks_again()
    {
        Prepare("first", 45);
        using (var device = Open("first"))
        {
            BeginDeletion(device, CloudBehavior.Slow);
            // Killed as soon as the device has recorded the deletion, while the slow cloud hasn't
            // answered.
            Assert.True(device.Game.AdvanceUntil(() => ReadBinding(device).Phase == AccountBinding.Deleting));
            device.Game.Kill();
        }

        Directory.Move(CloudFolder, CloudFolder + "-away");
        // A file in place of the folder, so that the game can't simply create an empty cloud
        // there.
        File.WriteAllText(CloudFolder, "");
        using (var device = Start("first"))
        {
            Tap(device, "PLAY FOR NOW");
            device.WaitForHome();
            // The player can go on at level 45, but the restriction stays, so the deletion is put
            // off and not forgotten.
            Assert.Equal((45, false, true), (CloudDevice.Level, CloudDeletionRuntime.IsBusy, CloudAccountService.IsDeletionRestricted));
        }

        File.Delete(CloudFolder);
        Directory.Move(CloudFolder + "-away", CloudFolder);
        using var later = Start("first");
        // With the folder back, the next start takes the deletion up again and lets the player
        // prove the account once more.
        Tap(later, "TRY AGAIN");
        Tap(later, "DELETE FOR EVER");
        Tap(later, "START ANEW");
        later.WaitForHome();
        Assert.Equal(1, CloudDevice.Level);
    }

    /// <summary>Makes a device whose player is signed in and saved.</summary>
    void Prepare(string name, int level)
    {
        // Disposed at the end of the method. What the device has saved stays in its folder for
        // Open or Start.
        using var device = new CloudDevice(new(level, "Monday 12:00", Gold: 5000), HostOf(name));
        device.WaitForHome();
        device.SignIn("Anna");
        // Waits for the upload, so that the cloud holds progress which a deletion has to remove.
        device.WaitFor(CloudSaveState.Saved);
    }

    /// <summary>
    /// For a start without a question about a deletion. If such a page is expected, Start has to be
    /// used, as home isn't reached before it is answered.
    /// </summary>
    CloudDevice Open(string name)
    {
        var device = Start(name);
        device.WaitForHome();
        return device;
    }

    /// <summary>Without a prepared level, which would replace that of a new player.</summary>
    CloudDevice Start(string name) => new(new PreparedSave(Time: "Monday 13:00"), HostOf(name));

    /// <summary>
    /// Each name gets its own data folder, while the cloud folder is the same for all, which makes
    /// them devices of one cloud.
    /// </summary>
    HeadlessHost HostOf(string name) => new() { CloudFolder = CloudFolder, Folder = Path.Combine(root.FullName, name) };

    /// <summary>What another device asks of the cloud.</summary>
    static void DeleteInTheCloud(CloudDevice device, string userId)
    {
        // The request must come with a token of the signed-in user, so a new one is fetched first.
        var token = device.Finish(ICloudAuthentication.Current.GetIdTokenAsync(forceRefresh: true));
        var request = new AccountDeletionRequest(userId, new string('a', 32), new string('b', 64));
        Assert.Equal(AccountDeletionBackendStatus.Complete, device.Finish(new CloudAccountDeletion().BeginAsync(request, new(userId, token))));
    }

    /// <summary>Confirms everything that the player has to confirm.</summary>
    /// <param name="behavior">Of the cloud, once the account is proven.</param>
    static void BeginDeletion(CloudDevice device, CloudBehavior behavior = CloudBehavior.Normal)
    {
        CloudAccountDeletionPanel.Open(recovery: false);
        Tap(device, "CONTINUE");
        device.Game.Advance(1);
        Type("DELETE");
        Tap(device, "DELETE FOR EVER");
        Tap(device, "DELETE FOR EVER");
        // Set after the last tap, so that the confirmations before it run with a working cloud.
        CloudFaults.Current.Behavior = behavior;

        // The sheet's call is under way. Two more prove the account, and the next one deletes it.
        if (behavior == CloudBehavior.LosesAnswers)
            CloudFaults.Current.OnlyCall = CloudFaults.Current.Calls + 3;
    }

    /// <summary>
    /// Read from the disk at each call, so it shows what would survive a kill at that moment.
    /// </summary>
    static AccountBinding ReadBinding(CloudDevice device) =>
        Json.Read<AccountBinding>(File.ReadAllText(Path.Combine(device.Game.Host.DataFolder, "VellacorAccounts", "binding.json")))!;

    /// <summary>
    /// The last active field is taken, as pages below the current one can have fields too.
    /// </summary>
    static void Type(string text) => Scenes.All<CandyField>().Last(static field => field.Object.IsActive).Text = text;

    /// <summary>The page that asks for the word and the one that asks for the account have the same button.</summary>
    static CandyButton? Button(string text) => Scenes.All<CandyButton>().OrderBy(static button => button.IsInteractable)
        .LastOrDefault(button => button.Object.IsActive && button.Object.AllInChildren<Label>().Any(label => label.Text == text));

    static void Tap(CloudDevice device, string text)
    {
        // Button puts those that can't be tapped first and takes the last, so the usable one wins
        // if two pages show the same text.
        Assert.True(device.Game.AdvanceUntil(() => Button(text) is { IsInteractable: true }, 60), $"There is no button '{text}'.");
        device.Game.Advance(1);
        // Looked up again, because the page can have changed in the second before.
        device.Game.Tap(Button(text)!);
    }

    /// <summary>A service that says one thing after the other of the same account.</summary>
    sealed class DeletionAnswers(params string[] statuses) : ICloudFunctions
    {
        /// <summary>
        /// The number of questions answered so far, which is also the index of the next status.
        /// </summary>
        int next;

        /// <summary>
        /// Falls below zero once the last status has been repeated.
        /// </summary>
        public int Left => statuses.Length - next;

        public Task<CloudReply> PostAsync(string function, byte[] body, string? idToken)
        {
            // The reply must name the same account as the question, so the hash is taken from the
            // request.
            var user = Json.ReadDocument(System.Text.Encoding.UTF8.GetString(body), maxDepth: 2)["UserHash"];
            // After the list has run out the last status is given again, so extra calls get an
            // answer and show up in Left.
            var reply = $$"""{"Version":1,"UserHash":"{{user}}","Status":"{{statuses[Math.Min(next++, statuses.Length - 1)]}}"}""";
            return Task.FromResult(new CloudReply(200, System.Text.Encoding.UTF8.GetBytes(reply)));
        }
    }
}
