using Quenmarsh.Calendar;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the challenge levels to the level scene.</summary>
[StandIn("challenge levels")]
public static class ChallengeInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<GameEventManagerChallengeMode>();
        scene.Add<GameEventManagerCalendar>();
        MainPageFooterCalendarUIController.Install(scene);
    }
}
