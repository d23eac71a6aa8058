namespace Services;

/// <summary>The store that takes payments. A paid order stays open, across restarts, until it is finished or refunded.</summary>
public interface IStore
{
    static IStore Current => Service.Of<IStore, TestStore>();

    /// <summary>True while the payment sheet is shown.</summary>
    bool IsSheetOpen { get; }

    /// <summary>Oldest first.</summary>
    IReadOnlyList<StoreOrder> OpenOrders { get; }

    /// <summary>The store's own records for the game's products, with local prices.</summary>
    IReadOnlyList<StoreProduct> GetProducts(IEnumerable<StoreListing> listings);

    /// <summary>Shows the payment sheet.</summary>
    /// <param name="context">Kept with the order.</param>
    /// <param name="ended">Called once. It gets the order only if the result is <see cref="StoreResult.Paid"/>.</param>
    void Begin(StoreProduct product, string context, Action<StoreResult, StoreOrder?> ended);

    /// <summary>Closes the sheet as if the player had cancelled.</summary>
    void Cancel();

    /// <returns>False if the order is still open.</returns>
    bool TryFinish(string transactionId);

    /// <inheritdoc cref="TryFinish"/>
    bool TryRefund(string transactionId);
}

public enum StoreResult { Paid, Cancelled, Failed }

/// <summary>A product as the game registers it.</summary>
public readonly record struct StoreListing(string Id, Phrase Title, decimal UsdPrice);

/// <param name="TransactionId">Empty until the product is paid.</param>
public sealed record StoreProduct(string Id, Phrase Title, decimal Price, string IsoCurrencyCode, string PriceText, string TransactionId = "");

/// <summary>A payment whose product hasn't been delivered yet.</summary>
public sealed class StoreOrder
{
    public string TransactionId = "";
    public string ProductId = "";
    public decimal Price;
    public long PaidUtcTicks;
    public string Context = "";
}
