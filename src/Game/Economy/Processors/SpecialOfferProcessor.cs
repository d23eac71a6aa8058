using static Quenmarsh.Vellacor.Endless.IAPRewardType;

namespace Quenmarsh.Vellacor.Endless.IAP;

/// <summary>Delivers the life saver: a pack that also continues the failed level.</summary>
public class SpecialOfferProcessor(ProductRow row, List<MProduct> items) : ShowcasePackProcessor(row, items)
{
    const int HomeIconCount = 6;
    const float HomeFlightSeconds = 0.8f;
    const float HomeAnimationSeconds = 1.55f;

    /// <summary>Flies gold, one of each booster and a heart to their counters. The result popup plays its own flight instead.</summary>
    public static void PlayDefaultFlyingAnimations(IPlaced spawnTransform, SceneObject? parent)
    {
        MoneyVirtualController.Instance?.SpawnMoneyVirtualAndSetForCanvas(spawnTransform, PurchaseFlights.DefaultCoins, parent);
        foreach (var booster in (IAPRewardType[])[ShuffleBooster, HammerBooster, FreeMoveBooster])
            PurchaseFlights.FlyBooster(booster, spawnTransform, 1, parent);

        MoneyVirtualController.Instance?.SpawnHeartVirtualAndSetForCanvas(spawnTransform, 1, parent);
    }

    /// <summary>Flies gold and hearts from the middle of the screen to the counters that are shown.</summary>
    /// <returns>The duration in seconds.</returns>
    public static float PlayHomepageStyleFlyingAnimations(SceneObject? parent)
    {
        var centre = new Vector2(Screen.Width, Screen.Height) / 2;
        if (ResourcePanelUI.Instance?.MoneyTargetPoint is { } gold)
            MoneyVirtualController.Instance?.SpawnMoneyVirtualOnHomepage(centre, HomeIconCount, parent, gold, HomeFlightSeconds);

        if (ResourcePanelUI.Instance?.HeartTargetPoint is { } hearts)
            MoneyVirtualController.Instance?.SpawnHeartVirtualOnHomepage(centre, HomeIconCount, parent, hearts, HomeFlightSeconds);

        return HomeAnimationSeconds;
    }

    public override void GrantRewards()
    {
        base.GrantRewards();
        NoMoreMovesController.Instance?.PlayOnByLifeSaver();
    }

    protected override void Present(IAPResultPopupController popups, StoreProduct product) =>
        popups.ShowLifesaverSuccessPopup(product, ProductType, this);
}
