namespace Quenmarsh.Vellacor;

/// <summary>Adds the rolling offer to the level scene.</summary>
[StandIn("rolling offer")]
public static class RollingOfferInstaller
{
    public static void Install(Scene scene)
    {
    }
}
