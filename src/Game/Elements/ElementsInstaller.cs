namespace Quenmarsh.Vellacor;

/// <summary>Adds special coins and slot elements to the level scene.</summary>
[StandIn("elements")]
public static class ElementsInstaller
{
    public static void Install(Scene scene)
    {
    }
}
