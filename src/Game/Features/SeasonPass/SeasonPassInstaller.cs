using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the season pass to the level scene.</summary>
[StandIn("season pass")]
public static class SeasonPassInstaller
{
    public static void Install(Scene scene)
    {
        scene.AddWarningPage<SeasonPassWarning>(NMMSections.SeasonPass);
    }
}
