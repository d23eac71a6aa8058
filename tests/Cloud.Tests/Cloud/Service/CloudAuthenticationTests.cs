/*
 * Follows accounts through restarts, second devices, lost folders, failing services and damaged
 * device files, and checks that the same user id comes back. The tests drive CloudComputers:
 * Finish runs the game until a call has ended, and ErrorOf does the same for a call that must
 * fail. Use ends the running game and starts one on the named device's folder, which serves both
 * as a restart and as a move to another device. What a device remembers lies in its own data
 * folder, while the database lies in the shared one, so a test can spoil either of them alone.
 */
using Services;

namespace Game.Tests.Cloud.Service;

public sealed class CloudAuthenticationTests
{
    const string Password = "correct horse";

    [Fact]
    public void Account_signs_in_the_same_user_on_every_device()
    {
        using var computers = new CloudComputers();
        // The guest comes first because linking keeps the id: the account takes over the guest's
        // id and only stops being anonymous.
        var guest = computers.Finish(computers.Authentication.SignInAnonymouslyAsync());
        Assert.True(guest.IsAnonymous);
        // The blanks around the name are there on purpose; the identity below must read "Anna".
        var proof = computers.Finish(computers.Accounts.CreateAsync(" Anna ", Password));
        var linked = computers.Finish(computers.Authentication.LinkAsync(proof));
        Assert.Equal((guest.Id, false, "Anna"), (linked.Id, linked.IsAnonymous, linked.Identities.Single().Name));

        // The same device again: the user must still be signed in after the restart.
        computers.Use("first");
        Assert.Equal(guest.Id, computers.UserId);
        Assert.False(computers.Authentication.CurrentUser!.IsAnonymous);

        // This device has a data folder of its own, so nobody is signed in, but the shared folder
        // already lists the account.
        computers.Use("second");
        Assert.Null(computers.UserId);
        var account = Assert.Single(computers.Finish(computers.Accounts.ListAsync()).Accounts);
        Assert.True(account.HasPassword);
        Assert.Equal(CloudAuthError.WrongPassword, computers.ErrorOf(() => computers.Accounts.ProveAsync(account.Id, "wrong")));
        // "ANNA" collides with the account made from " Anna ", so a name is taken regardless of
        // case.
        Assert.Equal(CloudAuthError.EmailAlreadyInUse, computers.ErrorOf(() => computers.Accounts.CreateAsync("ANNA", "")));
        // An account id is no proof. Only the result of ProveAsync or CreateAsync is accepted as a
        // credential.
        Assert.Equal(CloudAuthError.InvalidCredential, computers.ErrorOf(() => computers.Authentication.SignInAsync(new(CloudProviders.Google, account.Id))));

        // The device's own guest can't take the account over, but the refusal allows signing in.
        computers.Finish(computers.Authentication.SignInAnonymouslyAsync());
        var again = computers.Finish(computers.Accounts.ProveAsync(account.Id, Password));
        var refusal = Assert.Throws<CloudAuthException>(() => computers.Finish(computers.Authentication.LinkAsync(again)));
        Assert.Equal(CloudAuthError.CredentialAlreadyInUse, refusal.Error);
        // The refusal carries a credential of its own, and signing in with it leads to the user of
        // the first device, not to this device's guest.
        Assert.Equal(guest.Id, computers.Finish(computers.Authentication.SignInAsync(refusal.UpdatedCredential!)).Id);

        computers.Authentication.SignOut();
        // Signing out has to outlast a restart, too.
        computers.Use("second");
        Assert.Null(computers.UserId);
    }

    /// <summary>
    /// The folder loses the account in three ways: it is deleted, its database is overwritten with
    /// 5000 letters, or the device is pointed to an empty folder. The device that registered the
    /// account must bring it back with the old id.
    /// </summary>
    [Theory]
    [InlineData("deleted")]
    [InlineData("damaged")]
    [InlineData("another")]
    public void Account_is_made_again_with_its_old_id_if_the_folder_is_lost(string fate)
    {
        using var computers = new CloudComputers();
        var user = computers.Register("Anna", Password);
        // Signed out before the loss, so that the id checked below comes from a new sign-in and
        // not from the running session.
        computers.Authentication.SignOut();
        if (fate == "deleted")
            Directory.Delete(computers.CloudFolder, recursive: true);
        else if (fate == "damaged")
            File.WriteAllText(computers.Database, new string('x', 5000));
        else
            computers.Finish(computers.Accounts.UseFolderAsync(Directory.CreateDirectory(computers.DataFolder + "-other").FullName));

        // Starts to collect only after the loss, so that the count below covers the recovery
        // alone.
        var errors = new LoggedErrors();
        var account = Assert.Single(computers.Finish(computers.Accounts.ListAsync()).Accounts);
        // The recovered account still checks its password; an empty one doesn't open it.
        Assert.Equal(CloudAuthError.WrongPassword, computers.ErrorOf(() => computers.Accounts.ProveAsync(account.Id, "")));
        Assert.Equal(user.Id, computers.SignIn("Anna", Password).Id);
        errors.Dispose();
        // Only damage is an error worth logging, and just once. A missing or an empty folder is an
        // ordinary case.
        Assert.Equal(fate == "damaged" ? 1 : 0, errors.Count);
        // The unreadable database is kept under another name instead of being overwritten.
        Assert.Equal(fate == "damaged", File.Exists(computers.Database + ".damaged"));
    }

    [Fact]
    public void No_password_is_stored_and_the_device_file_is_private()
    {
        using var computers = new CloudComputers();
        computers.Register("Anna", Password);
        // Starts at the parent of the cloud folder, so the search takes in the device folders next
        // to it as well.
        foreach (var file in Directory.GetFiles(Path.GetDirectoryName(computers.CloudFolder)!, "*", SearchOption.AllDirectories))
            Assert.DoesNotContain(Password, File.ReadAllText(file), StringComparison.Ordinal);

        // Unix file modes don't exist on Windows, where GetUnixFileMode throws.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(computers.DataFolder, "cloud-device.json")));
    }

