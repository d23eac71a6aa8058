/*
 * Checks what happens to progress, ownership and the store when account files or saves are
 * damaged, locked or rebuilt. The tests prepare files in the host's folder, choose the signed-in
 * user, and call Kill, after which the game has started again and read them. The outcome is then
 * read from static state such as CanPlayLocalOnStartup and StorePaymentsAllowed. File changes must
 * therefore come before the Kill that is meant to see them.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud.Accounts;

public sealed class LocalRecoveryTests : IDisposable
{
    readonly PlayedLevel level = new(new PreparedSave(45, Gold: 5000));
    readonly FakeCloudUsers users = new();

    /// <summary>
    /// The level is already running when the users are added, as field initializers run before the
    /// constructor; tests that depend on the account at startup call Kill first.
    /// </summary>
    public LocalRecoveryTests() => level.Host.AddService(users);

    string Accounts => Path.Combine(level.Host.Folder, "VellacorAccounts");

    public void Dispose()
    {
        level.IgnoreErrors();
        level.Dispose();
    }

    /// <summary>
    /// The five cases are a stray file, JSON that is cut off, a different version, a pending
    /// binding and a signed-out binding. Only the last one lets the signed-in player go on.
    /// </summary>
    [Theory]
    [InlineData("desktop.ini", "")]
    [InlineData("binding.json", "{\"Version\":1")]
    [InlineData("binding.json", "{\"Version\":2,\"OwnerUserId\":\"ada\"}")]
    [InlineData("binding.json", "{\"OwnerUserId\":\"ada\",\"Phase\":\"pending\",\"ArchiveId\":\"00000000000000000000000000000001\"}")]
    [InlineData("binding.json", "{\"OwnerUserId\":\"ada\",\"Phase\":\"signed-out\",\"ArchiveId\":\"00000000000000000000000000000001\"}")]
    public void Damaged_account_files_shut_the_store_only_for_players_who_can_restore(string name, string text)
    {
        Directory.CreateDirectory(Accounts);
        File.WriteAllText(Path.Combine(Accounts, name), text);
        users.CurrentUser = FakeCloudUsers.Linked("ada");
        level.Kill();
        var isHarmless = text.Contains("signed-out", StringComparison.Ordinal);
        Assert.Equal(isHarmless, CloudAccountService.CanPlayLocalOnStartup);

        // With nobody signed in, each case may play and pay. The owner "ada" is kept only from the
        // signed-out binding; in the other cases it is dropped.
        users.CurrentUser = null;
        level.Kill();
        Assert.True(CloudAccountService.CanPlayLocalOnStartup && CloudBuildEnvironment.StorePaymentsAllowed);
        Assert.Equal(isHarmless ? "ada" : null, CloudAccountService.LocalOwnerUserId);

        // One more start shows that the permission holds beyond the run that granted it.
        level.Kill();
        Assert.True(CloudAccountService.CanPlayLocalOnStartup);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Rebuilt_save_shuts_the_store_until_a_linked_player_has_restored(bool isLinked)
    {
        users.CurrentUser = isLinked ? FakeCloudUsers.Linked("ada") : null;
        // Writes the save first, so that there are files to damage. The pattern also catches names
        // that go on after .qmar, so no intact copy with such a name is left to load from.
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        foreach (var save in Directory.GetFiles(level.Host.Folder, "*.qmar*"))
            File.WriteAllText(save, "damaged");

        level.Kill();
        // The game becomes ready even though its saves were unreadable, for guests and linked
        // players alike. Only for the linked player is a recovery left pending.
        Assert.True(SaveLoadController.IsGameDataReady);
        Assert.Equal(!isLinked, CloudBuildEnvironment.StorePaymentsAllowed);
        Assert.Equal(isLinked, SaveRecoveryArchive.IsPending(level.Host.Folder));

        // The second start no longer meets damaged saves, yet the store stays shut for the linked
        // player, so the pending recovery outlasts a restart.
        level.Kill();
        Assert.Equal(!isLinked, CloudBuildEnvironment.StorePaymentsAllowed);
        if (isLinked)
        {
            IAPManager.Instance!.Buy(IAPProductType.coinpack1, IAPLocation.Unknown);
            level.Advance(1);
            Assert.StartsWith("Sign in to your account", PurchaseMessageUI.Instance!.Message.Text, StringComparison.Ordinal);
            // Completing the recovery opens the store at once, without another start.
            CloudAccountService.CompleteLocalRecovery();
            Assert.True(CloudBuildEnvironment.StorePaymentsAllowed);
        }
    }

    [Fact]
    public void A_save_that_another_program_holds_at_a_start_costs_neither_progress_nor_the_account()
    {
        Directory.CreateDirectory(Accounts);
        File.WriteAllText(Path.Combine(Accounts, "binding.json"), "{\"OwnerUserId\":\"ada\"}");
        users.CurrentUser = FakeCloudUsers.Linked("ada");
        level.Kill();
        SaveLoadController.Instance!.SaveRewardData("Test");
        // FileShare.None keeps the game from opening the save while the handle is held. The handle
        // must span the start and the ten seconds after it, so that retries meet the lock as well.
        using (new FileStream(Path.Combine(level.Host.Folder, "GameData.qmar"), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            level.Kill();
            level.Advance(10);
            Assert.Equal((true, "ada", 5000), (SaveLoadController.Instance!.IsTemporaryRecovery, GlobalVariables.GameData.OwnerId, GetSetPlayerDataValues.GetMoney()));
        }

        // The lock is gone here, so this start loads the real save and neither kind of recovery
        // remains.
        level.Kill();
        Assert.Equal((false, false), (SaveLoadController.Instance!.IsTemporaryRecovery, CloudAccountService.IsLocalRecovery));
        Assert.True(CloudBuildEnvironment.StorePaymentsAllowed);
    }

    [Fact]
    public void Recovery_begun_before_the_first_save_is_no_lost_progress()
    {
        var host = new HeadlessHost();
        // Marks the recovery before the game has run in this folder, so there is no earlier
        // progress that could have been lost. The error log is opened before the game in order to
        // catch errors of the start itself.
        SaveRecoveryArchive.MarkPending(host.Folder, ownerUncertain: false);
        using LoggedErrors errors = [];
        using var game = Stage.PlayGame(new(45, Gold: 5000), host);
        Assert.True(game.AdvanceUntil(static () => SaveLoadController.IsGameDataReady && GameStateManager.IsAtHome));
        Assert.Empty(errors);
        Assert.True(CloudBuildEnvironment.StorePaymentsAllowed);
    }

    [Fact]
    public void Save_names_the_account_that_owns_it()
    {
        Directory.CreateDirectory(Accounts);
        // The binding must exist before the restart, from which the game learns its owner; the
        // save written afterwards then carries that owner.
        File.WriteAllText(Path.Combine(Accounts, "binding.json"), "{\"OwnerUserId\":\"ada\"}");
        level.Kill();
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        Assert.True(SaveRecoveryArchive.MatchesOwner(GlobalVariables.GameData, "ada"));
        Assert.False(SaveRecoveryArchive.MatchesOwner(GlobalVariables.GameData, "bob"));
    }

    [Fact]
    public void Repaired_progress_is_captured_once_if_the_cloud_has_none()
    {
        Directory.CreateDirectory(Accounts);
        File.WriteAllText(Path.Combine(Accounts, "binding.json"), "{\"OwnerUserId\":\"ada\"}");
        users.CurrentUser = FakeCloudUsers.Linked("ada");
        level.Kill();
        var service = CloudAccountService.Initialize(new FakeProgress());
        // Outside a recovery there is nothing to capture, so the attempt is refused even for the
        // owner.
        Assert.False(service.BeginRecoveredCaptureAfterMissing(service.Session));

        CloudAccountService.EnterLocalRecovery(ownerUncertain: false);
        // During a recovery the ordinary capture is closed, and the progress can be captured only
        // by way of a cloud found empty.
        Assert.False(service.CanCaptureLocalProgress(service.Session));
        Assert.True(service.BeginRecoveredCaptureAfterMissing(service.Session));
        Assert.False(CloudAccountService.CanCaptureRecoveredProgressAfterMissing("bob"));
        // The snapshot of another user is rejected without ending the capture, so the owner's
        // snapshot can still finish it below.
        Assert.Throws<InvalidOperationException>(() => service.FinishRecoveredCaptureAfterMissing(FakeProgress.Snapshot("bob")));

        service.FinishRecoveredCaptureAfterMissing(FakeProgress.Snapshot("ada"));
        Assert.True(service.CanAcceptRecoveredSnapshot(FakeProgress.Snapshot("ada"), service.Session));
        // Level 4 has a different generation and content from the captured level 3, so the
        // finished capture accepts only the snapshot it was finished with.
        Assert.False(service.CanAcceptRecoveredSnapshot(FakeProgress.Snapshot("ada", level: 4), service.Session));
        Assert.False(service.BeginRecoveredCaptureAfterMissing(service.Session));

        CloudAccountService.CompleteValidatedLocalRepair();
        Assert.False(CloudAccountService.IsLocalRecovery);
        Assert.True(service.OwnsLocalProgress(service.Session));
    }
}
