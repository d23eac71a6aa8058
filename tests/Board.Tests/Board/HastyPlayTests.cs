/*
 * Plays the board with seeded random taps and checks that it always settles into a consistent
 * state. Each round fills five slots, makes forty taps with short random pauses, and then lets
 * everything come to rest. Most taps are legal moves picked from the current tops, because blind
 * ones would rarely lead to a merge. The resting check compares the coins on the board with their
 * places, the saved level and the held bundle.
 */
using System.Numerics;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Board;

public sealed class HastyPlayTests
{
    /// <summary>Taps on anything at any moment: into flights, deals, merges and the show of new coins.</summary>
    [Theory]
    [InlineData(33)]
    [InlineData(41)]
    [InlineData(66)]
    public void The_board_is_consistent_after_rapid_random_taps(int seed)
    {
        using var level = new PlayedLevel("", "", "", "", "");
        PlayedLevel.UnlockBoosters();
        // The same seed gives the same choices and pauses, so a failing case can be repeated.
        var chance = new Random(seed);
        for (var value = 1; value < 14; value++)
        {
            // A bundle may still be held, and filling its slot would destroy its coins.
            EventTypes.CANCEL_HOLD.Raise(new CancelHoldEventParameters(0));
            // The coins are split so that merges are within reach: 7 + 3 of one value and 9 + 1 of
            // the next each make the ten that a merge takes.
            level.Fill(0, Row(7, value));
            level.Fill(1, Row(3, value));
            level.Fill(2, Row(9, value + 1));
            level.Fill(3, Row(1, value + 1));
            level.Fill(4, "");
            for (var tap = 0; tap < 40; tap++)
            {
                // Of twenty outcomes one deals, two merge, five tap any of six slots, and twelve
                // make a fitting move.
                var what = chance.Next(20);
                if (what == 0)
                    level.Tap(GamePlayUIController.Instance!.DealButton);
                else if (what < 3)
                    level.Tap(GamePlayUIController.Instance!.MergeButton);
                else if (what < 8)
                    level.Tap(chance.Next(6));
                else
                    TapSomethingThatFits(level, chance);

                // A tap on the sixth slot without enough gold opens the shop, which would stay in
                // the way of the next taps.
                ShopController.Instance!.CloseShop();
                // The pause is 0 to 22 frames of a sixtieth second. It is zero whenever either
                // factor is, so many taps follow each other with no time between.
                level.Advance(chance.Next(3) * chance.Next(12) / 60f);
            }

            Rest(level);
        }

        // Guards against a run that passes only because hardly anything happened.
        Assert.True(GetSetPlayerDataValues.GetMergeCount() > 4);
    }

    static string Row(int coins, int value) => string.Join(' ', Enumerable.Repeat(value, coins));

    /// <summary>Lifts a bundle, or puts the one that is held on coins of its value or on an empty slot.</summary>
    static void TapSomethingThatFits(PlayedLevel level, Random chance)
    {
        var held = GlobalVariables.HoldedSlotBase as VudoSlot;
        // With nothing held, a slot with coins fits. Otherwise it must be another slot that is
        // empty or has the same value on top.
        int[] fitting = [.. Enumerable.Range(0, 5).Where(i => held is null ? TopOf(level[i]) >= 0 : level[i] != held && (TopOf(level[i]) == TopOf(held) || TopOf(level[i]) < 0))];
        if (fitting.Length > 0)
            level.Tap(fitting[chance.Next(fitting.Length)]);

        static int TopOf(VudoSlot slot) => slot.GetLastFullSlotPlacePoint()?.attachedVudo?.vudoIndex ?? -1;
    }

    static void Rest(PlayedLevel level)
    {
        Assert.True(level.AdvanceUntil(static () => GameStateManager.Instance!.CheckGameState(GameStates.PLAYING)));
        level.Advance(6);
        var slots = PlayedLevel.Slots.SlotSystems;
        foreach (var (i, slot) in slots.Index())
        {
            var places = slot.SlotOpened.slots;
            var coins = slot.SlotOpened.GetAllAttachedCoins();
            // The coins must fill the lowest places in order, without a gap.
            Assert.Equal(coins, places.Take(coins.Count).Select(place => place.attachedVudo));
            Assert.All(coins, coin => Assert.Equal((false, true), (coin.isMoving, coin.Object.IsActive)));
            Assert.DoesNotContain(coins, coin => GameDataContainer.Instance.IsClosed(coin.vudoIndex));
            // Coins of the held slot may be lifted, so their position and scale are left out here.
            if (GlobalVariables.HoldedSlotBase != slot.SlotOpened)
                Assert.All(coins, coin => Assert.Equal((default, Vector3.One), (coin.Object.Transform.LocalPosition, coin.Object.Transform.Scale)));

            Assert.Equal(coins.Select(coin => coin.vudoIndex), GlobalVariables.CurrentLevelData.Slots[i].PlacedVudoIndexes);
            Assert.Equal((false, true), (slot.SlotOpened.isMerging, slot.SlotOpened.GetIsClickable()));
        }

        // A bundle may still be held at rest. Then exactly its coins are lifted, in the same
        // order, and otherwise none.
        var held = (GlobalVariables.HoldedSlotBase as VudoSlot)?.GetLastOrderVudoBundle() ?? [];
        Assert.Equal(held, PlayedLevel.Slots.GetAllCoinsInTheGame().Where(static coin => coin.IsLifted));
        Assert.False(ControlAndCheckManager.Instance!.GetIsBoardActionInProgress);
        Assert.Empty(PlayedLevel.CoinsInTheAir);
    }
}
