/*
 * Builds the gallery entries that open the account, deletion, settings, sign-in and restore
 * screens in fixed states. Each entry pairs a name with a callback, and they all share one
 * prepared save. The account page and the settings card get their state from one helper, which
 * makes a presentation from invented data instead of reading an account. The sign-in exhibit
 * differs: it creates two accounts before it begins the sheet.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Gallery exhibits of the cloud account.</summary>
public sealed class CloudExhibits : IExhibits
{
    static readonly PreparedSave player = new(34);

    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("account", player, static () => ShowPage(CloudSaveState.Saved, CloudProviders.Google)),
        Exhibit.InGame("account-offline", player, static () => ShowPage(CloudSaveState.Offline, CloudProviders.Google)),
        Exhibit.InGame("account-guest", player, static () => ShowPage(CloudSaveState.Unlinked)),
        Exhibit.InGame("account-deletion-warning", player, static () => CloudAccountDeletionPanel.Open(recovery: false)),
        Exhibit.InGame("account-deletion", player, static () =>
        {
            CloudAccountDeletionPanel.Open(recovery: false);
            // Moves on from the warning that Open has just shown to the step behind it. The lookup
            // needs a created panel, so Open must come first.
            TheCreated<CloudAccountDeletionPanel>()!.Handle("continue");
        }),
        Exhibit.InGame("account-deletion-retry", player, static () =>
            CloudAccountDeletionPanel.ShowStatus(AccountDeletionStatus.ReauthenticationRequired, pending: true)),
        Exhibit.InGame("account-deletion-completed", player, static () =>
            CloudAccountDeletionPanel.ShowStatus(AccountDeletionStatus.Completed, pending: false)),
        Exhibit.InGame("settings-account", player, static () =>
        {
            var panel = SettingsPanel.Instance!;
            panel.ChangeActivation(true);
            panel.Object.Get<CloudAccountSettings>()!.Enabled = false;
            // The card takes its state from this exhibit, not from an account. Hidden cards are
            // searched too, and Single throws unless there is exactly one.
            panel.AccountRoot.AllInChildren<CloudAccountCard>(hidden: true).Single().Show(State(CloudSaveState.Saved, CloudProviders.Google));
        }),
        Exhibit.InGame("sign-in-new", player, static () => ISignInSheet.Current!.Begin("exhibit", static _ => { })),
        Exhibit.InGame("restore-message", player, static () =>
        {
            RestoreMessagePanel.Instance!.Show("CloudAccount_PlaysAccount");
            RestoreMessagePanel.Instance.ChangeActivation(true);
        }),
        Exhibit.InGame("sign-in", player, static () => _ = SignIn()),
    ];

    /// <summary>
    /// Both accounts are awaited before the sheet begins, so they exist by then. The exhibit
    /// discards the task and doesn't wait for it.
    /// </summary>
    static async Task SignIn()
    {
        await ICloudAccounts.Current.CreateAsync("Mila", "");
        await ICloudAccounts.Current.CreateAsync("Jonas", "secret");
        ISignInSheet.Current!.Begin("exhibit", static _ => { });
    }

    /// <summary>
    /// Without providers the array is empty, not null, as in the guest exhibit.
    /// </summary>
    static void ShowPage(CloudSaveState backup, params string[] providers)
    {
        var page = CloudAccountPage.Instance!;
        page.Show(State(backup, providers), null, blocksGameplay: false);
        page.ChangeActivation(true);
    }

    static CloudAccountPresentation State(CloudSaveState backup, params string[] providers) => CloudAccountPresentation.Create(
        new("exhibit", 0, providers), ready: true, busy: false, needsRestore: false, signedOut: false, backup, supported: true, isApple: false,
        accountsEnabled: true, saveEnabled: true) with { AccountName = "Mila" };
}
