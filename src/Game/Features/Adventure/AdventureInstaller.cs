using Quenmarsh.AncientAdventure;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the adventure to the level scene.</summary>
[StandIn("adventure")]
public static class AdventureInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<AncientAdventureEventManager>();
        scene.AddWarningPage<AncientAdventureWarning>(NMMSections.AncientAdventure);
    }
}
