/*
 * Checks how a slot changes between its kinds and how the first locked one gets its price. A slot
 * owns one object per kind and shows the current one, and a change raises events that depend on
 * whether the level is being loaded. The tests change the type directly and look at the events,
 * the visible objects and the coins.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Board;

public sealed class SlotSystemTests
{
    [Theory]
    [InlineData(SlotType.SlotOpened, false, EventTypes.SLOT_OPEN_ACTIVATE)]
    [InlineData(SlotType.SlotLocked, false, EventTypes.SLOT_LOCKED, EventTypes.SLOT_LOCKED_ACTIVATE)]
    [InlineData(SlotType.SlotOpened, true)]
    [InlineData(SlotType.SlotLocked, true, EventTypes.SLOT_LOCKED_ACTIVATE)]
    [InlineData(SlotType.SlotInactive, false)]
    public void Changing_the_slot_type_shows_one_kind_and_raises_its_events(SlotType type, bool isLoading, params EventTypes[] raised)
    {
        using var level = new PlayedLevel();
        // The seventh slot is inactive at first, so opening and locking it are both real changes.
        var slot = PlayedLevel.Slots.SlotSystems[6];
        slot.ChangeSlotType(type, playOpenSequence: true, isLoading);

        // Loading leaves out the events for a slot newly opened or locked, but the activation of a
        // locked one is still raised.
        Assert.Equal(raised, level.TakeEvents(EventTypes.SLOT_OPEN_ACTIVATE, EventTypes.SLOT_LOCKED, EventTypes.SLOT_LOCKED_ACTIVATE));
        Assert.Equal(slot.CurrentActiveSlot, Assert.Single(slot.Object.AllInChildren<SlotBase>(hidden: false)));
        // The names of the enum members and the classes must match, so rename them together.
        Assert.Equal(type.ToString(), slot.CurrentActiveSlot!.GetType().Name);
    }

    [Fact]
    public void A_completed_slot_keeps_the_previous_kind_current()
    {
        using var level = new PlayedLevel("1");
        PlayedLevel.Slots.SlotSystems[0].ChangeSlotType(SlotType.SlotCompleted, true, false);
        // The current slot is still the opened one, although its object is hidden. Code that reads
        // it can't take it for visible.
        Assert.Equal(level[0], PlayedLevel.Slots.SlotSystems[0].CurrentActiveSlot);
        Assert.False(level[0].Object.IsActive);
    }

    [Theory]
    [InlineData(1, "")]
    [InlineData(2, "3 3 1")]
    public void A_slot_that_the_tutorial_kept_closed_opens_with_its_coins(int variant, string coins)
    {
        using var level = new PlayedLevel(new PreparedSave { FirstLevelTutorial = variant }, "3 3 1");
        var slot = PlayedLevel.Slots.SlotSystems[0];
        // No coins are left on the board, so those of the second variant can't be leftovers. They
        // are created anew when the slot opens.
        level[0].DestroyAllAttachedCoins();
        slot.ChangeSlotType(SlotType.SlotInactive, playOpenSequence: false, calledFromLoad: true);

        // As every deal does.
        PlayedLevel.Slots.FetchSaveableSlotsList();

        slot.ChangeSlotType(SlotType.SlotOpened, playOpenSequence: true, calledFromLoad: false);
        level.Advance(1);
        Assert.Equal(coins, level.Coins);
    }

    [Theory]
    [InlineData(1000, 1000)]
    [InlineData(555, 500)]
    [InlineData(0, 500)]
    [InlineData(5000, 2500)]
    public void The_first_locked_slot_costs_a_little_less_than_the_player_has(float money, float price)
    {
        using var level = new PlayedLevel("1");
        GlobalVariables.CurrentLevelData.SetCurrentMoneyAmount(money);
        // The price has bounds: no gold still gives 500, and 5000 gives only 2500. Between them
        // 555 comes down to 500, and 1000 stays as it is.
        SlotPriceManipulation.AdaptiveSetFirstLockedSlotPrice(PlayedLevel.Slots, 0);

        // The saved level and the slot on the board both hold the price and have to agree.
        Assert.Equal(price, GlobalVariables.CurrentLevelData.Slots[5].SlotOpenPrice);
        Assert.Equal(price, PlayedLevel.Slots.SlotSystems[5].SlotLocked.CurrentSlotOpenPrice);
    }
}
