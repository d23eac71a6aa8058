namespace Quenmarsh.Vellacor;

/// <summary>Adds the daily bonus to the level scene.</summary>
[StandIn("daily bonus")]
public static class DailyBonusInstaller
{
    public static void Install(Scene scene)
    {
    }
}
