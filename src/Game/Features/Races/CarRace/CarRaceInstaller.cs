/*
 * Sets up the car race in a scene: the manager first, then its button, panels and table in the
 * level, and last a debug section that drives them. The manager is installed even if the calendar
 * lacks the race, but is then switched off and everything else is left out.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Races.LegacyRace.Runtime;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the car race to the level scene. It stays inactive if the calendar doesn't hold it.</summary>
static class CarRaceInstaller
{
    public static void Install(Scene scene)
    {
        var race = RaceManager.Install(scene);
        race.Object.SetActive(RaceCalendarAvailability.IsConfigured(LiveOpKey.LegacyRace));
        // Code that uses the race's panels must therefore allow for their absence, as
        // LegacyRaceGameplay does with its null check.
        if (!race.Object.IsActive)
            return;

        CarRaceButton.Install();
        scene.AddPanel<NewRaceStartPopup>();
        scene.AddPanel<NewRaceMainPopup>();
        scene.AddPanel<RaceStartPanelUIController>();
        scene.AddPanel<RacePanelUIController>();
        scene.AddPanel<RaceEndPanelUIController>();
        scene.AddPanel<NewRaceEndPopup>();
        scene.AddHudPart<RaceTable>();
        AddDebugSection(scene, race);
    }

    static void AddDebugSection(Scene scene, RaceManager race) => scene.DebugSection("Car race")
        .Info(race.Describe)
        .Button("Offer it now", race.DebugOffer)
        .Button("Start it", () => race.StartRace())
        .Button("Finish first", () => race.DebugFinish(1))
        .Button("Finish second", () => race.DebugFinish(2))
        .Button("Finish third", () => race.DebugFinish(3))
        .Button("Finish last", () => race.DebugFinish(5))
        .Button("End the pause", race.FinishCooldown)
        .Button("Show the rules hint again", () => race.InfoButtonTutorialShowed = false)
        .Button("Older offer", static () => Open(RaceStartPanelUIController.Instance!))
        .Button("Standings in the level", static () => Open(RacePanelUIController.Instance!))
        .Button("Older result", static () => Open(RaceEndPanelUIController.Instance!))
        .Button("Result with a typed title", static () => Open(NewRaceEndPopup.Instance!))
        .Button("Short reward popup", () => RaceRewardShowPopup.Show(race, order: 1));

    static void Open(QueuedPanel panel) => UIShowController.Instance?.AddOffer(panel, panel.Priority, showNow: true);
}
