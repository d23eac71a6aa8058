namespace Quenmarsh.Vellacor.Endless;

/// <summary>One page of the carousel below the no-more-moves panel, at most 1000 × 360. It sets its own size.</summary>
public abstract class StuckOffer : Component
{
    public abstract NoMoreMovesSpecialOfferCarousel.OfferPageType PageType { get; }

    /// <summary>Asked each time the panel opens.</summary>
    public abstract bool CanShow { get; }

    /// <summary>The button whose impression the panel reports when the page is visible.</summary>
    public virtual IAPUIItem? BuyButton => null;

    /// <summary>Called each time the carousel is refreshed with this page in it.</summary>
    public virtual void Refresh() { }
}
