namespace Quenmarsh.Vellacor.Endless;

/// <summary>One purchase and its time.</summary>
public sealed class IAPPlayerDataWithDateTime
{
    public float price;
    public DateTime PurchaseDateTime;
}
