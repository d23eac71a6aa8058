namespace Quenmarsh.Vellacor;

/// <summary>Adds the combo rush to the level scene.</summary>
[StandIn("combo rush")]
public static class MergeComboInstaller
{
    public static void Install(Scene scene)
    {
    }
}
