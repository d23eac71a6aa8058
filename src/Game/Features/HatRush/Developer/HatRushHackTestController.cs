/*
 * Adds a debug section whose buttons push the hat rush into states that take long to reach by
 * playing. The score and time actions only rewrite saved values; ending the race is left to
 * HatRushRaceCompleteController, which finds a passed end in its own check. Actions that need a
 * running race are wrapped in InRace, but starting one isn't, as StartHatRush itself refuses while
 * a race is open.
 */
using Scripts.HatRush.HatRushSimulation;
using static Quenmarsh.Vellacor.Endless.HatRush.SaveLoadController;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The developer panel's buttons that move a race along without playing.</summary>
public static class HatRushHackTestController
{
    const int RandomScoreLimit = 100;

    static HatRushController Race => HatRushController.Instance!;

    public static void Install(Scene scene) => scene.DebugSection("Hat rush")
        .Info(Describe)
        .Button("Start a race", static () => Race.StartHatRush((int)HatRushTimeController.GetRemainingTimeUntil1AM().TotalSeconds))
        .Button("Score a win", InRace(static () => Race.ScoreWin()))
        .Button("Add 10 hats", InRace(static () => IncreaseScore(10)))
        .Button("Random scores", InRace(RandomScore))
        .Button("Update opponents", InRace(static () => Race.UpdateHatRush()))
        .Button("End 14 minutes earlier", InRace(IncreaseTime))
        .Button("Last minute", InRace(static () => EndIn(seconds: 60)))
        .Button("Last 10 seconds", InRace(static () => EndIn(seconds: 10)))
        .Button("Next offer 30 minutes earlier", StartNewRace)
        .Button("League up", static () => HatRushTables.Current.Leagues.LeagueUp())
        .Button("League down", static () => HatRushTables.Current.Leagues.LeagueDown())
        .Button("Reset league", static () => HatRushTables.Current.Leagues.ResetLeague())
        .Button("Log league", static () => HatRushTables.Current.Leagues.LogIt())
        .Button("Simulate a race", OpponentSimulation.SimulateTestRace);

    public static void IncreaseScore(int hats)
    {
        if (hats == 0)
            return;

        var racers = Race.GetGamerDatas();
        Race.SetPlayerScoreValue(Race.GetScoreValue() + hats);
        // SaveStandings ranks by the roster, not by the saved hats, so the player's entry needs
        // the new total first: 25 hats plus 10 gives 35 in both.
        racers.First(HatRushGamerData.IsPlayer).Score = Race.GetScoreValue();
        Race.SaveStandings(racers);
    }

    /// <summary>
    /// An end 10 minutes away lands 4 minutes in the past and completes the race; one 20 minutes
    /// away still leaves 6.
    /// </summary>
    public static void IncreaseTime() => SetTimeData(DataTypes.HATRUSH_END_TIME, HatRushTimeController.GetEndDateTime().AddMinutes(-14));

    public static void EndIn(int seconds) => SetTimeData(DataTypes.HATRUSH_END_TIME, CloudEventClock.Now.AddSeconds(seconds));

    public static void StartNewRace() => SetTimeData(DataTypes.HATRUSH_NEXT_START_DATE, GetTimeData(DataTypes.HATRUSH_NEXT_START_DATE).AddMinutes(-30));

    /// <summary>Changes the roster only; the saved rank and hats stay.</summary>
    public static void RandomScore()
    {
        var racers = Race.GetGamerDatas();
        racers.ForEach(static racer => racer.Score = Chance.Range(0, RandomScoreLimit));
        // Bypasses SaveStandings, which would also store the player's new rank. The player's entry
        // keeps its random score until a win or IncreaseScore copies the saved hats back into it.
        SetGamerDatas(HatRushScoreController.ReOrderGamerDatas(racers));
    }

    /// <summary>
    /// The check sits inside the returned action, so it runs at each press, not when the section is
    /// built.
    /// </summary>
    static Action InRace(Action action) => () =>
    {
        if (Race.IsHatRushSessionActive())
            action();
        else
            DeveloperLog.Skipped("No hat rush is running.");
    };

    static string Describe() =>
        $"{HatRushRaceCompleteController.Instance?.HatRushState}, league {HatRushTables.Current.Leagues.SavedLeague}\n"
        + $"Rank {Race.GetPlayerRankValue()}, {Race.GetScoreValue()} hats, multiplier {Race.GetMultiplierValue()}";
}
