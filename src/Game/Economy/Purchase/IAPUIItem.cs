/*
 * Takes over the click of the CandyButton on its object and keeps the price text current through
 * IAPPricesUpdated. A tap is reported through the owner first and then goes to BuyOverride or to
 * IAPManager.Buy. Owner and location are looked up from the button's place in the scene on each
 * use, unless a screen has set them. For drill offers the purchase context is marked before Buy
 * and put back if Buy refuses.
 */
using Quenmarsh.Vellacor.Endless.IAP;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Makes the button on its object show a product's price and buy it.</summary>
public sealed class IAPUIItem : Component
{
    object? monetizationOwner;
    IAPLocation? locationOverride;

    /// <summary>
    /// An inactive button doesn't refresh on a change; WhenActive catches up.
    /// </summary>
    public IAPProductType ProductType
    {
        get;
        set
        {
            field = value;
            if (Object.IsActive)
                RefreshPriceFromIapManager();
        }
    }

    /// <summary>Where the bought gold flies from.</summary>
    public SceneObject SpawnTransform { get => field ?? Object; set; }

    /// <summary>Set by an owner that starts the purchase itself. The tap is still reported.</summary>
    public Action? BuyOverride { get; set; }

    public CandyButton Button => Object.Get<CandyButton>()!;

    /// <summary>Without an injected owner, the nearest screen above the button.</summary>
    object? Owner => monetizationOwner ?? Object.GetInParents<IMonetizationUITrackable>();

    /// <summary>
    /// An override wins even inside the shop. Without one, a shop button gives FullShopinMenu at
    /// home and FullShopinGame elsewhere, and a button outside the shop gives Unknown.
    /// </summary>
    IAPLocation Location => locationOverride ?? (IAPLocationResolver.TryResolveShopPage(Object, out var shop) ? shop : IAPLocation.Unknown);

    /// <summary>Builds a green buy button.</summary>
    public static IAPUIItem Add(SceneObject parent, IAPProductType productType, float width = 440, float height = 128) =>
        Kit.Button(parent, "", width: width, height: height, textSize: 0.56f * height).Object.Add<IAPUIItem>(item => item.ProductType = productType);

    public void SetPriceText(Phrase text) => Button.Text = text;

    /// <summary>
    /// Shows the general buy text while there is no manager or no store price; a later
    /// IAPPricesUpdated replaces it.
    /// </summary>
    public void RefreshPriceFromIapManager() =>
        SetPriceText(IAPManager.Instance is { } purchases && purchases.TryGetLocalizedPriceText(ProductType, out var price) ? price : Texts.Get("Store_Buy"));

    public void Activation(bool value) => Object.SetActive(value);

    public void SetMonetizationOwner(object? owner) => monetizationOwner = owner;

    public void SetPurchaseLocationOverride(IAPLocation location) => locationOverride = location;

    public void ClearPurchaseLocationOverride() => locationOverride = null;

    protected override void WhenCreated() => Button.Clicked = OnClick;

    protected override void WhenActive()
    {
        this.Listen(IAPEventTypes.IAPPricesUpdated, RefreshPriceFromIapManager);
        RefreshPriceFromIapManager();
    }

    void OnClick()
    {
        // Comes before the purchase, so a tap counts even if Buy refuses it.
        MonetizationUITracking.TryRaiseOwnerClick(Owner, MonetizationUITracking.NameOf(ProductType), MonetizationUIType.iap);
        if (BuyOverride is not null)
            BuyOverride();
        else if (IAPManager.Instance is { } purchases)
            purchases.Buy(ProductType, Location, MarkGoldRushContext(purchases), placement: (Owner as IMonetizationUITrackable)?.MonetizationLocation ?? "");
    }

    /// <returns>The action that undoes it; null for other products.</returns>
    Action? MarkGoldRushContext(IAPManager purchases)
    {
        if (purchases.GetProcessor(ProductType) is not DrillOfferProcessor || DrillOfferController.Instance is not { } offer)
            return null;

        // Captured before the marking, so undoing returns to an earlier pending context instead of
        // just clearing it.
        var before = offer.CapturePurchaseContext();
        // The open no-more-moves panel takes precedence over the shop. If neither case applies the
        // context stays unmarked.
        if (NoMoreMovesController.noMoreMovesPanelOpened)
            offer.MarkPendingNmmPurchaseContext();
        else if (ShopController.IsOpen && GameStateManager.IsAtHome)
            offer.MarkPendingShopDirectPurchaseContext();

        // Passed to Buy as notStarted, so it doesn't run once the sheet has been started.
        return () => offer.RestorePurchaseContext(before);
    }
}
