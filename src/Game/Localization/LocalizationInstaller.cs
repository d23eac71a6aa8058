namespace Quenmarsh.Vellacor;

/// <summary>Adds the language services to the level scene.</summary>
[StandIn("localisation")]
public static class LocalizationInstaller
{
    public static void Install(Scene scene)
    {
    }
}
