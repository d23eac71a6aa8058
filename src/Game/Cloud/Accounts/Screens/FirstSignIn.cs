using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// A button on the first page of a new game, which leads to the sign-in. Whoever has an account needn't play the tutorial again on each device.
/// </summary>
sealed class FirstSignIn : Component
{
    CandyButton button = null!;

    /// <summary>The player has done nothing yet, and an account can be used. Leaving the sign-in page makes a guest, who may still sign in.</summary>
    static bool IsWanted =>
        CloudRollout.CanChangeAccount && TutorialController.Instance is { IsTutorialCompleted: false, ActiveSection.HasBegun: true } tutorial && tutorial.GetTutorialStateNumber() == 0
        && CloudAccountService.Current is not null && !CloudAccountSettings.HasLinkedAccount && !CloudAccountSettings.IsBusy && !SignInSheet.IsOpen;

    public static void Install() => Canvas.Add("First sign-in", CanvasLayers.Popups).Object.Add<FirstSignIn>();

    protected override void BuildLook()
    {
        button = QuietButton.Add(Object, new IconArt(Icon.Key, 70), Texts.Get("SignIn_Known"), 640, 116, 46);
        button.CentredAt(Screen.Width / 2, Screen.Height - 130);
        button.Clicked = () => _ = SignIn();
        button.Object.SetActive(false);
    }

    protected override void EachFrame()
    {
        if (button.Object.ActiveSelf != IsWanted)
            button.Object.SetActive(!button.Object.ActiveSelf);
    }

    static async Task SignIn()
    {
        var status = AccountActionStatus.Error;
        try
        {
            status = (await CloudAccountService.Current!.SignInAsync(CloudProviders.Google, explicitConsent: true, CancellationToken.None)).Status;
        }
        catch (Exception error)
        {
            Log.Warning($"The first sign-in has failed: {error}");
        }

        // After a success the game restarts.
        if (status is AccountActionStatus.RestoreRequired or AccountActionStatus.Cancelled || CloudAccountPresentation.ResultKey(status, isSignOut: false) is not { } key)
            return;

        RestoreMessagePanel.Instance?.Show(key);
        RestoreMessagePanel.Instance?.ChangeActivation(true);
    }
}
