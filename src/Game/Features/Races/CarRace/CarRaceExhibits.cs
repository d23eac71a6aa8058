/*
 * Lists the gallery's views of the car race, each as a prepared save and an action that brings the
 * live game into the wanted state. Most actions call Start to get a race with spread-out racers,
 * then finish it or open a popup through the same queue as the game. They work on RaceManager and
 * on panels that CarRaceInstaller adds only if the calendar holds the race.
 */
using Quenmarsh.Vellacor.Endless;

namespace Races.LegacyRace.Runtime;

/// <summary>The car race in the gallery.</summary>
public sealed class CarRaceExhibits : IExhibits
{
    /// <summary>
    /// Two more than the 13 levels of the best rival in Start.
    /// </summary>
    const int WonLevels = 15;

    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("car-race-offer", AtHome, static () =>
        {
            RaceManager.Instance!.OpenFromButton();
            Open(NewRaceStartPopup.Instance!);
        }),
        Exhibit.InGame("car-race", AtHome, static () =>
        {
            Start();
            Open(NewRaceMainPopup.Instance!);
        }),
        Result("car-race-won", rank: 1),
        Result("car-race-second", rank: 2),
        Result("car-race-lost", rank: 4),
        Exhibit.InGame("car-race-rules", AtHome, static () => CarRaceScreens.ShowRules()),
        Exhibit.InGame("car-race-mini-bar", AtHome, static () =>
        {
            Start();
            CarRaceButton.Instance!.Refresh();
            CarRaceButton.Instance.ShowMiniBar();
        }),
        Exhibit.InGame("car-race-in-level", (AtHome with { InLevel = true }).Serve("InGameBoostersActive", false), Start),
        Exhibit.InGame("car-race-older-result", AtHome, static () =>
        {
            Start();
            RaceManager.Instance!.DebugFinish(1);
            Open(NewRaceEndPopup.Instance!);
        }),
        Exhibit.InGame("car-race-rewards", AtHome, static () => RaceRewardShowPopup.Show(RaceManager.Instance!, order: 1)),
    ];

    static PreparedSave AtHome => new(12, "Monday 12:00");

    static Exhibit Result(string name, int rank) => Exhibit.InGame(name, AtHome, () =>
    {
        // The race has to run and the levels have to be set before it is finished with the wanted
        // rank.
        Start();
        RaceManager.Instance!.DebugFinish(rank);
        Open(NewRaceMainPopup.Instance!);
    });

    /// <summary>A race in which everybody has come some way.</summary>
    static void Start()
    {
        var race = RaceManager.Instance!;
        // Comes before the levels are set, as these count from TargetVudoFirst, which
        // PlayersDataCreator also takes as the start.
        race.StartRace();
        GlobalVariables.GameData.Player.CheckPointRealStage += WonLevels;
        foreach (var (racer, levels) in new[] { (0, 13), (1, 10), (3, 7), (4, 3) })
            race.SetPlayersLastTarget(racer, race.TargetVudoFirst + levels, isForce: true);
    }

    /// <summary>
    /// Does nothing if there is no UIShowController.
    /// </summary>
    static void Open(QueuedPanel page) => UIShowController.Instance?.AddOffer(page, page.Priority, showNow: true);
}
