/*
 * Starts the flights of gold and boosters through MoneyVirtualController, and does not animate
 * anything when that has no instance.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The fly-ins of purchased rewards. They only animate; the rewards are already granted.</summary>
static class PurchaseFlights
{
    public const float Seconds = 1;
    public const int DefaultCoins = 15;

    public static void FlyGold(IPlaced from, int coins = DefaultCoins, float seconds = Seconds) =>
        MoneyVirtualController.Instance?.SpawnMoneyVirtualAndSetForCanvas(from, coins, duration: seconds);

    public static void FlyBooster(IAPRewardType booster, IPlaced from, int count, SceneObject? parent = null)
    {
        // First throws if no booster matches the item, so pass only reward types that are
        // boosters.
        var type = BoosterInfo.All.First(info => info.Item == IAPRewardDisplayData.ItemOf(booster)).Type;
        MoneyVirtualController.Instance?.SpawnBoosterVirtualAndSetForCanvas(type, from, count, parent);
    }
}
