namespace Quenmarsh.Vellacor.Endless;

/// <summary>Gives access to the shop page, which is built when it first opens.</summary>
public sealed class ShopController : Component
{
    public static ShopController? Instance => The<ShopController>();

    public static bool IsOpen => TheCreated<ShopUIControllerFullPage>() is { Object.IsActive: true };

    /// <summary>Null until the shop has been opened once.</summary>
    public ShopUIControllerBase? SelectedShop => TheCreated<ShopUIControllerFullPage>();

    internal List<Func<SceneObject, ShopEntry>> Entries { get; } = [];

    /// <summary>Puts a feature's card at the top of the shop, below those added earlier. Call it from the feature's installer.</summary>
    public void AddEntry<T>() where T : ShopEntry, new() => Entries.Add(static parent => parent.AddChild(typeof(T).Name).Add<T>());

    public IAPUIItem? GetSpesificIAPUIItem(IAPProductType productType) =>
        IsOpen ? SelectedShop!.IAPUIItems.FirstOrDefault(item => item.ProductType == productType) : null;

    /// <summary>Closes the shop as its close button does.</summary>
    public void CloseShop()
    {
        if (IsOpen)
            SelectedShop!.OnClickCloseButton();
    }
}
