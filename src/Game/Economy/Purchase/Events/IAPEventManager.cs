namespace Quenmarsh.Vellacor.Endless;

/// <summary>The bus for the state of the catalogue and its prices.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class IAPEventManager : EventBus<IAPEventTypes>
{
    public static IAPEventManager? Instance => The<IAPEventManager>();
}

public enum IAPEventTypes { IAPSystemInitialized, IAPProductsInitialized, CreateIAPSystem, IAPPricesUpdated }
