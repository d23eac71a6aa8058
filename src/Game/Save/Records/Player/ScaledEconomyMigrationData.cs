namespace Quenmarsh.Vellacor.Endless;

/// <summary>A conversion of the player's coins that the player has not been told of yet.</summary>
public sealed class ScaledEconomyMigrationData
{
    public float MoneyBefore;
    public int MoneyAfter;
    public string? FromState;
}
