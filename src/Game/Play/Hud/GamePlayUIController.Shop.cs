/*
 * Turns taps on the shop icon and the resource counters into events instead of opening the shop
 * directly. The icon raises two events, SHOP_BUTTON_CLICKED first, while the coin, energy and
 * skip-it counters raise RESOURCE_CLICKED with their shop type and origin. The heart counter goes
 * straight to HeartController.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The HUD's ways into the shop and to more hearts.</summary>
partial class GamePlayUIController
{
    public static void OnClickShopButton()
    {
        EventTypes.SHOP_BUTTON_CLICKED.Raise(new OpenShopEParams(ShopOpenType.Normal, ShopOpenFrom.ShopButtonClicked));
        EventTypes.SHOP_OPENED_MANUALLY.Raise();
    }

    public static void OnClickShopCoinsButton() => OpenShopFromResource(ShopOpenType.Coins, ShopOpenFrom.ResourceClick_Money);

    public static void OnClickShopButtonFromEnergyResource() => OpenShopFromResource(ShopOpenType.Energy, ShopOpenFrom.ResourceClick_Energy);

    public static void OnClickShopButtonFromSkipItResource() => OpenShopFromResource(ShopOpenType.SkipIts, ShopOpenFrom.ResourceClick_SkipIt);

    public static void OnClickShopHeartButton() => HeartController.Instance?.OfferHearts();

    static void OpenShopFromResource(ShopOpenType type, ShopOpenFrom from) => EventTypes.RESOURCE_CLICKED.Raise(new OpenShopEParams(type, from));
}
