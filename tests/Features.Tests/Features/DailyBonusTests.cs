/*
 * Runs the daily bonus through a played level on a settable clock: one hourly gift at index 0 and
 * four linked gifts that go in order. Claims come either from taps on the real screen or from
 * Claim, which goes straight to the stored claim and then sends its events. Pass moves the clock
 * and has the day checked, so that waits and midnights take no real time. Gold starts at 100, and
 * each expected total follows from the gifts claimed so far.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Features;

public sealed class DailyBonusTests
{
    static readonly PreparedSave player = new(9, "Monday 12:00", Gold: 100);

    static DailyBonusController State => DailyBonusController.Instance!;

    static int Gold => GetSetPlayerDataValues.GetMoney();

    [Fact]
    public void The_hourly_gift_pays_once_wherever_it_is_interrupted() =>
        ClaimHarness.PaysOnce(player, static _ => Claim(0), static () => Gold, 20, reportedGold: 20);

    [Fact]
    public void A_gift_whose_day_comes_back_is_not_shown_again() => ClaimHarness.IgnoresOldReceipt(player, static _ => Claim(0));

    [Fact]
    public void The_hourly_gift_returns_after_an_hour_and_is_reported()
    {
        using var level = new PlayedLevel(player);
        var sent = new SentEvents(level.Game);
        level.Tap(The<DailyBonusButtonController>()!);
        level.Tap("CLAIM");
        Assert.Equal(120, Gold);
        Assert.NotEmpty(sent.Named("DailyBonus_ES", "FREE"));

        // At 59 minutes the claim is still refused; the sixtieth makes it succeed.
        Pass(level, TimeSpan.FromMinutes(59));
        Assert.False(Claim(0));
        Pass(level, TimeSpan.FromMinutes(1));
        Assert.True(Claim(0));
    }

    [Fact]
    public void The_home_button_counts_the_hourly_gift_as_soon_as_it_is_back()
    {
        using var level = new PlayedLevel(player);
        string Badge() => The<DailyBonusButtonController>()!.Button.Alert.Text;
        Assert.True(Claim(0));
        level.Advance(1.5f);
        // Five gifts less the one just claimed leave 4; after the hour the first counts again and
        // makes it 5.
        Assert.Equal("4", Badge());
        Pass(level, TimeSpan.FromHours(1));
        Assert.Equal("5", Badge());
    }

    [Fact]
    public void The_home_button_offers_the_new_days_gifts_at_midnight()
    {
        using var level = new PlayedLevel(player with { Time = "Monday 23:50" });
        var button = The<DailyBonusButtonController>()!;
        Assert.All(Enumerable.Range(0, 5), static index => Assert.True(Claim(index)));
        level.Advance(1.5f);
        Assert.Equal(("", HomeFace.Running), ($"{button.Button.Alert.Text}", button.Face));
        // The clock goes from 23:50 to 00:10, so just 20 minutes have passed. The badge still
        // shows 5, because a new day also ends the hourly wait.
        level.Host.Utc += TimeSpan.FromMinutes(20);
        level.Advance(1.5f);
        Assert.Equal(("5", HomeFace.Ready), ($"{button.Button.Alert.Text}", button.Face));
    }

    [Fact]
    public void A_wait_that_began_while_the_clock_was_ahead_is_over_once_it_is_right()
    {
        using var level = new PlayedLevel(player);
        // The wait begins at 19:00 and would end at 20:00. Back at 12:00 that end is eight hours
        // off, yet the second gift is paid: 100 + 20 + 20 = 140.
        Pass(level, TimeSpan.FromHours(7));
        Assert.True(Claim(0));
        Pass(level, TimeSpan.FromHours(-7));
        level.Tap(The<DailyBonusButtonController>()!);
        level.Tap("CLAIM");
        Assert.Equal(140, Gold);
    }

    [Fact]
    public void A_linked_bonus_needs_its_ad_watched_to_the_end()
    {
        using var level = new PlayedLevel(player);
        level.Tap(The<DailyBonusButtonController>()!);
        level.Advance(2);
        level.Tap(Scenes.All<DailyBonusFreeRewardButton>().First(static button => button.Object.IsActive));
        level.SkipAd();
        // An ad that was skipped pays nothing and leaves the gift on offer. The full ad then pays
        // 40 and moves the index from 0 to 1.
        Assert.Equal(100, Gold);

        level.Advance(3);
        level.Tap(Scenes.All<DailyBonusFreeRewardButton>().First(static button => button.Object.IsActive));
        level.WatchAd();
        level.Advance(0.5f);
        Assert.Equal((140, 1), (Gold, State.GetCurrentBonusIndex()));
    }

    [Fact]
    public void Linked_bonuses_go_in_order_and_a_clock_set_back_pays_none_twice()
    {
        using var level = new PlayedLevel(player);
        // Gift 2 is refused before gift 1, and gift 1 is refused the second time. Gifts 1 to 3
        // bring 120 gold in all and the endless heart.
        Assert.Equal([false, true, false, true, true], new[] { 2, 1, 1, 2, 3 }.Select(Claim));
        Assert.Equal((220, true), (Gold, HeartController.Instance!.IsEndlessHeartActive()));

        Pass(level, TimeSpan.FromDays(1));
        Assert.Equal(0, State.GetCurrentBonusIndex());
        Assert.True(Claim(1));

        Pass(level, TimeSpan.FromDays(-1));
        // Back on the first day, gifts 1 and 3 are still known as claimed, although gift 1 was
        // claimed on the later day too. Gift 4 is next in line and goes through.
        Assert.Equal([false, false, true], new[] { 1, 3, 4 }.Select(Claim));
    }

    [Fact]
    public void Midnight_on_the_open_screen_brings_the_new_days_gifts()
    {
        using var level = new PlayedLevel(player with { Time = "Monday 23:59" });
        Assert.True(Claim(0) && Claim(1));
        level.Tap(The<DailyBonusButtonController>()!);
        level.Advance(1);
        // The clock moves without Pass, so the test itself asks for no day check. Gifts 0 and 1
        // made 160 gold; the new day's hourly gift makes 180, and the linked gifts start again at
        // 0.
        level.Host.Utc += TimeSpan.FromMinutes(2);
        level.Tap("CLAIM");
        Assert.Equal((180, 0), (Gold, State.GetCurrentBonusIndex()));
    }

    [Fact]
    public void Unreadable_dates_do_not_stop_the_bonus()
    {
        using var level = new PlayedLevel(player);
        State.SetInt(DailyBonusController.TimerActiveKey, 1);
        State.SetString(DailyBonusController.TimerEndKey, "soon");
        State.SetString(DailyBonusController.LastDayKey, "\0");
        // The damaged values are written first, so that the restarted game has to read them.
        level.Restart();

        Assert.True(Claim(0));
    }

    static bool Claim(int index)
    {
        var reward = State.GetRewardedRewards()[index];
        // Events go out just for a claim that was accepted; a refused one returns false and
        // reports nothing.
        if (!DailyBonusClaimPersistence.TryClaim(index, reward.rewardType, reward.Amount, State.ClaimDayTicks, out var claim))
            return false;

        State.SendClaimEvents(claim);
        return true;
    }

    static void Pass(PlayedLevel level, TimeSpan time)
    {
        level.Host.Utc += time;
        level.Advance(1.5f);
        DailyBonusTimerController.Instance!.CheckCurrentDay();
    }
}
