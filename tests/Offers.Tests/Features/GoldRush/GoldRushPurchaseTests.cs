/*
 * Buys tiers of the offer and interrupts the purchase at awkward moments: a failed write, a killed
 * program or a cycle that has turned. Buy only opens an order and Pay completes it, so time or
 * failures can be put between the two. FailingFiles breaks the writes made through the save
 * facade, while a directory in place of a temporary file blocks just the offer's own file. After
 * the disturbance the tests advance or restart the game, then check that money, tier and progress
 * arrived once and that the store's order is closed.
 */
using Quenmarsh.Vellacor.Endless;
using static Engine.Instances;
using static Game.Tests.GoldRushPlay;

namespace Game.Tests.Features;

/// <summary>Buying a tier, and what a killed program or a broken disk may do to it.</summary>
public sealed class GoldRushPurchaseTests
{
    /// <summary>
    /// Name of the offer's saved file, also used to build the path of its temporary file.
    /// </summary>
    const string StoredOffer = "DrillOfferData";

    /// <summary>
    /// Carts count from 0, so this claims the second cart of the first tier, which pays 260. Two
    /// wins fill it, and the tier must be bought before it can be claimed.
    /// </summary>
    [Fact]
    public void A_cart_is_paid_once_whatever_write_is_interrupted() => ClaimHarness.PaysOnce(
        Player,
        static level => Offer.TryClaimMilestoneForPopup(1, out _),
        GetSetPlayerDataValues.GetMoney, 260,
        static level =>
        {
            Win(2);
            level.BuyTier();
        });

    [Fact]
    public void A_paid_tier_arrives_once_whatever_write_is_interrupted() => ClaimHarness.PaysOnce(
        Player,
        static level =>
        {
            // After an interruption the purchase may already be recorded or its order still open.
            // Then only the delivery is awaited, since buying again would hide a lost one.
            if (IAPManager.Instance!.HasPurchased(IAPProductType.drill_offer_dolphin) || StoreHasOrder)
                level.Game.AdvanceUntil(static () => !StoreHasOrder, atMost: 5);
            else
                level.Buy(IAPProductType.drill_offer_dolphin);

            level.Game.AdvanceUntil(static () => !StoreHasOrder, atMost: 5);
        },
        static () => Offer.IsPremiumUnlocked && GlobalVariables.GameData.NativePurchases is { Count: 1 } ? 1 : 0, 1);

    [Fact]
    public void A_tier_paid_before_its_cycle_ended_opens_the_next_one()
    {
        using var level = new PlayedLevel(Player);
        IAPManager.Instance!.Buy(IAPProductType.drill_offer_dolphin, IAPLocation.Unknown);
        // From here on no write succeeds, so the payment that follows can't be stored before the
        // kill.
        SaveLoadController.Instance!.Facade = new(files: new FailingFiles(1, permanently: true));
        level.Pay();
        level.Game.Kill();
        // Four days lead from Monday's cycle into the one that begins on Friday.
        level.SkipHours(24 * 4);
        level.Restart();
        level.IgnoreErrors();
        // Without the purchase the new cycle would offer Minnow; the paid Dolphin tier has to be
        // open in it instead.
        Assert.Equal((true, DrillOfferTier.Dolphin), (Offer.IsPremiumUnlocked, Offer.Track.GetCurrentTier()));
        Assert.Equal(DayOfWeek.Friday, Time.LocalNow.DayOfWeek);
    }

    /// <summary>The store's sheet can stay open for longer than the cycle.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_purchase_begun_before_the_cycle_turned_pays_its_full_carts_once_and_leaves_the_new_cycle_alone(bool isKilled)
    {
        using var level = new PlayedLevel(Player);
        Win(3);
        IAPManager.Instance!.Buy(IAPProductType.drill_offer_dolphin, IAPLocation.Unknown);
        level.SkipTo(DayOfWeek.Friday, 2);
        // These wins belong to the new cycle and must still be there, as progress 2, after the old
        // one is paid out.
        Win(2);
        level.Pay();
        level.Advance(0.5f);
        if (isKilled)
            level.Kill();
        else
            level.Tap("CONTINUE");

        level.Advance(1.5f);
        level.TakePayout();
        // The three wins of the old cycle filled carts worth 200, 260 and 300, together 760. The
        // new cycle stays unbought.
        Assert.Equal((760, 2, false, DrillOfferTier.Minnow), (Gold, Offer.Progress, Offer.IsPremiumUnlocked, Offer.Track.GetCurrentTier()));
        level.Restart();
        // A second start must neither pay again nor show the payout again.
        Assert.Equal((760, 2, false), (Gold, Offer.Progress, Offer.IsExpiredClaimRecoveryPresentationActive));
    }

