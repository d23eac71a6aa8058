/*
 * Follows moves from the pick-up to the landing. A move has two halves: the slots exchange their
 * coins at the tap on the target, while the coin objects fly there afterwards and
 * TRANSFER_COMPLETE is raised when they arrive. The tests therefore read level.Coins right after a
 * move, and advance the time before they look at positions and completion events. Several of them
 * interrupt the flight with a tap, a second move, a retired value, a restart or a quit.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Board;

public sealed class TransferTests
{
    /// <summary>
    /// Events that are expected in none of the lists, such as TRANSFER_FAIL, are in the filter too,
    /// so that raising one breaks the comparison.
    /// </summary>
    static readonly EventTypes[] movement =
    [
        EventTypes.TOUCH_SCREEN_EVENT, EventTypes.PICK_UP_COINS, EventTypes.SNAPSHOT_INGAME, EventTypes.TRANSFER_START, EventTypes.TRANSFER_FAIL,
        EventTypes.CANCEL_HOLD, EventTypes.DROP_COINS, EventTypes.CHECK_AND_OFFERCOIN, EventTypes.SLOTCONTROLLER_RESUBSCRIBE,
        EventTypes.TRANSFER_COMPLETE, EventTypes.HAS_MERGEABLE_SLOT,
    ];

    [Fact]
    public void Coins_change_their_place_with_the_tap_and_fly_there_afterwards()
    {
        using var level = new PlayedLevel("1 2 2", "2");
        level.Press(0);
        Assert.Equal([EventTypes.TOUCH_SCREEN_EVENT, EventTypes.PICK_UP_COINS], level.TakeEvents(movement));

        // Fetched before the second press, because afterwards the coin is attached to slot 1 and
        // can't be found here.
        var front = level[0].slots[2].attachedVudo!;
        var before = front.OnScreen();
        level.Press(1);
        Assert.Equal("1 | 2 2 2", level.Coins);
        Assert.True(front.OnScreen().Y > before.Y + 5);
        Assert.Equal(
            [
                EventTypes.TOUCH_SCREEN_EVENT, EventTypes.SNAPSHOT_INGAME, EventTypes.TRANSFER_START, EventTypes.CANCEL_HOLD, EventTypes.DROP_COINS,
            ],
            level.TakeEvents(movement));

        level.Advance(1);
        Assert.Equal(
            [
                EventTypes.CHECK_AND_OFFERCOIN, EventTypes.SLOTCONTROLLER_RESUBSCRIBE, EventTypes.TRANSFER_COMPLETE, EventTypes.HAS_MERGEABLE_SLOT,
            ],
            level.TakeEvents(movement));
        // A landed coin has no offset from the place it is attached to, so its local position is
        // zero.
        Assert.All(level[1].GetAllAttachedCoins(), coin => Assert.Equal(default, coin.Object.Transform.LocalPosition));
        // Saved indexes are one lower than the values in the strings: "2 2 2" is saved as 1, 1, 1.
        Assert.Equal([1, 1, 1], GlobalVariables.CurrentLevelData.Slots[1].PlacedVudoIndexes);
        Assert.Equal([0], GlobalVariables.CurrentLevelData.Slots[0].PlacedVudoIndexes);
    }

    [Theory]
    [InlineData("1 2 2 2", "", "1 | 2 2 2")]
    [InlineData("1 2 2 2", "1 1 1 1 1 1 1 2", "1 2 | 1 1 1 1 1 1 1 2 2 2")]
    [InlineData("1 2", "3", "1 2 | 3")]
    [InlineData("1 2", "1 1 1 1 1 1 1 1 1 2", "1 2 | 1 1 1 1 1 1 1 1 1 2")]
    public void As_many_coins_move_as_there_is_room_for(string from, string to, string after)
    {
        using var level = new PlayedLevel(from, to);
        // A row expects a refusal when its result equals its start: "1 2" and "3" stay "1 2 | 3".
        // In the second row eight coins leave room for two, so one of the three 2s stays behind.
        var moved = from + " | " + to != after;
        level.Move(0, 1);
        Assert.Equal(after, level.Coins);
        Assert.Equal(!moved, level.TakeEvents(EventTypes.TRANSFER_FAIL).Length == 1);

        // The coins that stayed settle down, and nothing is held any more.
        level.Advance(1);
        Assert.All(level[0].GetAllAttachedCoins(), coin => Assert.Equal(default, coin.Object.Transform.LocalPosition));
        // The counters go by moves and not by coins: three coins that move together add 1.
        Assert.Equal((moved ? 1 : 0, moved ? 0 : 1), (GetSetPlayerDataValues.GetVudoMovedCount(), GetSetPlayerDataValues.GetVudoWrongMoved()));
        // Had the game still held slot 0, this tap would try a transfer instead of picking up slot
        // 2.
        level.Tap(2);
        Assert.Equal(level[2], GlobalVariables.HoldedSlotBase);
    }

    [Fact]
    public void Two_bundles_fly_at_once_the_second_onto_the_slot_that_the_first_has_left()
    {
        using var level = new PlayedLevel("1 1 1", "", "2 2");
        level.Move(0, 1);
        // No time passes between the two moves. Slot 0 is already empty in the record, so it takes
        // the 2s while its own coins are still in the air.
        level.Move(2, 0);
        Assert.Empty(level.TakeEvents(EventTypes.TRANSFER_COMPLETE));
        Assert.Equal("2 2 | 1 1 1 | ", level.Coins);
        Assert.All(level[0].GetAllAttachedCoins().Concat(level[1].GetAllAttachedCoins()), coin => Assert.True(coin.isMoving));

        level.Advance(1);
        Assert.Equal(2, level.TakeEvents(EventTypes.TRANSFER_COMPLETE).Length);
        Assert.Equal("2 2 | 1 1 1 | ", level.Coins);
        Assert.All(level[0].GetAllAttachedCoins().Concat(level[1].GetAllAttachedCoins()), coin =>
            Assert.Equal((false, default), (coin.isMoving, coin.Object.Transform.LocalPosition)));
    }

    [Fact]
    public void A_tap_on_the_slot_they_fly_to_lets_them_land_at_once_and_counts()
    {
        using var level = new PlayedLevel("1 1", "1", "");
        level.Move(0, 1);
        level.TakeEvents();

        // One press does two things: it lands the coins, which raises TRANSFER_COMPLETE, and then
        // picks up the slot with the new coins included.
        level.Press(1);
        Assert.Equal([EventTypes.TOUCH_SCREEN_EVENT, EventTypes.TRANSFER_COMPLETE, EventTypes.PICK_UP_COINS],
            level.TakeEvents(EventTypes.TOUCH_SCREEN_EVENT, EventTypes.TRANSFER_COMPLETE, EventTypes.PICK_UP_COINS));

        level.Tap(2);
        level.Advance(1);
        Assert.Equal(" |  | 1 1 1", level.Coins);
        // The first completion was taken out above, so this single one belongs to the move to slot
        // 2. The flight that was cut short must not complete a second time.
        Assert.Single(level.TakeEvents(EventTypes.TRANSFER_COMPLETE));
    }

    [Theory]
    [InlineData("2 5 5", "2 5 5 | 5", 0)]
    [InlineData("5 2 2", "5 | 5", null)]
    public void Deleting_a_value_cancels_the_hold_only_if_the_slot_lost_coins(string held, string coins, int? heldSlot)
    {
        using var level = new PlayedLevel(held, "5");
        level.Tap(0);
        // The argument is an index from zero. For "5 2 2" it is 1, which removes the held 2s and
        // ends the hold; for "2 5 5" it is 6, a value that neither slot has, so the hold stays.
        PlayedLevel.Slots.OnDeleteAllGivenVudoType(held[^1] == '2' ? 1 : 6);
        Assert.Equal((coins, heldSlot), (level.Coins, GlobalVariables.HoldedSlotBase?.SlotIndex));
    }

    [Fact]
    public void Coins_in_the_air_land_lower_when_a_value_below_them_retires()
    {
        using var level = new PlayedLevel("3 2 2 2", "1 1 2");
        level.Move(0, 1);
        level.Advance(0.05f);
        // Index 0 retires the two 1s at the bottom of slot 1. The flying 2s were bound for places
        // 3 to 5 and must now end on 1 to 3.
        GameDataContainer.Instance.SetCloseVudo(0, deletePhysically: true);
        Assert.Equal("3 | 2 2 2 2", level.Coins);

        level.Advance(1);
        Assert.All(level[1].GetAllAttachedCoins(), coin => Assert.Equal((false, default), (coin.isMoving, coin.Object.Transform.LocalPosition)));
    }

    [Fact]
    public void Closing_the_program_while_coins_fly_loses_none()
    {
        using var level = new PlayedLevel("1 1 1", "", "2 2", "3", "");
        level.Move(0, 1);
        level.Advance(0.2f);
        level.Move(2, 0);
        Assert.True(level.AdvanceUntil(() => level.PayloadsOf<TransferCompletedParameters>().Length > 2));
        // Part of the flights has reported completion while another still runs, so the restart
        // really cuts one off.
        Assert.True(TransferController.Instance!.IsTransferring);

        level.Restart();
        // The flying coins come back on their target slots, because the record had them there
        // since the tap.
        Assert.Equal("2 2 | 1 1 1 |  | 3 | ", level.Coins);
    }

    [Fact]
    public void Leaving_the_table_ends_a_flight_without_events()
    {
        using var level = new PlayedLevel("1 1", "");
        level.Move(0, 1);
        GamePlayManager.Instance!.ReturnToMainMenuByQuit();
        Assert.False(ControlAndCheckManager.Instance!.GetIsBoardActionInProgress);

        // Longer than a flight takes, so a landing that was merely delayed would show up.
        level.Advance(2);
        Assert.Empty(level.TakeEvents(EventTypes.TRANSFER_COMPLETE));
    }
}
