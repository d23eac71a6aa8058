/*
 * Sends impressions and clicks as one event type over the MonetizationUIEventManager bus. The
 * helpers for rewarded ads and IAP products turn a button or product type into a name and pass it
 * to RaiseImpression or RaiseClick, which drop blank names before Raise adds the offer window.
 * TryRaiseOwnerClick starts from a screen instead, which either reports the click itself or lends
 * its location and window. The class keeps no state.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reports impressions of and clicks on everything that costs gold, money or an ad. Blank names and locations report nothing.</summary>
public static class MonetizationUITracking
{
    public static void RaiseImpression(string uiName, string location, string offerWindow = "")
    {
        if (IsNamed(uiName, location))
            Raise(MonetizationUIInteractionEventParameters.CreateImpression(uiName, location), offerWindow);
    }

    public static void RaiseClick(
        string uiName, string location, MonetizationUIType uiType, IReadOnlyDictionary<string, object>? data = null, string offerWindow = "")
    {
        if (IsNamed(uiName, location) && uiType != MonetizationUIType.none)
            Raise(MonetizationUIInteractionEventParameters.CreateClick(uiName, location, uiType, data), offerWindow);
    }

    /// <summary>Reports a click through the screen that owns the button.</summary>
    /// <returns>False if <paramref name="owner"/> implements neither tracking interface.</returns>
    public static bool TryRaiseOwnerClick(object? owner, string uiName, MonetizationUIType uiType)
    {
        // Tested first, so a screen with both interfaces reports the click once, through its own
        // method.
        if (owner is IMonetizationButtonTrackable reporter)
            reporter.RaiseMonetizationClickEvent(uiName, uiType);
        else if (owner is IMonetizationUITrackable screen)
            RaiseClick(uiName, screen.MonetizationLocation, uiType, offerWindow: screen.OfferWindow);

        // True means that a tracking owner was found, not that an event went out: RaiseClick may
        // still have dropped a blank location.
        return owner is IMonetizationButtonTrackable or IMonetizationUITrackable;
    }

    public static void RaiseRewardedImpression(string location, RewardedAdButtonBase? button)
    {
        // The pattern also fails for null, so a missing button is treated like a hidden one.
        if (button is { Object.IsActive: true })
            RaiseImpression(button.RewardedPlacementName, location);
    }

    public static void RaiseIapImpression(string location, IAPUIItem? button, string offerWindow = "")
    {
        if (button is { Object.IsActive: true })
            RaiseIapImpression(location, button.ProductType, offerWindow);
    }

    public static void RaiseIapImpression(string location, IAPProductType productType, string offerWindow = "") =>
        RaiseImpression(NameOf(productType), location, offerWindow);

    public static void RaiseIapClick(string location, IAPProductType productType) => RaiseClick(NameOf(productType), location, MonetizationUIType.iap);

    public static void InjectIapOwner(object owner, params IEnumerable<IAPUIItem?> items)
    {
        foreach (var item in items)
            item?.SetMonetizationOwner(owner);
    }

    /// <summary>
    /// The empty name for none makes IsNamed reject the event, so callers needn't check for an
    /// unset product.
    /// </summary>
    internal static string NameOf(IAPProductType productType) => productType == IAPProductType.none ? "" : $"{productType}";

    static bool IsNamed(string uiName, string location) => !string.IsNullOrWhiteSpace(uiName) && !string.IsNullOrWhiteSpace(location);

    static void Raise(MonetizationUIInteractionEventParameters interaction, string offerWindow)
    {
        interaction.VrelOfferWindow = offerWindow;
        // While the game quits Instance is null and the event is dropped.
        MonetizationUIEventManager.Instance?.Raise(interaction, MonetizationUIEventTypes.UIInteractionTracked);
    }
}

public enum MonetizationUIType { none, iap, rv, vudo, economy }
