/*
 * Plays levels to their end by merging full slots, then checks the stage counters, the reward, the
 * game state and the board kept for a restart. A test builds a PlayedLevel with a chosen board,
 * presses the merge button through Merge and reads the outcome from State, Level and Counters.
 * Those look into global game data, so they have to be read while the PlayedLevel is in use.
 * Counters move as soon as a level ends, but its 40 gold is paid later, by CLAIM or by the next
 * start.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace Game.Tests.Level;

/// <summary>Level completion, played by taps: ten coins 3 merge into the first coin 4, which ends the first level.</summary>
public sealed class CheckpointTests
{
    const string Full3 = "3 3 3 3 3 3 3 3 3 3";
    const string Full4 = "4 4 4 4 4 4 4 4 4 4";

    static GameStates State => GameStateManager.Instance!.GetCurrentGameState();

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    /// <summary>
    /// One tuple, so that a failed assertion shows the three counters together. Stage grows with
    /// each checkpoint, RealStage with those that end a level, and RealIndex is one less than
    /// RealStage in the expectations here.
    /// </summary>
    static (int Stage, int RealStage, int RealIndex) Counters =>
        (GetSetPlayerDataValues.GetCheckPointStage(), GetSetPlayerDataValues.GetCheckPointRealStage(), GetSetPlayerDataValues.GetLastReachedCheckPointRealStageIndex());

    [Fact]
    public void A_level_ends_with_its_last_checkpoint_and_the_next_one_begins()
    {
        using var level = new PlayedLevel(Full3, "1 2");
        var money = GetSetPlayerDataValues.GetMoney();
        Merge(level);
        Assert.Equal(GameStates.LEVEL_COMPLETE, State);
        Assert.Equal((2, 2, 1), Counters);
        // Sequences are compared, so the order counts too: the level-up is processed before the
        // state changes, and CHECKPOINT_REACHED comes last.
        Assert.Equal(
            [EventTypes.LEVEL_UP, EventTypes.LEVEL_UP_PROCESSED, EventTypes.GAME_STATE_CHANGED, EventTypes.CHECKPOINT_REACHED],
            level.TakeEvents(EventTypes.LEVEL_UP, EventTypes.LEVEL_UP_PROCESSED, EventTypes.GAME_STATE_CHANGED, EventTypes.CHECKPOINT_REACHED));
        // The restart board is stored in zero-based indexes: "3|0 1" means one coin 4 in the first
        // slot and coins 1 and 2 in the second.
        Assert.Equal((4, "3|0 1"), (Level.InitialLastOpenedVudoValueForCheckpoint, RestartBoard(2)));

        level.Tap("CLAIM");
        Assert.Equal((GameStates.PLAYING, money + 40), (State, GetSetPlayerDataValues.GetMoney()));
        Assert.Contains(EventTypes.CHECKPOINT_LEVEL_STARTED, level.TakeEvents());
    }

    /// <summary>From a configured level on, the home page is shown after every level or every few.</summary>
    [Theory]
    [InlineData(3, 1, GameStates.PLAYING)]
    [InlineData(2, 1, GameStates.MAIN_MENU)]
    [InlineData(2, 2, GameStates.PLAYING)]
    public void A_completed_level_continues_or_returns_home(int fromStage, int levels, GameStates next)
    {
        using var level = new PlayedLevel(Full3);
        PlayedLevel.UnlockBoosters();
        // Ending the first level makes the real stage 2. With fromStage 3 the rule doesn't apply
        // yet; with fromStage 2 it does, and an interval of 1 leads home while an interval of 2
        // lets play go on.
        GlobalVariables.RemoteConfigRecord.ForceToMainMenuAfterCheckPoint = fromStage;
        GlobalVariables.RemoteConfigRecord.ForceToMainMenuInEveryCheckPoint = levels;
        var money = GetSetPlayerDataValues.GetMoney();
        Merge(level);
        level.Tap("CLAIM");
        Assert.Equal((next, money + 40), (State, GetSetPlayerDataValues.GetMoney()));

        // The counter waits for the flying gold. A flight queued for the home page is dropped if the next level starts instead.
        var isFlightDropped = next == GameStates.PLAYING && GetSetPlayerDataValues.GetCheckPointRealStage() >= fromStage;
        // With fromStage 2 and an interval of 2, the next level starts although the home rule
        // applies, so the new sum is shown at once. In the other two cases the old sum stays until
        // the gold lands.
        Assert.Equal(isFlightDropped ? money + 40 : money, ShownMoney());
        level.Advance(4.5f);
        Assert.Equal(money + 40, ShownMoney());
        // Nothing is tapped here, so in the home page case the wait alone has to lead back to
        // PLAYING.
        Assert.True(level.AdvanceUntil(static () => State == GameStates.PLAYING));
        level.Advance(1);
        // A second level is played to show that the first one left a working board: ten coins 4
        // open value 5.
        level.Fill(0, Full4);
        Merge(level);
        Assert.Equal(5, Level.GetLastOpenedVudoNumber());
    }

    /// <summary>
    /// The held slot is a global that would otherwise outlive the table it belongs to.
    /// </summary>
    [Fact]
    public void A_lifted_bundle_is_forgotten_when_the_table_is_cleared()
    {
        using var level = new PlayedLevel("1 1");
        level.Tap(0);
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        Assert.Null(GlobalVariables.HoldedSlotBase);
    }

    [Fact]
    public void Values_no_longer_dealt_are_removed_after_the_level()
    {
        using var level = new PlayedLevel(Full3, "1 2 1", "2 1", "", "");
        GlobalVariables.RemoteConfigRecord.DDAVersion = 1;
        // The rule goes into each macro setting, so the result doesn't depend on which one is in
        // force. A count of 1 retires the lowest value: coins 1 vanish from "1 2 1" and "2 1",
        // leaving a 2 in both.
        foreach (var macro in DDAResolver.Instance!.Balance.MacroSettings)
            (macro.ActiveRules, macro.LowestDealVudoTypeTrimCount) = (DDA_MacroRules.LowestDealVudoTypeTrim, 1);
        Merge(level);
        level.Tap("CLAIM");
        level.Advance(1);
        Assert.Equal((GameStates.PLAYING, "4 | 2 | 2 |  | "), (State, level.Coins));
    }

    [Fact]
    public void An_unclaimed_level_reward_is_paid_at_the_next_start()
    {
        using var level = new PlayedLevel(Full3);
        var money = GetSetPlayerDataValues.GetMoney();
        Merge(level);
        // The gold is unchanged until the claim, although the level already counts as finished.
        Assert.Equal((GameStates.LEVEL_COMPLETE, money), (State, GetSetPlayerDataValues.GetMoney()));

        level.Restart();
        // Nothing remains owed after the payment, so a further start has nothing to pay again.
        Assert.Equal((money + 40, 0), (GetSetPlayerDataValues.GetMoney(), Level.GetBorrowedMoneyFromUser()));
        Assert.Equal((2, 2, 1), Counters);
    }

    [Fact]
    public void One_press_can_reach_several_checkpoints_and_end_several_levels()
    {
        using var level = new PlayedLevel(Full4, Full4, Full4, Full4);
        // The level is set up as if value 4 had been opened and the first level finished. The
        // counters, the newest value and the index have to agree, or the press would be measured
        // against the wrong checkpoint.
        Level.SetLastOpenedVudoNumber(4);
        (GlobalVariables.GameData.Player.CheckPointStage, GlobalVariables.GameData.Player.CheckPointRealStage) = (2, 2);
        GetSetPlayerDataValues.SetLastReachedCheckPointRealStageIndex(1);
        var money = GetSetPlayerDataValues.GetMoney();

        // One of eight coins 5 flies away, so seven are left: both levels of that value end.
        Merge(level);
        Assert.Equal((4, 4, 3), Counters);
        level.Tap("CLAIM");
        // Two levels at 40 gold each are paid with a single claim.
        Assert.Equal((money + 80, 0), (GetSetPlayerDataValues.GetMoney(), Level.GetBorrowedMoneyFromUser()));
    }

    /// <summary>The first level has checkpoints at one, two and four coins 4.</summary>
    [Theory]
    [InlineData("4", 3, 1, GameStates.PLAYING)]
    [InlineData("4 4 4", 4, 2, GameStates.LEVEL_COMPLETE)]
    public void Checkpoints_within_a_level_are_taken_one_after_another(string coins, int stage, int realStage, GameStates state)
    {
        using var level = new PlayedLevel(WithSteps, Full3, coins);
        Merge(level);

        // Unless the board completes the level, each move takes one checkpoint.
        if (state == GameStates.PLAYING)
        {
            Assert.Equal(2, Counters.Stage);
            // A new full slot feeds the second merge. Emptying slot 0 removes the coin 4 made by
            // the first one, which keeps the total below four, so the second checkpoint is taken
            // but the level doesn't end.
            level.Fill(2, Full3);
            level.Fill(0, "");
            Merge(level);
        }

        Assert.Equal((stage, realStage, realStage - 1), Counters);
        Assert.Equal(state, State);
        // Stages start at 1, so the third checkpoint leads to stage 4. It is the one that asks for
        // four coins and ends the level.
        Assert.All(level.PayloadsOf<LevelUpEParams>(), step => Assert.Equal(step.CheckPointStage == 4, step.IsRealCheckPoint));
        Assert.Equal(stage - 1, level.TakeEvents(EventTypes.LEVEL_UP).Length);
    }

    /// <summary>
    /// Handed to the PlayedLevel constructor as preparation. It replaces the points of the first
    /// value, and its last point has to be a real checkpoint for the level to have an end.
    /// </summary>
    static void WithSteps() => BalancesController.Instance.GameplayLevelUpBalance.LevelUpPointsList[0].PointsList =
        [new() { PointNumber = 1 }, new() { PointNumber = 2 }, new() { PointNumber = 4, IsRealCheckPoint = true }];

    /// <summary>
    /// Takes the highest value among the active pills. Max throws on an empty sequence, so at least
    /// one pill must be visible.
    /// </summary>
    static long ShownMoney() => Scenes.All<ResourcePill>().Where(static pill => pill.Object.IsActive).Max(static pill => pill.Value);

    /// <summary>
    /// The time after the tap lets the merge finish, so callers can check the result straight away.
    /// </summary>
    static void Merge(PlayedLevel level)
    {
        level.Tap(GamePlayUIController.Instance!.MergeButton);
        level.Advance(0.7f);
    }

    /// <summary>
    /// Joins the indexes of the first slots with "|" and leaves out the rest of the board. An empty
    /// slot yields an empty piece between the bars.
    /// </summary>
    static string RestartBoard(int slots) =>
        string.Join('|', Level.SlotInitialDatasForCheckpoint.Take(slots).Select(slot => string.Join(' ', slot.PlacedVudoIndexes)));
}
