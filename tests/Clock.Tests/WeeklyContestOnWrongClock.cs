/*
 * Drives the weekly contest for the wrong-clock tests: eight levels are won before the clock goes
 * wrong and two once it is right, and Finish must then give the same text as without the error.
 */
using Quenmarsh.Leaderboard;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Leaderboard;

namespace Game.Tests.Clock;

public sealed class WeeklyContestOnWrongClock : EventOnWrongClock
{
    public override PreparedSave Player => new(45, "Tuesday 12:00", Gold: 100);

    static LeaderboardManager Manager => LeaderboardManager.Instance!;

    public override void Begin(PlayedLevel level)
    {
        WinLevels(8);
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
    }

    /// <summary>The points aren't enough for a prize.</summary>
    public override void PlayOnWrongClock(PlayedLevel level)
    {
        if (Manager.CheckWeeklyReward() is { } result)
            Assert.True(WeeklyRewardClaim.Instance!.TryClaim(result));
    }

    public override string Finish(PlayedLevel level)
    {
        WinLevels(2);
        // The best bot is only held to a range and stays out of the compared text.
        Assert.InRange(Manager.Save.WeeklyCompetition.bots.Max(static bot => bot.score), 15, 40);
        return $"{Manager.CurrentWeeklyId}, {Manager.CurrentWeeklyPoints} points, {Manager.IsWeeklyContestActive}, {GetSetPlayerDataValues.GetMoney()} gold";
    }

    static void WinLevels(int count)
    {
        // The stage goes up before it is reported, so eight wins report eight different stages.
        for (var i = 0; i < count; i++)
            Manager.UpdateCompletionProgress(++GlobalVariables.GameData.Player.CheckPointRealStage);
    }
}
