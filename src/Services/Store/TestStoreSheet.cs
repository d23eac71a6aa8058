namespace Services;

/// <summary>The test store's payment sheet. It covers the game and deliberately looks unlike it.</summary>
public sealed partial class TestStoreSheet : Component, IBackPressed
{
    /// <summary>Above all popups and flying rewards.</summary>
    const int CanvasOrder = 32500;

    Action<StoreResult>? chosen;

    public static TestStoreSheet Open(StoreProduct product, Action<StoreResult> chosen)
    {
        var sheet = Canvas.Add("Test store", CanvasOrder).Object.Add<TestStoreSheet>();
        (sheet.title.Text, sheet.price.Text, sheet.chosen) = (product.Title, product.PriceText, chosen);
        Screen.ShowWhenPainted(sheet.Object);
        return sheet;
    }

    public void Choose(StoreResult result)
    {
        var callback = chosen;
        chosen = null;
        Object.Destroy();
        callback?.Invoke(result);
    }

    public bool BackPressed()
    {
        Choose(StoreResult.Cancelled);
        return true;
    }
}
