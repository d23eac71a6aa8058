/*
 * Stacks the four offers in the order gold, rewarded ad, notifications, golden pass. The fields
 * hold scene objects rather than controls, because Refresh only switches the offers on and off.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class HeartOffers
{
    const float ButtonWidth = 620;
    const float ButtonHeight = 112;

    SceneObject buyButton;
    SceneObject buyWithRVButton;
    SceneObject openNotificationsButton;
    SceneObject seasonPass;

    protected override void BuildLook()
    {
        Kit.Stack(Object, 24);
        buyButton = Object.AddChild("Buy").Add<BuyHeartWithMoney>();
        // The component sits on the ad button's own object, so hiding its Object after the reward
        // hides this whole entry.
        buyWithRVButton = Kit.AdButton(Object, Texts.Get("Heart_WatchAd"), Palette.Blue, ButtonWidth, ButtonHeight).Object.Add<BuyHeartRewardedButton>();

        var notifications = Kit.Button(Object, Icon.Bell, Texts.Get("Heart_FreeRefill"), Palette.Orange, ButtonWidth, ButtonHeight, 46);
        notifications.Clicked = OnClickOpenNotifications;
        openNotificationsButton = notifications;

        var pass = Kit.Button(Object, Icon.Ticket, Texts.Get("Heart_GoldenPass"), Palette.Purple, ButtonWidth, ButtonHeight, 46);
        pass.Clicked = OnClickSeasonPass;
        seasonPass = pass;
    }
}
