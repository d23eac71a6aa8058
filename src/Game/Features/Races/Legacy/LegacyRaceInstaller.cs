using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Races.LegacyRace.Runtime;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the classic race to the level scene. It stays inactive if the calendar doesn't hold it.</summary>
static class LegacyRaceInstaller
{
    public static void Install(Scene scene)
    {
        RaceManager.Install(scene).Object.SetActive(RaceCalendarAvailability.IsConfigured(LiveOpKey.LegacyRace));
        LegacyRaceButton.Install();
        scene.AddPanel<NewRaceStartPopup>();
        scene.AddPanel<NewRaceMainPopup>();
    }
}
