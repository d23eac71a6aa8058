/*
 * Checks the rules of a single open slot: which coins a tap lifts, when it can merge, what it
 * saves and how gaps close. Each slot is written as a string from the bottom up, and a sign before
 * a number marks a coin with a special state. The signs decide whether a coin can be lifted or
 * counts for a merge. The last test plays a full board and measures the memory it allocates.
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
    [InlineData("1 +1 +1", 2, false)]
    [InlineData("1 -1", 0, true)]
    public void A_tap_lifts_the_top_bundle_or_plays_the_refusal(string coins, int lifted, bool isRefused)
    {
        // A bundle is the run of equal coins on top: "2 1 1 1" lifts three. It ends at a coin
        // marked with a question mark, so with that on top nothing moves, and no refusal sounds
        // either. Coins marked *, #, @ or - refuse the tap.
        using var level = new PlayedLevel(coins);
        var refusals = 0;
        AudioEventManager.Instance!.Subscribe(AudioEnum.WrongMove, _ => refusals++);

        level.Tap(0);
        level.Advance(0.25f);

        // A lifted coin comes to rest exactly one unit above its place.
        Assert.Equal(lifted, level[0].GetAllAttachedCoins().Count(coin => coin.Object.Transform.LocalPosition.Y == 1));
        Assert.Equal(lifted > 0, GlobalVariables.HoldedSlotBase == level[0]);
        Assert.Equal(isRefused ? 1 : 0, refusals);
    }

    [Fact]
    public void A_press_lifts_in_the_same_frame_and_a_second_tap_puts_the_coins_back()
    {
        using var level = new PlayedLevel("1 1 1");
        level.Press(0);
        // No time has passed since the press, so the state must change at once and not with the
        // animation.
        Assert.All(level[0].GetAllAttachedCoins(), coin => Assert.True(coin.IsLifted));

        level.Tap(0);
        Assert.Equal([new DropCoinsEventParameters(0, false)], level.PayloadsOf<DropCoinsEventParameters>());
        level.Advance(0.12f);
        Assert.All(level[0].GetAllAttachedCoins(), coin => Assert.Equal(default, coin.Object.Transform.LocalPosition));
    }

    [Theory]
    [InlineData("1 1 1 1 1 1 1 1 1 1", true)]
    [InlineData("1 1 1 1 1 1 1 1 1", false)]
    [InlineData("1 1 1 1 1 2 1 1 1 1", false)]
    [InlineData("1 1 1 1 1 ~1 ~1 1 1 !1", true)]
    [InlineData("1 1 1 1 1 1 1 1 1 #1", true)]
    [InlineData("#1 1 1 1 1 1 1 1 1 1", false)]
    [InlineData("1 1 1 1 1 1 1 1 1 ?1", false)]
    [InlineData("1 1 1 1 -1 1 1 1 1 1", false)]
    public void A_slot_full_of_one_value_can_merge(string coins, bool canMerge)
    {
        using var level = new PlayedLevel(coins);
        var slot = PlayedLevel.Slots.SlotSystems[0];
        // It takes ten coins of one value. Those marked ~ or ! count like plain ones, ? and -
        // prevent the merge, and # does so at the bottom but not on top.
        Assert.Equal(canMerge, slot.IsMergeable());
        Assert.Equal(canMerge ? [new MergeableSlotEventParameters(0)] : [], level.PayloadsOf<MergeableSlotEventParameters>());

        // A frozen slot can't merge, even with the right coins.
        slot.SetFrozenSlot(true, 1, 1);
        Assert.False(slot.IsMergeable());
    }

    [Fact]
    public void A_slot_writes_its_coins_and_elements_into_the_level()
    {
        using var level = new PlayedLevel("1", "2 -3 *4 *4");
        PlayedLevel.Slots.SlotSystems[1].SetWoodenSlot(true, 3, 2);
        // The wooden state was set after the level was built, so the slot has to be saved again.
        level[1].OnSlotSave();

        var saved = GlobalVariables.CurrentLevelData.Slots[1];
        Assert.Equal(SlotType.SlotOpened, saved.slotType);
        Assert.Equal([1, 2, 3, 3], saved.PlacedVudoIndexes);
        Assert.Equal([VudoUsageType.InGameVudo, VudoUsageType.ShutteredVudo, VudoUsageType.IcedVudo, VudoUsageType.IcedVudo], saved.VudoUsageTypes);
        // Plain coins have no id and are saved as the text "Null".
        Assert.Equal(["Null", "-3", "*4", "*4"], saved.GUIDList);
        Assert.Equal(ShutterState.Closed, saved.VudoShutterStates[1]);
        Assert.Equal((3, 2), (saved.WoodenSlotInitialDurability, saved.WoodenSlotRemainingDurability));
    }

    [Fact]
    public void Coins_close_the_gaps_below_them()
    {
        using var level = new PlayedLevel("1 2 3 4");
        // The two lowest places become empty, so 3 and 4 have to slide from places 2 and 3 to 0
        // and 1.
        level[0].slots[1].DestroyVudoForMerge();
        level[0].slots[0].DestroyVudoForMerge();
        level[0].SlideAllCoinsToBack();
        level.Advance(0.3f);

        Assert.Equal("3 4", level.Coins);
        Assert.NotNull(level[0].slots[0].attachedVudo);
        Assert.All(level[0].GetAllAttachedCoins(), coin => Assert.Equal(default, coin.Object.Transform.LocalPosition));
    }

    [Fact]
    public void An_idle_full_board_allocates_nothing()
    {
        // Five pairs make ten coins, so all fifteen slots are full with 150 coins.
        using var level = new PlayedLevel([.. Enumerable.Range(1, 15).Select(slot => string.Join(' ', Enumerable.Repeat($"{slot} 1", 5)))]);
        using var surface = SkiaSharp.SKSurface.Create(new SkiaSharp.SKImageInfo(1080, 1920));
        // The first second isn't measured, because it may create things that are needed only once.
        PlaySecond();

        var before = GC.GetAllocatedBytesForCurrentThread();
        PlaySecond();
        // The limit covers 60 frames of updating and drawing on this thread. Forty bytes per frame
        // would make 2400 and fail.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 2000);

        void PlaySecond()
        {
            for (var i = 0; i < 60; i++)
            {
                level.Frame();
                level.Draw(surface.Canvas);
            }
        }
    }
}
