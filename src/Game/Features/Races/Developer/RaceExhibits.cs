/*
 * Prepares a gallery entry that asks about a restart within a level while a space race is running
 * that resets the score on a loss.
 */
using Races.RaceCommon.Scripts.Core;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The races in the gallery.</summary>
public sealed class RaceExhibits : IExhibits
{
    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame(
            "space-race-warning", new PreparedSave(45, "Friday 10:00") { InLevel = true }.Serve("SpaceRaceSetup", """{ "resetScoreOnLose": true }"""),
            static () => RestartUIController.Instance!.Ask(RestartLocation.MainScreen),
            prepare: static () =>
            {
                // The race starts before the points are added, so that there is a score at stake
                // when the question appears.
                SpaceRaceManager.Instance!.StartRace();
                SpaceRaceManager.Instance.DebugAddPlayerScore(3);
            }),
    ];
}
