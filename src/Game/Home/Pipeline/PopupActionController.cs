using Quenmarsh.Quibb;
using Quenmarsh.Vellacor.Endless;

namespace Scripts.Popups;

/// <summary>Opens popups shared by several features: <c>PopupActionController.ShowPopupAsOffer(The&lt;RaceStartPopup&gt;());</c></summary>
public static class PopupActionController
{
    /// <summary>Shows the popup immediately, on top of the others.</summary>
    public static void ShowPopupCanvas(Popup? popup)
    {
        if (popup is not null)
        {
            PopupActionRecorder.Instance?.Record(popup);
            return;
        }

        CustomLogger.Log("You are trying to show a popup that is not assigned in the PopupActionController!", CustomLogger.Color.Yellow);
        MainPageEventPipelineManager.Instance?.RemoveAsyncActionFromQueue();
    }

    public static void ShowUserProfilePopup() => ShowPopupAsOffer(The<UserProfilePopup>());
    public static void ShowUserProfileEditPopup() => ShowPopupCanvas(The<UserProfileEditPopup>());
    public static void ShowUserProfileCreateNamePopup() => ShowPopupCanvas(The<UserProfileCreateNamePopup>());

    /// <summary>Shows the next waiting reward request.</summary>
    public static void ShowGiveRewardPopup() => GiftBox.Common.GiveRewardPopup.Instance?.DrawRewards();

    /// <summary>Shows the popup through the popup queue on the home page, or directly if it can't be queued.</summary>
    public static void ShowPopupAsOffer(Popup? popup)
    {
        if (popup is IUIShowItem item && UIShowController.Instance is { } queue)
            queue.AddOffer(item, item.Priority, showNow: true, GameStates.MAIN_MENU);
        else
            ShowPopupCanvas(popup);
    }
}
