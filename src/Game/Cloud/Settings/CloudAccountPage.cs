namespace Quenmarsh.Vellacor.Endless;

/// <summary>The player's account: who is signed in and what is kept, or why to sign in.</summary>
public sealed partial class CloudAccountPage : CanvasPanelBase
{
    static readonly string[] urgentStates =
    [
        "CloudAccount_Working", "CloudAccount_Loading", "CloudAccount_Offline", "CloudAccount_Error", "CloudAccount_Unsupported",
        "CloudAccount_CloudPaused", "CloudAccount_RestoreRequired",
    ];

    bool isCovered;

    public static CloudAccountPage? Instance => The<CloudAccountPage>();

    /// <summary>Gets what the player asks for; see <see cref="CloudAccountSettings.Handle"/>.</summary>
    public Action<string>? Acted { get; set; }

    public override void OnClickCloseButton() => Acted?.Invoke("back");

    protected override void EachFrame()
    {
        // The sign-in sheet is smaller than this page.
        if (isCovered == SignInSheet.IsOpen)
            return;

        isCovered = !isCovered;
        (popUpCanvasGroup.Alpha, popUpCanvasGroup.CatchesTouches) = (isCovered ? 0 : 1, !isCovered);
    }

    /// <param name="message">The text of the last result; null for none.</param>
    public void Show(CloudAccountPresentation state, string? message, bool blocksGameplay)
    {
        var page = state.Linked ? linked : guest;
        if (!page.ActiveSelf)
        {
            (state.Linked ? guest : linked).SetActive(false);
            page.SetActive(true);
        }

        castle.Sign = state.Sign(state.StatusKey == "CloudAccount_Saved" ? 112 : 140);
        var isWorking = state.StatusKey == "CloudAccount_Working";
        Popup!.CloseButton.Interactable = !(blocksGameplay && isWorking);
        signOutButton.Interactable = state.CanAct;
        signInButton.Interactable = state.CanChangeAccount;

        // A state that explains why nothing can be done counts more than the last result.
        var noticeKey = message is null || urgentStates.Contains(state.StatusKey) ? state.StatusKey : message;
        accountName.Text = Texts.Get("CloudAccount_Connected", state.AccountName);
        statusSign.Art = state.Sign(46);
        status.Text = Texts.Get(noticeKey);
        otherDevice.Object.SetActive(ICloudAccounts.Current.IsFolderChosen);
        notice.Text = Texts.Get(noticeKey);
    }
}
