namespace Quenmarsh.Vellacor;

/// <summary>Adds the purchase front to the level scene.</summary>
[StandIn("purchase")]
public static class PurchaseInstaller
{
    public static void Install(Scene scene)
    {
    }
}
