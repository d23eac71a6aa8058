/*
 * Keeps just the price of a purchase, without currency or time.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>One purchase.</summary>
public sealed class IAPPlayerData
{
    public float price;
}
