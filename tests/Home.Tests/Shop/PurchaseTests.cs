/*
 * Follows purchases from the store's sheet to the player's holdings, with kills, full disks and
 * damaged files along the way. A test calls Manager.Buy, answers Purchases.Sheet, lets the game's
 * clock run and compares the gold, the message and the purchase journal. An order stays in the
 * store's file until its reward is saved, so several tests block the save, kill the game and
 * expect the delivery at the next start. A kill replaces the controllers, which is why the
 * properties look up the current instance at each use.
 */
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.IAP;
using Services;
using static Quenmarsh.Vellacor.Endless.IAPProductType;

namespace Game.Tests.Shop;

public sealed class PurchaseTests
{
    const int StartGold = 500;

    static IAPManager Manager => IAPManager.Instance!;

    static GameData Save => GlobalVariables.GameData;

    static int Gold => GetSetPlayerDataValues.GetMoney();

    /// <summary>
    /// Rounded, so that the seconds played since a grant don't matter: 359.6 minutes still reads as
    /// 360. Time that has run out reads as 0.
    /// </summary>
    static int EndlessMinutes => (int)Math.Round(Math.Max(0, HeartController.Instance!.EndlessRemaining.TotalMinutes));

    /// <summary>
    /// Empty when the popup is missing or hidden, so a message that was closed isn't taken for a
    /// new one.
    /// </summary>
    static string Message => PurchaseMessageUI.Instance is { Object.IsActive: true } popup ? popup.Message.Text : "";

    /// <summary>
    /// The served variant changes a pack's contents: elite_pack_v8 holds 5000 and 3 hours in
    /// variant 0, but 3000 and no hours in variant 1. A row without text leaves the leading or
    /// trailing space in the expected string.
    /// </summary>
    [Theory]
    [InlineData(0, coinpack_scaled6, "100000")]
    [InlineData(0, elite_pack_v8, "5000 3h x1 x1 x1")]
    [InlineData(1, elite_pack_v8, "3000 x1 x1 x1")]
    [InlineData(1, mega_pack_v8_noads, "No Ads 10000 x2 x2 x2")]
    [InlineData(0, master_pack_noads, "No Ads 8000 4h x4 x4 x4")]
    [InlineData(0, starter_bundle1_pack3, "2000 x5 x5 x5 4h ")]
    [InlineData(0, retention_offer_welcome, " 4000 x1 x1 x1 1h")]
    public void Rewards_are_listed_in_their_order(int variant, IAPProductType product, string rows)
    {
        using var game = Stage.PlayLevel(new PreparedSave(5).Serve("ShopBundleContentVariant", variant));
        game.Frame(2);
        Assert.Equal(rows, string.Join(' ', Manager.GetRewardDisplayData(product).Select(static row => row.DisplayText)));
    }

    [Fact]
    public void Every_product_grants_what_it_shows_or_is_not_on_sale()
    {
        using var level = AtHome();
        SaveLoadController.Instance!.Facade = new(files: new TestDisk());
        // With 3000 in it the piggy bank is full and can be sold too.
        Save.SetPiggyBankMoneyAmount(3000);
        // Listed before the first purchase, because buying can take a product off sale.
        var sold = Enum.GetValues<IAPProductType>().Select(Manager.GetProcessor).Where(static processor => processor is { Availability: ProductAvailability.Ready }).ToList();
        Assert.NotEmpty(sold);
        foreach (var processor in sold.OfType<IAPProcessorBase>())
        {
            // Clears the unlocks an earlier product left behind; already held, they would add
            // nothing to the difference.
            GetSetPlayerDataValues.SetRKMVersion(0);
            Preferences.Delete(AllChallengesUnlockProcessor.UnlockedKey);
            var before = Holdings();
            // Holdings has no entry for break_piggy_bank, so it can't take part in the comparison.
            var shown = processor.GetGrantedItems().Where(static item => item.Item != ItemName.break_piggy_bank).ToList();
            Manager.Buy(processor.ProductType, IAPLocation.Unknown);
            Purchases.Sheet.Choose(StoreResult.Paid);

            var granted = Holdings().Select(held => (Item: held.Key, Amount: held.Value - before[held.Key])).Where(static item => item.Amount != 0);
            Assert.NotEmpty(shown);
            // Both sides are sorted, as the order of the items doesn't matter here, and begin with
            // the product so that a failure names it.
            Assert.Equal($"{processor.ProductType}: {string.Concat(shown.Order())}", $"{processor.ProductType}: {string.Concat(granted.Order())}");
        }

        // The list includes processors that the loop's type filter would drop, so a product that
        // was never bought fails here.
        Assert.Equal((sold.Count, sold.Count), (Save.Player.IAP_Count, Save.NativePurchases!.Count(static record => record.Applied)));
        Assert.Empty(IStore.Current.OpenOrders);
    }

