/*
 * Tests linking, changing and signing out of an account on a simulated device whose service and
 * files can be made to fail. Linking or signing in ends with a restore due, and Restore then
 * settles who owns the progress. The interruption tests get an action by name, let Prepared bring
 * a device to the state it needs, break it at one point after another, and hand it to CheckStart.
 * There the player must be able to play on, and the progress must belong to guest1 or nobody.
 */
using Quenmarsh.SaveLoadManager;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;
using Status = Quenmarsh.Vellacor.Endless.CloudSave.AccountActionStatus;

namespace Game.Tests.Cloud.Accounts;

public sealed class AccountChangeTests
{
    /// <summary>
    /// The names are the cases of the theories. Prepared gets them too and treats link apart from
    /// the others, so that name has to match there.
    /// </summary>
    static readonly Dictionary<string, Func<AccountDevice, AccountActionResult>> actions = new()
    {
        ["link"] = static device => device.Link(),
        ["change account"] = static device =>
        {
            // Makes ada the account that the sign-in leads to, so that the progress of guest1
            // meets another user.
            device.Service.Register("ada");
            return device.SignIn();
        },
        ["sign out"] = static device => device.SignOut(),
    };

    public static TheoryData<string> Actions => [.. actions.Keys];

    [Fact]
    public void Player_links_signs_out_and_comes_back_on_the_same_account()
    {
        using var device = new AccountDevice();
        // The pattern keeps the result of a single Link call, so that two of its properties can be
        // compared without linking twice.
        Assert.Equal((Status.RestoreRequired, true), (device.Link() is var linked ? linked.Status : default, linked.RestorePending));
        // Linking alone isn't enough: until the restore is done the game is held, and even guest1
        // may not sync.
        Assert.True(device.Game is { IsPaused: true, WantsRestart: true } && device.Accounts.BlocksGameplay);
        Assert.False(device.Fence.CanUse("guest1"));

        Assert.True(device.Restore(device.Store.ReadArchive()));
        Assert.Equal("guest1", device.Owner);
        Assert.True(device.Accounts.CanSync(device.Accounts.Session));
        Assert.Equal(Status.AlreadyLinked, device.Link().Status);

        Assert.Equal(Status.SignedOut, device.SignOut().Status);
        Assert.False(device.Game.IsPaused || device.Fence.CanUse("guest1"));
        device.Start();
        Assert.True(device.Accounts.IsSignedOut && device.Accounts.CanPlayLocal);

        Assert.Equal(Status.RestoreRequired, device.SignIn().Status);
        // This snapshot isn't the archive from the device, but it carries the same owner and is
        // accepted.
        Assert.True(device.Restore(FakeProgress.Snapshot("guest1", level: 9)));
        Assert.True(device.Accounts.CanSync(device.Accounts.Session));
    }

    [Fact]
    public void Another_account_takes_over_a_guests_progress_but_never_that_of_a_linked_account()
    {
        using var device = new AccountDevice();
        device.Service.Register("ada");
        Assert.Equal(Status.RestoreRequired, device.Link().Status);
        // The link has archived the guest's own progress. Another snapshot of guest1, at level 50,
        // is refused, and only the archive itself passes to ada.
        var guestProgress = device.Store.ReadArchive();
        Assert.False(device.Restore(FakeProgress.Snapshot("guest1", level: 50)));
        Assert.True(device.Restore(guestProgress));
        Assert.Equal("ada", device.Owner);

        device.SignOut();
        device.Service.Register("bob");
        device.SignIn();
        // The archive now belongs to ada, a linked account, so bob can't take it over and has to
        // restore a snapshot of his own.
        Assert.False(device.Restore(device.Store.ReadArchive()));
        Assert.True(device.Restore(FakeProgress.Snapshot("bob")));
        Assert.Equal("bob", device.Owner);
        Assert.Equal("ada", device.Store.ReadArchiveForOwner("ada")?.OwnerUserId);
    }

    [Theory, MemberData(nameof(Actions))]
    public void Whatever_call_of_the_service_fails_the_player_goes_on(string action)
    {
        // A service without a user stays without one, so this accident only replaces somebody who
        // is signed in.
        Action<FakeAccounts>? userIsReplaced = static service => service.Become(service.Identity is null ? null : "somebody");
        // The failing call comes alone, with the user signed out, or with the user replaced.
        foreach (var accident in new[] { null, static service => service.Become(null), userIsReplaced })
        {
            // Fails the first call of the service, then the second and so on, until the action
            // ends without reaching the failing one. The number of calls needn't be known here.
            for (var call = 1; ; call++)
            {
                using var device = Prepared(action);
                (device.Service.FailingCall, device.Service.Accident) = (call, accident);
                actions[action](device);
                if (!device.Service.HasFailed)
                    break;

                Assert.False(device.Accounts.IsBusy);
                // The game may stay paused only if it asks for a restart, which CheckStart then
                // carries out.
                Assert.True(!device.Game.IsPaused || device.Game.WantsRestart, $"The game stays frozen after call {call}.");
                if (!device.Game.WantsRestart)
                    Assert.False(device.Accounts.BlocksGameplay);

                CheckStart(device, $"call {call} failed");
            }
        }
    }

