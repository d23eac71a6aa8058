/*
 * Plays the step from the first table of coins to the second and checks the targets, money, stage
 * and board it leaves behind. Each test begins with AtTheEnd, which sets up a level one merge
 * short of coin 16. The test then merges until the game state or the highest opened coin shows
 * that the goal was reached, and either waits for PLAYING or interrupts the change by a restart or
 * a trip home. State, Level and Player read the global singletons on every access, so after a
 * restart they show the newly loaded game.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

/// <summary>The end of the first table: the first coin 16 is its goal.</summary>
public sealed class TableChangeTests
{
    /// <summary>
    /// Ten equal coins are enough for one merge, so this single slot yields the coin 16.
    /// </summary>
    const string Full15 = "15 15 15 15 15 15 15 15 15 15";
    /// <summary>
    /// Five slots in board order, split by " | ". The last one is empty, which is why the text ends
    /// with a separator.
    /// </summary>
    const string NextTable = "13 13 13 13 | 14 14 14 13 13 | 15 15 15 14 14 | 16 15 15 | ";

    static GameStates State => GameStateManager.Instance!.GetCurrentGameState();

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    static PlayerData Player => GlobalVariables.GameData.Player;

    [Fact]
    public void The_last_target_leads_to_the_next_table()
    {
        using var level = AtTheEnd();
        // Read before the merge, because the reward is added during the change and is checked as a
        // difference.
        var (money, stage) = (GetSetPlayerDataValues.GetMoney(), GetSetPlayerDataValues.GetCheckPointRealStage());
        level.MergeUntil(static () => State == GameStates.TABLE_CHANGING);
        Assert.True(level.AdvanceUntil(static () => State == GameStates.PLAYING));

        Assert.Equal((2, money + 300, 0), (Level.GetCurrentTableNumber(), GetSetPlayerDataValues.GetMoney(), Level.GetBorrowedMoneyFromUser()));
        Assert.Equal([18, 20, 22, 24, 25], Level.TargetList.Select(static target => target.targetNumberValue));
        // The index counts within the new list, so it starts again at 0 with the target 18.
        Assert.Equal((18, 0), (Level.GetCurrentTargetValue()!.targetNumberValue, Level.GetCurrentTargetIndex()));
        // No level was completed on the way, so the stage stays as it was and also becomes the
        // starting stage of the new table.
        Assert.Equal((stage, stage), (Player.CheckPointRealStage, Player.TableStartRealCheckPointStage));
        Assert.Equal(NextTable, PlayedLevel.CoinsOn(5));
        // These indexes are one lower than the coin numbers: 12 to 15 stand for the coins 13 to 16
        // on the board.
        Assert.Equal([12, 13, 14, 15], GameDataContainer.Instance.GetNotClosedOpenedCoins().Select(static value => value.vudoIndex));
        Assert.Equal(TableMotif.Leaf, Assert.Single(Scenes.All<TableController>()).Look.Motif);

        // It can be played, and a restart leads back to its beginning.
        level.Move(3, 4);
        level.Advance(1);
        // Slots count from 0. The two 15s at the end of slot 3 went to the empty slot 4, so "16 15
        // 15 | " became "16 | 15 15".
        Assert.EndsWith(" | 16 | 15 15", PlayedLevel.CoinsOn(5));
        // The move must not reach the checkpoint data: slot 0 still holds four coins 13, stored as
        // index 12.
        Assert.Equal([12, 12, 12, 12], Level.SlotInitialDatasForCheckpoint[0].PlacedVudoIndexes);
    }

    [Fact]
    public void Quitting_during_the_table_change_keeps_the_new_table_and_the_reward()
    {
        using var level = AtTheEnd();
        var money = GetSetPlayerDataValues.GetMoney();
        level.MergeUntil(static () => State == GameStates.TABLE_CHANGING);
        // The restart comes as soon as the state turns to TABLE_CHANGING, before any of its stages
        // has had time to play.
        level.Restart();

        Assert.Equal((2, money + 300), (Level.GetCurrentTableNumber(), GetSetPlayerDataValues.GetMoney()));
        Assert.Equal(NextTable, PlayedLevel.CoinsOn(5));
    }

    /// <summary>The delays hit each stage: fireworks, reward, clearing the old table, filling the new one.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(8)]
    [InlineData(11)]
    public void Going_home_during_the_table_change_resumes_on_the_new_table(float seconds)
    {
        using var level = AtTheEnd();
        var money = GetSetPlayerDataValues.GetMoney();
        level.MergeUntil(static () => State == GameStates.TABLE_CHANGING);
        var end = Engine.Time.Now + seconds;
        Assert.True(level.AdvanceUntil(() => Engine.Time.Now > end));
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        level.Advance(4);
        // Nothing taps the play button here, so the game has to return from the main menu to
        // PLAYING by itself.
        Assert.True(level.AdvanceUntil(static () => State == GameStates.PLAYING));
        // Gives leftovers of the interrupted change time to run, so that a second reward or a
        // second deal would show in the checks below.
        level.Advance(8);

        Assert.Equal((GameStates.PLAYING, 2, money + 300), (State, Level.GetCurrentTableNumber(), GetSetPlayerDataValues.GetMoney()));
        Assert.Equal(NextTable, PlayedLevel.CoinsOn(5));
        Assert.True(GamePlayUIController.Instance!.DealButton.IsInteractable);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(0, true)]
    [InlineData(0.4f, true)]
    public void Quitting_before_the_goal_is_counted_still_changes_the_table(float seconds, bool isToHome)
    {
        using var level = AtTheEnd();
        // Stops when coin 16 counts as opened, which is earlier than the TABLE_CHANGING that the
        // other tests wait for.
        level.MergeUntil(static () => Level.GetLastOpenedVudoNumber() == 16);
        level.Advance(seconds);
        if (isToHome)
        {
            GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
            level.Advance(1);
        }

        level.Restart();
        // After a trip home the restart ends on the main page, so the level has to be entered by
        // hand; otherwise it opens directly.
        if (isToHome)
        {
            level.Tap(MainPageUIController.Instance!.PlayButton);
            level.Advance(2);
        }

        Assert.Equal(GameStates.TABLE_CHANGING, State);
        Assert.True(level.AdvanceUntil(static () => State == GameStates.PLAYING));
        Assert.Equal((2, 16), (Level.GetCurrentTableNumber(), Level.GetLastOpenedVudoNumber()));
    }

    [Fact]
    public void A_level_that_ends_with_the_table_is_counted_and_paid()
    {
        // Puts a one-point checkpoint first in the list of coin 16, so that the merge that ends
        // the table also completes a level.
        using var level = AtTheEnd(static () => BalancesController.Instance.GameplayLevelUpBalance.LevelUpPointsList
            .Find(static value => value.VudoNumber == 16)!.PointsList.Insert(0, new() { PointNumber = 1, IsRealCheckPoint = true }));
        var (money, stage) = (GetSetPlayerDataValues.GetMoney(), GetSetPlayerDataValues.GetCheckPointRealStage());
        level.MergeUntil(static () => State == GameStates.TABLE_CHANGING);
        Assert.True(level.AdvanceUntil(static () => State == GameStates.PLAYING));
        // The 500 are the 300 of the table, as in the tests above, and 200 for the level.
        Assert.Equal((stage + 1, money + 500, 0), (Player.CheckPointRealStage, GetSetPlayerDataValues.GetMoney(), Level.GetBorrowedMoneyFromUser()));
        Assert.Equal((2, stage + 1), (Level.GetCurrentTableNumber(), Player.TableStartRealCheckPointStage));

        // A reward or level change that arrives late, or twice, would show after these seconds.
        level.Advance(5);
        Assert.Equal((GameStates.PLAYING, money + 500), (State, GetSetPlayerDataValues.GetMoney()));
        Assert.InRange(GamePlayUIController.Instance!.CheckPointBarUIController.GetFillBarAmount(), 0, 0.5f);
    }

    /// <summary>One merge before the goal.</summary>
    internal static PlayedLevel AtTheEnd(Action? prepare = null)
    {
        var level = new PlayedLevel(prepare ?? (static () => { }));
        GameDataContainer.Instance.EnsureVudoInfosForProgress(15);
        Level.SetLastOpenedVudoNumber(15);
        Level.SetTargetList(TargetController.Instance!.GetAttachedTargetSystem()!.targets);
        // The targets 5, 8, 11 and 14 are marked as reached, which leaves index 4, the coin 16, as
        // the current one. List, index and value are set separately and have to agree.
        Level.TargetList.Take(4).ToList().ForEach(static target => target.SetIsTargetReached(true));
        Level.SetCurrentTargetIndex(4);
        Level.SetCurrentTargetValue(Level.TargetList[4]);
        LevelUpPointsController.Instance!.CheckPointMigration(15, 7);
        level.Fill(0, Full15);
        // The caller owns the level and has to dispose of it.
        return level;
    }
}
