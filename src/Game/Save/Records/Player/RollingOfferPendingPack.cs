namespace Quenmarsh.Vellacor.Endless;

/// <summary>A card pack won in the rolling offer that waits to be opened.</summary>
public sealed class RollingOfferPendingPack
{
    public string? DeliveryId;
    public ItemName ItemName;
}