    [Theory, MemberData(nameof(Actions))]
    public void Whenever_the_program_is_killed_the_progress_keeps_an_owner(string action)
    {
        using var device = Prepared(action, static folder => new InterruptionPoints(folder));
        actions[action](device);
        var moments = Directory.GetDirectories(Path.Combine(device.Folder, "moments"));
        // With hardly any moments recorded, the loop below would pass without proving much.
        Assert.True(moments.Length > 5);
        // Each folder is started as a device of its own, as if the program had been killed at that
        // point.
        foreach (var moment in moments.Order())
        {
            // After a kill the service may know the old user, the new one or nobody, whatever the
            // files say.
            foreach (var user in new[] { "guest1", "ada", null })
            {
                var service = new FakeAccounts();
                service.Become(user, CloudProviders.Google);
                using var restarted = new AccountDevice(earlier: moment, service: service);
                CheckStart(restarted, $"killed at {Path.GetFileName(moment)}");
            }
        }
    }

    [Theory, MemberData(nameof(Actions))]
    public void A_disk_that_fails_at_any_write_leaves_the_binding_whole(string action)
    {
        // The failing file call moves on by one each time, until the action gets by without
        // reaching it.
        for (var call = 1; ; call++)
        {
            var files = new FailingFiles(call);
            using var device = Prepared(action, _ => files);
            actions[action](device);
            if (!files.HasFailed)
                break;

            Assert.True(!device.Game.IsPaused || device.Game.WantsRestart, $"The game stays frozen after file call {call}.");
            CheckStart(device, $"file call {call} failed");
        }
    }

    [Fact]
    public void A_restore_that_is_due_stays_due_if_the_archived_progress_is_damaged()
    {
        using var device = new AccountDevice();
        device.Link();
        // The pattern also matches the .copy beside an archive, so no whole one is left to fall
        // back on.
        foreach (var archive in Directory.GetFiles(device.Folder, "archive-*"))
            File.WriteAllText(archive, "{");

        device.Start();
        Assert.True(device.Store.IsDamaged);
        // Starting anew makes the store usable, but must not lose the restore that was due.
        device.Store.StartAnew(device.Owner, isSignedIn: true);
        Assert.True(device.Accounts.HasPendingCloudRestore);
    }

    [Fact]
    public void A_damaged_binding_that_the_disk_does_not_replace_is_not_used()
    {
        for (var call = 1; ; call++)
        {
            var (calls, isArmed) = (0, false);
            // Calls are counted only once armed, so call 1 is the first file call of StartAnew and
            // the setup doesn't count. Just that one call fails.
            using var device = new AccountDevice(_ => new FailingFiles { IsFull = () => isArmed && ++calls == call });
            device.Link();
            var owner = device.Owner;
            File.WriteAllText(Path.Combine(device.Folder, "binding.json"), "{");
            device.Start();
            isArmed = true;
            try
            {
                device.Store.StartAnew(owner, isSignedIn: true);
                // StartAnew got through, so its file calls have all had their turn. A number above
                // 1 shows that at least one of them failed before.
                Assert.True(call > 1);
                return;
            }
            catch (IOException)
            {
                Assert.False(device.Store.Available, $"The disk fails at file call {call}.");
            }
        }
    }

    [Fact]
    public void A_slow_sign_in_gives_the_game_back_and_changes_nothing()
    {
        using var device = Prepared("change account");
        device.Service.Register("ada");
        var answer = new TaskCompletionSource();
        device.Service.Answer = answer.Task;
        var signIn = device.Accounts.SignIn(CloudProviders.Google, consent: true, CancellationToken.None);
        // At 14 the game still waits for the sign-in. Two more, to 16, pass the limit, and the
        // game goes on while the sign-in is open.
        device.Advance(14);
        Assert.True(device.Game.IsPaused);
        Assert.Equal(Status.Busy, device.SignOut().Status);

        device.Advance(2);
        Assert.False(device.Game.IsPaused);
        Assert.False(signIn.IsCompleted);

        // An answer after that comes too late: owner and phase stay as they were, and ada can't
        // use the fence.
        answer.SetResult();
        Assert.Equal(Status.SessionChanged, device.Finish(signIn).Status);
        Assert.Equal(("guest1", AccountBinding.Ready), (device.Owner, device.Store.Binding.Phase));
        Assert.True(device.Accounts.NeedsRestore);
        Assert.False(device.Game.WantsRestart || device.Fence.CanUse("ada"));
    }

