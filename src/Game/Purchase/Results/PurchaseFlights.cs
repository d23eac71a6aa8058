namespace Quenmarsh.Vellacor.Endless;

/// <summary>The fly-ins of purchased rewards. They only animate; the rewards are already granted.</summary>
static class PurchaseFlights
{
    public const float Seconds = 1;

    const int DefaultCoins = 15;

    public static void FlyGold(IPlaced from, int coins = DefaultCoins, float seconds = Seconds)
    {
        if (ResourcePanelUI.Instance?.MoneyTargetPoint is { } target)
            Kit.Send(Icon.Coin, from.MiddleOnScreen(), target, coins);
    }

    public static void FlyBooster(IAPRewardType booster, IPlaced from, int count) { }
}
