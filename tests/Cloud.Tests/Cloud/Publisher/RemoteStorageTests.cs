/*
 * Runs the publisher's storage, login and account deletion on simulated devices that share one
 * cloud. Start switches to a device, or restarts it, and initialises the storage there; UserId,
 * IsLinked and the storage's values then speak of that device. Save and Link begin asynchronous
 * calls and have computers.Finish complete them. CloudFaults makes chosen cloud calls misbehave,
 * and Read and CastleOf look at the cloud's documents directly, past the storage.
 */
using Game.Tests.Cloud.Service;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;
using VrelStudios;
using VrelStudios.Ruvar.RemoteStorage;

namespace Game.Tests.Cloud.Publisher;

/// <summary>The publisher's storage on devices that share a cloud folder.</summary>
public sealed class RemoteStorageTests : IDisposable
{
    const string Castle = "castle";

    readonly CloudComputers computers = new();
    /// <summary>
    /// Remote updates reported since the last Start, which sets this back to 0.
    /// </summary>
    int updates;

    /// <summary>
    /// xUnit creates an instance for each test, so each one begins with new computers and the first
    /// device started.
    /// </summary>
    public RemoteStorageTests() => Start("first");

    static string? UserId => VrelAuthManager.CurrentUserId;

    static bool IsLinked => VrelAuthManager.AllAuthProviders.Contains(CloudProviders.Facebook);

    public void Dispose() => computers.Dispose();

    [Fact]
    public void Saves_under_an_account_of_its_own_that_is_found_again()
    {
        RemoteStorage.SetString(Castle, "tower");
        RemoteStorage.SetFloat("size", 0.5f);
        RemoteStorage.SetValue("list", new List<int> { 1, 2 });
        // Setting values signs nobody in. The save below does, and it creates the account.
        Assert.Null(UserId);
        Assert.True(Save());
        var user = UserId;
        Assert.Equal(SyncState.Synced, RemoteStorage.CurrentSyncState);
        Assert.DoesNotContain("Anna", File.ReadAllText(Path.Combine(computers.DataFolder, "device-account.json")), StringComparison.Ordinal);

        ICloudAuthentication.Current.SignOut();
        Start("first");
        // These reads come before any save, so they show what the device itself has kept. The
        // castle holds text, so asking for a number gives the default of 7.
        Assert.Equal(("tower", 0.5f, 2, 7), (
            RemoteStorage.GetString(Castle), RemoteStorage.GetFloat("size"), RemoteStorage.GetValue<List<int>>("list")!.Count, RemoteStorage.GetInt(Castle, 7)));
        Assert.True(Save());
        // The sign-out has removed the session, yet the save signs in as the same user and not as
        // a new one.
        Assert.Equal(user, UserId);
    }

    [Fact]
    public void Cloud_copy_wins_over_the_data_of_a_new_installation()
    {
        RemoteStorage.SetString(Castle, "tower");
        RemoteStorage.SetString("nothing", null);
        Save();
        Link();

        // Signed in by the player's login only, so it is the same user.
        Start("second");
        // The clock moves on first, so the hut is the later value and would win if time alone
        // decided.
        computers.Advance(100);
        RemoteStorage.SetString(Castle, "hut");
        Assert.NotNull(Link());
        Assert.True(Save());
        // The one update is the tower replacing the hut. A key that was set to null still exists
        // after the trip through the cloud.
        Assert.Equal(("tower", 1, true), (RemoteStorage.GetString(Castle), updates, RemoteStorage.HasKey("nothing")));

        // From then on the latest save wins, also after a save without the cloud and a restart.
        RemoteStorage.SetString(Castle, "palace");
        CloudFaults.Current.Behavior = CloudBehavior.Vanished;
        computers.Advance(100);
        Assert.False(Save());
        Start("second");
        Assert.True(Save());
        // No update is reported, because the device's own later save won and nothing came from the
        // cloud.
        Assert.Equal(("palace", 0), (RemoteStorage.GetString(Castle), updates));
    }

