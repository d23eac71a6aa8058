using Services;

namespace Game.Tests.Cloud;

/// <summary>The local store without an answer to one of the game's two questions.</summary>
public sealed class HeldStore : IStore
{
    /// <summary>No order can be closed.</summary>
    public bool KeepsOrders { get; set; }

    /// <summary>The game doesn't hear of paid orders.</summary>
    public bool HidesOrders { get; set; }

    public bool IsSheetOpen => Store.IsSheetOpen;

    public IReadOnlyList<StoreOrder> OpenOrders => HidesOrders ? [] : Store.OpenOrders;

    static TestStore Store => Runtime.Current.Part<TestStore>();

    public IReadOnlyList<StoreProduct> GetProducts(IEnumerable<StoreListing> listings) => Store.GetProducts(listings);

    public void Begin(StoreProduct product, string context, Action<StoreResult, StoreOrder?> ended) => Store.Begin(product, context, ended);

    public void Cancel() => Store.Cancel();

    public bool TryFinish(string transactionId) => !KeepsOrders && Store.TryFinish(transactionId);

    public bool TryRefund(string transactionId) => !KeepsOrders && Store.TryRefund(transactionId);
}
