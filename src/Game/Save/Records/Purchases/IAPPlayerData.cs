namespace Quenmarsh.Vellacor.Endless;

/// <summary>A product the player took.</summary>
public sealed class IAPPlayerData
{
    public float price;
}
