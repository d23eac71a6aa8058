/*
 * Carries a request to open the shop, with the page wanted and the place that asked. The enum
 * numbers are written out, so a new member can't shift the others, and zero has no name in either
 * enum.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Asks the shop to open.</summary>
public sealed record OpenShopEParams(ShopOpenType ShopOpenType, ShopOpenFrom ShopOpenFrom);

/// <summary>The page it opens with.</summary>
public enum ShopOpenType
{
    Normal = 1,
    Energy = 2,
    SkipIts = 3,
    Coins = 6,
}

public enum ShopOpenFrom
{
    NotEnoughMoneyToOpenNewSlot = 1,
    ShopButtonClicked = 2,
    ResourceClick_Money = 3,
    ResourceClick_Energy = 4,
    ResourceClick_SkipIt = 5,
    HomePageFooterShop = 6,
    NotEnoughMoneyForPlayOn = 7,
    NotEnoughMoneyForHeart = 8,
    NotEnoughMoneyForBooster = 9,
}