    [Fact]
    public void Cloud_work_that_does_not_end_stops_the_change()
    {
        using var device = Prepared("sign out");
        var upload = new TaskCompletionSource<int>();
        var running = device.Fence.Run("guest1", () => upload.Task);
        // The upload doesn't end, so the sign-out gives up with a timeout before it changes the
        // binding.
        var result = device.SignOut();
        Assert.Equal((Status.Error, "Timeout"), (result.Status, result.ErrorCode));
        Assert.Equal(AccountBinding.Ready, device.Store.Binding.Phase);

        upload.SetResult(1);
        device.Finish(running);
        // Once the upload has ended, a short moment is enough for the fence to open for guest1
        // again.
        device.Advance(0.1f);
        Assert.True(device.Fence.CanUse("guest1"));
    }

    /// <summary>A player who has linked an account, except before linking.</summary>
    [Fact]
    public void Only_the_archives_that_something_names_are_kept()
    {
        // Any name but link gives a device with a linked account.
        using var device = Prepared("sign-out");
        for (var change = 0; change < 3; change++)
        {
            Assert.Equal(AccountActionStatus.SignedOut, device.SignOut().Status);
            Assert.Equal(AccountActionStatus.RestoreRequired, device.SignIn().Status);
            Assert.True(device.Restore(device.Store.ReadArchive()));
        }

        var named = Directory.GetFiles(device.Folder, "owner-archive-*").Single();
        var reference = File.ReadAllText(named);
        // The tenth piece between quotes is the id of the archive. This depends on the order of
        // the fields in the file.
        var id = reference.Split('"')[9];
        // First text that isn't JSON, then a whole reference to a wrong id: a leading 0 becomes 1
        // and anything else becomes 0, so the id is sure to differ.
        foreach (var damaged in new[] { "{", reference.Replace(id, $"{(id[0] == '0' ? 1 : 0)}{id[1..]}", StringComparison.Ordinal) })
        {
            File.WriteAllText(named, damaged);
            device.Store.DeleteUnnamedArchives();
            // While the reference can't be relied on, the archives have to stay, and the progress
            // must still be found among them.
            Assert.True(Directory.GetFiles(device.Folder, "archive-*").Length > 3);
            Assert.NotNull(device.Store.ReadArchiveForOwner(device.Owner));
        }

        // A kill has left half of an earlier name.
        File.WriteAllText(named, reference);
        File.WriteAllText($"{named}.{Guid.NewGuid():N}.tmp", "{");
        // With the reference whole again, one archive and its copy remain, and the broken
        // temporary file doesn't prevent that.
        device.Store.DeleteUnnamedArchives();
        var archive = Assert.Single(Directory.GetFiles(device.Folder, "archive-*.json"));
        Assert.Equal(archive + ".copy", Assert.Single(Directory.GetFiles(device.Folder, "archive-*.copy")));
        Assert.NotNull(device.Store.ReadArchiveForOwner(device.Owner));

        // One damaged bit in the archive itself.
        File.WriteAllText(archive, File.ReadAllText(archive).Replace(device.Owner!, $"{device.Owner![..^1]}~", StringComparison.Ordinal));
        // The owner in the archive no longer matches, so the progress has to come from the copy.
        Assert.NotNull(device.Store.ReadArchiveForOwner(device.Owner));
    }

    /// <summary>
    /// Link starts from a fresh guest. For the other actions an earlier device links and restores
    /// first, and the new one goes on with its folder and service. The given files reach only the
    /// new device, so a failure can't hit that setup.
    /// </summary>
    static AccountDevice Prepared(string action, Func<string, SaveFileOperations>? files = null)
    {
        var service = new FakeAccounts();
        if (action == "link")
            return new(files, service: service);

        using var before = new AccountDevice(service: service);
        before.Link();
        Assert.True(before.Restore(before.Store.ReadArchive()));
        return new(files, before.Folder, service);
    }

    /// <summary>After a restart the player can play on with the progress on this device, and nobody else may upload it.</summary>
    static void CheckStart(AccountDevice device, string what)
    {
        device.Start();
        // Read before a damaged store is started anew, because the owner must be the same
        // afterwards.
        var (owner, phase) = (device.Owner, device.Store.Binding.Phase);
        if (!device.Store.Available)
        {
            // A store may be unavailable only because it is damaged, and starting anew has to get
            // the player out of that.
            Assert.True(device.Store.IsDamaged, $"When {what}, the binding is unavailable.");
            device.Store.StartAnew();
            device.Start();
        }

        Assert.True(device.Accounts.CancelRestoreOnStartup(), $"When {what} in the phase {phase}, the player can't go on.");
        Assert.Equal(owner, device.Owner);
        Assert.True(owner is null or "guest1", $"When {what}, the progress went to {owner}.");
        // Gives the fence time to open, as a check made too early would find it shut to everybody
        // and prove nothing.
        device.Advance(0.1f);
        Assert.False(owner is not null && (device.Fence.CanUse("ada") || device.Fence.CanUse("somebody")), $"When {what}, others can upload the progress.");
    }
}
