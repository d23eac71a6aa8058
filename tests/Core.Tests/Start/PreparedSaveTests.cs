/*
 * Starts a level from a PreparedSave and checks its stage, money, clock, game state and one remote
 * value, then restarts to show that the save is not applied a second time.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Start;

public sealed class PreparedSaveTests
{
    [Theory]
    [InlineData(1, false, GameStates.PLAYING)]
    [InlineData(45, false, GameStates.MAIN_MENU)]
    [InlineData(45, true, GameStates.PLAYING)]
    public void A_prepared_save_applies_once_and_a_restart_keeps_later_progress(int stage, bool inLevel, GameStates state)
    {
        using var level = new PlayedLevel(new PreparedSave(stage, "Tuesday 02:05", 5000) { InLevel = inLevel }.Serve("HeartBuyPrice", 70));
        Assert.Equal((stage, 5000), (GetSetPlayerDataValues.GetCheckPointRealStage(), GetSetPlayerDataValues.GetMoney()));
        Assert.Equal((DayOfWeek.Tuesday, 2, 5), (Time.LocalNow.DayOfWeek, Time.LocalNow.Hour, Time.LocalNow.Minute));
        Assert.Equal((state, 70), (GameStateManager.Instance!.GetCurrentGameState(), GlobalVariables.RemoteConfigRecord.HeartBuyPrice));

        // The prepared save holds 5000, so finding 123 after the restart proves that the later
        // amount was kept.
        MoneyManager.Instance!.SetMoneyAmount(123);
        level.Restart();
        Assert.Equal((stage, 123), (GetSetPlayerDataValues.GetCheckPointRealStage(), GetSetPlayerDataValues.GetMoney()));
    }
}
