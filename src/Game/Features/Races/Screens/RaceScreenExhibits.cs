/*
 * Lists named exhibits of the three races: their offers, running races, results, rules and a
 * progress bar, each on a prepared save set to noon of one weekday. Offers only open a start
 * popup, while the others go through InRace, which pairs a prepare step that starts the race and
 * adds wins with an action that opens the screen. The managers are reached through lambdas, so
 * building the list reads no Instance.
 */
using Quenmarsh.Vellacor.Endless;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The screens of the races in the gallery.</summary>
public sealed class RaceScreenExhibits : IExhibits
{
    const string Friday = "Friday 12:00";
    const string Monday = "Monday 12:00";
    const string Saturday = "Saturday 12:00";

    static RaceUIManagerBase Space => SpaceRaceUIManager.Instance!;

    static RaceUIManagerBase Island => IslandRaceUIManager.Instance!;

    static RaceUIManagerBase Big => BigRaceUIManager.Instance!;

    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("space-race-offer", AtHome(Friday), static () => Open(Space.StartPopup)),
        Exhibit.InGame("island-race-offer", AtHome(Monday), static () => Open(Island.StartPopup)),
        Exhibit.InGame("big-race-offer", AtHome(Saturday), static () => Open(Big.StartPopup)),
        Race("space-race", Friday, static () => Space, wins: 3),
        InRace("space-race-portraits", Friday, static () => Space, wins: 3, static race =>
        {
            // Static, so it applies to more than this one popup; it is set before the popup opens.
            SpaceTrack.GlobalProfileFollowsRocket = true;
            Open(race.MainPopup);
        }),
        Race("island-race", Monday, static () => Island, wins: 2),
        Race("big-race", Saturday, static () => Big, wins: 9),
        Result("space-race-won", Friday, static () => Space, rank: 1),
        Result("space-race-lost", Friday, static () => Space, rank: 4),
        Result("island-race-won", Monday, static () => Island, rank: 1),
        Result("island-race-lost", Monday, static () => Island, rank: 4),
        Result("big-race-won", Saturday, static () => Big, rank: 1),
        Result("big-race-lost", Saturday, static () => Big, rank: 4),
        Rules("space-race-rules", Friday, static () => Space),
        Rules("island-race-rules", Monday, static () => Island),
        Rules("big-race-rules", Saturday, static () => Big),
        InRace("race-mini-bar", Friday, static () => Space, wins: 3, static race => race.Flow.ShowProgress()),
    ];

    static PreparedSave AtHome(string time) => new(45, time);

    static Exhibit Race(string name, string time, Func<RaceUIManagerBase> race, int wins) => InRace(name, time, race, wins, static race => Open(race.MainPopup));

    static Exhibit Result(string name, string time, Func<RaceUIManagerBase> race, int rank) => InRace(name, time, race, wins: 1, race =>
    {
        // The finish is forced before the popup opens, so that it opens on a decided race. The
        // rank alone tells won from lost here: 1 against 4, with the same single win.
        race.Manager.DebugForceFinishAtRank(rank);
        Open(race.MainPopup);
    });

    static Exhibit Rules(string name, string time, Func<RaceUIManagerBase> race) => InRace(name, time, race, wins: 1, static race =>
    {
        Open(race.MainPopup);
        race.ShowRules();
    });

    /// <summary>
    /// The race is passed as a function and looked up twice, once when preparing and once when
    /// opening.
    /// </summary>
    static Exhibit InRace(string name, string time, Func<RaceUIManagerBase> race, int wins, Action<RaceUIManagerBase> open) =>
        Exhibit.InGame(name, AtHome(time), () => open(race()), prepare: () => Start(race(), wins));

    static void Start(RaceUIManagerBase race, int wins)
    {
        // The race must run before a score can count towards it, so the order matters.
        race.Manager.StartRace();
        race.Manager.DebugAddPlayerScore(wins);
    }

    /// <summary>
    /// Without a controller nothing opens and no error is raised.
    /// </summary>
    static void Open(QueuedPanel page) => UIShowController.Instance?.AddOffer(page, page.Priority, showNow: true);
}
