/*
 * Checks how a slot switches between its kinds, which events that sends, and how the first locked
 * slot gets its price. The tests change the slot through SlotSystem or the price helper, then
 * compare the bus record, the visible child and the level data.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Board;

public sealed class SlotSystemTests
{
    [Theory]
    [InlineData(SlotType.SlotOpened, false, typeof(SlotOpenActivateEventParameters))]
    [InlineData(SlotType.SlotLocked, false, typeof(SlotLockedEventParameters), typeof(SlotLockedActivateEventParameters))]
    [InlineData(SlotType.SlotOpened, true)]
    [InlineData(SlotType.SlotLocked, true, typeof(SlotLockedActivateEventParameters))]
    [InlineData(SlotType.SlotInactive, false)]
    public void A_slot_shows_one_kind_and_tells_of_it(SlotType type, bool isLoading, params Type[] told)
    {
        // Without texts all slots begin locked, so the locked cases set the kind that the slot
        // already has and still expect the event.
        using var table = new CoinTable();
        var slot = table.Slots[6];
        slot.ChangeSlotType(type, playOpenSequence: true, isLoading);

        Assert.Equal(told, table.Heard().Select(parameters => parameters.GetType()));
        Assert.Equal(slot.CurrentActiveSlot, Assert.Single(slot.Object.AllInChildren<SlotBase>(hidden: false)));
        // The names of the enum values must match the class names of the kinds.
        Assert.Equal(type.ToString(), slot.CurrentActiveSlot!.GetType().Name);
    }

    [Fact]
    public void A_completed_slot_leaves_the_answers_to_the_kind_before()
    {
        using var table = new CoinTable("1");
        // Completion hides the open kind without putting another in its place, so
        // CurrentActiveSlot keeps pointing at it.
        table.Slots[0].ChangeSlotType(SlotType.SlotCompleted, true, false);
        Assert.Equal(table[0], table.Slots[0].CurrentActiveSlot);
        Assert.False(table[0].Object.IsActive);
    }

    [Theory]
    [InlineData(1000, 1000)]
    [InlineData(555, 500)]
    [InlineData(0, 500)]
    [InlineData(5000, 2500)]
    public void The_first_locked_slot_costs_a_little_less_than_the_player_has(float money, float price)
    {
        using var table = new CoinTable("1");
        GlobalVariables.CurrentLevelData.SetCurrentMoneyAmount(money);
        // The level entry has to be locked as well as the slot on the table. Slot 1 is the first
        // locked one, since only slot 0 was given coins.
        GlobalVariables.CurrentLevelData.Slots[1].slotType = SlotType.SlotLocked;

        SlotPriceManipulation.AdaptiveSetFirstLockedSlotPrice(TableManager.Instance!.currentActiveTable!.slotController!, 0);

        // In these cases the price follows the money down to 500 and up to 2500, and it must reach
        // both the level data and the slot.
        Assert.Equal(price, GlobalVariables.CurrentLevelData.Slots[1].SlotOpenPrice);
        Assert.Equal(price, table.Slots[1].SlotLocked.CurrentSlotOpenPrice);
    }
}
