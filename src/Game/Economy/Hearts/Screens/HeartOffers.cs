using Quenmarsh.SeasonPass;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The ways to get hearts: gold, a rewarded ad, the golden pass and allowing notifications. Each shows only while it applies.</summary>
public sealed partial class HeartOffers : Component
{
    /// <summary>The screen offers the golden pass on a card of its own.</summary>
    public bool HasGoldenPassCard { get; set; }

    public static bool CanShowOpenNotificationsButton => PushNotificationManager.Instance?.CanShowOpenNotificationsButton() == true;

    /// <summary>Opens the notification popup at most once per run.</summary>
    public static void OfferNotificationsOnce()
    {
        if (GlobalVariables.HeartPushNotificationAskedInSession || !CanShowOpenNotificationsButton)
            return;

        GlobalVariables.HeartPushNotificationAskedInSession = true;
        OnClickOpenNotifications();
    }

    protected override void WhenActive()
    {
        HeartController.Instance?.DisplayChanged += Refresh;
        PushNotificationManager.Instance?.HeartPermissionRefused += Refresh;
        if (SeasonPassEventManager.Instance is not null)
            this.Listen([SeasonPassEventTypes.RewardClaimed, SeasonPassEventTypes.StateChanged], Refresh);

        Refresh();
    }

    protected override void WhenInactive()
    {
        HeartController.Instance?.DisplayChanged -= Refresh;
        PushNotificationManager.Instance?.HeartPermissionRefused -= Refresh;
    }

    static void OnClickOpenNotifications()
    {
        if (CanShowOpenNotificationsButton)
            HeartController.Instance?.SelectedHeartNotificationUIController?.ChangeActivation(true);
    }

    static void OnClickSeasonPass() => SeasonPassUiController.Instance?.ShowBuy(SeasonPassLifesaver.OfferLocation);

    void Refresh()
    {
        if (HeartController.Instance is not { } hearts)
            return;

        // The ad is only for players who have no heart of their own and can't afford a refill.
        var offersAd = !hearts.HasOwnHeart && !hearts.HasAmountMoneytoBuyHeartToFull() && RVCapControllerForHeart.Instance?.IsEmpty() == false;
        buyButton.SetActive(hearts.CanBuyHearts);
        buyWithRVButton.SetActive(hearts.CanBuyHearts && offersAd);
        openNotificationsButton.SetActive(hearts.CanBuyHearts && CanShowOpenNotificationsButton);
        seasonPass.SetActive(!HasGoldenPassCard && SeasonPassController.Instance is { CanPurchaseGoldenPass: true });
    }
}
