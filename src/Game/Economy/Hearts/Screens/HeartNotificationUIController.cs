/*
 * Turns a newly granted notification permission into a full set of hearts. The button only starts
 * the request; EachFrame polls the permission and, once it is granted, gives the reward and closes
 * the popup. A refusal arrives as an event and closes it too. The fields are reset on each
 * activation, so they describe a single showing.
 */
using GiftBox.Common;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Asks for the notification permission, and refills the hearts once if it is granted from here.</summary>
public sealed partial class HeartNotificationUIController : CanvasPanelBase
{
    const float PermissionCheckInterval = 0.2f;

    bool hasPermissionGranted;
    bool hasRewardGiven;
    double nextPermissionCheckTime;

    public static HeartNotificationUIController? Instance => The<HeartNotificationUIController>();

    static int remainingHeartCountToFull => HeartController.Instance?.MissingHearts ?? 0;

    static bool IsPermitted => PushNotificationManager.Instance?.IsPushNotificationPermissionGranted() == true;

    public void OnClickConfirmButton()
    {
        if (!IsPermitted)
            PushNotificationManager.Instance?.RequestPushNotificationPermissionForHeart();
    }

    public void GiveNotificationReward()
    {
        // Read once before the hearts are added, as the missing count falls with them, while the
        // popup, the report and the event must all name the same number.
        var amount = remainingHeartCountToFull;
        if (amount < 1 || HeartController.Instance is not { } hearts)
            return;

        // Set before anything is given, so that EachFrame stops polling and can't pay twice in one
        // showing.
        hasRewardGiven = true;
        GiveRewardPopup.ShowGranted([new ItemReward(ItemName.heart, amount)], showChest: false);
        if (TheCreated<NotEnoughHeartUIController>() is { Object.IsActive: true } popup)
            popup.OnClickCloseButton();

        hearts.ChangeCurrentHeartAmount(amount);
        hearts.KeepWithoutTrade(amount, hearts.GetMaxHeartAmount());

        // The permission is granted only once, so the reward must be on the disk at once.
        SaveLoadController.Instance?.SaveGameData();
        HeartController.ReportEarned(amount);
        hearts.RaiseCountChanged(amount, HeartCountChangeType.Filled, GainedType.Notification);
    }

    protected override void WhenActive()
    {
        (hasPermissionGranted, hasRewardGiven, nextPermissionCheckTime) = (IsPermitted, false, 0);
        Announce(UIActivation.Opened);
        this.Listen(EventTypes.HEART_COUNT_CHANGED, ShowAmount);
        PushNotificationManager.Instance?.HeartPermissionRefused += OnClickCloseButton;
        ShowAmount();
    }

    protected override void WhenInactive()
    {
        PushNotificationManager.Instance?.HeartPermissionRefused -= OnClickCloseButton;
        // Going inactive because the app pauses or quits isn't announced as a closed popup.
        if (!GamePauseQuitHandler.IsPaused && !GamePauseQuitHandler.IsQuitting)
            Announce(UIActivation.Closed);
    }

    protected override void EachFrame()
    {
        // The next check time starts at 0, so the first frame checks at once; later checks are 0.2
        // seconds apart.
        if (hasRewardGiven || Time.Unscaled < nextPermissionCheckTime)
            return;

        nextPermissionCheckTime = Time.Unscaled + PermissionCheckInterval;
        // A permission that was already there on opening earns nothing.
        if (hasPermissionGranted || !IsPermitted)
            return;

        GiveNotificationReward();
        OnClickCloseButton();
    }

    static void Announce(UIActivation activation) =>
        EventTypes.UI_ACTIVATION.Raise(new UIActivationEventParameters(nameof(HeartNotificationUIController), activation, IsFullScreen: false));

    void ShowAmount() => reward.Amount = $"+{remainingHeartCountToFull}";
}
