using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Base of the six booster controllers. Every change of a stock goes through it.</summary>
public abstract class BoosterController : Component
{
    /// <summary>What <see cref="GiveReward"/> adds.</summary>
    public int RewardCountForSkipItOrReward = 1;

    public abstract BoosterTypes BoosterType { get; }

    public BoosterInfo Info => field ??= BoosterInfo.Of(BoosterType);

    public int Stock => Info.GetStock();

    protected virtual bool CountsUses => true;

    /// <summary>The controller of a kind; null for kinds without a stock.</summary>
    public static BoosterController? Of(BoosterTypes type) => BoosterInfo.Find(type)?.Controller();

    /// <summary>Adds to the stock or sets it, without clamping or saving. A negative value counts as a use.</summary>
    public void ChangeAmount(int value, bool additive = true, bool upateButtons = true)
    {
        Info.SetStock(additive ? Stock + value : value);
        if (value < 0 && CountsUses)
        {
            GetSetPlayerDataValues.SetBoosterUsedCount(BoosterType, GetSetPlayerDataValues.GetBoosterUsedCount(BoosterType) - value);
            Info.CountUsesInCheckpoint?.Invoke(-value);
        }

        if (upateButtons || BoosterType is BoosterTypes.RENT or BoosterTypes.UNDO)
            EventTypesBooster.BOOSTER_UPDATE_BUTTONS.Raise();
    }

    /// <summary>Buys or grants boosters and reports it. False if nothing was added.</summary>
    public bool ObtainBooster(int obtainCount, BoosterPurchasedSubTypes source)
    {
        if (obtainCount < 1)
            return false;

        if (source == BoosterPurchasedSubTypes.BUYWITHMONEY)
            return TryBuy(obtainCount);

        if (source is not (BoosterPurchasedSubTypes.REWARD or BoosterPurchasedSubTypes.WATCHED_REWARDED))
            return false;

        ChangeAmount(obtainCount);
        Report(BoosterSubTypes.PURCHASED, source, obtainCount);
        return true;
    }

    public void GiveReward() => ChangeAmount(RewardCountForSkipItOrReward);

    /// <summary>The gold that a number of boosters costs; null if the configured price or count makes no sense.</summary>
    public int? CostOf(int count) =>
        count >= 1 && MainEconomyController.Instance is { } economy && (long)count * Info.Price(economy) is >= 0 and <= int.MaxValue and var cost
            ? (int)cost
            : null;

    protected void ReportUse(MissionTargetSnapshot? mission = null) => Report(BoosterSubTypes.USED, BoosterPurchasedSubTypes.NONE, 1, mission);

    bool TryBuy(int count)
    {
        if (CostOf(count) is not { } cost || MoneyManager.Instance is not { } money)
            return false;

        if (ControlAndCheckManager.Instance?.HasAmountMoney(cost) != true)
        {
            Report(BoosterSubTypes.NOT_ENOUGH_MONEY, BoosterPurchasedSubTypes.BUYWITHMONEY, count);
            return false;
        }

        // The stock changes before any listener of the balance runs, so no save holds one without the other.
        PaidOnDevice.NoteBoosterPrice(cost);
        money.SpendMoney(cost, () => ChangeAmount(count));
        Report(BoosterSubTypes.PURCHASED, BoosterPurchasedSubTypes.BUYWITHMONEY, count);
        SendEconomyEvent(count, cost);
        SaveLoadController.Instance?.RequestGameDataSave();
        return true;
    }

    void SendEconomyEvent(int count, int cost)
    {
        var trade = new MProductData(ProcessType.Earned, ProcessName.InGame);
        trade.ReceivedList.Add(new MProduct(ItemType.booster, Info.Item, count));
        trade.SpentList.Add(new MProduct(ItemType.currency, ItemName.money, cost));
        EventManager.Instance?.SendEconomyEvent($"{Info.Item}", trade, missionTarget: MissionVudoProgress.CaptureForAction());
    }

    void Report(BoosterSubTypes what, BoosterPurchasedSubTypes source, int count, MissionTargetSnapshot? mission = null) =>
        EventTypesBooster.BOOSTER_CUSTOM_EVENT.Raise(new BoostersCustomParameters(BoosterType, what, source, count, mission));
}
