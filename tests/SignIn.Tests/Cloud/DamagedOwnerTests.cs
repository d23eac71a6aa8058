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
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        File.WriteAllText(Path.Combine(device.Game.Host.DataFolder, "VellacorAccounts", "binding.json"), "{");
        device.Game.Restart();
        device.WaitForHome();
        Assert.Equal((45, true), (CloudDevice.Level, CloudDevice.Accounts.IsSignedOut));

        device.SignIn("Ben");
        Assert.Equal(1, CloudDevice.Level);
        device.SignOut();
        device.SignIn("Anna");
        Assert.Equal((45, 5000), (CloudDevice.Level, CloudDevice.Gold));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void New_account_begins_anew_beside_a_damaged_save_which_stays_with_its_owner(bool hasCloudCopy)
    {
        using var device = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName);
        device.SignIn("Anna");
        device.DamageSave(hasCloudCopy);
        var level = hasCloudCopy ? 45 : CloudDevice.Level;
        MoneyManager.Instance!.ChangeMoneyAmount(777 - CloudDevice.Gold);
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());

        device.SignIn("Ben");
        Assert.Equal((1, false, false), (CloudDevice.Level, CloudAccountService.IsLocalRecovery, CloudAccountSettings.NeedsAttention));
        device.SignOut();
        device.SignIn("Anna");
        Assert.Equal(level, CloudDevice.Level);
        Assert.Equal(hasCloudCopy ? 5000 : 777, CloudDevice.Gold);
    }
}