    [Fact]
    public void Cloud_copy_that_cannot_be_read_is_never_overwritten()
    {
        RemoteStorage.SetString(Castle, "tower");
        Save();
        var path = $"VS_SaveData/{UserId}";
        // Five billion is more than a 32-bit integer holds, so the document can be fetched but not
        // converted into a save.
        var document = new Dictionary<string, object>(Read(path)) { ["mandatoryData"] = new Dictionary<string, object?> { ["playerXP"] = 5_000_000_000 } };
        computers.Finish(ICloudDatabase.Current.SetAsync(path, document));

        Start("first");
        RemoteStorage.SetString(Castle, "hut");
        using var errors = new LoggedErrors();
        Assert.False(Save());
        Assert.NotEmpty(errors);
        Assert.Equal(SyncState.Failed, RemoteStorage.CurrentSyncState);
        // The failed save must leave the cloud copy as it was. Writing the hut over it would lose
        // a save that another version may still read.
        Assert.Equal("tower", CastleOf(path));
    }

    [Theory]
    [InlineData("null")]
    [InlineData("{")]
    [InlineData("[1]")]
    [InlineData("""{"userData":5}""")]
    [InlineData("""{"mergeConflictData":{"PlayerXP":5000000000}}""")]
    [InlineData("""{"mergeConflictData":{"SaveTimeUtc":"soon"}}""")]
    public void Damaged_local_data_are_replaced_by_the_cloud_copy(string stored)
    {
        RemoteStorage.SetString(Castle, "tower");
        Save();
        // Use selects the device without starting the storage, so the damaged text is in its
        // preferences before Start reads them.
        computers.Use("first");
        Preferences.SetText(SaveDataContainer.LOCAL_STORAGE_KEY, stored);
        Start("first");
        // The storage starts in spite of the damage and answers with the default. The save below
        // then brings the tower back.
        Assert.Equal(7, RemoteStorage.GetInt(Castle, 7));
        Assert.True(Save());
        Assert.Equal("tower", RemoteStorage.GetString(Castle));
    }

    /// <summary>The player's login belongs to the first device's user. On the second device that one's data must win, whichever call fails.</summary>
    [Theory]
    [InlineData(CloudBehavior.Normal)]
    [InlineData(CloudBehavior.Vanished)]
    [InlineData(CloudBehavior.LosesAnswers)]
    public void Merges_the_users_of_two_devices_even_if_a_call_fails(CloudBehavior behavior)
    {
        var call = 0;
        // Each round takes new devices and a new player and lets one later cloud call of the link
        // fail, until the link ends before the chosen call is reached.
        for (var isReached = true; isReached;)
        {
            call++;
            var (first, player) = ($"first{call}", $"player{call}");
            Start(first, player);
            RemoteStorage.SetString(Castle, "tower");
            Assert.True(computers.Finish(RemoteStorage.Save(new() { PlayerXP = 50 })));
            Assert.NotNull(Link());
            var (other, path) = (UserId, $"VS_SaveData/{UserId}");

            Start($"second{call}", player);
            RemoteStorage.SetString(Castle, "hut");
            Assert.True(Save());
            var own = UserId;
            // If 10 calls have been made by now, round 3 picks call 13, which is the third call of
            // the link.
            var last = CloudFaults.Current.Calls + call;
            (CloudFaults.Current.Behavior, CloudFaults.Current.OnlyCall) = (behavior, last);
            var result = Link();
            // A count below the chosen call means that the fault never struck, so all calls of the
            // link have been tried. Normal behaviour needs only one round.
            isReached = CloudFaults.Current.Calls >= last && behavior != CloudBehavior.Normal;
            CloudFaults.Current.Behavior = CloudBehavior.Normal;

            // The player tries once more.
            if (result is null)
            {
                // A link that failed must not have cost the device its own user: signing in with
                // the device's account has to give the same id.
                Assert.Equal(own, computers.Finish(VrelAuthManager.AuthSignInWithEmailPassword()));
                Assert.NotNull(Link());
            }

            Assert.True(Save());
            Assert.Equal((own, true, "tower", true), (UserId, IsLinked, RemoteStorage.GetString(Castle), RemoteStorage.IsDataReady));
            // The merged data are also in the cloud under the second device's own user, not only
            // in its local copy.
            Assert.Equal("tower", CastleOf($"VS_SaveData/{own}"));

            // The first device's copy was left alone.
            Start(first);
            Assert.Equal((other, "tower"), (UserId, CastleOf(path)));
        }

        // The last round's fault never strikes, so a count above 8 means that at least eight calls
        // of the link were made to fail.
        Assert.True(behavior == CloudBehavior.Normal || call > 8, $"Only {call} calls were tried.");
    }

