namespace Quenmarsh.Vellacor.Endless;

/// <summary>The popup of an offer of one product, or of two to choose from. It closes when one is bought or the offer ends.</summary>
public abstract partial class OfferPopup : QueuedPanel, IMonetizationUITrackable, IBlocksInterstitials
{
    const float ExpiryCheckSeconds = 1;

    public string MonetizationLocation => Offer.Location;

    public string OfferWindow => Offer.Window;

    protected abstract OfferDefinition Offer { get; }

    protected abstract bool IsOnOffer { get; }

    /// <summary>Null for an offer without an end.</summary>
    protected virtual TimeSpan? TimeLeft => null;

    /// <summary>Opens it for a tap on its button.</summary>
    public void ShowNow(int priority) => UIShowController.Instance?.AddOffer(this, priority, showNow: true);

    /// <summary>Opens it as the body of a <see cref="HomeTurn"/>.</summary>
    public IEnumerator<Wait> ShowInTurn(int priority, Action shown)
    {
        SetPriority(priority);
        OnShowAction = shown;
        return HomeTurn.Popup(this);
    }

    protected override void OnOpened()
    {
        this.Listen<IAPPurchaseEventParameters>(IAPResultType.PURCHASE_SUCCEED, OnPurchased);
        Tweens.Every(this, ExpiryCheckSeconds, CloseIfOver).UntilHidden();
        illustrations.ForEach(static illustration => illustration.Breathe());
        base.OnOpened();
        foreach (var button in buyButtons)
            MonetizationUITracking.RaiseIapImpression(MonetizationLocation, button, OfferWindow);
    }

    void OnPurchased(IAPPurchaseEventParameters purchase)
    {
        if (Offer.Sells(purchase.IAPProductType))
            OnClickCloseButton();
        else
            CloseIfOver();
    }

    void CloseIfOver()
    {
        if (!IsOnOffer)
            OnClickCloseButton();
    }
}
