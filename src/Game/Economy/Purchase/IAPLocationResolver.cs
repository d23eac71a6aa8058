namespace Quenmarsh.Vellacor.Endless;

/// <summary>Finds the purchase location of a button from where it is placed.</summary>
public static class IAPLocationResolver
{
    /// <returns>False if the object isn't inside the shop.</returns>
    public static bool TryResolveShopPage(SceneObject button, out IAPLocation location)
    {
        var isInShop = button.GetInParents<ShopUIControllerBase>() is not null;
        location = !isInShop ? IAPLocation.Unknown : GameStateManager.IsAtHome ? IAPLocation.FullShopinMenu : IAPLocation.FullShopinGame;
        return isInShop;
    }
}
