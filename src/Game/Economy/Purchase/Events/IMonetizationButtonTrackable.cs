namespace Quenmarsh.Vellacor.Endless;

/// <summary>A screen that reports the clicks of its monetization buttons itself.</summary>
public interface IMonetizationButtonTrackable
{
    string MonetizationLocation { get; }

    void RaiseMonetizationClickEvent(string uiName, MonetizationUIType uiType);
}
