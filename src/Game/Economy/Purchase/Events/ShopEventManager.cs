namespace Quenmarsh.Vellacor.Endless;

/// <summary>The bus for the start and the result of purchases. Its payload is <see cref="IAPPurchaseEventParameters"/>.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class ShopEventManager : EventBus<IAPResultType>
{
    public static ShopEventManager? Instance => The<ShopEventManager>();
}

public enum IAPResultType { NONE, PURCHASE, PURCHASE_SUCCEED, PURCHASE_FAILED, RESTORED_ON_IOS }

/// <summary>Where a purchase was started.</summary>
public enum IAPLocation { Unknown, CalendarScene, MiniShopinGame, NMM, FullShopinGame, FullShopinMenu }

/// <param name="Placement">The monetization location of the screen.</param>
public sealed record IAPPurchaseEventParameters(
    IAPResultType IAPResultType, IAPProductType IAPProductType, StoreProduct? Product, IAPLocation Location, string Placement);