    [Fact]
    public void A_purchase_arrives_exactly_once_wherever_the_process_is_killed()
    {
        using var level = AtHome();
        SaveLoadController.Instance!.SaveGameData();
        // Totals are compared, so a second delivery would show as 20500 gold instead of 10500.
        level.BuyWhereverKilled(mega_pack_v8, static () =>
        {
            Assert.Equal((StartGold + 10000, 3, 360, 1), (Gold, HammerBoosterController.Instance!.Stock, EndlessMinutes, Save.IAPPlayerDataList.Count));
            Assert.Empty(IStore.Current.OpenOrders);
            Assert.Null(TheCreated<IAPSuccessUI>());
        });
    }

    [Fact]
    public void A_full_disk_delays_the_delivery_without_using_up_its_attempts()
    {
        using var game = Stage.PlayLevel(new PreparedSave(5, Gold: StartGold));
        game.Advance(1);
        var disk = new TestDisk { IsFull = true };
        SaveLoadController.Instance!.Facade = new(files: disk);
        Manager.Buy(coinpack_scaled1, IAPLocation.Unknown);
        Purchases.Sheet.Choose(StoreResult.Paid);
        // Saving fails throughout these seconds, and that must not count as an attempt.
        game.Advance(5);
        Assert.Equal(StartGold, Gold);

        disk.IsFull = false;
        game.Advance(2);
        // The kill discards what was only in memory, so the gold seen afterwards comes from the
        // save.
        game.Kill();
        game.Advance(0.5f);
        Assert.Equal((StartGold + 1000, 1), (Gold, Assert.Single(Save.NativePurchases!).Attempts));
    }

    /// <param name="file">What another program holds at the next start.</param>
    [Theory]
    [InlineData(TestStore.FileName)]
    [InlineData("GameData.qmar")]
    public void A_paid_order_survives_a_locked_file(string file)
    {
        using var game = Stage.PlayLevel(new PreparedSave(5, Gold: StartGold));
        game.Advance(1);
        // The reward can't be saved on a full disk, so the order is still open when the game is
        // killed.
        SaveLoadController.Instance!.Facade = new(files: new TestDisk { IsFull = true });
        Manager.Buy(coinpack_scaled1, IAPLocation.Unknown);
        Purchases.Sheet.Choose(StoreResult.Paid);
        // FileShare.None makes other attempts to open the file fail until the block ends.
        using (new FileStream(Path.Combine(game.Host.Folder, file), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            game.Kill();
            game.Advance(12);
            Assert.Equal(StartGold, Gold);
        }

        // Progress can't return to the save before the next start.
        if (SaveLoadController.Instance!.IsTemporaryRecovery)
            game.Kill();

        game.Advance(2);
        Assert.Equal(StartGold + 1000, Gold);
    }

    [Fact]
    public void A_grant_that_throws_saves_nothing_and_is_refunded_after_three_attempts()
    {
        using var errors = new LoggedErrors();
        using var game = Stage.PlayLevel(new PreparedSave(5, Gold: StartGold));
        game.Advance(1);
        Manager.Buy(newbie_offer_v2, IAPLocation.Unknown);
        // Added between the start of the purchase and its payment, so that the first grant already
        // fails.
        BreakGrant();
        Purchases.Sheet.Choose(StoreResult.Paid);
        // The payment made the first attempt. The restarts of the first two passes bring the
        // second and third, and the last restart leads to the refund. A restarted game has lost
        // the listener, so each pass adds it again.
        for (var attempt = 1; attempt <= 3; attempt++)
        {
            Assert.NotNull(The<NativePurchaseRecovery>());
            game.Restart();
            BreakGrant();
            game.Advance(0.5f);
        }

        Assert.Equal((StartGold, 0, "Purchase refunded."), (Gold, Save.Player.IAP_Count, Message));
        Assert.Empty(Save.NativePurchases!);
        Assert.Empty(IStore.Current.OpenOrders);

        static void BreakGrant() => GameEventManagerBooster.Instance!.Subscribe(EventTypesBooster.BOOSTER_UPDATE_BUTTONS, static _ =>
        {
            // Throws only during a grant, so the event does no harm at other times.
            if (NativePurchasePersistence.IsApplying)
                throw new InvalidOperationException("A listener fails.");
        });
    }

    [Fact]
    public void Cancelled_failed_and_refused_purchases_grant_nothing()
    {
        using var level = AtHome();
        var (failures, refusals) = (0, 0);
        ShopEventManager.Instance!.Subscribe(IAPResultType.PURCHASE_FAILED, _ => failures++);

        // The second start is refused while the first sheet is open. Back then cancels the first,
        // which counts as a failure but shows no message.
        Start(coinpack1);
        Start(coinpack1);
        level.PressBack();
        Assert.Equal((1, 1, ""), (failures, refusals, Message));

        Start(coinpack1);
        level.Tap(Purchases.Sheet.FailButton);
        Assert.Equal((2, "Purchase failed. Nothing was charged."), (failures, Message));

        // A folder that has the temporary file's name keeps the order file from being written, so
        // the purchase fails and no gold arrives.
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, TestStore.FileName + ".tmp"));
        level.Buy(coinpack1);
        blocker.Delete();
        Assert.Equal((3, StartGold), (failures, Gold));

