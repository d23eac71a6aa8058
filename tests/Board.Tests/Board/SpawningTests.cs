/*
 * Checks how coins are created, reused and finally turned into money. The tests share a helper
 * that runs the spawning routine on the first slot and advances the clock until the coins have
 * arrived. The board text then shows the values, and single coins are inspected for the state it
 * leaves out.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Board;

public sealed class SpawningTests
{
    [Fact]
    public void Coins_fill_a_slot_from_the_bottom_until_it_is_full()
    {
        using var level = new PlayedLevel("1 1 1 1 1 1 1");
        // Seven coins leave three places, so two of the five new ones aren't placed.
        Spawn(level, value: 2, count: 5);
        Assert.Equal("1 1 1 1 1 1 1 2 2 2", level.Coins);
    }

    [Theory]
    [InlineData(VudoUsageType.InGameVudo, "1")]
    [InlineData(VudoUsageType.Rainbow, "0")]
    public void Only_a_rainbow_has_no_value(VudoUsageType type, string shown)
    {
        using var level = new PlayedLevel("");
        // A value below the lowest becomes 1 for an ordinary coin, while a rainbow is shown as 0.
        Spawn(level, value: -3, count: 1, type);
        Assert.Equal(shown, level.Coins);
    }

    [Fact]
    public void A_shuttered_coin_is_an_ordinary_one_while_shutters_are_off()
    {
        using var level = new PlayedLevel("");
        GlobalVariables.RemoteConfigRecord.NewInGameElementsActive = false;
        Spawn(level, value: 4, count: 1, VudoUsageType.ShutteredVudo);

        var coin = level[0].slots[0].attachedVudo!;
        // The type alone isn't enough: a leftover id or a closed shutter would still mark the coin
        // as special.
        Assert.Equal((VudoUsageType.InGameVudo, "Null", ShutterState.Open), (coin.vudoUsageType, coin.guiid, coin.shutterState));
    }

    [Fact]
    public void Pooled_coins_are_reset_for_reuse()
    {
        using var level = new PlayedLevel("", "1 1 1", "2 !2");
        // The press lifts the three coins, so they go back to the pool in a state that must not
        // survive.
        level.Press(1);
        var left = level[1].GetAllAttachedCoins();
        level[1].DestroyAllAttachedCoins();
        level[2].DestroyAllAttachedCoins();
        Assert.All(left, coin => Assert.False(coin.Object.IsActive));

        // Ten coins are more than the five just returned, so the reused ones are surely among
        // them.
        Spawn(level, value: 3, count: 10);
        Assert.Equal("3 3 3 3 3 3 3 3 3 3 |  | ", level.Coins);
        Assert.All(level[0].GetAllAttachedCoins(), coin => Assert.Equal(default, coin.Object.Transform.LocalPosition));
    }

    [Fact]
    public void At_the_end_of_a_table_coins_turn_into_money()
    {
        using var level = new PlayedLevel("1 1");
        var money = MoneyManager.Instance!.GetCurrentMoneyAmount();
        // Each coin of value 1 adds one to the gold, so two coins give 2.
        foreach (var coin in level[0].GetAllAttachedCoins())
            coin.VudoSequenceInLevelEnd(delayTime: 0.2f, addMoney: true);

        level.Advance(0.8f);
        Assert.Equal("", level.Coins);
        Assert.Equal(money + 2, MoneyManager.Instance.GetCurrentMoneyAmount());
    }

    static void Spawn(PlayedLevel level, int value, int count, VudoUsageType type = VudoUsageType.InGameVudo)
    {
        var spawner = SpawnManager.Instance!;
        // The spawner takes an index from zero, hence the value less one. The routine runs over
        // several frames, so time must pass before the board is read.
        spawner.Run(spawner.COR_Spawn(PlayedLevel.Slots.SlotSystems[0], type, VudoSpawnReason.ByShuffle, value - 1, count));
        level.Advance(1);
    }
}
