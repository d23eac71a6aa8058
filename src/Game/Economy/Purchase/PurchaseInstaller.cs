/*
 * Adds the purchase components and then the result panels to the given scene; the popup controller
 * added here presents through the success panel, so the two have to be installed together.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the purchases and their result popups to the level scene.</summary>
public static class PurchaseInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<IAPEventManager>();
        scene.Add<ShopEventManager>();
        scene.Add<IAPPurchaseTracking>();
        scene.Add<IAPManager>();
        scene.Add<IAPResultPopupController>();
        scene.AddPanel<IAPSuccessUI>();
        scene.AddPanel<IAPRewardShowcaseUI>();
        scene.AddPanel<PurchaseMessageUI>();
        scene.AddPanel<IAPNoInternetConnectionUI>();
    }
}