    [Fact]
    public void Login_that_could_not_be_undone_is_not_merged()
    {
        RemoteStorage.SetString(Castle, "tower");
        Save();
        Link();
        Start("second");
        Save();
        var own = UserId;

        // Another installation's password: this one couldn't sign in again.
        File.Delete(Path.Combine(computers.DataFolder, "device-account.json"));
        // The login belongs to the first device's user. Without the file the device could not
        // return to its own user, so the link has to give up and leave user, link and data as they
        // were.
        Assert.Null(Link());
        Assert.Equal((own, false, true), (UserId, IsLinked, RemoteStorage.IsDataReady));
    }

    [Fact]
    public void Button_links_the_login_and_logs_out_again()
    {
        RemoteStorageFacebookSignInButton.Add(Canvas.Add("Page", 0).Object);
        var button = The<CandyButton>()!;
        Assert.Equal("Login with Facebook", button.Text.ToString());
        button.Clicked!();
        // The button is locked while the login runs, so a second click cannot start another one.
        // It opens again once the link is done.
        Assert.False(button.IsInteractable);
        computers.Advance(5);
        Assert.Equal(("Logout Facebook", true, true), (button.Text.ToString(), IsLinked, button.IsInteractable));
        Assert.Equal(SyncState.Synced, RemoteStorage.CurrentSyncState);

        button.Clicked!();
        // Logging out ends only the session with the platform. The account stays linked to the
        // login.
        Assert.Equal(("Login with Facebook", true), (button.Text.ToString(), IsLinked));
    }

    [Fact]
    public void Deleting_all_asks_the_player_to_delete_the_account()
    {
        RemoteStorage.SetString(Castle, "tower");
        computers.Finish(VrelCore.ConfirmDeleteProgress());
        Assert.NotNull(The<CloudAccountDeletionPanel>());
        // Confirming only opens the panel, and the data stay until the player goes through with it
        // there.
        Assert.Equal("tower", RemoteStorage.GetString(Castle));
    }

    [Fact]
    public void Deletion_of_the_account_leaves_nothing_of_the_storage()
    {
        RemoteStorage.SetString(Castle, "tower");
        Save();
        Link();
        var user = UserId!;
        var token = computers.Finish(ICloudAuthentication.Current.GetIdTokenAsync(forceRefresh: true));
        var request = new AccountDeletionRequest(user, new string('a', 32), new string('b', 64));
        Assert.Equal(AccountDeletionBackendStatus.Complete, computers.Finish(new CloudAccountDeletion().BeginAsync(request, new(user, token))));
        // The shared database is searched as plain text, so a leftover in any document would be
        // found, not just one in the user's own.
        var database = File.ReadAllText(computers.Database);
        Assert.DoesNotContain("tower", database, StringComparison.Ordinal);
        Assert.DoesNotContain(user, database, StringComparison.Ordinal);

        // The clean-up must not run beside work that may still write.
        Assert.Throws<InvalidOperationException>(RemoteStorage.ClearDeletedAccountMetadata);
        Assert.Equal("tower", RemoteStorage.GetString(Castle));

        // Blocking the shared fence is what permits the clean-up. Without it the call above was
        // refused and had cleared nothing.
        AccountSyncFence.Shared.Block();
        RemoteStorage.ClearDeletedAccountMetadata();
        Assert.False(RemoteStorage.HasKey(Castle));
        Assert.DoesNotContain(Preferences.Keys.Keys, static key => key.StartsWith("DEZ_", StringComparison.Ordinal));
        Assert.False(File.Exists(Path.Combine(computers.DataFolder, "device-account.json")));
    }

    void Start(string device, string player = "Anna")
    {
        computers.Use(device);
        ((HeadlessHost)Runtime.Current.Host).AddService(new FakeSocialPlatform(player));
        new SceneObject("Publisher").Add<VrelApplicationHandle>();
        // The counter is reset and the handler added before Initialize, so an update during the
        // start is counted too.
        updates = 0;
        RemoteStorage.OnRemoteDataUpdated += () => updates++;
        VrelCore.Initialize(RemoteStorage.Initialize);
        Assert.True(RemoteStorage.IsInitialized);
    }

    bool Save() => computers.Finish(RemoteStorage.Save());

    string? Link() => computers.Finish(VrelAuthManager.AuthSignInWithFacebook());

    IReadOnlyDictionary<string, object> Read(string path) => computers.Finish(ICloudDatabase.Current.GetAsync(path)).Fields!;

    string? CastleOf(string path) => ((IReadOnlyDictionary<string, object?>)Read(path)["userData"])[Castle] as string;
}
