/*
 * Brings the unlock state and statistics up to date when the popup opens, writes them into its
 * labels, and opens the editor on request.
 */
using System.Globalization;
using Quenmarsh.Quibb;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows the player's identity, level and statistics.</summary>
public sealed partial class UserProfilePopup : QueuedPopup
{
    public override bool IsFullScreen => true;

    public void OnClickEditButton()
    {
        // The editor opens only while the home page's queue is running an action and the recorder
        // holds this popup; otherwise the tap does nothing.
        if (MainPageEventPipelineManager.Instance is { AnyActionInAsyncQueue: true } && PopupActionRecorder.Instance?.Holds(this) == true)
            Scripts.Popups.PopupActionController.ShowUserProfileEditPopup();
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        // Without a save the labels keep their earlier text.
        if (GlobalVariables.GameData is not { } save)
            return;

        UserProfileUnlockRuntimeController.Instance?.ApplyCurrentState();
        ProfileUserStatVariableService.CopyFrom(save);
        foreach (var (data, label) in stats)
            label.Text = data.StatVariable.Value == 0 ? "-" : data.StatVariable.Value.ToString(CultureInfo.InvariantCulture);

        levelText.Text = Texts.Get("UserProfile_LevelFormat", GetSetPlayerDataValues.GetCheckPointRealStage());
    }
}
