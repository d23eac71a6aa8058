using System.Globalization;
using Newtonsoft.Json;

namespace Services;

/// <summary>A local store that charges nothing. Its open orders are in a file of their own, apart from the save.</summary>
public sealed class TestStore : IStore
{
    public const string FileName = "test-store.json";

    const double RetrySeconds = 1;

    TestStoreSheet? sheet;
    List<StoreOrder>? orders;
    double nextRead;

    public bool IsSheetOpen => sheet is { Object.IsActive: true };

    /// <summary>Empty while the file can't be read; the next call tries again.</summary>
    public IReadOnlyList<StoreOrder> OpenOrders => TryRead() ?? [];

    static string FilePath => Path.Combine(Runtime.Current.Host.DataFolder, FileName);

    public IReadOnlyList<StoreProduct> GetProducts(IEnumerable<StoreListing> listings) =>
    [
        .. listings.Select(static listing => new StoreProduct(
            listing.Id, listing.Title, listing.UsdPrice, "USD", string.Create(CultureInfo.InvariantCulture, $"${listing.UsdPrice:0.00}"))),
    ];

    public void Begin(StoreProduct product, string context, Action<StoreResult, StoreOrder?> ended) =>
        sheet = TestStoreSheet.Open(product, choice =>
        {
            var order = choice == StoreResult.Paid ? TryPay(product, context) : null;
            ended(choice == StoreResult.Paid && order is null ? StoreResult.Failed : choice, order);
        });

    public void Cancel()
    {
        if (IsSheetOpen)
            sheet!.Choose(StoreResult.Cancelled);
    }

    public bool TryFinish(string transactionId) => TryChange(open => open.Where(order => order.TransactionId != transactionId));

    /// <summary>Nothing was charged, so a refund only closes the order.</summary>
    public bool TryRefund(string transactionId) => TryFinish(transactionId);

    static bool IsValid(StoreOrder order) =>
        order is { TransactionId.Length: > 0, ProductId.Length: > 0, Context: not null, Price: >= 0, PaidUtcTicks: >= 0 }
        && order.PaidUtcTicks <= DateTime.MaxValue.Ticks;

    static List<StoreOrder>? ReadOrSetAside()
    {
        try
        {
            if (CheckedFile.Read(FilePath) is not { } text)
                return [];

            var read = Json.ReadStrict<OrderFile>(text).Orders;
            return read?.TrueForAll(IsValid) == true ? read : throw new JsonSerializationException("An order is incomplete.");
        }
        catch (JsonException error)
        {
            Log.Error("The test store's order file is damaged and is set aside", error);
            return CheckedFile.TrySetAside(FilePath) ? [] : null;
        }
    }

    /// <summary>Null if the file can't be read now, for example because another program has locked it.</summary>
    List<StoreOrder>? TryRead()
    {
        if (orders is null && Time.Real < nextRead)
            return null;

        nextRead = Time.Real + RetrySeconds;
        try
        {
            return orders ??= ReadOrSetAside();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The test store's orders can't be read now: {error.Message}");
            return null;
        }
    }

    StoreOrder? TryPay(StoreProduct product, string context)
    {
        var order = new StoreOrder
        {
            TransactionId = Guid.NewGuid().ToString("N"),
            ProductId = product.Id,
            Price = product.Price,
            PaidUtcTicks = Time.UtcNow.Ticks,
            Context = context,
        };
        return TryChange(open => open.Append(order)) ? order : null;
    }

    /// <summary>Nothing is written over orders that couldn't be read.</summary>
    bool TryChange(Func<IEnumerable<StoreOrder>, IEnumerable<StoreOrder>> change)
    {
        if (TryRead() is not { } open)
            return false;

        var changed = change(open).ToList();
        try
        {
            CheckedFile.Write(FilePath, Json.Write(new OrderFile { Orders = changed }));
            orders = changed;
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The test store's orders could not be written: {error.Message}");
            return false;
        }
    }

    sealed class OrderFile
    {
        public List<StoreOrder> Orders = [];
    }
}
