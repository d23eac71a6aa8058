namespace Quenmarsh.Vellacor.Endless;

/// <summary>A screen with buttons that cost something or pay for watching an ad.</summary>
public interface IMonetizationUITrackable
{
    /// <summary>Reports name the screen so.</summary>
    string MonetizationLocation { get; }
}
