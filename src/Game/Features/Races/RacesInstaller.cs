using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.Core;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the races to the level scene. Those that the calendar doesn't hold stay inactive.</summary>
public static class RacesInstaller
{
    public static void Install(Scene scene)
    {
        RaceClaimGuard.IsAnyRaceClaimInProgress = false;
        AddRace<BigRaceManager>(scene);
        AddRace<IslandRaceManager>(scene);
        AddRace<SpaceRaceManager>(scene);
        scene.AddWarningPage<SpaceRaceWarning>(NMMSections.SpaceRace);
    }

    static void AddRace<T>(Scene scene) where T : RaceManagerBase, new()
    {
        var race = scene.Add<T>();
        race.OnlyFirstPlaceIncrementsRaceWinCount = false;
        race.Economy.Install(scene);
        RaceDebugSection.Install(scene, race);
        race.Object.SetActive(RaceCalendarAvailability.IsConfigured(race.CalendarKey));
    }
}