        // The pause fails the purchase whose sheet is open and refuses the next. Afterwards no-ads
        // is sold once, and three more starts are refused, which makes 1 + 1 + 3 = 5 refusals.
        Start(coinpack1);
        Assert.True(IAPManager.PauseForCloudRestoreAsync().IsCompleted);
        Start(coinpack1);
        IAPManager.ResumeAfterCloudRestore();
        level.Buy(noadsv2);
        Start(noadsv2);
        Start(season_pass);
        Start(specialofferv2);
        Assert.Equal((4, 5, "The store is not available right now.", 1), (failures, refusals, Message, Save.Player.IAP_Count));

        void Start(IAPProductType product)
        {
            Manager.Buy(product, IAPLocation.Unknown, notStarted: () => refusals++);
            level.Frame();
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void One_damaged_bit_or_a_missing_file_costs_no_paid_order(bool isMissing)
    {
        using var game = Stage.PlayLevel(new PreparedSave(5, Gold: StartGold));
        game.Advance(0.5f);
        var file = Path.Combine(game.Host.Folder, TestStore.FileName);
        // The reward can't be saved, which leaves the order as the only trace of the payment.
        SaveLoadController.Instance!.Facade = new(files: new FailingFiles(1, permanently: true));
        using (new LoggedErrors())
        {
            Manager.Buy(coinpack1, IAPLocation.Unknown);
            Purchases.Sheet.Choose(StoreResult.Paid);
            game.Frame();
            Assert.Contains("coinpack1", File.ReadAllText(file), StringComparison.Ordinal);
            // The characters 1 and 0 differ in a single bit, and the text remains valid JSON. The
            // damage must still be noticed, so that the order is taken from the file's copy.
            File.WriteAllText(file, File.ReadAllText(file).Replace("coinpack1", "coinpack0", StringComparison.Ordinal));
            if (isMissing)
                File.Delete(file);

            game.Kill();
            game.Advance(2);
        }

        Assert.Equal(StartGold + 300, Gold);
    }

    [Fact]
    public void A_payment_succeeds_if_the_disk_refuses_only_the_copy_of_the_order()
    {
        using var level = AtHome();
        // Blocks the temporary file of the copy, while the order file itself can be written.
        Directory.CreateDirectory(Path.Combine(level.Host.Folder, Files.CopyOf(TestStore.FileName) + ".tmp"));
        level.Buy(coinpack1);
        Assert.Equal(StartGold + 300, Gold);
    }

    [Fact]
    public void A_damaged_order_file_is_set_aside_and_the_store_works()
    {
        using var errors = new LoggedErrors();
        using var game = Stage.PlayLevel(new PreparedSave(5, Gold: StartGold));
        game.Advance(0.5f);
        var file = Path.Combine(game.Host.Folder, TestStore.FileName);
        // This parses as JSON but holds a null order. The copy gets the same text, so it can't
        // replace the file.
        Array.ForEach([file, Files.CopyOf(file)], static path => File.WriteAllText(path, """{"Orders":[null]}"""));
        // Two restarts but one error: the first sets the file aside, so the second no longer finds
        // it.
        game.Restart();
        game.Restart();
        game.Advance(0.5f);
        Manager.Buy(coinpack1, IAPLocation.Unknown);
        Purchases.Sheet.Choose(StoreResult.Paid);
        Assert.Equal((StartGold + 300, true), (Gold, File.Exists(file + ".damaged")));
        Assert.Single(errors);
    }

    static PlayedLevel AtHome() => new(new PreparedSave(5, Gold: StartGold));

    /// <summary>
    /// What a purchase can add to, keyed by item to match GetGrantedItems. Endless hearts are
    /// counted there in seconds, hence 60 times the minutes.
    /// </summary>
    static Dictionary<ItemName, int> Holdings() => new(BoosterInfo.All.Select(static booster => KeyValuePair.Create(booster.Item, booster.GetStock()))
        .Concat(CollectionPackRewardHelper.PackSet.Select(static pack => KeyValuePair.Create(pack, CountWaiting(pack)))))
    {
        [ItemName.money] = Gold,
        [ItemName.heart_with_second] = 60 * EndlessMinutes,
        [ItemName.noads] = Manager.IsNoAdsBought() ? 1 : 0,
        [ItemName.all_challenges] = Preferences.GetInt(AllChallengesUnlockProcessor.UnlockedKey),
    };

    /// <summary>
    /// A save without a list of waiting packs counts as having none.
    /// </summary>
    static int CountWaiting(ItemName pack) => Save.Player.RollingOfferPendingPacks?.Count(waiting => waiting.ItemName == pack) ?? 0;
}
