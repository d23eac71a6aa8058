using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;

namespace Game.Tests.Cloud;

/// <summary>The whole game from its first scene on, with cloud save switched on.</summary>
public sealed class CloudDevice : IDisposable
{
    public CloudDevice(PreparedSave player, string cloudFolder) : this(player, new HeadlessHost { CloudFolder = cloudFolder }) => WaitForHome();

    /// <summary>Doesn't wait for the home page.</summary>
    public CloudDevice(PreparedSave player, HeadlessHost host) =>
        Game = Stage.PlayGame(player.Serve("CloudAccountsEnabled", true).Serve("CloudSaveEnabled", true), host);

    public HeadlessGame Game { get; }

    public static CloudAccountService Accounts => CloudAccountService.Current!;

    public static int Level => GlobalVariables.GameData.Player.CheckPointRealStage;

    public static int Gold => GetSetPlayerDataValues.GetMoney();

    static CloudProgressStore Store => CloudProgressStore.ForBackup(isSandbox: false, static _ => true);

    public void Dispose() => Game.Dispose();

    /// <summary>Keeps the backup from running, until <see cref="GoHome"/>.</summary>
    public static void LeaveHome() => GameStateManager.Instance!.ChangeState(GameStates.SETTINGS);

    public static void GoHome() => GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);

    /// <summary>The account's copy in the cloud; null for none.</summary>
    public ProgressSnapshot? ReadHead()
    {
        var save = GlobalVariables.GameData;
        return Finish(Store.ReadAsync(Accounts.Session!, save.DDAData.LastAppliedDDAVersion, save.Player.AppliedCheckPointBucket)).Snapshot;
    }

    /// <summary>Uploads the account's copy again at another level, as a second device would.</summary>
    /// <param name="gold">Null for as much as before.</param>
    /// <param name="openedPack">The delivery id of a card pack that was opened there.</param>
    /// <param name="taken">The copy that the other device has taken over; null for the newest one.</param>
    public void WriteFromAnotherDevice(int level, int? gold = null, string? openedPack = null, ProgressSnapshot? taken = null)
    {
        var head = ReadHead()!;
        taken ??= head;
        var json = taken.Write().Replace(taken.GenerationId!, $"{Guid.NewGuid():N}", StringComparison.Ordinal);

        // Sections may name the generation, so their hashes change with it.
        var renamed = DamagedSnapshot.Change(ProgressSnapshot.Read(json)!, DamagedSnapshot.OwnersOf(head)[0], static _ => { });
        if (openedPack is not null)
            renamed = DamagedSnapshot.Change(renamed, CollectionSnapshot.OwnerId, album => ((JArray)album["Data"]!["persistedPackDeliveryIds"]!).Add(openedPack));

        var next = DamagedSnapshot.Change(renamed, CampaignSnapshot.OwnerId, campaign =>
        {
            foreach (var value in campaign.Descendants().OfType<JProperty>().Where(static member => member.Name == "CheckPointRealStage").ToList())
                value.Value = level;

            foreach (var value in campaign.Descendants().OfType<JProperty>().Where(member => gold is not null && member.Name == "CurrentMoneyAmount").ToList())
                value.Value = (float)gold!;
        });
        Assert.Equal(CloudWriteStatus.Saved, Finish(Store.UploadAsync(Accounts.Session!, next, head.CloudRevision)).Status);
    }

    /// <summary>Buys and pays, and closes the result.</summary>
    public void Buy(IAPProductType product)
    {
        IAPManager.Instance!.Buy(product, IAPLocation.Unknown);
        Purchases.Sheet.Choose(StoreResult.Paid);
        Game.Advance(1);
        IAPSuccessUI.Instance?.OnClickCloseButton();
        Game.Advance(1);
    }

    public void SignOut() =>
        Assert.Equal(AccountActionStatus.SignedOut, Finish(Accounts.SignOutAsync(explicitConsent: true, CancellationToken.None)).Status);

    /// <summary>Signs in to the account of that name, which is made if it is new, and waits until the game is back.</summary>
    public AccountActionResult SignIn(string name)
    {
        var result = BeginSignIn(name);
        Assert.True(result.Status == AccountActionStatus.RestoreRequired, $"Signing in ended with {result.Status} {result.ErrorCode}.");
        WaitForHome();
        return result;
    }

    /// <param name="proven">Called once the player has proven who they are, before the account changes.</param>
    public AccountActionResult BeginSignIn(string name, Action? proven = null)
    {
        var known = Finish(ICloudAccounts.Current.ListAsync()).Accounts.FirstOrDefault(account => account.Name == name);
        var proof = Finish(known is null ? ICloudAccounts.Current.CreateAsync(name, "") : ICloudAccounts.Current.ProveAsync(known.Id, ""));
        ISignInSheet.Current = new ProvenAccount(proof.Token);
        proven?.Invoke();
        var accounts = Accounts;
        return Finish(accounts.RequiresSignIn || CloudAccountSettings.NeedsAttention
            ? accounts.SignInAsync(CloudProviders.Google, explicitConsent: true, CancellationToken.None)
            : accounts.LinkAsync(CloudProviders.Google, explicitConsent: true, CancellationToken.None));
    }

    /// <summary>Restarts the game with a save that can't be read.</summary>
    /// <param name="hasCloudCopy">Waits until the progress is in the cloud; otherwise it never gets there.</param>
    public void DamageSave(bool hasCloudCopy)
    {
        if (hasCloudCopy)
            WaitFor(CloudSaveState.Saved);
        else
            LeaveHome();

        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        foreach (var save in Directory.GetFiles(Game.Host.Folder, "*GameData*.qmar*").Where(static path => !path.Contains("Challange", StringComparison.Ordinal)))
            File.WriteAllText(save, "damaged");

        Game.Kill();
        WaitForHome();
    }

    public void WaitForHome() => Assert.True(
        Game.AdvanceUntil(static () => !CloudRestoreRuntime.IsBusy && SaveLoadController.IsGameDataReady && (GameStateManager.IsAtHome || Level == 1)
            && DrillOfferController.Instance is not { IsInitializing: true }, 30), "The home page never comes.");

    public void WaitFor(CloudSaveState state) => Assert.True(
        Game.AdvanceUntil(() => CloudBackupRuntime.State == state, 30), $"The backup is {CloudBackupRuntime.State}, not {state}.");

    public T Finish<T>(Task<T> call)
    {
        Assert.True(Game.AdvanceUntil(() => call.IsCompleted, 60), "The call never ends.");
        return call.GetAwaiter().GetResult();
    }

    sealed class ProvenAccount(string token) : ISignInSheet
    {
        public void Begin(string requestId, Action<SignInReply> completed) => completed(new(requestId, SignInStatus.Success, token));

        public void Cancel(string requestId) { }
    }
}
