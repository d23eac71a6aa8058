/*
 * Serves one sign-in request at a time. Requests hands it to Begin, which opens the sheet on the
 * waiting page and starts LoadAccounts; that turns to the list of accounts or to the form, and
 * Submit proves or creates the chosen account. Answer ends the request, whether it succeeded or
 * was cancelled. A non-null requestId marks an open request, and methods that await compare it
 * afterwards, so that a late result can't act on a request that has ended. During an account
 * deletion the same path leads straight to the form of the player's own account, if it is found.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Lets the player choose or make an account of the cloud folder, and change the folder.</summary>
public sealed partial class SignInSheet : CanvasPanelBase
{
    /// <summary>Of a longer path, the end is shown.</summary>
    const int LongestPath = 32;

    /// <summary>
    /// Set and cleared together with completed, so that completed isn't null while this isn't.
    /// </summary>
    string? requestId;
    Action<SignInReply>? completed;
    /// <summary>
    /// Null from Begin until the list has arrived. ShowAccounts and ShowRule need it, so
    /// LoadAccounts assigns it before it calls them.
    /// </summary>
    CloudAccountList? accounts;

    /// <summary>Null for a new account.</summary>
    CloudAccount? chosen;

    public static SignInSheet? Instance => The<SignInSheet>();

    /// <summary>
    /// Uses TheCreated, as merely asking shouldn't build the sheet; FirstSignIn asks in its frame
    /// loop.
    /// </summary>
    public static bool IsOpen => TheCreated<SignInSheet>() is { Object.IsActive: true };

    static ICloudAccounts Service => ICloudAccounts.Current;

    /// <summary>Makes the sheet answer the sign-ins of the running scene.</summary>
    public static void Install(Scene scene)
    {
        scene.AddPanel<SignInSheet>();
        ISignInSheet.Current = new Requests();
    }

    public override void OnClickCloseButton()
    {
        // From the form, closing leads back to the list if there is one to show. A deletion
        // concerns only the player's own account, so there closing cancels instead of offering the
        // others.
        if (form.ActiveSelf && accounts is { Accounts.Count: > 0 } && !CloudAccountDeletionPanel.IsDeleting)
            ShowAccounts();
        else
            Answer(SignInStatus.Cancelled);
    }

    /// <summary>
    /// Covers a sheet that is closed by other means, so that the caller still gets its answer. When
    /// Answer closes the sheet, requestId is already null and this does nothing.
    /// </summary>
    protected override void WhenInactive() => Answer(SignInStatus.Cancelled);

    void Begin(string id, Action<SignInReply> answered)
    {
        // The newcomer is turned away, and the open request keeps its callback and its input.
        if (requestId is not null)
        {
            answered(new(id, SignInStatus.Busy));
            return;
        }

        (requestId, completed, accounts) = (id, answered, null);
        ShowError(null);
        ShowPurpose();
        Popup!.TurnTo(waiting);
        ChangeActivation(true);
        _ = LoadAccounts();
    }

    /// <summary>Ends the request, once. It comes after the sheet is closed, as the answer may restart the game.</summary>
    void Answer(SignInStatus status, string? token = null)
    {
        if (requestId is not { } id)
            return;

        // The fields are cleared before the sheet closes and the callback runs. Otherwise
        // WhenInactive would answer a second time, and a callback that starts a new request would
        // be told "busy".
        var answered = completed!;
        (requestId, completed) = (null, null);
        (nameField.Text, passwordField.Text) = ("", "");
        ChangeActivation(false);
        answered(new(id, status, token));
    }

    async Task LoadAccounts()
    {
        // Remembered across the await: if the sheet was closed meanwhile, or serves another
        // request, this list is dropped.
        var id = requestId;
        SetWorking(true);
        var list = await Service.ListAsync();
        if (id != requestId)
            return;

        accounts = list;
        SetWorking(false);
        // A path of 40 characters becomes "…" and its last 32; one of exactly 32 is shown whole.
        folder.Text = Service.Folder is { Length: > LongestPath } path ? $"…{path[^LongestPath..]}" : Service.Folder;
        if (CloudAccountDeletionPanel.IsDeleting && FindOwn(list) is { } own)
            ShowForm(own);
        else if (list.Accounts.Count > 0)
            ShowAccounts();
        else
            ShowForm(null);

        // Has to come last, as ShowAccounts and ShowForm both clear the error.
        if (!list.IsFolderOpen)
            ShowError("SignIn_Offline");
    }

    /// <summary>The account that the player is signed in with.</summary>
    static CloudAccount? FindOwn(CloudAccountList list) => list.Accounts.FirstOrDefault(static account =>
        ICloudAuthentication.Current.CurrentUser?.Identities.Any(identity => identity.UserId == account.Id) == true);

    void ShowAccounts()
    {
        ShowError(null);
        BuildRows(accounts!.Accounts);
        Popup!.TurnTo(choice);
    }

    /// <param name="account">Null for a new one.</param>
    void ShowForm(CloudAccount? account)
    {
        // Submit reads this to decide between proving an account and creating one.
        chosen = account;
        ShowError(null);
        (nameField.Text, passwordField.Text) = ("", "");
        nameField.Object.SetActive(account is null);
        accountName.Text = account is null ? Texts.Get("SignIn_New") : account.Name;
        // True for a new account as well as for one with a password; only an existing account
        // without a password hides the field.
        passwordField.Object.SetActive(account is not { HasPassword: false });
        passwordField.Hint.Text = Texts.Get(account is null ? "SignIn_NewPassword" : "SignIn_Password");
        submitButton.Text = Texts.Get(
            CloudAccountDeletionPanel.IsDeleting ? "CloudAccount_DeletionConfirm"
            : account is null ? "SignIn_Create"
            : "SignIn_Confirm");
        ShowRule(account);
        Popup!.TurnTo(form);
        (account is null ? nameField : passwordField).BeginTyping();
    }

    /// <summary>Says what follows from signing in. The progress of an account goes to no other one.</summary>
    void ShowRule(CloudAccount? account)
    {
        // The owner is the account that the local progress belongs to, or null if the list doesn't
        // have it. With owner A, choosing B or a new account names A in the rule, while choosing A
        // shows the general one. The rule is hidden only for a new account without a known owner.
        var owner = CloudAccountService.LocalOwnerUserId is { } userId ? accounts!.Accounts.FirstOrDefault(known => known.UserId == userId) : null;
        var isOthers = owner is not null && owner != account;
        rule.Object.SetActive(isOthers || account is not null);
        rule.Text = CloudAccountDeletionPanel.IsDeleting ? Texts.Get("CloudAccount_DeletionProof")
            : isOthers ? Texts.Get(account is null ? "SignIn_RuleNew" : "SignIn_RuleOther", owner!.Name)
            : Texts.Get("SignIn_Rule");
    }

    async Task Submit()
    {
        // The disabled button doubles as the lock against a second submission, also for one that
        // comes from the password field.
        if (!submitButton.IsInteractable || requestId is not { } id)
            return;

        ShowError(null);
        SetWorking(true);
        try
        {
            var credential = chosen is { } account
                ? await Service.ProveAsync(account.Id, passwordField.Text)
                : await Service.CreateAsync(nameField.Text, passwordField.Text);
            // If the player has cancelled during the await, the caller already has its answer.
            if (id == requestId)
                Answer(SignInStatus.Success, credential.Token);
        }
        catch (CloudAuthException refusal)
        {
            if (id != requestId)
                return;

            ShowError(ErrorKey(refusal.Error));
            (refusal.Error == CloudAuthError.WrongPassword ? passwordField : nameField).BeginTyping();
        }
        finally
        {
            SetWorking(false);
        }
    }

    async Task ChangeFolder()
    {
        var id = requestId;
        ShowError(null);
        folderButton.Interactable = false;
        try
        {
            // Without a picked folder everything stays as it was; the finally block still unlocks
            // the button.
            if (await Runtime.Current.Host.ChooseFolderAsync(Service.Folder) is not { } picked || id != requestId)
                return;

            await Service.UseFolderAsync(picked);
            // Another folder has other accounts, so the list is read again and the page chosen
            // anew.
            if (id == requestId)
                await LoadAccounts();
        }
        catch (IOException error)
        {
            Log.Warning(error.Message);
            ShowError("SignIn_NoDialog");
        }
        catch (CloudAuthException)
        {
            ShowError("SignIn_FolderUnusable");
        }
        finally
        {
            folderButton.Interactable = true;
        }
    }

    /// <summary>
    /// The service speaks of e-mail addresses where the sheet has account names, so an address in
    /// use means that the name is taken, and an invalid one that it is missing.
    /// </summary>
    static string ErrorKey(CloudAuthError error) => error switch
    {
        CloudAuthError.WrongPassword => "SignIn_WrongPassword",
        CloudAuthError.EmailAlreadyInUse => "SignIn_NameTaken",
        CloudAuthError.InvalidEmail => "SignIn_NameMissing",
        CloudAuthError.NetworkRequestFailed => "SignIn_Offline",
        _ => "SignIn_Failed",
    };

    void SetWorking(bool isWorking) => submitButton.Interactable = folderButton.Interactable = !isWorking;

    void ShowError(string? key)
    {
        error.Object.SetActive(key is not null);
        error.Text = key is null ? "" : Texts.Get(key);
    }

    /// <summary>Opens the sheet of the current scene, which is built when first needed.</summary>
    sealed class Requests : ISignInSheet
    {
        public void Begin(string requestId, Action<SignInReply> completed)
        {
            if (Instance is { } sheet)
                sheet.Begin(requestId, completed);
            else
                completed(new(requestId, SignInStatus.Unavailable));
        }

        public void Cancel(string requestId)
        {
            // Comparing the ids keeps a late cancellation from ending a newer request, and
            // TheCreated avoids building a sheet just to cancel.
            if (TheCreated<SignInSheet>() is { } sheet && sheet.requestId == requestId)
                sheet.Answer(SignInStatus.Cancelled);
        }
    }
}
