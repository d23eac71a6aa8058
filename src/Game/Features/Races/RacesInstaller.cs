using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the races to the level scene.</summary>
[StandIn("races")]
public static class RacesInstaller
{
    public static void Install(Scene scene)
    {
        scene.AddWarningPage<SpaceRaceWarning>(NMMSections.SpaceRace);
    }
}
