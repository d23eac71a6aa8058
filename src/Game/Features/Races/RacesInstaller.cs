/*
 * Builds each race in two steps when the level scene is set up: AddRace creates the manager with
 * its economy, level counting and debug section, then AddScreens adds the popups and home page
 * controller. The calendar is read once, in AddRace, and AddScreens relies on the active state set
 * there.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.Core;
using Races.RaceCommon.Scripts.UI;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the races to the level scene. Those that the calendar doesn't hold stay inactive.</summary>
public static class RacesInstaller
{
    public static void Install(Scene scene)
    {
        // The flag is static, so a value left by an earlier scene would otherwise carry over.
        RaceClaimGuard.IsAnyRaceClaimInProgress = false;
        AddScreens<BigRaceUIManager, BigRaceStartPopup, BigRaceMainPopup>(scene, AddRace<BigRaceManager>(scene));
        AddScreens<IslandRaceUIManager, IslandRaceStartPopup, IslandRaceMainPopup>(scene, AddRace<IslandRaceManager>(scene));
        var space = AddRace<SpaceRaceManager>(scene);
        AddScreens<SpaceRaceUIManager, SpaceRaceStartPopup, SpaceRaceMainPopup>(scene, space);
        scene.DebugSection(space.DisplayName).Toggle(
            "Flying portraits", static () => SpaceTrack.GlobalProfileFollowsRocket, static isOn => SpaceTrack.GlobalProfileFollowsRocket = isOn);
        CarRaceInstaller.Install(scene);
        RaceCalendarPresets.Install(scene);
        scene.AddWarningPage<SpaceRaceWarning>(NMMSections.SpaceRace);
    }

    static T AddRace<T>(Scene scene) where T : RaceManagerBase, new()
    {
        var race = scene.Add<T>();
        // Replaces the default of true, so a qualified second place also raises the race win
        // count.
        race.OnlyFirstPlaceIncrementsRaceWinCount = false;
        race.Economy.Install(scene);
        race.CountWonLevels();
        RaceDebugSection.Install(scene, race);
        // A race that is switched off still has its manager and debug section.
        race.Object.SetActive(RaceCalendarAvailability.IsConfigured(race.CalendarKey));
        return race;
    }

    static void AddScreens<TScreens, TStart, TMain>(Scene scene, RaceManagerBase race)
        where TScreens : RaceUIManagerBase, new()
        where TStart : RaceStartPopupBase, new()
        where TMain : RaceMainPopupBase, new()
    {
        // Must run after AddRace, which decides this state.
        if (!race.Object.IsActive)
            return;

        HomePageRaceUIController.Install(RaceUIManagerBase.Install<TScreens>(scene, race));
        scene.AddPanel<TStart>();
        scene.AddPanel<TMain>();
    }
}
