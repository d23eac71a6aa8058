namespace Quenmarsh.Vellacor.Endless;

/// <summary>A screen with purchase or rewarded-ad buttons.</summary>
public interface IMonetizationUITrackable
{
    /// <summary>The screen's name in analytics events.</summary>
    string MonetizationLocation { get; }
}
