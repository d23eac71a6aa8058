namespace Quenmarsh.Vellacor;

/// <summary>Adds the developer tools to the level scene.</summary>
[StandIn("developer tools")]
public static class DeveloperInstaller
{
    public static void Install(Scene scene)
    {
    }
}
