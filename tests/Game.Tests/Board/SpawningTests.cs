/*
 * Checks how coins enter a slot, return to use after leaving it and turn into money at the end of
 * a table. Coins come either from the text of the CoinTable or from Spawn, which also lets a
 * second pass.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Board;

public sealed class SpawningTests
{
    [Fact]
    public void Coins_fill_a_slot_from_the_bottom_until_it_is_full()
    {
        using var table = new CoinTable("1 1 1 1 1 1 1");
        // Seven coins leave three of the ten places, so two of the five are not placed.
        table.Spawn(0, value: 2, count: 5);
        Assert.Equal("1 1 1 1 1 1 1 2 2 2", table.CoinsOf(0));
    }

    [Theory]
    [InlineData(VudoUsageType.InGameVudo, 1)]
    [InlineData(VudoUsageType.Rainbow, 0)]
    public void Only_a_rainbow_has_no_value(VudoUsageType type, int shown)
    {
        using var table = new CoinTable("");
        // The value -3 becomes index -4. An ordinary coin is raised to index 0 and shows 1, while
        // a rainbow ends at -1 and shows 0.
        table.Spawn(0, value: -3, count: 1, type);
        Assert.Equal($"{shown}", table.CoinsOf(0));
    }

    [Fact]
    public void A_shuttered_coin_is_an_ordinary_one_while_shutters_are_off()
    {
        using var table = new CoinTable("");
        // This must follow the constructor, which installs a configuration with the new elements
        // switched on.
        GlobalVariables.RemoteConfigRecord.NewInGameElementsActive = false;
        table.Spawn(0, value: 4, count: 1, VudoUsageType.ShutteredVudo);

        var coin = table[0].slots[0].attachedVudo!;
        Assert.Equal((VudoUsageType.InGameVudo, "Null", ShutterState.Open), (coin.vudoUsageType, coin.guiid, coin.shutterState));
    }

    [Fact]
    public void Coins_that_leave_come_back_as_new()
    {
        using var table = new CoinTable("1 1 1", "2 !2");
        table[0].ClickOnSlot();
        // The coins are caught in the middle of their rise, so a leftover offset or movement would
        // show when they are used again.
        table.Advance(0.05f);
        // The coins are fetched before they are destroyed, as the slot no longer lists them
        // afterwards.
        var left = table[0].GetAllAttachedCoins();
        table[0].DestroyAllAttachedCoins();
        table[1].DestroyAllAttachedCoins();
        Assert.All(left, coin => Assert.False(coin.Object.IsActive));

        table.Spawn(1, value: 3, count: 10);
        Assert.Equal("3 3 3 3 3 3 3 3 3 3", table.CoinsOf(1));
        Assert.All(table[1].GetAllAttachedCoins(), coin => Assert.Equal(default, coin.Object.Transform.LocalPosition));
    }

    [Fact]
    public void At_the_end_of_a_table_coins_turn_into_money()
    {
        using var table = new CoinTable("1 1");
        var money = MoneyManager.Instance!.GetCurrentMoneyAmount();
        foreach (var coin in table[0].GetAllAttachedCoins())
            coin.VudoSequenceInLevelEnd(delayTime: 0.2f, addMoney: true);

        table.Advance(0.8f);
        Assert.Equal("", table.CoinsOf(0));
        // Each coin adds 1, whatever its delay.
        Assert.Equal(money + 2, MoneyManager.Instance.GetCurrentMoneyAmount());
    }
}