    [Fact]
    public void Faulty_service_leaves_the_guest_signed_in()
    {
        using var computers = new CloudComputers();
        var guest = computers.Finish(computers.Authentication.SignInAnonymouslyAsync());
        var proof = computers.Finish(computers.Accounts.CreateAsync("Anna", ""));
        // The same proof is tried under each fault. LosesAnswers has to stay last: it leaves the
        // account linked in the service while the device still sees a guest, and the check after
        // the loop builds on that.
        foreach (var (behavior, error) in new[]
        {
            (CloudBehavior.Vanished, CloudAuthError.NetworkRequestFailed), (CloudBehavior.Refuses, CloudAuthError.OperationNotAllowed),
            (CloudBehavior.LosesAnswers, CloudAuthError.NetworkRequestFailed),
        })
        {
            CloudFaults.Current.Behavior = behavior;
            Assert.Equal(error, computers.ErrorOf(() => computers.Authentication.LinkAsync(proof)));
            Assert.True(computers.Authentication.CurrentUser!.IsAnonymous);
        }

        // The last answer was lost after the service had linked the account: the user's record tells it.
        CloudFaults.Current.Behavior = CloudBehavior.Slow;
        var user = computers.Finish(computers.Authentication.ReloadAsync());
        Assert.Equal((guest.Id, "Anna"), (user.Id, user.Identities.Single().Name));
    }

    [Fact]
    public void Folder_of_a_drive_that_is_not_connected_counts_as_offline()
    {
        using var computers = new CloudComputers();
        // Without a given folder the device depends on the one it is told to use, and has to
        // remember it over the restart below.
        computers.Use("first", isFolderGiven: false);
        var drive = computers.DataFolder + "-drive";
        // A missing folder is reported like a lost network and isn't created. Once it exists, the
        // same call succeeds.
        Assert.Equal(CloudAuthError.NetworkRequestFailed, computers.ErrorOf(() => computers.Accounts.UseFolderAsync(drive)));
        Directory.CreateDirectory(drive);
        computers.Finish(computers.Accounts.UseFolderAsync(drive));
        var user = computers.Register("Anna");

        // Only the database goes and the folder stays. After the restart, folder and user are
        // still known, but reloading the user fails as if offline.
        File.Delete(Path.Combine(drive, "vellacor-cloud.db"));
        computers.Use("first", isFolderGiven: false);
        Assert.Equal((drive, user.Id), (computers.Accounts.Folder, computers.UserId));
        Assert.Equal(CloudAuthError.NetworkRequestFailed, computers.ErrorOf(computers.Authentication.ReloadAsync));
        // The list still comes, with a flag that the folder isn't open. That is enough for the
        // sign-in below, which finds Anna by name in this list.
        Assert.False(computers.Finish(computers.Accounts.ListAsync()).IsFolderOpen);
        Assert.Equal(user.Id, computers.SignIn("Anna").Id);
    }

    [Fact]
    public void Damaged_device_file_without_a_copy_signs_out_and_the_folder_still_knows_the_account()
    {
        using var computers = new CloudComputers();
        var user = computers.Register("Anna");
        var file = Path.Combine(computers.DataFolder, "cloud-device.json");

        // One bit that makes another user's id.
        File.WriteAllText(file, File.ReadAllText(file).Replace(user.Id, $"{user.Id[..^1]}g", StringComparison.Ordinal));
        // The altered id must not be believed. The right one comes back, as the copy beside the
        // file is still intact.
        computers.Use("first");
        Assert.Equal(user.Id, computers.UserId);

        // Now the file is unreadable and the copy is gone, so the device has nothing left to tell
        // who was signed in.
        File.WriteAllText(file, "{");
        File.Delete(file + ".copy");
        using var errors = new LoggedErrors();
        computers.Use("first");
        Assert.Null(computers.UserId);
        // The loss is logged exactly once, and the shared folder then gives the old id again.
        Assert.Single(errors);
        Assert.Equal(user.Id, computers.SignIn("Anna").Id);
    }

    /// <param name="isHeldLong">Also while the player signs in to another account.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Device_file_that_another_program_holds_at_a_start_loses_no_account(bool isHeldLong)
    {
        using var computers = new CloudComputers();
        computers.Register("Ben");
        var anna = computers.Register("Anna");
        // FileShare.None keeps the game from opening the file for as long as this stream lives, so
        // the start below happens without it.
        using (new FileStream(Path.Combine(computers.DataFolder, "cloud-device.json"), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            computers.Use("first");
            // Refused, because a new guest made now could take the place of the account that the
            // held file still records.
            Assert.Equal(CloudAuthError.NetworkRequestFailed, computers.ErrorOf(computers.Authentication.SignInAnonymouslyAsync));
            if (isHeldLong)
                computers.SignIn("Ben");
        }

        // Once the file is free, the same call returns the remembered user, not a new guest.
        if (!isHeldLong)
            Assert.Equal(anna.Id, computers.Finish(computers.Authentication.SignInAnonymouslyAsync()).Id);

        computers.Authentication.SignOut();
        // With the shared folder gone, the list can only come from what the device kept. Both
        // accounts must be there, even if Ben signed in while the file was held.
        Directory.Delete(computers.CloudFolder, recursive: true);
        computers.Use("first");
        Assert.Equal(["Anna", "Ben"], computers.Finish(computers.Accounts.ListAsync()).Accounts.Select(static account => account.Name));
    }
}
