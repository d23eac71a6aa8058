/*
 * Wires the adventure into the level scene: the components for its events, save and state, then
 * the win counter, the home flow, the pages and the home button, and last a developer section.
 * Install is the entry point, and the manager it creates is handed on to the win counter.
 */
using LiveOpCalendar;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the ancient adventure to the level scene.</summary>
public static class AdventureInstaller
{
    const int ButtonOrder = 4;

    public static void Install(Scene scene)
    {
        scene.Add<AncientAdventureEventManager>();
        scene.Add<AncientAdventureSaveManager>();
        var manager = scene.Add<AncientAdventureManager>();
        // The run is passed as a lambda, so it is read anew whenever it is asked for; CountWin is
        // bound to this manager now.
        WonLevels.CountFor(LiveOpKey.AncientAdventure, () => manager.CountingRun, manager.CountWin);
        AncientAdventureFlowController.Install(scene);
        AncientAdventureButtonHomePage.InstallTransition(scene);

        scene.AddPanel<AncientAdventureCanvasOffer>();
        scene.AddPanel<AncientAdventureCanvasMain>();
        scene.AddPanel<AncientAdventureCanvasReward>();
        scene.AddPanel<AncientAdventureCanvasEnd>();
        scene.AddWarningPage<AncientAdventureWarning>(NMMSections.AncientAdventure);
        HomePage.AddButton<AncientAdventureButtonHomePage>(HomePlace.Right, ButtonOrder);
        AddDebugSection(scene);
    }

    /// <summary>
    /// The manager is looked up when a button is pressed, not while the section is built, and must
    /// exist by then.
    /// </summary>
    static void AddDebugSection(Scene scene) => scene.DebugSection("Ancient adventure")
        .Info(static () => AncientAdventureDebug.Describe())
        .Button("Join today", AncientAdventureDebug.Join)
        .Button("Add a win", AncientAdventureDebug.Win)
        .Button("Lose a level", AncientAdventureDebug.Lose)
        .Button("Show the way", static () => AncientAdventureManager.Instance!.RefreshMainMenuState())
        .Button("Try the tiles", AncientAdventureDebug.TryTiles)
        .Button("Forget the refusal", static () => AncientAdventureManager.Instance!.ResetOfferCooldown())
        .Button("Start over", static () => AncientAdventureDebug.Reset());
}
