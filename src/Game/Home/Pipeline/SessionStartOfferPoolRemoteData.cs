namespace Quenmarsh.Vellacor.Endless;

/// <summary>How many offers may greet the player on the first visit to the home page.</summary>
public sealed class SessionStartOfferPoolRemoteData
{
    public bool enabled = true;
    public int maxOfferCount = 3;

    public SessionStartOfferPoolRemoteData() { }

    public SessionStartOfferPoolRemoteData(bool isEnabled, int maxOfferCount)
    {
        enabled = isEnabled;
        this.maxOfferCount = maxOfferCount;
    }
}
