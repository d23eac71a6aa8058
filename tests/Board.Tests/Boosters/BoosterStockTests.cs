/*
 * Follows the stock of boosters: the first one as a gift at a certain level, packs for gold, and
 * single ones for a watched ad. The tests go through the buttons of the bar and the menus, and
 * compare the stock with the gold and with what the menu shows. Where saving matters, they read
 * the values again after Restart or Kill.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Ads;
using static Game.Tests.Boosters.BoosterLevel;
using static Quenmarsh.Vellacor.Endless.BoosterTypes;

namespace Game.Tests.Boosters;

public sealed class BoosterStockTests
{
    static BuyBoosterMenu Menu => BuyBoosterMenu.Instance!;

    [Fact]
    public void Each_booster_unlocks_once_at_its_level_and_is_shown()
    {
        using var level = new PlayedLevel();
        Assert.Equal("Lv 4", Bar.HammerBooster.Tile.LockedUntil.ToString());
        (int Stage, BoosterTypes[] Unlocked)[] steps = [(4, [SHUFFLE, HAMMER]), (6, [FREE_MOVE]), (10, [REVERSE, UNDO])];
        // The steps share one level and go upwards, so a booster unlocked earlier could wrongly
        // show up again in a later step.
        foreach (var (stage, unlocked) in steps)
        {
            GlobalVariables.GameData.Player.CheckPointRealStage = stage;
            BoosterActivationController.Instance!.CheckAllBoosters();
            level.Advance(3.1f);
            foreach (var type in unlocked)
            {
                // Popups come one after the other in the order listed: the one for HAMMER shows
                // after SHUFFLE has been claimed.
                var popup = Assert.IsAssignableFrom<BoosterUnlockPopup>(UIShowController.Instance!.GetCurrentShowingUI());
                level.Advance(1.5f);
                Assert.Equal((type, true), (popup.BoosterType, popup.Demo.IsPlaying));
                level.Tap(popup.ClaimButton);
                level.Advance(0.4f);
                Assert.Equal(("", 1), (Bar.ButtonOf(type)!.Tile.LockedUntil.ToString(), Bar.ButtonOf(type)!.Tile.Count));
            }

            Assert.Null(UIShowController.Instance!.GetCurrentShowingUI());
        }

        // The gifts must be saved and not be given a second time, so the stock is still 1 for all.
        level.Restart();
        Assert.All(BoosterInfo.All, static booster => Assert.Equal(1, booster.GetStock()));
    }

    [Theory]
    [InlineData(3, 810, 3, 0)]
    [InlineData(3, 809, 0, 809)]
    [InlineData(-3, 810, 0, 810)]
    [InlineData(int.MaxValue, 810, 0, 810)]
    public void An_empty_tile_sells_a_pack_for_gold(int packSize, int gold, int stock, int goldLeft)
    {
        using var level = With("1 2");
        GlobalVariables.RemoteConfigRecord.BuyBoosterCount = packSize;
        // With has put five in stock. At zero, the tap on the tile opens the shop instead of
        // arming the hammer.
        HammerBoosterController.Instance!.ChangeAmount(0, additive: false);
        MoneyManager.Instance!.SetMoneyAmount(gold);
        // Saves the state before the purchase, so the values read after Kill can only come from a
        // save that the purchase itself has caused.
        SaveLoadController.Instance!.SaveGameData();
        level.Use(HAMMER);
        level.Advance(0.6f);
        level.Tap(Menu.BuyButton);
        // A sale closes the menu and a refusal leaves it open; neither arms the hammer. At 809 a
        // single coin of gold is missing, while the pack sizes -3 and int.MaxValue are refused
        // although 810 would be enough.
        Assert.Equal((stock == 0, false), (Menu.Object.IsActive, GlobalVariables.IsHammerActive));

        level.Advance(0.3f);
        level.Kill();
        Assert.Equal((stock, goldLeft), (GetSetPlayerDataValues.GetHammerCount(), GetSetPlayerDataValues.GetMoney()));
    }

    [Fact]
    public void A_player_who_cannot_pay_gets_one_booster_for_a_completed_ad_within_the_cap()
    {
        using var level = With("1 2");
        TestAds.Configure(static setup => (setup.RVCapRemoteData.RVCapHammer, setup.AllBoostersAfterFailEnabled) = (1, false));
        HammerBoosterController.Instance!.ChangeAmount(0, additive: false);
        // Exactly the price: whoever can pay is offered no ad. One gold less brings the button up
        // while the menu stays open.
        MoneyManager.Instance!.SetMoneyAmount(810);
        level.Use(HAMMER);
        Assert.False(Menu.AdButton.Object.IsActive);

        MoneyManager.Instance.ChangeMoneyAmount(-1);
        level.Advance(2);
        level.Tap(Menu.AdButton);
        level.SkipAd();
        // An ad that was skipped gives nothing and leaves the menu open for another try.
        Assert.Equal((0, true), (GetSetPlayerDataValues.GetHammerCount(), Menu.Object.IsActive));

        level.Advance(3);
        level.Tap(Menu.AdButton);
        level.WatchAd();
        Assert.Equal((1, false), (GetSetPlayerDataValues.GetHammerCount(), Menu.Object.IsActive));

        // The gold is still short, but the one rewarded ad that the cap allows has been used.
        BuyBoosterMenu.Open(HAMMER);
        Assert.False(Menu.AdButton.Object.IsActive);
    }

    [Fact]
    public void Only_kinds_with_a_stock_wait_for_an_attempt()
    {
        using var level = With("1 2");
        TestAds.Configure(static setup => (setup.AllBoostersAfterFailEnabled, setup.AllBoostersAfterFailCount) = (true, "0:9"));
        // The hammer, which has a stock, has to wait under this setup, while SLOT_BUY is offered
        // at once.
        Assert.Equal((false, true), (RVAttemptThreshold.CanShowBoosterRV(HAMMER), RVAttemptThreshold.CanShowBoosterRV(SLOT_BUY)));
    }

    [Fact]
    public void The_rent_ad_is_free_the_first_time_and_a_companion_ad_starts_its_booster()
    {
        using var level = With("1 2");
        Rented.BuyButton.OnClick();
        // The countdown runs though no ad was watched, and the stock of RENT is untouched.
        Assert.Equal((true, 0), (Rented.IsCountingDown, Spent(RENT)));

        HammerBoosterController.Instance!.ChangeAmount(0, additive: false);
        Assert.True(Bar.HammerBooster.Rewarded.HandleRewardClickWithRVAd(Bar.HammerBooster.OnRewardedCompleted));
        level.WatchAd();
        // Unlike a purchase in the shop, this ad arms the hammer at once. The count is 1 because
        // the hammer is spent by the hit.
        Assert.Equal((true, 1), (GlobalVariables.IsHammerActive, GetSetPlayerDataValues.GetHammerCount()));
    }
}
