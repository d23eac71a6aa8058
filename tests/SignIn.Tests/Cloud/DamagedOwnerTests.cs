/*
 * Damages or locks the files that tell whose progress a device holds, and checks that nobody loses
 * progress or gets that of another player. The tests work on the binding, the save, the device's
 * account file and the journal of the backups, mostly while the game is down or about to be
 * killed, since the next start has to cope with them. Several use StartAheadOfTheCloud: its 5777
 * gold is on the device and 5000 in the cloud, so the gold shows which copy was taken.
 * NeedsAttention tells whether the player is asked to sign in.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;

namespace Game.Tests.Cloud;

/// <summary>One player's files are damaged, and then somebody else signs in.</summary>
public sealed class DamagedOwnerTests : IDisposable
{
    readonly DirectoryInfo cloud = Directory.CreateTempSubdirectory("cloud");

    public void Dispose() => cloud.Delete(recursive: true);

    [Fact]
    public void Progress_of_a_signed_out_player_goes_to_nobody_else_if_the_binding_is_damaged()
    {
        using var device = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName);
        device.SignIn("Anna");
        device.WaitFor(CloudSaveState.Saved);
        device.SignOut();
        // Writes the signed-out state to the save, which is what the next start has left once the
        // binding is unreadable.
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        File.WriteAllText(Path.Combine(device.Game.Host.DataFolder, "VellacorAccounts", "binding.json"), "{");
        device.Game.Restart();
        device.WaitForHome();
        // The progress is still there, and the device still knows that its player has signed out.
        Assert.Equal((45, true), (CloudDevice.Level, CloudDevice.Accounts.IsSignedOut));

        device.SignIn("Ben");
        // Level 1 means that Ben starts afresh and doesn't inherit the 45. Anna must find hers
        // again afterwards.
        Assert.Equal(1, CloudDevice.Level);
        device.SignOut();
        device.SignIn("Anna");
        Assert.Equal((45, 5000), (CloudDevice.Level, CloudDevice.Gold));
    }

    /// <summary>The save is whole and tells whose it is. The cloud holds less than the device, so no restore may be asked for.</summary>
    /// <param name="letter">What one damaged bit makes of a letter in the owner's id; null if nothing of the binding can be read.</param>
    [Theory]
    [InlineData(null)]
    [InlineData('\u0015')]
    [InlineData('g')]
    public void Lost_notes_about_the_account_and_its_restore_cost_a_signed_in_player_nothing(char? letter)
    {
        using var device = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName);
        device.SignIn("Anna");
        (GlobalVariables.GameData.Player.HammerCount, GlobalVariables.GameData.UserName) = (3, "Bea");
        // Saved on the device but not waited for in the cloud. The values 3 and "Bea" would be
        // lost if an older copy were restored.
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        var (binding, owner) = (Path.Combine(device.Game.Host.DataFolder, "VellacorAccounts", "binding.json"), CloudAccountService.LocalOwnerUserId!);
        // The first letter of the id is exchanged wherever the id occurs: "abc" becomes "gbc".
        // JSON allows no raw control character such as U+0015 in a string, so that file can't be
        // parsed, while the one with g can and names another owner.
        File.WriteAllText(binding, letter is null ? "{" : File.ReadAllText(binding).Replace(owner, $"{letter}{owner[1..]}", StringComparison.Ordinal));
        foreach (var receipt in Directory.GetFiles(device.Game.Host.DataFolder, "*.complete.json", SearchOption.AllDirectories))
            File.Delete(receipt);

        device.Game.Kill();
        device.WaitForHome();
        Assert.Equal((3, "Bea"), (GlobalVariables.GameData.Player.HammerCount, GlobalVariables.GameData.UserName));
        Assert.True(CloudAccountSettings.HasLinkedAccount && !CloudAccountSettings.NeedsAttention && CloudBuildEnvironment.StorePaymentsAllowed);
        device.WaitFor(CloudSaveState.Saved);
    }

    /// <summary>Otherwise the player would have to sign in again, and get the cloud's older copy.</summary>
    /// <param name="isHeld">Another program holds the binding; else it is damaged and the disk doesn't replace it.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Binding_that_the_disk_refuses_at_one_start_costs_a_signed_in_player_nothing(bool isHeld)
    {
        using var device = StartAheadOfTheCloud();
        var binding = Path.Combine(device.Game.Host.DataFolder, "VellacorAccounts", "binding.json");
        if (!isHeld)
        {
            // A folder in the place of the file can neither be read as a binding nor be
            // overwritten by one.
            File.Delete(binding);
            Directory.CreateDirectory(binding);
        }

        // The stream shares the file with nobody while the block lasts. In the other case the
        // resource is null, which a using statement accepts and ignores.
        using (isHeld ? new FileStream(binding, FileMode.Open, FileAccess.Read, FileShare.None) : null)
        {
            device.Game.Kill();
            device.WaitForHome();
            // The start goes without the binding: the gold that the cloud lacks is kept, and the
            // player is asked to sign in for now.
            Assert.Equal((5777, true), (CloudDevice.Gold, CloudAccountSettings.NeedsAttention));
        }

        if (!isHeld)
            Directory.Delete(binding);

        // This start finds the disk willing again and has to recover the link to the account
        // without a sign-in.
        device.Game.Kill();
        device.WaitForHome();
        Assert.Equal((5777, true, false), (CloudDevice.Gold, CloudAccountSettings.HasLinkedAccount, CloudAccountSettings.NeedsAttention));
        device.WaitFor(CloudSaveState.Saved);
    }

    /// <summary>The store and the account page ask for a sign-in then. Its restore must not put the cloud's older copy in the place of a whole save.</summary>
    [Theory]
    [InlineData("VellacorAccounts/binding.json", true, AccountActionStatus.RestoreRequired)]
    [InlineData("VellacorAccounts/binding.json", false, AccountActionStatus.Error)]
    [InlineData("GameData.qmar", true, AccountActionStatus.Error)]
    public void Signing_in_after_the_disk_refused_a_file_at_the_start_costs_nothing(string file, bool isFreeAgain, AccountActionStatus expected)
    {
        using var device = StartAheadOfTheCloud();
        using (var held = new FileStream(Path.Combine(device.Game.Host.DataFolder, file), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            device.Game.Kill();
            device.WaitForHome();
            // Released after the start but before the sign-in, so the game has missed the file
            // although it can be read by now. The using statement disposes the stream again, which
            // does no harm.
            if (isFreeAgain)
                held.Dispose();

            // With the binding free again the sign-in may ask for a restore. It ends in an error
            // if the binding is still held, or if it was the save that the start could not read.
            Assert.Equal(expected, device.BeginSignIn("Anna").Status);
            device.WaitForHome();
        }

        // The lock is gone in each case now, so this start reads the files normally and must find
        // the 5777 gold.
        device.Game.Kill();
        device.WaitForHome();
        Assert.Equal((5777, false), (CloudDevice.Gold, CloudAccountSettings.NeedsAttention));
    }

    /// <summary>Nobody knows then who has made the cloud's copy, but this device has all that it holds.</summary>
    [Fact]
    public void Signing_in_with_a_damaged_journal_of_the_backups_costs_nothing()
    {
        using var device = StartAheadOfTheCloud();
        // Each owner has a journal folder of its own, named by a hash of the user id.
        var journal = Path.Combine(device.Game.Host.DataFolder, BackupJournal.FolderName, BackupJournal.Hash(CloudAccountService.LocalOwnerUserId!), "backup.json");
        var text = File.ReadAllText(journal);
        // Replaces the ninth character from the end and keeps the length: "abcdefghij" would
        // become "a#cdefghij".
        File.WriteAllText(journal, $"{text[..^9]}#{text[^8..]}");
        device.Game.Kill();
        device.WaitForHome();
        device.WaitFor(CloudSaveState.Conflict);
        // The cloud has 5000 gold and the device 5777. The sign-in must settle the conflict in
        // favour of the device.
        device.SignIn("Anna");
        Assert.Equal((5777, false), (CloudDevice.Gold, CloudAccountSettings.NeedsAttention));
        device.WaitFor(CloudSaveState.Saved);
    }

    /// <summary>A deletion stops the game, and only a start can end it.</summary>
    [Fact]
    public void Signing_in_does_not_stop_the_game_if_the_refused_binding_tells_of_a_deletion()
    {
        using var device = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName);
        device.SignIn("Anna");
        // The deletion is noted while the binding can still be written. The start below then can't
        // read it.
        CloudAccountService.ObserveRemoteDeletion(CloudAccountService.LocalOwnerUserId!);
        using (var held = new FileStream(Path.Combine(device.Game.Host.DataFolder, "VellacorAccounts/binding.json"), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            device.Game.Kill();
            device.WaitForHome();
            // The binding is readable again when the sign-in begins, so the sign-in could come
            // upon the deletion in the middle of a running game.
            held.Dispose();
            Assert.Equal(AccountActionStatus.Error, device.BeginSignIn("Anna").Status);
            Assert.False(CloudAccountSettings.BlocksGameplay);
        }

        // This start can read the binding, and the deletion must not have been lost on the way.
        device.Game.Kill();
        Assert.True(CloudAccountService.HasObservedRemoteDeletion);
    }

    /// <summary>Otherwise the player would go on with the old progress, and take it for the account's.</summary>
    [Fact]
    public void Killed_sign_in_is_asked_for_again_if_the_binding_is_damaged()
    {
        using var device = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName);
        device.SignIn("Anna");
        device.WaitFor(CloudSaveState.Saved);
        device.WriteFromAnotherDevice(level: 60);
        device.SignOut();
        // The restore has been asked for but not carried out. The binding is damaged and the game
        // killed at this point, so the request is all but forgotten.
        Assert.Equal(AccountActionStatus.RestoreRequired, device.BeginSignIn("Anna").Status);
        File.WriteAllText(Path.Combine(device.Game.Host.DataFolder, "VellacorAccounts", "binding.json"), "{");
        device.Game.Kill();
        device.WaitForHome();
        // The device still has the old level 45, so it must ask for the sign-in that brings the
        // 60.
        Assert.Equal((45, true), (CloudDevice.Level, CloudAccountSettings.NeedsAttention));

        device.SignIn("Anna");
        Assert.Equal((60, false), (CloudDevice.Level, CloudAccountSettings.NeedsAttention));
    }

    [Fact]
    public void Player_whom_the_device_has_forgotten_is_asked_to_sign_in_again()
    {
        using var device = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName);
        device.SignIn("Anna");
        // The pattern also finds files whose names go on after the ending, so no such neighbour is
        // left intact to recover from.
        foreach (var file in Directory.GetFiles(device.Game.Host.DataFolder, "cloud-device.json*"))
            File.WriteAllText(file, "{");

        device.Game.Kill();
        device.WaitForHome();
        Assert.True(CloudAccountSettings.NeedsAttention);

        device.SignIn("Anna");
        Assert.False(CloudAccountSettings.NeedsAttention);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void New_account_begins_anew_beside_a_damaged_save_which_stays_with_its_owner(bool hasCloudCopy)
    {
        using var device = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName);
        device.SignIn("Anna");
        device.DamageSave(hasCloudCopy);
        // Taken after the damage, as the level that Anna must find again if the cloud has no copy
        // for her.
        var level = hasCloudCopy ? 45 : CloudDevice.Level;
        // The difference brings the gold to exactly 777 whatever the damage has left: from 5000 it
        // would be a change of -4223.
        MoneyManager.Instance!.ChangeMoneyAmount(777 - CloudDevice.Gold);
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());

        device.SignIn("Ben");
        // Ben's new progress must not be treated as a repaired save, although the one beside it
        // is.
        Assert.Equal((1, false, false), (CloudDevice.Level, CloudAccountService.IsLocalRecovery, CloudAccountSettings.NeedsAttention));
        device.SignOut();
        device.SignIn("Anna");
        Assert.Equal(level, CloudDevice.Level);
        // With a cloud copy Anna gets its 5000 gold. Without one, the 777 from the repaired save
        // must have been kept for her.
        Assert.Equal(hasCloudCopy ? 5000 : 777, CloudDevice.Gold);
    }

    /// <summary>Anna has won 777 gold since the last cloud save.</summary>
    CloudDevice StartAheadOfTheCloud()
    {
        var device = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName);
        device.SignIn("Anna");
        device.WaitFor(CloudSaveState.Saved);
        // Leaving home keeps the new gold from being uploaded, so the cloud stays at 5000.
        CloudDevice.LeaveHome();
        MoneyManager.Instance!.ChangeMoneyAmount(777);
        // The callers kill the game, so the gold has to be on the disk before they get the device.
        // They also have to dispose it.
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        return device;
    }
}
