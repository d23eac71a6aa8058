namespace Quenmarsh.Vellacor.Endless.IAP;

/// <summary>Grants one product's contents and reports the purchase.</summary>
public abstract class IAPProcessorBase(ProductRow row, List<MProduct> items)
{
    /// <summary>Null until the store has given its prices.</summary>
    public StoreProduct? Product { get; private set; }

    public IAPProductType ProductType => row.Type;

    public List<MProduct> IapReceivedItemList => items;

    public string PurchaseName => row.PurchaseName;

    /// <summary>What the pages that sell the product call it. The store's own name by default.</summary>
    public virtual Phrase? ShownName => Product?.Title;

    /// <summary>Whether the product's feature can take a purchase.</summary>
    public virtual ProductAvailability Availability => ProductAvailability.Ready;

    /// <summary>True if <see cref="SendIAPurchaseEvent"/> also reports to the publisher's analytics.</summary>
    public virtual bool ReportsToVrel => false;

    /// <summary>Asked before a delivery that also writes a file of its own. False if the disk refuses that now.</summary>
    public virtual bool CanWriteDelivery() => true;

    protected ProductFamily Family => row.Family;

    protected PurchaseResult Result => new(PurchaseName, 0);

    protected static IAPResultPopupController? ResultPopups => IAPResultPopupController.Instance;

    public static MProductData EconomyRecord(StoreProduct product, IEnumerable<MProduct> received)
    {
        var record = new MProductData(ProcessType.IAPBought, ProcessName.IAP);
        record.SpentList.Add(
            new MProduct(ItemType.real_money, ItemName.real_money, 0, product.Price, product.IsoCurrencyCode, product.TransactionId, product.Id));
        record.ReceivedList.AddRange(received);
        return record;
    }

    public void SetProduct(StoreProduct product) => Product = product;

    /// <summary>Grants without a result popup.</summary>
    public abstract void OnPurchasesCompleted();

    /// <summary>Delivers a paid product. <see cref="IAPManager"/> calls it once per purchase.</summary>
    public virtual PurchaseResult ProcessPurchase(StoreProduct product)
    {
        OnPurchasesCompleted();
        SendIAPurchaseEvent(product);
        return Result;
    }

    public virtual void SendIAPurchaseEvent(StoreProduct product) => SendEconomyEvent($"{ProductType}", product, IapReceivedItemList);

    /// <summary>What a purchase made now would grant, for the purchase journal.</summary>
    public virtual IEnumerable<(ItemName Item, int Amount)> GetGrantedItems() =>
        (this as IShowcaseRewardProcessor)?.GetRewardDisplayData() is { Count: > 0 } rows
            ? rows.Select(static row => (row.Item, row.Amount))
            : items.Select(static item => (item.ItemName, item.Amount));

    /// <summary>The granted amount of a reward; 0 if the product has none.</summary>
    protected int AmountOf(IAPRewardType reward)
    {
        var name = IAPRewardDisplayData.ItemOf(reward);
        return row.GrantedInstead.TryGetValue($"{name}", out var amount) ? amount : items.Find(item => item.ItemName == name)?.Amount ?? 0;
    }

    /// <summary>Grants those of the rewards that the product has. A missing controller throws, so that the purchase is replayed.</summary>
    protected void Grant(IEnumerable<IAPRewardType> rewards)
    {
        foreach (var reward in rewards.Where(reward => AmountOf(reward) > 0))
            Grant(reward, AmountOf(reward));
    }

    protected void SendEconomyEvent(string name, StoreProduct product, IEnumerable<MProduct> received)
    {
        var record = EconomyRecord(product, received);
        EventManager.Instance?.SendEconomyEventToTelemetry(name, record);
        if (ReportsToVrel)
            EventManager.Instance?.SendEconomyEventToVrel(name, record);
    }

    static void Grant(IAPRewardType reward, int amount)
    {
        switch (reward)
        {
            case IAPRewardType.Coins:
                MoneyManager.Instance!.ChangeMoneyAmount(amount);
                break;
            case IAPRewardType.Heart:
                HeartController.Instance!.GiveEndlessHeartForXSecond(amount);
                break;
            case IAPRewardType.ShuffleBooster:
                ShuffleBoosterController.Instance!.ChangeAmount(amount);
                break;
            case IAPRewardType.HammerBooster:
                HammerBoosterController.Instance!.ChangeAmount(amount);
                break;
            case IAPRewardType.FreeMoveBooster:
                FreeMoveBoosterController.Instance!.ChangeAmount(amount);
                break;
            case IAPRewardType.NoAds:
                GetSetPlayerDataValues.SetRKMVersion(1);
                break;
        }
    }
}

/// <param name="UserEarnMoney">Always 0.</param>
public readonly record struct PurchaseResult(string PurchaseName, int UserEarnMoney);

public enum ProductAvailability
{
    Ready,

    /// <summary>The feature is still loading: an order waits.</summary>
    Starting,

    /// <summary>The feature is off or over: the product isn't sold, and an order is refunded.</summary>
    Unavailable,
}
