/*
 * Drives the win streak for the wrong-clock tests, whose runs with and without a clock error must
 * give the same text from Finish.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.WinStreak;
using StreakSave = Quenmarsh.Vellacor.Endless.WinStreak.SaveLoadController;

namespace Game.Tests.Clock;

public sealed class WinStreakOnWrongClock : EventOnWrongClock
{
    public override LiveOpKey? Key => LiveOpKey.WinStreak;

    public override PreparedSave Player => new(30, "Tuesday 12:00", Gold: 100);

    static WinStreakManager Manager => WinStreakManager.Instance!;

    /// <summary>
    /// With 31 wins and claims up to 16, the gifts between them are still open when the clock goes
    /// wrong.
    /// </summary>
    public override void Begin(PlayedLevel level) => Manager.DebugJoin(wins: 31, claimedUpTo: 16);

    public override void PlayOnWrongClock(PlayedLevel level)
    {
        while (Manager.TryClaimNextGift(out _))
        {
        }
    }

    public override void WinAll(PlayedLevel level)
    {
        Manager.DebugSetWinCount(Manager.CurrentWinStrikeLevel.LevelCount);
        PlayOnWrongClock(level);
    }

    public override string Finish(PlayedLevel level)
    {
        // Takes the gifts left over, so that both runs end with the same claims and a gift paid
        // twice shows as extra gold.
        PlayOnWrongClock(level);
        var save = StreakSave.Instance!;
        return $"{save.GetWinCount()} wins, checkpoint {save.GetLastCheckpoint()}, until {save.GetWinStreakDurationTime()}, "
            + $"counts {WinStreakEndlessAdapter.Instance!.WinStreakIsActiveForLevelComplete()}, {GetSetPlayerDataValues.GetMoney()} gold";
    }
}