    /// <summary>
    /// The cycle ends on Friday at 01:00. Hour 0.9 is 00:54 with six minutes left, and 0.95 is
    /// 00:57 with three.
    /// </summary>
    [Theory]
    [InlineData(0.9, true)]
    [InlineData(0.95, false)]
    public void The_tier_is_not_sold_in_the_last_five_minutes(double hour, bool isSold)
    {
        using var level = new PlayedLevel(Player);
        level.OpenPopup();
        level.ClosePopup();
        level.SkipTo(DayOfWeek.Friday, hour);
        // The offer stays visible in both cases; only the sale stops.
        Assert.Equal((true, isSold, isSold), (Offer.CanShowOffer, Offer.CanPurchaseCurrentTier, Offer.CanShowInNmm));
        MainPageFooterUIController.Instance!.OnClickShopButton();
        level.Advance(1.5f);
        Assert.Equal(isSold, The<ShopDrillOfferEntryController>() is { Object.IsActive: true });
    }

    [Fact]
    public void A_bought_tier_is_not_sold_again()
    {
        using var level = new PlayedLevel(Player);
        level.BuyTier();
        level.DropPadlocks();
        Assert.False(Offer.Delivery.CanAcceptTier);
        var isRefused = false;
        // The refusal is reported through the callback before Buy returns, so no time has to pass.
        IAPManager.Instance!.Buy(IAPProductType.drill_offer_dolphin, IAPLocation.Unknown, notStarted: () => isRefused = true);
        Assert.True(isRefused);
    }

    /// <summary>
    /// The first text breaks off in the middle. The second is complete JSON, but its content is
    /// refused.
    /// </summary>
    [Theory]
    [InlineData("{ \"Progress\": ")]
    [InlineData("""{ "IsCycleActive": true, "PendingMilestoneClaim": { "CycleStartUtcTicks": 1, "MilestoneTarget": 1, "TargetOccurrence": 32 } }""")]
    public void A_damaged_old_record_is_kept_and_the_gold_rush_stays_off(string json)
    {
        // The old record has to exist before the game starts, because the start is what tries to
        // move it.
        using var level = new PlayedLevel(Player, () => Preferences.SetText("DrillOffer_SaveData_V1", json));
        Assert.Equal((false, json), (Offer.Enabled, Preferences.GetText("DrillOffer_SaveData_V1")));
        // No new file may appear beside the damaged record.
        Assert.False(SaveLoadController.Instance!.Facade.FileExists(StoredOffer));
    }

    [Fact]
    public void An_old_record_moves_into_the_file()
    {
        using var level = new PlayedLevel(Player, static () => Preferences.SetText(
            "DrillOffer_SaveData_V1", """{ "HasUnlocked": true, "CurrentTierIndex": 1, "TierModelVersion": 1, "PendingMilestoneClaim": null }"""));
        // The old key goes away only together with the file being there; a pending claim of null
        // is no obstacle.
        Assert.False(Preferences.Has("DrillOffer_SaveData_V1"));
        Assert.True(Offer.IsCycleActive && SaveLoadController.Instance!.Facade.FileExists(StoredOffer));
    }

    [Fact]
    public void A_win_without_a_full_cart_survives_a_disk_that_fails_for_a_while()
    {
        using var level = new PlayedLevel(Player);
        Win(3);
        SaveLoadController.Instance!.Facade = new(files: new FailingFiles(1, permanently: true));
        Win();
        level.Advance(0.5f);
        // The disk works again. Progress 4 survives the kill only if the refused write is repeated
        // within the next two seconds.
        SaveLoadController.Instance.Facade = new();
        level.Advance(2);
        level.Kill();
        level.IgnoreErrors();
        Assert.Equal(4, Offer.Progress);
    }

    [Fact]
    public void A_bought_tier_counts_wins_after_a_start_with_a_full_disk()
    {
        using var level = new PlayedLevel(Player);
        level.BuyTier();
        level.DropPadlocks();
        // A directory with the name of the temporary file makes writes of this one file fail,
        // while other files can still be saved.
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, StoredOffer + ".qmar.tmp"));
        // The start itself runs with the blocked file, and the win after it must still be counted
        // and written later.
        level.Restart();
        Win();
        blocker.Delete();
        level.Advance(2);
        level.Kill();
        Assert.Equal((true, 1), (Offer.IsPremiumUnlocked, Offer.Progress));
    }

    [Fact]
    public void A_tier_is_delivered_as_soon_as_its_file_can_be_written()
    {
        using var level = new PlayedLevel(Player);
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, StoredOffer + ".qmar.tmp"));
        level.Buy(IAPProductType.drill_offer_dolphin);
        // The order stays open while the tier can't be stored, so the store can still deliver it
        // after a crash.
        Assert.Equal((true, false), (StoreHasOrder, Offer.IsPremiumUnlocked));

        blocker.Delete();
        level.Advance(2);
        // Once the file is written, the order closes and the tier opens without another purchase.
        Assert.Equal((false, true), (StoreHasOrder, Offer.IsPremiumUnlocked));
    }

    static bool StoreHasOrder => Services.IStore.Current.OpenOrders.Count > 0;
}
