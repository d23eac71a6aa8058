/*
 * Plays the Hat Rush race for the wrong-clock tests. Begin starts a race and scores two wins, and
 * PlayOnWrongClock dismisses the final panel if the race is over. CloseResult adds a restart to
 * that, which makes it the one step here that reloads the game. Finish dismisses a panel still due
 * before it describes the race.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.HatRush;
using static Game.Tests.HatRushPlay;

namespace Game.Tests.Clock;

public sealed class HatRushOnWrongClock : EventOnWrongClock
{
    public override LiveOpKey? Key => LiveOpKey.HatRush;

    public override PreparedSave Player => new(31, "Tuesday 12:00", Gold: 100);

    public override void Begin(PlayedLevel level)
    {
        StartRace(hats: 5);
        Race.ScoreWin();
        Race.ScoreWin();
    }

    /// <summary>The player isn't among the ranks with a prize.</summary>
    public override void PlayOnWrongClock(PlayedLevel level)
    {
        // While the race still runs there is no panel to continue from, so nothing is raised.
        if (Race.HasHatRushCompleted())
            EventTypesHatRush.HatRushCompletePanelContinue.Raise();
    }

    public override void WinAll(PlayedLevel level) => HatRushHackTestController.IncreaseScore(1000);

    /// <summary>The race is closed once its prize has shown, or at the next start.</summary>
    public override void CloseResult(PlayedLevel level)
    {
        PlayOnWrongClock(level);
        level.Restart();
    }

    public override string Finish(PlayedLevel level)
    {
        PlayOnWrongClock(level);
        // The first racer's score enters only as above 200 or not, so small differences in the
        // rivals' progress don't change the text.
        return $"{Race.GetScoreValue()} hats, multiplier {Race.GetMultiplierValue()}, until {HatRushTimeController.GetEndDateTime()}, "
            + $"counts {Race.ActiveRun is not null}, league {HatRushTables.Current.Leagues.SavedLeague}, "
            + $"rivals at the finish {Race.GetGamerDatas()[0].Score > 200}, {GetSetPlayerDataValues.GetMoney()} gold";
    }
}
