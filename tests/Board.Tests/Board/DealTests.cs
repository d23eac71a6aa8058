using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Board;

public sealed class DealTests
{
    const string Full = "1 1 1 1 1 1 1 1 1 2";

    static GamePlayUIController Page => GamePlayUIController.Instance!;

    [Fact]
    public void A_deal_serves_every_slot_with_room_but_one()
    {
        using var level = new PlayedLevel(Full, "", "2", "1 1", "");
        level.Tap(Page.DealButton);
        level.Advance(2);

        // Of two values in play, the newest comes alone.
        string[] before = [Full, "", "2", "1 1", ""];
        var dealt = level.Coins.Split(" | ").Zip(before, static (now, then) => now[then.Length..].Trim()).Order().ToArray();
        Assert.Equal(["", ""], dealt[..2]);
        Assert.All(dealt[2..4], static coins => Assert.Matches("^1( 1){2,3}$", coins));
        Assert.Equal("2", dealt[4]);

        var report = level.PayloadsOf<DealEventParameters>()[^1];
        Assert.Equal((0, string.Concat(dealt).Count(char.IsDigit)), (report.DealCount, report.SpawnableVudoCount));
        Assert.Equal(level.Coins, SavedCoins);
    }

    [Fact]
    public void A_press_during_a_running_deal_deals_nothing()
    {
        using var level = new PlayedLevel("1", "1", "2", "2", "1");
        level.Tap(Page.DealButton);
        Assert.True(DealController.Instance!.IsDealing);
        Page.OnClickDealButton();
        level.Advance(2);
        Assert.Single(level.TakeEvents(EventTypes.DEAL));

        level.Tap(Page.DealButton);
        level.Advance(2);
        Assert.Equal(1, level.PayloadsOf<DealEventParameters>()[^1].DealCount);
    }

    [Fact]
    public void A_value_retired_during_a_deal_stops_spawning()
    {
        using var level = new PlayedLevel("2", "2", "2", "2", "2");
        level.Tap(Page.DealButton);
        Assert.Contains('1', level.Coins);
        Assert.True(DealController.Instance!.IsDealing);

        GameDataContainer.Instance.SetCloseVudo(0, deletePhysically: true);
        level.Advance(2);
        Assert.DoesNotContain('1', level.Coins);
    }

    [Theory]
    [InlineData("1 1", "", "2", "", "", "1 1 | 3 3 3 3 3 | 2 | 2 2 2 2 | 3 3 3 3")]
    [InlineData("1 1", "", "2", "2", "", "1 1 |  | 2 | 2 | ")]
    public void The_tutorial_deal_always_gives_the_same_coins(string first, string second, string third, string fourth, string fifth, string dealt)
    {
        using var level = new PlayedLevel(new PreparedSave { FirstLevelTutorial = 2 }, first, second, third, fourth, fifth);
        GlobalVariables.GameData.TutorialShownCount = 0;
        level.Tap(Page.DealButton);
        level.Advance(2);
        Assert.Equal(dealt, level.Coins);
        Assert.Equal([EventTypes.DEAL_START_EVENT, EventTypes.DEAL], level.TakeEvents(EventTypes.DEAL_START_EVENT, EventTypes.DEAL));
    }

    [Fact]
    public void A_tap_on_a_slot_that_coins_still_fly_to_counts()
    {
        using var level = new PlayedLevel("1", "1", "1", "1", "1");
        level.Tap(Page.DealButton);
        Assert.True(ControlAndCheckManager.Instance!.IsDealing);
        level.Advance(0.15f);
        var slot = Enumerable.Range(0, 5).Last(static slot => PlayedLevel.Slots.SlotSystems[slot].SlotOpened.GetAllAttachedCoins().Count > 1);
        Assert.Contains(level[slot].GetAllAttachedCoins(), static coin => coin.IsSpawnAnimationActive);

        level.Tap(slot);
        level.Advance(1);
        Assert.Equal(level[slot], GlobalVariables.HoldedSlotBase);
        Assert.All(level[slot].GetLastOrderVudoBundle()!, static coin => Assert.True(coin is { IsOnPlace: true, IsLifted: true }));
    }

    [Fact]
    public void Going_home_ends_a_deal_and_the_next_level_deals_again()
    {
        using var level = new PlayedLevel("1", "1", "2", "2", "1");
        level.Tap(Page.DealButton);
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        Assert.False(ControlAndCheckManager.Instance!.IsDealing);
        level.Advance(2);
        Assert.Equal([EventTypes.DealFunctionStarted, EventTypes.DealFunctionEnded], level.TakeEvents(EventTypes.DealFunctionStarted, EventTypes.DEAL, EventTypes.DealFunctionEnded));

        LevelManager.Instance!.LoadLevel();
        level.Advance(3);
        level.Tap(Page.DealButton);
        level.Advance(2);
        Assert.Equal([EventTypes.DealFunctionStarted, EventTypes.DEAL, EventTypes.DealFunctionEnded], level.TakeEvents(EventTypes.DealFunctionStarted, EventTypes.DEAL, EventTypes.DealFunctionEnded));
    }

    [Fact]
    public void A_lifted_bundle_is_put_back_by_a_deal()
    {
        using var level = new PlayedLevel("1 1", "2", "2", "2", "2");
        level.Tap(0);
        Assert.NotNull(GlobalVariables.HoldedSlotBase);
        level.Tap(Page.DealButton);
        Assert.Null(GlobalVariables.HoldedSlotBase);
    }

    [Fact]
    public void The_buttons_show_what_the_player_can_do()
    {
        using var level = new PlayedLevel(Full, Full, Full, Full, "1 1 1 1 1 1 1 1 1 1");
        level.Advance(5);
        Assert.Equal((false, true), (Page.DealButton.IsInteractable, Page.MergeButton.IsInteractable));

        level.Tap(Page.MergeButton);
        level.Advance(3);
        Assert.Equal((true, false), (Page.DealButton.IsInteractable, Page.MergeButton.IsInteractable));
        Assert.Equal(84, level.PayloadsOf<OpenedSlotsFullnessEventParameters>()[^1].FullnessPercentage);
    }

    static string SavedCoins => string.Join(" | ", GlobalVariables.CurrentLevelData.Slots
        .Where(static slot => slot.slotType == SlotType.SlotOpened)
        .Select(static slot => string.Join(' ', slot.PlacedVudoIndexes.Select(static value => value + 1))));
}
