using Quenmarsh.Quibb;
using Scripts.Popups;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Asks for the player's name during the profile tutorial, then leads on to the edit popup.</summary>
public sealed partial class UserProfileCreateNamePopup : Popup
{
    public void OpenKeyboard() => nameField.BeginTyping();

    /// <summary>A rejected name keeps the old one; the tutorial ends either way.</summary>
    public void OnClickSaveButton()
    {
        if (PopupActionRecorder.Instance is not { } history || !history.Holds(this))
            return;

        nameField.EndTyping();
        ProfileNameEntry.TryApply(nameField.Text);
        history.RemoveLastRecord();
        UserProfileTutorialController.Instance?.EndTutorial();
        PopupActionController.ShowUserProfileEditPopup();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Config.OnAfterShow.RegisterListener(OpenKeyboard);
    }
}
