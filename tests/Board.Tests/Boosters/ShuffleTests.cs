/*
 * Checks how a shuffle regroups coins, that a move exists afterwards, and that coins survive when
 * there is room or when the game is left midway. The first test calls the regrouping directly; the
 * others click through ShuffleController, which starts a shuffle that runs on in game time, and
 * wait for it or cut it short.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Boosters;

public class ShuffleTests
{
    [Theory]
    [InlineData(20, "4x10 6x5 6x3 5x7 5x5 1x2")]
    [InlineData(100, "5x10 4x10 6x5 6x3 5x2 1x2")]
    public void Shuffle_builds_full_stacks_up_to_its_limit(int percent, string expected)
    {
        using var level = new PlayedLevel();
        PlacedCoinsOnSlot[] coins = [Of(5, 7), Of(4, 6), Of(6, 3), Of(1, 2), Of(4, 4), Of(6, 5), Of(5, 5)];

        // There are twelve 5s, ten 4s, eight 6s and two 1s. At 20 percent only the 4s become a
        // stack of ten. At 100 percent the 5s do too, with two left over, while the 6s are too few
        // and keep their bundles of 5 and 3.
        var sorted = CoinsReOrganizationController.ReOrganizeCoins(coins, percent, 2, 5, 2, 2);

        Assert.Equal(expected, string.Join(' ', sorted.Select(bundle => $"{bundle.vudoIndex}x{bundle.count}")));
    }

    /// <summary>Without ten equal coins, or without a way to pack all bundles, some coins have to go.</summary>
    [Theory]
    [InlineData("1 1 2 2 3 3 4 4 5 5", "6 6 1 1 2 2 3 3 4 4", "5 5 6 6 1 1 2 2 3 3", "4 4 5 5 6 6 1 1 2 2", "3 3 4 4 5 5 6 6 1 1")]
    [InlineData("1 1 1 1 2 2 2 2 2 2", "1 1 1 1 3 3 3 3 3 3", "1 1 4 4 4 4 4 4", "5 5 5 5 5 6 6 6 6 6", "5 5 5 5 6 6 6 6 6 7")]
    public void A_move_exists_after_every_shuffle(params string[] slots)
    {
        using var level = new PlayedLevel(slots);
        Assert.False(PossibleMoves.Exist(SlotContents.Of(PlayedLevel.Slots)));

        for (var i = 0; i < 20; i++)
        {
            // Each round has its own fixed seed, so a failure can be repeated. The slots are
            // filled again because the last shuffle changed them.
            Chance.State = (ulong)i + 1;
            foreach (var (slot, coins) in slots.Index())
                level.Fill(slot, coins);

            level.Advance(0.5f);
            Assert.True(ShuffleController.Instance!.CanShuffle(50));
            Assert.True(ShuffleController.Instance.ShuffleButtonClicked(50, ShuffleLocation.PlayOn, rvAdWatched: false));
            // A second click during the shuffle must be refused.
            Assert.False(ShuffleController.Instance.ShuffleButtonClicked(50, ShuffleLocation.PlayOn, rvAdWatched: false));
            Assert.True(level.AdvanceUntil(() => !ShuffleController.Instance.IsShuffling));
            Assert.True(PlayedLevel.Slots.HasAnyMergeableSlotsWithoutEvents() || PossibleMoves.Exist(SlotContents.Of(PlayedLevel.Slots)), level.Coins);
            Assert.Equal(PlayedLevel.Slots.HasAnyMergeableSlotsWithoutEvents(), GamePlayUIController.Instance!.MergeButton.IsInteractable);
        }
    }

    [Fact]
    public void A_board_with_room_for_a_deal_loses_no_coins()
    {
        using var level = new PlayedLevel("1 1", "2 2", "3 3", "4 4", "5 5");

        Assert.True(ShuffleController.Instance!.ShuffleButtonClicked(100, ShuffleLocation.Shuffle, rvAdWatched: false));
        Assert.True(level.AdvanceUntil(() => !ShuffleController.Instance.IsShuffling));

        Assert.Equal(10, PlayedLevel.Slots.GetAllCoinsInTheGame().Count);
    }

    [Fact]
    public void Quitting_mid_shuffle_keeps_the_result()
    {
        using var level = new PlayedLevel("1 1 1 1 1 2 2 2 2 2", "2 2 2 2 2 1 1 1 1 1", "", "", "");

        Assert.True(ShuffleController.Instance!.ShuffleButtonClicked(100, ShuffleLocation.Shuffle, rvAdWatched: false));
        // One frame is far too short for the shuffle to play out, so the restart must find its
        // final result already stored.
        level.Frame();
        level.Restart();

        // Which slots get the two stacks is left open, so empty slots are dropped and the rest is
        // sorted.
        Assert.Equal(["1 1 1 1 1 1 1 1 1 1", "2 2 2 2 2 2 2 2 2 2"], level.Coins.Split(" | ").Where(coins => coins != "").Order());
    }

    static PlacedCoinsOnSlot Of(int value, int count) => new() { vudoIndex = value, count = count, guiid = SpawnManager.NoGroup };
}
