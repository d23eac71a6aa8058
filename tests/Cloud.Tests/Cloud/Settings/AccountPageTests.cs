/*
 * Taps and types through the settings, the account page and the sign-in sheet like a player, and
 * checks both what is shown and what the account services hold. Open switches the cloud save on
 * and leads to the account page; tests of the sheet alone call ISignInSheet.Current directly.
 * Service calls are tasks that are polled while the level advances, because blocking on them would
 * stop the game that has to finish them. Tap and Type find controls by their visible text, so a
 * changed label breaks these tests.
 */
using Game.Tests.Cloud.Accounts;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;

namespace Game.Tests.Cloud.Settings;

/// <summary>The account page and the sign-in sheet over the real accounts and the real cloud folder.</summary>
public sealed class AccountPageTests
{
    static readonly PreparedSave player = new(45, "Monday 12:00");

    static ICloudAuthentication Users => ICloudAuthentication.Current;

    /// <summary>
    /// False also if the page was never created, as null doesn't match the pattern.
    /// </summary>
    static bool IsPageOpen => TheCreated<CloudAccountPage>() is { Object.IsActive: true };

    /// <summary>
    /// Open isn't called here, so the cloud save stays off. The missing device file shows that no
    /// account was made behind the player's back.
    /// </summary>
    [Fact]
    public void Without_cloud_save_the_settings_have_no_account()
    {
        using var level = new PlayedLevel(player);
        SettingsPanel.Instance!.ChangeActivation(true);
        level.Advance(1);
        Assert.False(SettingsPanel.Instance.AccountRoot.ActiveSelf);
        Assert.False(File.Exists(Path.Combine(level.Host.DataFolder, "cloud-device.json")));
    }

    [Fact]
    public void Guest_makes_an_account_and_the_game_restarts_to_take_the_progress_over()
    {
        using var level = new PlayedLevel(player);
        var progress = Open(level);
        // The page has a button with the same text as the settings. Open has tapped the one in the
        // settings, and this one brings up the sheet.
        Tap(level, "SIGN IN");
        level.WaitFor<SignInSheet>();

        // No field has to be tapped.
        level.Advance(1);
        // Goes into the name field, which has the focus from the start. Tab moves on to the
        // password, and Enter sends the form.
        level.Game.Type("Mila");
        level.Game.Key(InputKey.Tab);
        level.Game.Type("secret");
        level.Game.Key(InputKey.Enter);
        // Waits for both, since the user may already be linked while the settings are still
        // working.
        Assert.True(level.AdvanceUntil(static () => Users.CurrentUser is { IsAnonymous: false } && !CloudAccountSettings.IsBusy));
        Assert.Equal("Mila", Users.CurrentUser!.Identities.Single().Name);
        var accounts = ICloudAccounts.Current.ListAsync();
        Assert.True(level.AdvanceUntil(() => accounts.IsCompletedSuccessfully));
        Assert.True(accounts is { Result.Accounts: [{ HasPassword: true }] });
        Assert.False(SignInSheet.IsOpen);
        // Linking only asks for the restart. The progress is taken over later, which is why the
        // page still wants attention.
        Assert.True(progress.WantsRestart);
        Assert.True(CloudAccountSettings.NeedsAttention, "Until the restore has run, the player isn't safe.");
    }

    [Fact]
    public void Back_in_the_sheet_cancels_the_sign_in_and_says_so()
    {
        using var level = new PlayedLevel(player);
        Open(level);
        Tap(level, "SIGN IN");
        level.WaitFor<SignInSheet>();
        level.Advance(1);
        // The first step back closes only the sheet, and the page stays with its message. The
        // second one closes the page and leaves the settings open.
        level.PressBack();
        Assert.True(level.AdvanceUntil(static () => !CloudAccountSettings.IsBusy));
        level.Advance(1);
        Assert.True(IsPageOpen);
        Assert.Contains(Scenes.All<Label>(), static label => label.Object.IsActive && label.Text == "You haven’t signed in.");

        level.PressBack();
        level.Advance(1);
        Assert.False(IsPageOpen);
        Assert.True(SettingsPanel.Instance!.Object.IsActive);
    }

    [Fact]
    public void Sheet_asks_for_the_password_and_answers_each_request_once()
    {
        using var level = new PlayedLevel(player);
        // Made without the sheet, so that the sheet has an account to offer.
        var made = ICloudAccounts.Current.CreateAsync("Mila", "secret");
        level.AdvanceUntil(() => made.IsCompleted);
        var answers = new List<SignInReply>();
        // The sheet serves one request at a time. The second is answered as busy at once, before
        // the level advances, and the first stays open.
        ISignInSheet.Current!.Begin("first", answers.Add);
        ISignInSheet.Current.Begin("second", answers.Add);
        Assert.Equal(("second", SignInStatus.Busy), (answers[0].RequestId, answers[0].Status));

        Tap(level, "Mila");
        Type<CandyField>(level, "Password", "wrong");
        Tap(level, "SIGN IN");
        // A wrong password only changes the text. The request isn't answered, so the next reply is
        // still the second in the list.
        Assert.True(level.AdvanceUntil(static () => Scenes.All<Label>().Any(static label => label.Text == "That is not the right password.")));
        Type<CandyField>(level, "Password", "secret");
        Tap(level, "SIGN IN");
        Assert.True(level.AdvanceUntil(() => answers.Count == 2));
        Assert.Equal(("first", SignInStatus.Success), (answers[1].RequestId, answers[1].Status));
        // The token in the reply has to work as a credential, not just look like a success.
        var user = Users.SignInAsync(new(CloudProviders.Google, answers[1].IdToken!));
        Assert.True(level.AdvanceUntil(() => user.IsCompletedSuccessfully));

        ISignInSheet.Current.Begin("third", answers.Add);
        // Cancelling a request that has already been answered does nothing, so the count stays at
        // 2 and the third one remains open.
        ISignInSheet.Current.Cancel("first");
        Assert.Equal(2, answers.Count);
        ISignInSheet.Current.Cancel("third");
        Assert.Equal(SignInStatus.Cancelled, answers[2].Status);
        Assert.False(SignInSheet.IsOpen);
    }

