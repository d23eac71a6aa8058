namespace Quenmarsh.Vellacor.Endless;

/// <summary>A screen with purchase or rewarded-ad buttons.</summary>
public interface IMonetizationUITrackable
{
    /// <summary>The screen's name in analytics events.</summary>
    string MonetizationLocation { get; }

    /// <summary>The kind of time window of a retention offer; empty for all other screens.</summary>
    string OfferWindow => "";

    /// <summary>Reports the impressions of the visible buttons. Screens whose buttons report themselves keep the default.</summary>
    void RaiseMonetizationImpressionEvent() { }
}
