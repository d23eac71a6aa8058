/*
 * Checks how an open slot answers taps, when it can merge, what it saves, how it closes gaps and
 * what it costs at rest. Each test sets up a CoinTable from a text, acts on a slot and then
 * compares coins, sounds or bus events. Movements take time, so a test advances the table before
 * it looks at positions, but not before it looks at state that must change at once.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Board;

public sealed class OpenedSlotTests
{
    [Theory]
    [InlineData("", 0, false)]
    [InlineData("2 1 1 1", 3, false)]
    [InlineData("1 ?1", 0, false)]
    [InlineData("1 ?1 2 2", 2, false)]
    [InlineData("1 *1 *1", 0, true)]
    [InlineData("1 #1", 0, true)]
    [InlineData("1 @1", 0, true)]
    [InlineData("1 !1 !1", 2, false)]
    [InlineData("1 ~1 ~1", 2, false)]
    [InlineData("1 0 0", 2, false)]
    [InlineData("1 %1 %1", 2, false)]
    [InlineData("1 %-1", 0, true)]
    public void A_tap_lifts_the_like_coins_on_top_or_says_that_it_cannot(string coins, int lifted, bool isRefused)
    {
        // The run of like coins ends at the first different kind: "1 !1 !1" lifts the two bombs
        // and leaves the plain 1. A hidden coin on top lifts nothing and stays silent, whereas
        // ice, a lock, a key or a closed shutter on top is refused with a sound.
        using var table = new CoinTable(coins);
        var sounds = new List<AudioEnum>();
        AudioEventManager.Instance!.Subscribe(AudioEnum.WrongMove, _ => sounds.Add(AudioEnum.WrongMove));

        table[0].ClickOnSlot();
        // The coins rise over time; after a quarter of a second they must stand at the full height
        // of 1 that is counted below.
        table.Advance(0.25f);

        Assert.Equal(lifted, table[0].GetAllAttachedCoins().Count(coin => coin.Object.Transform.LocalPosition.Y == 1));
        Assert.Equal(lifted > 0, GlobalVariables.HoldedSlotBase == table[0]);
        Assert.Equal(isRefused, sounds.Count > 0);
    }

    [Fact]
    public void A_press_shows_in_the_very_next_picture()
    {
        using var table = new CoinTable("1 1 1");
        table[0].ClickOnSlot();
        // No time passes after the tap, so the lifted state has to be set within the click itself,
        // ahead of the movement.
        Assert.All(table[0].GetAllAttachedCoins(), coin => Assert.True(coin.IsLifted));
    }

    [Fact]
    public void A_second_tap_says_where_the_bundle_goes()
    {
        using var table = new CoinTable("1 2", "3");
        table[0].ClickOnSlot();
        // Heard empties the record, so each expectation covers just the tap before it.
        Assert.Equal([new PickUpCoinsEventParameters(0)], table.Heard());

        table[0].ClickOnSlot();
        // The flag of the drop is false when the tapped slot is the one that held the coins, and
        // true for another slot.
        Assert.Equal([new CancelHoldEventParameters(0), new DropCoinsEventParameters(0, false)], table.Heard());

        table[1].ClickOnSlot();
        Assert.Equal([new CancelHoldEventParameters(0.25f), new DropCoinsEventParameters(1, true)], table.Heard());
    }

    [Theory]
    [InlineData("1 1 1 1 1 1 1 1 1 1", true)]
    [InlineData("1 1 1 1 1 1 1 1 1", false)]
    [InlineData("1 1 1 1 1 2 1 1 1 1", false)]
    [InlineData("1 1 1 1 1 ~1 ~1 1 1 !1", true)]
    [InlineData("1 1 1 1 1 1 1 1 1 #1", true)]
    [InlineData("#1 1 1 1 1 1 1 1 1 1", false)]
    [InlineData("1 1 1 1 1 1 1 1 1 ?1", false)]
    [InlineData("1 1 1 1 %-1 1 1 1 1 1", false)]
    public void A_slot_full_of_one_value_can_merge(string coins, bool canMerge)
    {
        // Ten coins of one value are needed. Tied coins and bombs count, and a lock may lie on top
        // but not at the bottom. A hidden coin or a closed shutter prevents the merge.
        using var table = new CoinTable(coins);
        Assert.Equal(canMerge, table.Slots[0].IsMergeable());
        // Asking is what announces a slot that can merge; a slot that can't stays silent.
        Assert.Equal(canMerge ? [new MergeableSlotEventParameters(0)] : [], table.Heard());

        // Ice on the slot itself overrules even a full set of matching coins.
        table.Slots[0].SetFrozenSlot(true, 1, 1);
        Assert.False(table.Slots[0].IsMergeable());
    }

    [Fact]
    public void A_slot_writes_its_coins_and_elements_into_the_level()
    {
        using var table = new CoinTable("1", "2 %-3 *4 *4");
        table.Slots[1].SetWoodenSlot(true, 3, 2);
        table[1].OnSlotSave();

        var saved = GlobalVariables.CurrentLevelData.Slots[1];
        Assert.Equal(SlotType.SlotOpened, saved.slotType);
        // Saved indexes count from 0, so the coins 2, 3, 4 and 4 are stored as 1, 2, 3 and 3.
        Assert.Equal([1, 2, 3, 3], saved.PlacedVudoIndexes);
        Assert.Equal([VudoUsageType.InGameVudo, VudoUsageType.ShutteredVudo, VudoUsageType.IcedVudo, VudoUsageType.IcedVudo], saved.VudoUsageTypes);
        Assert.Equal(["Null", "%-3", "*4", "*4"], saved.GUIDList);
        Assert.Equal(ShutterState.Closed, saved.VudoShutterStates[1]);
        Assert.Equal((3, 2), (saved.WoodenSlotInitialDurability, saved.WoodenSlotRemainingDurability));
    }

    [Fact]
    public void Coins_close_the_gaps_below_them()
    {
        using var table = new CoinTable("1 2 3 4");
        table[0].slots[1].DestroyVudoForMerge();
        table[0].slots[0].DestroyVudoForMerge();
        table[0].SlideAllCoinsToBack();
        table.Advance(0.3f);

        Assert.Equal("3 4", table.CoinsOf(0));
        // The text gives only the order of the coins, so the lowest place is checked as well to
        // show that they really moved down.
        Assert.NotNull(table[0].slots[0].attachedVudo);
        Assert.All(table[0].GetAllAttachedCoins(), coin => Assert.Equal(default, coin.Object.Transform.LocalPosition));
    }

    [Fact]
    public void A_full_board_at_rest_costs_no_memory()
    {
        // Each slot holds ten coins, for instance "4 1 4 1 4 1 4 1 4 1" in slot 4.
        using var table = new CoinTable([.. Enumerable.Range(1, 15).Select(slot => string.Join(' ', Enumerable.Repeat($"{slot} 1", 5)))]);
        using var surface = SkiaSharp.SKSurface.Create(new SkiaSharp.SKImageInfo(1080, 1920));
        // The first second is not measured, so that one-time work such as compiling methods and
        // filling caches doesn't count.
        PlaySecond();

        var before = GC.GetAllocatedBytesForCurrentThread();
        PlaySecond();
        // 2000 bytes over 60 pictures are about 33 for each, so one object of 40 bytes in every
        // picture would already fail.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 2000);

        void PlaySecond()
        {
            for (var i = 0; i < 60; i++)
            {
                table.Advance(1 / 60f);
                table.Draw(surface.Canvas);
            }
        }
    }
}
