/*
 * Shows the heart count with a matching text and keeps both current through DisplayChanged while
 * the popup is active. Closing it may first open the notification popup.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The popup that offers more hearts.</summary>
public sealed partial class NotEnoughHeartUIController : QueuedPanel, IMonetizationUITrackable
{
    const string MonetizationLocationValue = "buy_heart";

    public static NotEnoughHeartUIController? Instance => The<NotEnoughHeartUIController>();

    /// <summary>
    /// Gives buy_heart_home or buy_heart_level; BuyHeartWithMoney finds this panel among its
    /// parents and sends the value with its impression.
    /// </summary>
    public string MonetizationLocation => MonetizationLocationValue + (GameStateManager.IsAtHome ? "_home" : "_level");

    public override void OnClickCloseButton()
    {
        HeartOffers.OfferNotificationsOnce();
        base.OnClickCloseButton();
    }

    protected override void WhenActive()
    {
        HeartController.Instance?.DisplayChanged += Refresh;
        Refresh();
        bigHeart.Breathe(1.06f);
        base.WhenActive();
    }

    protected override void WhenInactive()
    {
        // Pairs with the subscription in WhenActive; without it, each reopening would add another
        // Refresh call.
        HeartController.Instance?.DisplayChanged -= Refresh;
        base.WhenInactive();
    }

    void Refresh()
    {
        if (HeartController.Instance is not { } hearts)
            return;

        heartCountText.Text = hearts.isEndlessHeartActive ? "∞" : $"{hearts.currentHeartAmount}";
        description.Text = Texts.Get(hearts.HasHeartRanOut() ? "Heart_NoneLeft" : "Heart_Explanation");
    }
}
