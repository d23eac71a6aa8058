namespace Quenmarsh.Vellacor.Endless;

/// <summary>One offer that takes part in the session-start rotation.</summary>
public interface ISessionStartOfferHandler
{
    SessionStartOfferType OfferType { get; }

    int Priority => (int)OfferType;

    bool CanQueue();

    /// <summary>True if the offer's action is in the home pipeline afterwards.</summary>
    bool TryQueue();
}

/// <summary>The session-start offers, in the order of the rotation. The names are stored in the preferences.</summary>
public enum SessionStartOfferType { GoldRush, SeasonPass, RollingOffer, NoAds, HotDeals }