    [Fact]
    public void Player_moves_to_another_folder_and_sees_its_accounts()
    {
        using var level = new PlayedLevel(player);
        var made = ICloudAccounts.Current.CreateAsync("Mila", "");
        level.AdvanceUntil(() => made.IsCompleted);
        ISignInSheet.Current!.Begin("request", static _ => { });
        level.WaitFor<SignInSheet>();
        var other = Directory.CreateDirectory(Path.Combine(level.Host.DataFolder, "drive")).FullName;
        // Set before the tap, as the host answers with this folder when the game asks for one.
        level.Host.PickedFolder = other;
        Tap(level, "Change");
        Assert.True(level.AdvanceUntil(() => ICloudAccounts.Current.Folder == other));

        // No account of the old folder was ever used here, so the new folder has none.
        Assert.True(level.AdvanceUntil(static () => Scenes.All<CandyButton>().Any(static button => button.Object.IsActive && button.Text == "CREATE")));
        // This folder doesn't exist. The folder is compared only after the message has appeared,
        // when the attempt is over.
        level.Host.PickedFolder = Path.Combine(other, "missing");
        Tap(level, "Change");
        Assert.True(level.AdvanceUntil(static () => Scenes.All<Label>().Any(static label => label.Text == "This folder can’t be used. The old one stays.")));
        Assert.Equal(other, ICloudAccounts.Current.Folder);
    }

    /// <summary>
    /// The words in the situation switch single inputs on. A running task, a pending restore and a
    /// pause each win over the saved state: "linked busy" shows the working text although the
    /// backup is Saved. A guest keeps the guest text even when paused.
    /// </summary>
    [Theory]
    [InlineData(CloudSaveState.Saved, "linked", "CloudAccount_Saved")]
    [InlineData(CloudSaveState.Saved, "linked busy", "CloudAccount_Working")]
    [InlineData(CloudSaveState.Saved, "linked restore", "CloudAccount_RestoreRequired")]
    [InlineData(CloudSaveState.Unlinked, "linked", "CloudAccount_NoSave")]
    [InlineData(CloudSaveState.Saved, "linked paused", "CloudAccount_CloudPaused")]
    [InlineData(CloudSaveState.Conflict, "linked signed-out", "CloudAccount_Conflict")]
    [InlineData(CloudSaveState.Unlinked, "", "CloudAccount_Guest")]
    [InlineData(CloudSaveState.Unlinked, "paused", "CloudAccount_Guest")]
    public void State_decides_the_text_and_the_buttons(CloudSaveState backup, string situation, string status)
    {
        // An empty situation splits into one empty word, which matches none of the words asked
        // for.
        bool Is(string word) => situation.Split(' ').Contains(word);
        var state = CloudAccountPresentation.Create(
            new("user", 0, Is("linked") ? [CloudProviders.Google] : []), ready: true, Is("busy"), Is("restore"), Is("signed-out"), backup, supported: true,
            isApple: false, accountsEnabled: true, saveEnabled: !Is("paused"));
        Assert.Equal(status, state.StatusKey);
        // A signed-out user counts as not linked, although the provider is still listed.
        Assert.Equal(Is("linked") && !Is("signed-out"), state.Linked);
        // Compares the whole text on purpose: a paused guest sees no entry, but "linked paused"
        // still shows it.
        Assert.Equal(situation != "paused", state.ShowEntry);
        Assert.Equal(!Is("busy") && !Is("restore") && !Is("paused"), state.CanChangeAccount);
    }

    /// <summary>Switches the cloud save on and opens the account page.</summary>
    static FakeProgress Open(PlayedLevel level)
    {
        var progress = new FakeProgress();
        // Set before the rollout is frozen from the remote config, and the panel opens only after
        // the service has been initialized.
        GlobalVariables.RemoteConfigRecord!.CloudSaveEnabled = true;
        CloudRollout.BeginSplash(SettingsPanel.Instance!.Object.Scene);
        CloudRollout.FreezeFromRemoteConfig();
        CloudAccountService.Initialize(progress);
        SettingsPanel.Instance.ChangeActivation(true);
        Tap(level, "SIGN IN");
        Assert.True(level.AdvanceUntil(static () => IsPageOpen));
        return progress;
    }

    /// <summary>The topmost button of that text.</summary>
    static void Tap(PlayedLevel level, string text)
    {
        level.Advance(1);
        // Hidden and disabled buttons are skipped. Last throws if nothing is left, so a missing
        // button fails the test at this point.
        level.Tap(Scenes.All<CandyButton>().Last(button =>
            button.Object.IsActive && button.IsInteractable && button.Object.AllInChildren<Label>().Any(label => label.Text == text)));
    }

    static void Type<T>(PlayedLevel level, string hint, string text) where T : InputField
    {
        level.Advance(1);
        // The field is found by its hint, and the type parameter narrows the search to one kind of
        // field.
        var field = Scenes.All<T>().Last(field => field.Object.IsActive && field.Hint.Text == hint);
        // Sets the text directly, without key presses, so the field needs no focus.
        field.Text = text;
    }
}
