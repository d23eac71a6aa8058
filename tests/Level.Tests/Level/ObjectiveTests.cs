/*
 * Plays real levels to check the goals shown for a level and the hint that explains them. Start
 * opens a level from a prepared save at a chosen stage, while the two hint tests hand PlayedLevel
 * their coins as text. View and Main look the goals up anew on each use, so a test that follows
 * one goal across a level change first keeps it in a local variable.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

public sealed class ObjectiveTests
{
    static TargetUIControllerObjective View => TargetUIControllerObjective.ActiveInstance!;

    static ObjectiveGoal Main => View.Goals[0];

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    public void The_goals_follow_a_level_from_the_helping_merge_to_the_next_level(int mode)
    {
        using var level = Start(mode, stage: 25);
        var (goal, helping) = (Main, View.Goals[1]);
        Assert.Equal((goal.VudoNumber - 1, 10, 0), (helping.VudoNumber, helping.RequiredCount, goal.ArrivedCount));

        // Ten coins of the helping value, one below the main goal's, fill slot 0, so that a single
        // merge yields the first coin of the main goal.
        level.Fill(0, string.Join(' ', Enumerable.Repeat(helping.VudoNumber, 10)));
        level.Tap(GamePlayUIController.Instance!.MergeButton);
        level.Advance(1);
        // The helping goal retires at the merge, but the new coin is only pending: it joins
        // ArrivedCount when its flight lands.
        Assert.Equal((true, 0, 1), (helping.IsRetired, goal.ArrivedCount, goal.PendingFlightCount));

        Assert.True(level.Game.AdvanceUntil(() => goal.IsFilled, atMost: 3.5f));
        // The pattern also covers a null View or an empty goal list while the levels change over.
        Assert.True(level.AdvanceUntil(() => View is { Goals: [var next, ..] } && next != goal));
        Assert.Equal(26, GetSetPlayerDataValues.GetCheckPointRealStage());
        Assert.False(Main.IsFilled);
    }

    [Fact]
    public void A_coin_counts_when_its_flight_lands_and_the_count_follows_removals_and_undo()
    {
        using var level = Start(mode: 3, stage: 28);
        var (goal, before) = (Main, Main.ArrivedCount);
        // vudoIndex counts from 0 and VudoNumber from 1, hence the subtraction.
        var bundle = new PlacedCoinsOnSlot { vudoIndex = goal.VudoNumber - 1, count = 1, vudoUsageType = VudoUsageType.InGameVudo };
        SpawnManager.Instance!.SpawnBundle(PlayedLevel.Slots.SlotSystems[4], bundle, VudoSpawnReason.ByDeal);
        level.Advance(0.8f);
        BoardVudoCounter.NotifyBoardChanged();
        Assert.Equal((before, 1), (goal.ArrivedCount, goal.PendingFlightCount));

        level.Advance(1);
        Assert.Equal((before + 1, before + 1, 0), (goal.ArrivedCount, View.GetRowOfGoal(goal)!.ShownCount, goal.PendingFlightCount));

        // The count follows the board, so it can fall again. The notification makes the counter
        // look at the board.
        level[4].DestroyAllAttachedCoins();
        BoardVudoCounter.NotifyBoardChanged();
        Assert.Equal(before, goal.ArrivedCount);

        // A coin spawned with ByCreatingLevel counts at once, without the flight that ByDeal
        // starts.
        SpawnManager.Instance.SpawnBundle(PlayedLevel.Slots.SlotSystems[4], bundle, VudoSpawnReason.ByCreatingLevel);
        BoardVudoCounter.NotifyBoardChanged();
        Assert.Equal(before + 1, goal.ArrivedCount);
    }

    [Fact]
    public void The_last_target_of_a_table_asks_for_no_more_coins_than_end_it()
    {
        using var level = Start(mode: 3, stage: 24);
        Assert.Equal((16, 1), (Main.VudoNumber, Main.RequiredCount));
    }

    [Fact]
    public void The_goal_is_explained_when_level_2_begins_but_never_over_a_popup()
    {
        using var level = new PlayedLevel("3 3 3 3 3 3 3 3 3 3", "4 4 4 4 4 4");
        var trigger = The<ObjectiveTargetTutorialTrigger>()!;
        trigger.HasShown = false;
        level.MergeUntil(() => TutorialController.Instance!.Spotlight.Object.IsActive && trigger.IsIndicating);
        Assert.Equal((2, false), (GetSetPlayerDataValues.GetCheckPointRealStage(), UIShowController.Instance!.IsShowingUI));

        // A tap right after the hint appears leaves it up; only the later one dismisses it.
        level.Tap(0);
        Assert.True(trigger.IsIndicating);
        level.Advance(1);
        level.Tap(0);
        level.Advance(0.5f);
        Assert.False(trigger.IsIndicating);
        // The dismissing tap lands on slot 0 but must not pick up its coins.
        Assert.Null(GlobalVariables.HoldedSlotBase);
        Assert.True(GamePlayUIController.Instance!.DealButton.IsInteractable);
    }

    [Fact]
    public void The_goal_hint_is_kept_across_restarts_until_it_is_dismissed()
    {
        using var level = new PlayedLevel("3 3 3 3 3 3 3 3 3 3", "4 4 4 4 4 4");
        The<ObjectiveTargetTutorialTrigger>()!.HasShown = false;
        level.MergeUntil(static () => GetSetPlayerDataValues.GetCheckPointRealStage() == 2);

        level.Restart();
        Assert.True(level.AdvanceUntil(static () => The<ObjectiveTargetTutorialTrigger>()!.IsIndicating));
        level.Advance(1.1f);
        level.Tap(0);

        level.Restart();
        Assert.False(The<ObjectiveTargetTutorialTrigger>()!.IsIndicating);
    }

    /// <summary>
    /// Serves the display mode as a remote value before the level loads, then lets two units of
    /// game time pass. The caller owns the returned level and must dispose it.
    /// </summary>
    static PlayedLevel Start(int mode, int stage)
    {
        var level = new PlayedLevel(new PreparedSave(stage) { InLevel = true }.Serve("LevelTargetDisplayMode", mode));
        level.Advance(2);
        return level;
    }
}
