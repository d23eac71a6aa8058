/*
 * Checks that a rewarded ad pays once and only when watched, and that the caps on such ads are
 * kept across restarts and days. Request writes the callbacks into one list in the order in which
 * they arrive, so the tests compare both their number and their order. The tests on caps and coin
 * offers read the counters of the cap controllers instead.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Ads;
using Services;

namespace Game.Tests.Ads;

public sealed class RewardedAdTests
{
    readonly List<string> calls = [];

    /// <summary>
    /// A reward must come before the close. Skipped, failed and unavailable ads still have to
    /// close, or the caller would wait forever, but they leave the count of watched ads at 0.
    /// </summary>
    [Theory]
    [InlineData(LocalAdBehavior.Normal, true, "reward closed")]
    [InlineData(LocalAdBehavior.Normal, false, "closed")]
    [InlineData(LocalAdBehavior.Late, true, "reward closed")]
    [InlineData(LocalAdBehavior.Failing, true, "closed")]
    [InlineData(LocalAdBehavior.NotReady, true, "closed")]
    public void A_request_closes_once_and_pays_only_for_a_watched_ad(LocalAdBehavior behavior, bool watches, string expected)
    {
        using var level = new PlayedLevel();
        TestAds.Service.Behavior = behavior;
        Request();
        if (!watches)
            level.SkipAd();

        // Nobody has to press anything for a watched ad: the time is long enough for even the late
        // one to appear and run out.
        level.Advance(13);
        Assert.Equal((expected, expected == "closed" ? 0 : 1), (string.Join(' ', calls), GetSetPlayerDataValues.GetRV_Count()));

        // A failed request must not block the next one. The list still holds the earlier calls, so
        // only the last two are compared.
        TestAds.Service.Behavior = LocalAdBehavior.Normal;
        Request();
        level.WatchAd();
        Assert.Equal(["reward", "closed"], calls[^2..]);
    }

    [Fact]
    public void An_ad_blocks_the_board_and_pays_once_despite_a_second_request_a_pause_and_a_repeated_callback()
    {
        using var level = new PlayedLevel("1 1", "");
        Request();
        // With an ad already on, this request is closed at once without a reward, and the first
        // one carries on.
        Request("second ");
        var ad = TestAds.Service.Showing!;
        level.Move(0, 1);
        level.Game.Minimise(600);
        level.Advance(1);
        Assert.Equal(["second closed"], calls);

        level.WatchAd();
        // Repeats the reward callback for an ad that is already closed, which must neither pay nor
        // count again.
        TestAds.Service.Rewarded.RewardReceived!(ad.AdUnitIdentifier, ad);
        level.Advance(1);
        Assert.Equal(["second closed", "reward", "closed"], calls);
        // The first slot still has both coins, so the move made during the ad had no effect.
        Assert.Equal(("1 1 | ", 1), (level.Coins, GetSetPlayerDataValues.GetRV_Count()));
    }

    [Fact]
    public void Boosters_share_a_total_cap_that_survives_a_restart_and_resets_on_a_new_day()
    {
        using var level = new PlayedLevel();
        TestAds.Configure(static setup => setup.RVCapRemoteData = new() { RVCapHammer = 3, RVCapUndo = 3, TotalBoosterCap = 4 });
        // Undo's own cap of 3 stops the last two of these five claims.
        for (var i = 0; i < 5; i++)
            RVCapControllerForUndo.Instance!.ClaimReward();

        // Hammer could give 3 by its own cap, but the total of 4 has only 4 - 3 = 1 left.
        Assert.Equal(1, RVCapControllerForHammer.Instance!.GetCurrentCharges());
        RVCapControllerForHammer.Instance.ClaimReward();
        // This claim goes beyond the total, so hammer's count stays at 1 below. The heart has its
        // own cap and doesn't draw on the boosters' total.
        RVCapControllerForHammer.Instance.ClaimReward();
        Assert.Equal((true, false), (RVCapControllerForHammer.Instance.IsEmpty(), RVCapControllerForHeart.Instance!.IsEmpty()));

        level.Kill();
        Assert.Equal((3, 1, 4), Used());
        level.Host.Pass(TimeSpan.FromDays(1).TotalSeconds);
        // The counts are read after a restart on the next day, when all three must be back at 0.
        level.Restart();
        Assert.Equal((0, 0, 0), Used());

        static (int, int, int) Used() => (
            RVCapControllerForUndo.Instance!.GetUsedCount(), RVCapControllerForHammer.Instance!.GetUsedCount(),
            RVCapTotalBoosterUsageController.GetUsedCount());
    }

    /// <summary>
    /// The slot holds 6 coins and gets 1 by the move, which makes 7. A watched ad adds the 3 that
    /// are missing from a full slot of 10.
    /// </summary>
    [Theory]
    [InlineData("watches", 10)]
    [InlineData("skips", 7)]
    [InlineData("waits", 7)]
    public void A_coin_offer_fills_the_slot_only_for_a_watched_ad(string player, int coins)
    {
        using var level = new PlayedLevel(new PreparedSave(12), "");
        var newest = GlobalVariables.CurrentLevelData.GetLastOpenedVudoNumber();
        level.Fill(0, string.Join(' ', Enumerable.Repeat(newest, 6)));
        level.Fill(1, $"{newest}");
        TestAds.Configure(static setup => setup.VudoOfferMaxTimer = 1);
        level.Advance(1.5f);
        level.Move(1, 0);
        level.Advance(2.5f);
        Assert.True(PlayedLevel.Slots.SlotSystems[0].IsOfferActive);

        if (player != "waits")
            level.Tap(The<FreeAdIcon>()!);

        if (player == "skips")
            level.SkipAd();

        // Without a tap the offer has to run out by itself, which takes its full time; the other
        // two cases need only the ad to end.
        level.Advance(player == "waits" ? FreeAdController.OfferSeconds : 6);
        Assert.Equal((false, coins == 10), (PlayedLevel.Slots.SlotSystems[0].IsOfferActive, level[0].IsMergeable));
        Assert.Empty(PlayedLevel.CoinsInTheAir);
        // The restart shows that both the coins and the use of the offer were saved.
        level.Restart();
        Assert.Equal((coins, coins == 10 ? 1 : 0), (level[0].GetFullSlotPlacePointsCount(), RVCapControllerForVudoOffer.Instance!.GetUsedCount()));
    }

    /// <summary>
    /// The prefix tells the callbacks of two overlapping requests apart.
    /// </summary>
    void Request(string prefix = "") =>
        AdsController.Instance!.ShowRewardedVideo("Test", () => calls.Add(prefix + "reward"), () => calls.Add(prefix + "closed"));
}
