using static Quenmarsh.Vellacor.Endless.AnalyticsGuard;
using static Quenmarsh.Vellacor.Endless.EventQueue;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Economy events, and the balances that the publisher SDK keeps.</summary>
partial class EventManager
{
    public void SendEconomyEventToTelemetry(string purchaseName, MProductData economyProductData, int realCheckPointOverride = 0) => Run(() =>
    {
        var block = FixedBlock(realCheckPointOverride);
        Enqueue(EventToolTypes.telemetry, () => telemetryCustomEvent.SendEconomyEvent(purchaseName, economyProductData, block));
    });

    public void SendEconomyEventToVrel(
        string purchaseName, MProductData economyProductData, int realCheckPointOverride = 0, MissionTargetSnapshot missionTarget = default) => Run(() =>
    {
        var block = WithObjective(PublisherBlock(realCheckPointOverride), missionTarget);
        Enqueue(EventToolTypes.vrel, () => vrelCustomEvent.SendEconomyEvent(purchaseName, economyProductData, block));
    });

    /// <summary>For a caller that built both parameter blocks earlier, when the reward was committed.</summary>
    public void SendEconomyEventsWithCapturedContext(
        string purchaseName, MProductData economyProductData, EventData vrelData, EventData telemetryData) => Run(() =>
    {
        SaveSyncAnalytics.AppendSignedIn(vrelData);
        SaveSyncAnalytics.AppendSignedIn(telemetryData);
        Enqueue(EventToolTypes.vrel, () => vrelCustomEvent.SendEconomyEvent(purchaseName, economyProductData, vrelData));
        Enqueue(EventToolTypes.telemetry, () => telemetryCustomEvent.SendEconomyEvent(purchaseName, economyProductData, telemetryData));
    });

    /// <summary>Sends an economy event to both the publisher SDK and the telemetry service.</summary>
    public void SendEconomyEvent(string purchaseName, MProductData change, int realCheckPointOverride = 0, MissionTargetSnapshot missionTarget = default)
    {
        SendEconomyEventToVrel(purchaseName, change, realCheckPointOverride, missionTarget);
        SendEconomyEventToTelemetry(purchaseName, change, realCheckPointOverride);
    }

    /// <summary>Reports gold that was earned or spent in play.</summary>
    public void SendMoneyEvent(string purchaseName, ProcessType type, int amount, int realCheckPointOverride = 0)
    {
        var change = new MProductData(type, ProcessName.InGame);
        (type == ProcessType.Spent ? change.SpentList : change.ReceivedList).Add(new MProduct(ItemType.currency, ItemName.money, amount));
        SendEconomyEvent(purchaseName, change, realCheckPointOverride);
    }

    /// <summary>Reports an item spent in play, and optionally the item received for it.</summary>
    public void SendTrade(string purchaseName, MProduct spent, MProduct? received = null, MissionTargetSnapshot missionTarget = default)
    {
        var change = new MProductData(ProcessType.Spent, ProcessName.InGame);
        change.SpentList.Add(spent);
        if (received is not null)
            change.ReceivedList.Add(received);

        SendEconomyEvent(purchaseName, change, missionTarget: missionTarget);
    }

    public void RefreshVudoBalanceForVrel() => Enqueue(EventToolTypes.vrel, vrelCustomEvent.RefreshVudoBalance);

    public void RefreshBoosterBalancesForVrel() => Enqueue(EventToolTypes.vrel, vrelCustomEvent.RefreshBoosterBalances);

    public void RefreshHeartBalanceForVrel() => Enqueue(EventToolTypes.vrel, vrelCustomEvent.RefreshHeartBalance);

    public void RefreshCollectionStarBalanceForVrel() => Enqueue(EventToolTypes.vrel, vrelCustomEvent.RefreshCollectionStarBalance);

    public void RefreshVudoBalanceForVrelIfReady() =>
        RefreshIfReady(vrelCustomEvent.RefreshVudoBalance, "Vrel coin balance refresh failed after wallet mutation.");

    public void RefreshHeartBalanceForVrelIfReady() =>
        RefreshIfReady(vrelCustomEvent.RefreshHeartBalance, "Vrel heart balance refresh failed after stock mutation.");

    public void RefreshCollectionStarBalanceForVrelIfReady() =>
        RefreshIfReady(vrelCustomEvent.RefreshCollectionStarBalance, "Vrel collection star balance refresh failed after stock mutation.");

    public void SetBoosterBalanceForVrelIfReady(ItemName itemName, int amount) =>
        RefreshIfReady(() => vrelCustomEvent.SetBoosterBalance(itemName, amount), "Vrel booster balance refresh failed after stock mutation.");

    /// <summary>Sends a balance immediately if the publisher SDK is ready; otherwise skips it.</summary>
    static void RefreshIfReady(Action refresh, string failureMessage)
    {
        if (CanDispatchNow(EventToolTypes.vrel) && TryRun(refresh) is not null)
            CustomLogger.Log(failureMessage, CustomLogger.Color.Yellow);
    }
}
