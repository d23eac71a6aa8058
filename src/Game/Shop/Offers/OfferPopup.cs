namespace Quenmarsh.Vellacor.Endless;

/// <summary>The popup of one product on offer. It closes when the product is bought or the offer ends.</summary>
public abstract partial class OfferPopup : QueuedPanel, IMonetizationUITrackable, IBlocksInterstitials
{
    const float ExpiryCheckSeconds = 1;

    public string MonetizationLocation => Offer.Location;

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

    protected override void WhenCreated() => ShowContents(new ProductContents(Offer.Product));

    protected override void OnOpened()
    {
        this.Listen(IAPResultType.PURCHASE_SUCCEED, CloseIfOver);
        Tweens.Every(this, ExpiryCheckSeconds, CloseIfOver).UntilHidden();
        illustration.Breathe();
        base.OnOpened();
        MonetizationUITracking.RaiseIapImpression(MonetizationLocation, BuyButton);
    }

    void CloseIfOver()
    {
        if (!IsOnOffer)
            OnClickCloseButton();
    }
}
