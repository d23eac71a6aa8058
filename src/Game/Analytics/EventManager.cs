namespace Quenmarsh.Vellacor.Endless;

/// <summary>The door through which the game reports what happens. Nobody listens behind it yet.</summary>
[StandIn("analytics")]
public sealed partial class EventManager : Component
{
    public static EventManager? Instance => The<EventManager>();

    public void SendCustomEvent(string name, IReadOnlyDictionary<string, object> parameters) { }

    public void SendEconomyEventToTelemetry(string purchaseName, MProductData economyProductData) { }

    public void SendEconomyEventToVrel(string purchaseName, MProductData economyProductData) { }

    /// <summary>Tells the publisher how many coins the player has, as soon as that is possible.</summary>
    public void RefreshVudoBalanceForVrel() { }

    /// <summary>The same now or never.</summary>
    public void RefreshVudoBalanceForVrelIfReady() { }

    public void RefreshBoosterBalancesForVrel() { }

    /// <summary>Reports coins that the player got or gave in play.</summary>
    public void SendMoneyEvent(string purchaseName, ProcessType type, int amount)
    {
        var change = new MProductData(type, ProcessName.InGame);
        (type == ProcessType.Spent ? change.SpentList : change.ReceivedList).Add(new MProduct(ItemType.currency, ItemName.money, amount));
        SendEconomyEvent(purchaseName, change);
    }

    /// <summary>Reports what the player gave in play, and what he got for it.</summary>
    public void SendTrade(string purchaseName, MProduct spent, MProduct? received = null)
    {
        var change = new MProductData(ProcessType.Spent, ProcessName.InGame);
        change.SpentList.Add(spent);
        if (received is not null)
            change.ReceivedList.Add(received);

        SendEconomyEvent(purchaseName, change);
    }

    /// <summary>Tells everyone who counts what players get and give.</summary>
    public void SendEconomyEvent(string purchaseName, MProductData change)
    {
        SendEconomyEventToVrel(purchaseName, change);
        SendEconomyEventToTelemetry(purchaseName, change);
    }

    /// <summary>Tells the publisher how many of a booster the player has.</summary>
    public void SetBoosterBalanceForVrelIfReady(ItemName item, int amount) { }
}
