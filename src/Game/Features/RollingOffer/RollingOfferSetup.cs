namespace Quenmarsh.RollingOffer;

/// <summary>The steps of the rolling offer and the periods in which it runs.</summary>
public sealed class RollingOfferSetup
{
    public bool enabled = true;
    public int unlock_level = 38;
}
