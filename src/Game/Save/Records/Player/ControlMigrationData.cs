namespace Quenmarsh.Vellacor.Endless;

/// <summary>A move to the new controls that the player has not been told of yet.</summary>
public sealed class ControlMigrationData
{
    public float MoneyBefore;
    public int MoneyAfter;
    public string? CleanupToken;
}
