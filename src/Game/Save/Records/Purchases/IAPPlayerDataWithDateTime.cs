namespace Quenmarsh.Vellacor.Endless;

/// <summary>A product the player took, and when.</summary>
public sealed class IAPPlayerDataWithDateTime
{
    public float price;
    public DateTime PurchaseDateTime;
}
