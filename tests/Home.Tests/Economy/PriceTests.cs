/*
 * Pins the prices and rewards of MainEconomyController for each economy number in the
 * configuration. Each test gets a new scene with only that controller, sets the configuration and
 * then reads prices, in that order because the first read settles the economy. Prices joins the
 * getters' results into one line, so a single comparison covers a whole economy.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Economy;

public sealed class PriceTests : IDisposable
{
    readonly PlayingPlayer game = new(static scene => scene.Add<MainEconomyController>());

    static MainEconomyController Economy => MainEconomyController.Instance!;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// 0, 7 and -1 share one price list, and 5 and 6 differ from it only in selling slots. 4
    /// differs from 1 only in the first slot, where -1 stands in place of a price.
    /// </summary>
    [Theory]
    [InlineData(0, "50 250 110 250 80 90, play on 250, heart 50, level 10, table 100, start 170, slots -1 -1 -1")]
    [InlineData(1, "150 750 330 750 240 270, play on 750, heart 150, level 40, table 300, start 510, slots -1 1200 1800")]
    [InlineData(4, "150 750 330 750 240 270, play on 750, heart 150, level 40, table 300, start 510, slots 600 1200 1800")]
    [InlineData(5, "50 250 110 250 80 90, play on 250, heart 50, level 10, table 100, start 170, slots 200 400 600")]
    [InlineData(6, "50 250 110 250 80 90, play on 250, heart 50, level 10, table 100, start 170, slots 200 400 600")]
    [InlineData(7, "50 250 110 250 80 90, play on 250, heart 50, level 10, table 100, start 170, slots -1 -1 -1")]
    [InlineData(-1, "50 250 110 250 80 90, play on 250, heart 50, level 10, table 100, start 170, slots -1 -1 -1")]
    public void Every_economy_has_its_prices(int economy, string prices)
    {
        game.Config.OverrideEconomy1 = economy;
        game.Level.LevelEndMinReward = 100;
        Assert.Equal(prices, Prices());
    }

    /// <summary>
    /// In economies 0 and 5 each step adds 300 to 250, up to 1150 at the third: a count of 7 costs
    /// no more, and -1 is treated like 0. Economy 4 keeps its fixed 750 despite the option.
    /// </summary>
    [Theory]
    [InlineData(0, "250 550 850 1150 1150 250")]
    [InlineData(4, "750 750 750 750 750 750")]
    [InlineData(5, "250 550 850 1150 1150 250")]
    public void The_play_on_price_can_rise(int economy, string prices)
    {
        game.Config.OverrideEconomy1 = economy;
        game.Config.IncrementalPlayOn = true;
        Assert.Equal(prices, string.Join(' ', ((int[])[0, 1, 2, 3, 7, -1]).Select(times =>
        {
            game.Player.PlayOnIncreasePriceCountInCP = times;
            return Economy.GetCalculatedPlayOnPrice();
        })));
    }

    [Fact]
    public void The_economy_is_fixed_per_scene_but_can_be_switched_off()
    {
        // This read fixes the choice. Switching to 5, whose heart costs 50, then has no effect,
        // whereas 0 applies at once.
        Assert.Equal(150, Economy.GetHeartPrice());
        game.Config.OverrideEconomy1 = 5;
        Assert.Equal(150, Economy.GetHeartPrice());
        game.Config.OverrideEconomy1 = 0;
        Assert.Equal(50, Economy.GetHeartPrice());
    }

    /// <summary>
    /// The first six numbers are undo, rent, free move, shuffle, reverse and hammer.
    /// </summary>
    static string Prices() =>
        $"{Economy.GetUndoPrice()} {Economy.GetRentPrice()} {Economy.GetFreeMovePrice()} {Economy.GetShufflePrice()} {Economy.GetReversePrice()} {Economy.GetHammerPrice()}, "
        + $"play on {Economy.GetCalculatedPlayOnPrice()}, heart {Economy.GetHeartPrice()}, level {Economy.GetLevelUpRewardAmount()}, "
        + $"table {Economy.GetTableCompleteReward()}, start {Economy.GetStartMoneyAmount()}, "
        + $"slots {Economy.GetSlotPriceState1()} {Economy.GetSlotPriceState2()} {Economy.GetSlotPriceState3()}";
}
