using Game.Tests.Features;
using Quenmarsh.Collection;
using Quenmarsh.Leaderboard;
using Quenmarsh.RollingOffer;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Races.LegacyRace.Runtime;
using Races.RaceCommon.Scripts.Core;
using Services;

namespace Game.Tests.Cloud;

/// <summary>
/// The cloud copy of a player who has bought nothing holds only level and gold. Everything else is still on the device, whoever signs in
/// meanwhile, and however far another device is.
/// </summary>
public sealed class KeptProgressTests : IDisposable
{
    const int Gold = 5000;
    const int HammerPrice = 270;

    const string WaitingPack =
        """{"entries":[{"raceId":"LoginReward","runId":"day","transactionId":"box","itemNames":["pack_blue"],"packDeliveryIds":["box:pack:0"]}]}""";

    readonly DirectoryInfo cloud = Directory.CreateTempSubdirectory("cloud");

    static string Holdings => $"{CardPacks.Album.ownedCardIDs.Count} cards, {CardPacks.Album.starBalance} stars, {GlobalVariables.GameData.Player.HammerCount} hammers, {GlobalVariables.GameData.UserName}";

    public void Dispose() => cloud.Delete(recursive: true);

    [Theory]
    [InlineData(null, false, Gold - HammerPrice)]
    [InlineData(null, true, Gold - HammerPrice)]
    [InlineData(45, false, 7000 - HammerPrice)]
    [InlineData(45, true, 7000 - HammerPrice)]
    [InlineData(60, false, 7000 - HammerPrice)]
    [InlineData(60, true, 7000 - HammerPrice)]
    [InlineData(30, true, Gold - HammerPrice)]
    public void Coming_back_the_player_finds_cards_boosters_and_name(int? otherLevel, bool isOtherPlayerBetween, int gold)
    {
        using var device = new CloudDevice(new(45, "2026-12-10T12:00", Gold: Gold), cloud.FullName);
        device.SignIn("Anna");
        device.WaitFor(CloudSaveState.Saved);
        CloudDevice.LeaveHome();
        Collect();
        var before = Holdings;
        if (otherLevel is { } level)
            device.WriteFromAnotherDevice(level, gold: 7000);

        device.SignOut();
        if (isOtherPlayerBetween)
        {
            device.SignIn("Ben");
            Assert.StartsWith("0 cards, 0 stars, 0 hammers, Player", Holdings, StringComparison.Ordinal);
            Assert.Equal(0, device.Game.OpenPacks());
            device.SignOut();
        }

        device.SignIn("Anna");
        Assert.Equal((Math.Max(45, otherLevel ?? 0), gold, before), (CloudDevice.Level, CloudDevice.Gold, Holdings));
        Assert.Equal(1, device.Game.OpenPacks());

        // The price is counted once.
        device.WaitFor(CloudSaveState.Saved);
        device.SignOut();
        device.SignIn("Anna");
        Assert.Equal(gold, CloudDevice.Gold);
    }

    /// <summary>
    /// Gold that the cloud never had pays for hammers, while another device uploads 900. Who has bought something before gets the cloud's hammers,
    /// and so the gold back.
    /// </summary>
    [Theory]
    [InlineData(false, true, 900 + 10_000 - 20 * HammerPrice, 20)]
    [InlineData(true, true, 900 + 10_000, 0)]
    [InlineData(false, false, 900, 20)]
    public void Price_of_hammers_is_taken_only_from_the_gold_that_has_paid_it(bool hasBoughtBefore, bool isBought, int gold, int hammers)
    {
        using var device = new CloudDevice(new(45, "2026-12-10T12:00", Gold: 300), cloud.FullName);
        if (hasBoughtBefore)
            device.Buy(IAPProductType.coinpack_scaled1);

        device.SignIn("Anna");
        device.WaitFor(CloudSaveState.Saved);
        device.WriteFromAnotherDevice(45, gold: 900);
        if (isBought)
            device.Buy(IAPProductType.coinpack_scaled3);
        else
            MoneyManager.Instance!.ChangeMoneyAmount(20 * HammerPrice);

        Assert.True(HammerBoosterController.Instance!.ObtainBooster(20, BoosterPurchasedSubTypes.BUYWITHMONEY));
        device.SignOut();
        device.SignIn("Anna");
        Assert.Equal((gold, hammers), (CloudDevice.Gold, GlobalVariables.GameData.Player.HammerCount));
    }

    /// <summary>The cloud copy of who never bought anything leaves the season out. What it paid after that copy was made isn't in the other device's gold either.</summary>
    [Fact]
    public void Rewards_claimed_since_the_last_backup_are_kept_beside_the_gold_of_another_device()
    {
        using var device = new CloudDevice(PlayedSeason.Player, cloud.FullName);
        PlayedSeason.Start(step: 12);
        Assert.True(PlayedSeason.TryClaim([1, 2, 3, 4, 5]));
        device.SignIn("Anna");
        device.WaitFor(CloudSaveState.Saved);
        CloudDevice.LeaveHome();
        device.WriteFromAnotherDevice(60, gold: 900);
        var before = CloudDevice.Gold;
        Assert.True(PlayedSeason.TryClaim([6, 7, 8, 9, 10, 11]));
        var paid = CloudDevice.Gold - before;
        Assert.True(paid > 0);
        for (var signIn = 0; signIn < 2; signIn++)
        {
            device.SignOut();
            device.SignIn("Anna");
            Assert.Equal((60, 900 + paid), (CloudDevice.Level, CloudDevice.Gold));
        }
    }

    /// <summary>
    /// Rewards and the price of hammers are in a backup that the other device never takes over. Of players of earlier releases nobody knows
    /// which rewards the other device's gold has, so none is paid again. A damaged note counts as none.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Rewards_and_prices_count_beside_the_gold_of_a_device_that_does_not_know_them(bool isNoted)
    {
        using var device = new CloudDevice(PlayedSeason.Player with { Gold = Gold }, cloud.FullName);
        PlayedSeason.Start(step: 12);
        device.SignIn("Anna");
        device.WaitFor(CloudSaveState.Saved);
        var taken = device.ReadHead()!;
        Assert.True(PlayedSeason.TryClaim([1, 2, 3, 4, 5, 6]));
        var paid = CloudDevice.Gold - Gold;
        Assert.True(paid > 0);
        if (isNoted)
            Assert.True(HammerBoosterController.Instance!.ObtainBooster(1, BoosterPurchasedSubTypes.BUYWITHMONEY));
        else
            Preferences.SetText(PaidOnDevice.Key, "damaged");

        device.SignOut();
        device.SignIn("Anna");
        device.WaitFor(CloudSaveState.Saved);
        Assert.NotEqual(taken.GenerationId, device.ReadHead()!.GenerationId);
        device.WriteFromAnotherDevice(60, taken: taken);
        for (var signIn = 0; signIn < 3; signIn++)
        {
            device.SignOut();
            device.SignIn("Anna");
            Assert.Equal((60, isNoted ? Gold + paid - HammerPrice : Gold), (CloudDevice.Level, CloudDevice.Gold));
            if (signIn == 1)
                device.WaitFor(CloudSaveState.Saved);
        }
    }

    /// <summary>The second device has taken them over, and this one goes on with its progress. Then comes a third one that has never had them.</summary>
    [Fact]
    public void Rewards_are_not_forgotten_by_the_device_that_has_claimed_them()
    {
        using var device = new CloudDevice(PlayedSeason.Player, cloud.FullName);
        PlayedSeason.Start(step: 12);
        device.SignIn("Anna");
        device.WaitFor(CloudSaveState.Saved);
        var taken = device.ReadHead()!;
        Assert.True(PlayedSeason.TryClaim([1, 2, 3, 4, 5, 6]));
        var gold = CloudDevice.Gold;
        Assert.True(gold > PlayedSeason.Player.Gold);
        SignInAgain();
        device.WriteFromAnotherDevice(50);
        SignInAgain();
        Assert.Equal((50, gold), (CloudDevice.Level, CloudDevice.Gold));
        device.WriteFromAnotherDevice(60, taken: taken);
        SignInAgain();
        Assert.Equal((60, gold), (CloudDevice.Level, CloudDevice.Gold));

        void SignInAgain()
        {
            device.SignOut();
            device.SignIn("Anna");
            device.WaitFor(CloudSaveState.Saved);
        }
    }

    /// <summary>The backup that the other device has taken over held the gold, but not yet the boosters and hearts. Then both devices buy a bundle.</summary>
    [Fact]
    public void Boosters_and_hours_of_hearts_from_events_stay_if_both_devices_buy_something()
    {
        var (host, secondHost) = (HostIn("first"), HostIn("second"));
        Play(host, 45, static device =>
        {
            device.SignIn("Anna");
            Assert.True(EventPayout.Install(Scenes.Current!, "Test", static _ => true, static _ => { }).TryPay("1", 1, [new(ItemName.undo, 7), new(ItemName.heart_with_second, 2 * 3600)]));
            CloudBackupRuntime.RequestPurchaseBackup();
        });
        Play(secondHost, 12, static device =>
        {
            device.SignIn("Anna");
            device.Buy(IAPProductType.starter_bundle2_pack2);
        });
        Play(host, 45, static device =>
        {
            Assert.True(EventPayout.Install(Scenes.Current!, "Test", static _ => true, static _ => { }).TryPay("2", 1, [new(ItemName.heart_with_second, 6 * 3600)]));
            device.Buy(IAPProductType.starter_bundle2_pack2);
            device.SignOut();
            device.SignIn("Anna");
            Assert.Equal((7, 4), (GlobalVariables.GameData.Player.UndoCount, GlobalVariables.GameData.Player.HammerCount));
            Assert.InRange(HeartController.Instance!.EndlessRemaining.TotalHours, 11.9, 12);
        });
    }

    /// <summary>The other device is further, and has taken over the bundle without the hammers that its gold has paid here.</summary>
    /// <param name="hasSignedIn">This device has noted the bundle when it signed in.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Hammers_keep_their_price_if_another_device_has_the_gold_that_has_paid_them(bool hasSignedIn)
    {
        var (host, secondHost, value) = (HostIn("first"), HostIn("second"), 0);
        Play(secondHost, 45, static device => device.SignIn("Anna"));
        Play(host, 12, device =>
        {
            device.SignIn("Anna");
            device.WaitFor(CloudSaveState.Saved);
            device.Buy(IAPProductType.starter_bundle2_pack2);
            Assert.True(HammerBoosterController.Instance!.ObtainBooster(3, BoosterPurchasedSubTypes.BUYWITHMONEY));
            value = ValueWithHammers();
            if (hasSignedIn)
                SignInAgain(device);
        });
        foreach (var level in new[] { 60, 70 })
        {
            Play(secondHost, 45, device =>
            {
                GlobalVariables.GameData.Player.CheckPointRealStage = level;
                SignInAgain(device);
            });
            Play(host, 12, device =>
            {
                SignInAgain(device);
                Assert.Equal((level, value), (CloudDevice.Level, ValueWithHammers()));

                // The next time, these stay behind, and so does their price.
                Assert.True(HammerBoosterController.Instance!.ObtainBooster(3, BoosterPurchasedSubTypes.BUYWITHMONEY));
            });
        }

        static void SignInAgain(CloudDevice device)
        {
            device.SignOut();
            device.SignIn("Anna");
        }

        static int ValueWithHammers() => CloudDevice.Gold + HammerPrice * GlobalVariables.GameData.Player.HammerCount;
    }

    /// <param name="isClosed">The game is closed while the wheel turns and a bonus chest shows its gold, and pays both at the next start.</param>
    [Theory]
    [InlineData(false, 50)]
    [InlineData(true, 50 + 30)]
    public void Prizes_of_the_wheel_and_of_bonus_chests_stay_beside_the_progress_of_another_device(bool isClosed, int prize)
    {
        using var device = new CloudDevice(PlayedSeason.Player, cloud.FullName);
        var gold = CloudDevice.Gold;
        DrawGoldBesideAnotherDevice(device);
        if (isClosed)
        {
            CardPacks.EnterSeason(static album => album.starBalance = 100);
            Assert.True(CollectionBonusChest.TryBuy(BonusChestTier.Small, 100, [new() { itemName = ItemName.money, amount = 30, scaledAmount = 30 }]));
            device.Game.Restart();
            device.WaitForHome();
            Assert.True(device.Game.AdvanceUntil(() => CloudDevice.Gold == gold + prize));
        }
        else
        {
            Assert.True(SpinController.Instance!.GiveRealReward());
            SpinUI.Instance!.ChangeActivation(false);
        }

        device.SignOut();
        device.SignIn("Anna");
        Assert.Equal((60, gold + prize, false), (CloudDevice.Level, CloudDevice.Gold, SpinController.Instance!.HasDailyFreeSpin));
    }

    /// <param name="isSaved">The save with the prize was just written; otherwise the next start pays it again.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Prize_of_the_wheel_counts_once_beside_another_device_if_the_program_was_killed(bool isSaved)
    {
        using var device = new CloudDevice(PlayedSeason.Player, cloud.FullName);
        var gold = CloudDevice.Gold;
        DrawGoldBesideAnotherDevice(device);
        var writes = new InterruptionPoints(device.Game.Host.Folder);
        SaveLoadController.Instance!.Facade = new(files: writes);
        Assert.True(SpinController.Instance!.GiveRealReward());
        device.Game.Host.Folder = isSaved ? writes.Folders.Last() : writes.Folders.First();
        device.Game.Kill();
        device.WaitForHome();
        Assert.True(device.Game.AdvanceUntil(() => CloudDevice.Gold == gold + 50));
        device.SignOut();
        device.SignIn("Anna");
        Assert.Equal((60, gold + 50), (CloudDevice.Level, CloudDevice.Gold));
    }

    /// <summary>Somebody has copied the data folder to a second computer, and plays on both.</summary>
    /// <param name="claims">Made on the second one. After 301, nobody knows whether it has also had those of the first one, so they aren't paid again.</param>
    [Theory]
    [InlineData(2, 4)]
    [InlineData(301, 302)]
    public void Rewards_claimed_beside_a_copy_of_the_data_folder_count_once(int claims, int gold)
    {
        var (host, secondHost) = (HostIn("first"), HostIn("second"));
        Play(host, 45, static device =>
        {
            Claim("before", 1);
            device.SignIn("Anna");
        });
        foreach (var file in Directory.GetFiles(host.Folder, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(secondHost.Folder, Path.GetRelativePath(host.Folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }

        Play(host, 45, static _ => Claim("first", 1), isSaved: false);
        Play(secondHost, 45, device =>
        {
            Claim("second", claims);
            GlobalVariables.GameData.Player.CheckPointRealStage = 50;
            device.SignOut();
            device.SignIn("Anna");
        });
        Play(host, 45, device =>
        {
            device.SignOut();
            device.SignIn("Anna");
            Assert.Equal((50, PlayedSeason.Player.Gold + gold), (CloudDevice.Level, CloudDevice.Gold));
        });

        static void Claim(string run, int count)
        {
            var payout = EventPayout.Install(Scenes.Current!, "Test", static _ => true, static _ => { });
            Assert.All(Enumerable.Range(1, count), stage => Assert.True(payout.TryPay(run, stage, [new(ItemName.money, 1)])));
        }
    }

    /// <summary>The second device has bought something, so that the first one's boosters join its copy. Then comes a third one that has claimed the same.</summary>
    [Fact]
    public void Free_steps_of_the_rolling_offer_that_two_devices_have_claimed_count_once()
    {
        var (host, worth) = (HostIn("first"), 0);
        Play(host, 45, static device =>
        {
            ClaimFreeSteps();
            device.SignIn("Anna");
        });
        Play(HostIn("second"), 46, static device =>
        {
            device.Buy(IAPProductType.coinpack_scaled1);
            device.SignIn("Anna");
        });
        Play(host, 45, static device =>
        {
            device.SignOut();
            device.SignIn("Anna");
        });
        Play(HostIn("third"), 60, device =>
        {
            ClaimFreeSteps();
            device.SignIn("Anna");
            worth = Worth;
        });
        Play(host, 45, device =>
        {
            device.SignOut();
            device.SignIn("Anna");

            // Each device has begun with a slot to rent.
            Assert.Equal((60, worth + 1), (CloudDevice.Level, Worth));
        });
    }

    /// <summary>Until one of them buys something, each keeps its own boosters. Their time zones name the steps differently.</summary>
    [Fact]
    public void Boosters_of_free_steps_that_two_devices_have_claimed_count_once_after_the_first_purchase()
    {
        var (host, secondHost, worth) = (HostIn("first"), HostIn("second"), 0);
        secondHost.Zone = TimeZoneInfo.FindSystemTimeZoneById("America/New_York");
        foreach (var (device, level) in new[] { (secondHost, 45), (host, 60) })
        {
            Play(device, level, static device =>
            {
                ClaimFreeSteps();
                device.SignIn("Anna");
            });
        }

        Play(secondHost, 45, device =>
        {
            device.SignOut();
            device.SignIn("Anna");
            device.Buy(RollingOfferManager.Instance!.CurrentStep!.ProductType);
            worth = Worth;
        });
        Play(host, 60, device =>
        {
            device.SignOut();
            device.SignIn("Anna");

            // Each device has begun with a slot to rent.
            Assert.Equal((60, worth + 1), (CloudDevice.Level, Worth));
        });
    }

    /// <summary>The first device is in the next period when it finds them, and the second one when it comes back.</summary>
    [Fact]
    public void Free_steps_claimed_in_an_earlier_rolling_offer_are_paid_once()
    {
        var (host, secondHost, gained) = (HostIn("first"), HostIn("second"), 0);
        Play(host, 45, static device => device.SignIn("Anna"));
        Play(secondHost, 12, device =>
        {
            device.SignIn("Anna");
            var before = Worth;
            ClaimFreeSteps();
            device.Buy(RollingOfferManager.Instance!.CurrentStep!.ProductType);
            gained = Worth - before;
        });
        Assert.True(gained > 0);
        var worth = 0;
        Play(host, 45, device =>
        {
            WaitWeek(device);
            GlobalVariables.GameData.Player.CheckPointRealStage = 50;
            worth = Worth + gained;
            for (var signIn = 0; signIn < 2; signIn++)
            {
                device.SignOut();
                device.SignIn("Anna");
                Assert.Equal((50, worth), (CloudDevice.Level, Worth));
            }
        });
        Play(secondHost, 12, device =>
        {
            WaitWeek(device);
            device.SignOut();
            device.SignIn("Anna");
            Assert.Equal((50, worth), (CloudDevice.Level, Worth));
        });

        static void WaitWeek(CloudDevice device)
        {
            device.Game.Host.Utc += TimeSpan.FromDays(8);
            device.Game.Restart();
            device.WaitForHome();
            device.Game.Advance(3);
        }
    }

    /// <summary>
    /// Each device finds rewards of the old season that the other one has never paid: the second one takes over the account in January, and the
    /// first one has reached more steps since its last backup. One of them it has claimed, too.
    /// </summary>
    [Fact]
    public void Rewards_that_an_ended_season_still_owes_are_paid_once_beside_the_next_season()
    {
        const string NextSeason = "2027-01-10T12:00";
        var (host, secondHost, owed, worth) = (HostIn("first"), HostIn("second"), 0, 0);
        Play(host, 45, device =>
        {
            PlayedSeason.Start(step: 12, isGolden: true, bank: 300);
            owed = SeasonPassClaimRequest.AllDueAtEnd(PlayedSeason.Data, PlayedSeason.Rewards).SelectMany(static due => due.Rewards)
                .Where(static reward => reward is { IsPack: false, IsHeart: false }).Sum(static reward => reward.Amount);
            (PlayedSeason.Data.StepIndex, PlayedSeason.Data.BonusBankMoney) = (8, 0);
            Assert.True(PlayedSeason.TryClaim([1, 2, 3]));
            device.SignIn("Anna");
            device.WaitFor(CloudSaveState.Saved);
            CloudDevice.LeaveHome();
            (PlayedSeason.Data.StepIndex, PlayedSeason.Data.BonusBankMoney) = (12, 300);
            Assert.True(PlayedSeason.TryClaim([5, 6, 8]));
            CloudDevice.GoHome();
        }, isSaved: false);
        Play(secondHost, 60, device =>
        {
            PlayedSeason.Start(step: 2, isGolden: true);
            worth = Worth;
            CardPacks.EnterSeason();
            device.SignIn("Anna");
            Assert.InRange(Worth, worth + 1, worth + owed - 1);
            Assert.Equal(6, device.Game.OpenPacks());
        }, NextSeason);
        AssertPaidOnce(host, 45, worth + owed, NextSeason, static () => (PlayedSeason.Data.IsVip, PlayedSeason.Data.StepIndex) == (true, 2));
        AssertPaidOnce(secondHost, 60, worth + owed, NextSeason, static () => (PlayedSeason.Data.IsVip, PlayedSeason.Data.StepIndex) == (true, 2));
    }

    /// <summary>One device has bought the gold rush of the week, and the other one that of the weekend.</summary>
    [Fact]
    public void Carts_that_an_ended_gold_rush_still_owes_are_paid_once_beside_the_next_one()
    {
        const string NextRush = "2026-12-11T12:00";
        var (host, secondHost, owed, worth) = (HostIn("first"), HostIn("second"), 0, 0);
        Play(host, 45, device =>
        {
            device.Buy(GoldRushPlay.Offer.GetCurrentTierProductType());
            device.SignIn("Anna");
            device.WaitFor(CloudSaveState.Saved);
            GoldRushPlay.Win(GoldRushPlay.Offer.Track.GetMilestoneTarget(2));
            owed = Enumerable.Range(0, 3).Sum(GoldRushPlay.Offer.Track.GetMilestoneReward);
        }, isSaved: false);
        Play(secondHost, 60, device =>
        {
            device.Buy(GoldRushPlay.Offer.GetCurrentTierProductType());
            worth = Worth;
            device.SignIn("Anna");
            Assert.Equal(worth, Worth);
        }, NextRush);
        Assert.True(owed > 0);
        AssertPaidOnce(host, 45, worth + owed, NextRush, static () => GoldRushPlay.Offer is { IsCycleActive: true, IsPremiumUnlocked: true, Progress: 0 });
        AssertPaidOnce(secondHost, 60, worth + owed, NextRush, static () => GoldRushPlay.Offer is { IsCycleActive: true, IsPremiumUnlocked: true, Progress: 0 });
    }

    /// <summary>The carts of the second device are better, and both have claimed the first one; or the second device hasn't bought any.</summary>
    /// <param name="hoursAhead">By this much the first device's clock is ahead, which ends its gold rush there. After 120 hours it is in another one.</param>
    [Theory]
    [InlineData(0, true)]
    [InlineData(120, true)]
    [InlineData(74, false)]
    public void A_bought_gold_rush_goes_on_after_a_sign_in_and_pays_each_cart_once(int hoursAhead, bool isBoughtTwice)
    {
        var (host, secondHost, tier, gold) = (HostIn("first"), HostIn("second"), isBoughtTwice ? DrillOfferTier.MegaDolphin : DrillOfferTier.Dolphin, 0);
        Play(host, 45, device =>
        {
            device.Buy(IAPProductType.drill_offer_dolphin);
            GoldRushPlay.Win(3);
            Assert.Equal("1 2 3", ClaimCarts(device));
            device.Game.Host.Utc += TimeSpan.FromHours(hoursAhead);
            device.Game.Advance(2);
            Assert.Equal(hoursAhead == 0, GoldRushPlay.Offer.IsPremiumUnlocked);
            device.SignIn("Anna");
        });
        Play(secondHost, 60, device =>
        {
            if (isBoughtTwice)
            {
                device.Buy(IAPProductType.drill_offer_mega_dolphin);
                GoldRushPlay.Win(1);
                Assert.Equal("1", ClaimCarts(device));
            }

            gold = CloudDevice.Gold + (isBoughtTwice ? 0 : 200) + 260 + 300;
            device.SignIn("Anna");
            Assert.Equal((true, tier, 3, gold), (GoldRushPlay.Offer.IsPremiumUnlocked, GoldRushPlay.Offer.Track.GetCurrentTier(), GoldRushPlay.Offer.Progress, CloudDevice.Gold));
            GoldRushPlay.Win(2);
            Assert.Equal("5", ClaimCarts(device));
            gold += GoldRushPlay.Offer.Track.GetMilestoneReward(3);
            device.SignOut();
            device.SignIn("Anna");
        });
        Play(host, 45, device =>
        {
            device.SignOut();
            device.SignIn("Anna");
            Assert.Equal((true, tier, 5, gold), (GoldRushPlay.Offer.IsPremiumUnlocked, GoldRushPlay.Offer.Track.GetCurrentTier(), GoldRushPlay.Offer.Progress, CloudDevice.Gold));
            Assert.Equal("", ClaimCarts(device));
        });

        // Taps CLAIM on each full cart, and returns how many levels these needed.
        static string ClaimCarts(CloudDevice device)
        {
            GoldRushPlay.Offer.Turns.QueueMainPopupFromButton(DrillOfferOpenSource.HomePage);
            Assert.True(device.Game.AdvanceUntil(static () =>
            {
                if (HomeTurn.IsOpen<RestoreMessagePanel>())
                    RestoreMessagePanel.Instance!.OnClickCloseButton();

                return GoldRushPlay.IsPopupOpen;
            }));
            List<int> claimed = [];
            while (device.Game.AdvanceUntil(static () => !DrillOfferMainPopupController.Instance!.IsCloseBlockedByAnimation)
                && Scenes.All<DrillOfferMilestoneRow>(hidden: false).Find(static row => row.State.IsClaimable) is { } row)
            {
                claimed.Add(row.State.Target);
                device.Game.Tap(row);
                Assert.True(row.State.IsClaimed);
            }

            DrillOfferMainPopupController.Instance!.OnClickCloseButton();
            device.Game.Advance(1);
            return string.Join(' ', claimed);
        }
    }

    /// <summary>The device has kept the gold rush since its clock was ahead. The other one, in another time zone, has collected all of it.</summary>
    [Fact]
    public void A_kept_gold_rush_does_not_come_back_with_carts_that_were_paid_in_another_time_zone()
    {
        var (host, secondHost, gold) = (HostIn("first"), HostIn("second"), 0);
        secondHost.Zone = TimeZoneInfo.FindSystemTimeZoneById("America/New_York");
        Play(host, 45, device =>
        {
            device.Buy(IAPProductType.drill_offer_dolphin);
            device.SignIn("Anna");
            GoldRushPlay.Win(3);
            device.Game.Host.Utc += TimeSpan.FromDays(5);
            device.Game.Advance(1.2f);
            Assert.False(GoldRushPlay.Offer.IsPremiumUnlocked);
            device.Game.Host.Utc -= TimeSpan.FromDays(5);
            device.Game.Advance(1.2f);
            Assert.True(GoldRushPlay.Offer.IsPremiumUnlocked);
        });
        Play(secondHost, 60, device =>
        {
            device.Buy(IAPProductType.drill_offer_dolphin);
            GoldRushPlay.Win(60);
            Assert.All(Enumerable.Range(0, GoldRushPlay.Offer.Track.MilestoneCount), static cart => Assert.True(GoldRushPlay.Offer.TryClaimMilestoneForPopup(cart, out _)));
            gold = CloudDevice.Gold;
            device.SignIn("Anna");
        });
        Play(host, 45, device =>
        {
            device.SignOut();
            device.SignIn("Anna");
            device.Game.Advance(2);
            Assert.Equal((false, gold), (GoldRushPlay.Offer.IsPremiumUnlocked, CloudDevice.Gold));
        });
    }

    /// <summary>They are in the cloud copy, as they couldn't open before the player entered the collection. Then both devices know them.</summary>
    /// <param name="isSavedAgain">False if the first device can't make another backup before the second one comes.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Waiting_card_packs_bring_the_same_cards_once(bool isSavedAgain)
    {
        var (host, secondHost, packs, cards) = (HostIn("first"), HostIn("second"), 0, new List<int>());
        Play(host, 45, device =>
        {
            PlayedSeason.Start(step: 12);
            device.Buy(IAPProductType.season_pass);
            CardPacks.EnterSeason(static album => (album.IsOfferShown, album.userHistoricalCollectionID) = (false, 2));
            Assert.True(SeasonPassClaimPersistence.TryClaimSteps(PlayedSeason.Data.CycleId, SeasonPassClaimRequest.AllDue(PlayedSeason.Data, PlayedSeason.Rewards), out _));
            device.SignIn("Anna");
            device.WaitFor(CloudSaveState.Saved);
            CardPacks.EnterSeason();
            device.Game.Restart();
            device.WaitForHome();
            CloudFaults.Current.Behavior = isSavedAgain ? CloudBehavior.Normal : CloudBehavior.Vanished;
            var sent = new SentEvents(device.Game);
            packs = device.Game.OpenPacks();
            cards = CardPacks.Album.ownedCardIDs;
            Assert.True(packs > 1);
            if (isSavedAgain)
                device.WaitFor(CloudSaveState.Saved);

            // Only backups of purchases and levels are reported.
            Assert.Empty(sent.Named("SaveSync_ES", "CloudBackup"));
        }, isSaved: isSavedAgain);
        Play(secondHost, 12, device =>
        {
            device.SignIn("Anna");
            CardPacks.EnterSeason();
            Assert.Equal(isSavedAgain ? 0 : packs, device.Game.OpenPacks());
            Assert.Equal(cards, CardPacks.Album.ownedCardIDs);
        });
        Play(host, 45, device =>
        {
            device.SignOut();
            device.SignIn("Anna");
            Assert.Equal(0, device.Game.OpenPacks());
            Assert.Equal(cards, CardPacks.Album.ownedCardIDs);
        });
    }

    /// <summary>They were in the gold that the second device took over, before the golden pass brought them into the cloud copy.</summary>
    [Fact]
    public void Rewards_claimed_before_the_golden_pass_was_bought_are_not_paid_again()
    {
        var (host, secondHost) = (HostIn("first"), HostIn("second"));
        Play(host, 45, static device =>
        {
            PlayedSeason.Start(step: 12);
            Assert.True(PlayedSeason.TryClaim([1, 2, 3, 4, 5, 6]));
            device.SignIn("Anna");
        });
        var gold = 0;
        Play(secondHost, 12, device =>
        {
            device.SignIn("Anna");
            gold = CloudDevice.Gold;
        });
        Play(host, 45, static device =>
        {
            device.SignOut();
            device.SignIn("Anna");
            PlayedSeason.Pass.ActivateGoldenPass();
            CloudBackupRuntime.RequestPurchaseBackup();
            device.Game.Advance(10);
        });
        Play(secondHost, 12, device =>
        {
            GlobalVariables.GameData.Player.CheckPointRealStage = 50;
            device.SignOut();
            device.SignIn("Anna");
            Assert.Equal((50, gold, true, 6), (CloudDevice.Level, CloudDevice.Gold, PlayedSeason.Data.IsVip, PlayedSeason.Data.ClaimedNormalRewards.Count));
        });
    }

    /// <summary>
    /// The cloud copy has a lower revision than the first device has stored: either the cloud's data was deleted and the second device has
    /// uploaded a new copy, or an older copy was restored.
    /// </summary>
    [Theory]
    [InlineData(true, 7000)]
    [InlineData(false, 5300)]
    public void At_equal_levels_the_own_progress_goes_on_unless_another_device_has_written_since(bool isCloudLost, int gold)
    {
        var (host, secondHost) = (HostIn("first"), HostIn("second"));
        Dictionary<string, byte[]> older = [];
        using (var device = Open(host, 45))
        {
            device.SignIn("Anna");
            device.WaitFor(CloudSaveState.Saved);
            older = cloud.GetFiles().ToDictionary(static file => file.FullName, static file => File.ReadAllBytes(file.FullName));
            BackUp(device, gold: 5200);
            BackUp(device, gold: 5300);
            device.SignOut();
        }

        if (isCloudLost)
            Play(secondHost, 12, static device => device.SignIn("Anna"));

        Array.ForEach(cloud.GetFiles(), static file => file.Delete());
        if (isCloudLost)
            Play(secondHost, 12, static device => BackUp(device, gold: 7000));
        else
            Array.ForEach([.. older], static file => File.WriteAllBytes(file.Key, file.Value));

        using var first = Open(host, 45);
        first.SignIn("Anna");
        Assert.Equal((45, gold), (CloudDevice.Level, CloudDevice.Gold));

        static void BackUp(CloudDevice device, int gold)
        {
            var revision = device.ReadHead()?.CloudRevision ?? 0;
            Assert.True(EventPayout.Install(Scenes.Current!, "Test", static _ => true, static _ => { }).TryPay($"{gold}", 1, [new(ItemName.money, gold - CloudDevice.Gold)]));
            CloudBackupRuntime.RequestPurchaseBackup(GlobalVariables.GameData, $"{gold}");
            Assert.True(device.Game.AdvanceUntil(() => device.ReadHead()?.CloudRevision > revision, 60));
        }
    }

    /// <summary>This device is further, so that its progress goes on. The gold is added once.</summary>
    [Fact]
    public void Gold_bought_on_another_device_is_there_at_the_higher_level()
    {
        using (var first = new CloudDevice(new(45, "Monday 12:00", Gold: 5000), cloud.FullName))
        {
            first.Buy(IAPProductType.coinpack_scaled3);
            first.SignIn("Anna");
            first.WaitFor(CloudSaveState.Saved);
        }

        using var second = new CloudDevice(new(60, "Monday 13:00", Gold: 300), cloud.FullName);
        for (var signIn = 0; signIn < 2; signIn++)
        {
            second.SignIn("Anna");
            Assert.Equal((60, 10_300), (CloudDevice.Level, CloudDevice.Gold));
            second.WaitFor(CloudSaveState.Saved);
            second.SignOut();
        }
    }

    /// <summary>The cloud copy of a player who has ever bought them has the season, the gold rush and the rolling offer, as they were at the last upload.</summary>
    [Fact]
    public void Events_that_were_once_bought_go_on_from_the_further_state()
    {
        using var device = new CloudDevice(PlayedSeason.Player with { Time = "2026-12-08T12:00" }, cloud.FullName);
        PlayedSeason.Start(step: 5, isGolden: true);
        Assert.True(PlayedSeason.TryClaim(1, isPaidTrack: true));
        PlayedSeason.Start(step: 3);
        ClaimFreeSteps();
        device.Buy(RollingOfferManager.Instance!.CurrentStep!.ProductType);
        device.SignIn("Anna");
        device.WaitFor(CloudSaveState.Saved);
        device.WriteFromAnotherDevice(60);

        (PlayedSeason.Data.StepIndex, PlayedSeason.Data.CollectedKeys) = (12, 1);
        Assert.True(PlayedSeason.TryClaim([1, 2, 3]));
        ClaimFreeSteps();
        device.Buy(RollingOfferManager.Instance!.CurrentStep!.ProductType);
        var before = Describe();
        device.SignOut();
        device.SignIn("Anna");
        Assert.Equal((60, before), (CloudDevice.Level, Describe()));

        static string Describe() =>
            $"season step {PlayedSeason.Data.StepIndex}, {PlayedSeason.Data.ClaimedNormalRewards.Count} claimed, rolling offer at {RollingOfferManager.Instance!.CurrentClaimIndex}";
    }

    /// <summary>They have counted for the races and the contest of the device on which they were won.</summary>
    [Fact]
    public void Levels_won_on_another_device_win_nothing_here()
    {
        using var device = new CloudDevice(RacePlay.Friday, cloud.FullName);
        device.Game.Advance(2);
        Assert.True(RaceManager.Instance!.StartRace());
        RacePlay.Space.StartRace();
        device.Game.Advance(1);
        var before = Describe();
        device.SignIn("Anna");
        device.WaitFor(CloudSaveState.Saved);
        device.WriteFromAnotherDevice(70);
        device.SignOut();
        device.SignIn("Anna");
        device.Game.Advance(1);
        Assert.Equal((70, before), (CloudDevice.Level, Describe()));

        static string Describe()
        {
            var boards = LeaderboardManager.Instance!;
            boards.UpdateAllLeaderboardProgress();
            var (car, space) = (RaceManager.Instance!, RacePlay.Space);
            return $"car race {car.RaceActive}, {car.TargetVudo - CloudDevice.Level} levels to go; space race {space.Status}, {space.Engine!.GetPlayer()?.score} points; "
                + $"contest {boards.GetSavedScore(LeaderboardType.WeeklyContest)} points";
        }
    }

    /// <summary>The clock is a month ahead for one session, in which season, race and endless hearts are over, and somebody else signs in.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_a_wrong_clock_has_ended_goes_with_the_player(bool hasFlown)
    {
        using var device = new CloudDevice(PlayedSeason.Player, cloud.FullName);
        device.SignIn("Anna");
        PlayedSeason.Start(step: 5, isGolden: true);
        HeartController.Instance!.GiveEndlessHeartForXSecond(72 * 3600);
        IslandRaceManager.Instance!.StartRace();
        IslandRaceManager.Instance.Engine!.AddPlayerScore(2);
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        SetClock(31);
        Assert.True(SeasonPassClaimPersistence.TryClaimSteps(PlayedSeason.Data.CycleId, SeasonPassClaimRequest.AllDue(PlayedSeason.Data, PlayedSeason.Rewards), out _));
        Assert.True(SeasonPassCompleteCanvas.TryCloseSeason());
        device.SignOut();
        device.SignIn("Ben");
        device.SignOut();
        if (hasFlown)
            device.Game.Host.Zone = TimeZoneInfo.FindSystemTimeZoneById("Asia/Tokyo");

        SetClock(-31);
        device.BeginSignIn("Anna");
        device.Game.Advance(10);
        Assert.Equal((45, true, 72), (CloudDevice.Level, PlayedSeason.Data.IsVip, (int)Math.Round(HeartController.Instance!.EndlessRemaining.TotalHours)));
        Assert.Equal(("Active 1 L0", 2f), (IslandRaceManager.Instance!.Status, IslandRaceManager.Instance.Engine!.GetPlayer()!.score));

        void SetClock(int days)
        {
            device.Game.Host.Utc += TimeSpan.FromDays(days);
            device.Game.Restart();
            device.WaitForHome();
            device.Game.Advance(3);
        }
    }

    /// <summary>Gold, and each booster as one more.</summary>
    static int Worth => GlobalVariables.GameData.Player is var player
        ? CloudDevice.Gold + player.UndoCount + player.FreeMoveCount + player.ReverseCount + player.RentCount + player.ShuffleCountBooster + player.HammerCount
        : 0;

    static void ClaimFreeSteps()
    {
        var offer = RollingOfferManager.Instance!;
        while (offer.CurrentStep is { IsFree: true })
            Assert.True(offer.ClaimCurrentStep(offer.CurrentClaimIndex));
    }

    /// <summary>Cards, a bought hammer, a name, and a pack from the login boxes that isn't opened yet.</summary>
    static void Collect()
    {
        CardPacks.EnterSeason(static album => (album.ownedCardIDs, album.starBalance) = ([.. CardPacks.Season.allSets[0].Cards.Take(3).Select(static card => card.id)], 77));
        Assert.True(HammerBoosterController.Instance!.ObtainBooster(1, BoosterPurchasedSubTypes.BUYWITHMONEY));
        GlobalVariables.GameData.UserName = "Bea";
        Preferences.SetText("LoginReward_PendingCollectionPacks", WaitingPack);
        SaveLoadController.Instance!.SaveRewardData("Test");
    }

    HeadlessHost HostIn(string folder) => new() { CloudFolder = cloud.FullName, Folder = cloud.CreateSubdirectory(folder).FullName };

    static CloudDevice Open(HeadlessHost host, int level, string? time = null)
    {
        var device = new CloudDevice(PlayedSeason.Player with { Level = level, Time = time ?? PlayedSeason.Player.Time }, new HeadlessHost { CloudFolder = host.CloudFolder, Folder = host.Folder, Zone = host.Zone });
        device.WaitForHome();
        return device;
    }

    /// <summary>Signs in before and after the next backup.</summary>
    /// <param name="isOn">The event that has begun since.</param>
    static void AssertPaidOnce(HeadlessHost host, int level, int worth, string time, Func<bool> isOn) => Play(host, level, device =>
    {
        for (var signIn = 0; signIn < 3; signIn++)
        {
            device.SignOut();
            device.SignIn("Anna");
            Assert.Equal((60, worth), (CloudDevice.Level, Worth));
            Assert.True(isOn());
            if (signIn == 1)
                device.WaitFor(CloudSaveState.Saved);
        }
    }, time);

    /// <summary>The other device is at level 60. The prize of 50 gold isn't paid yet.</summary>
    static void DrawGoldBesideAnotherDevice(CloudDevice device)
    {
        device.SignIn("Anna");
        device.WaitFor(CloudSaveState.Saved);
        device.WriteFromAnotherDevice(60);
        SpinCreatorController.Instance!.SpinItemsList.RemoveAll(static item => item.Amount != 50);
        SpinUI.Instance!.ChangeActivation(true);
        Assert.True(SpinController.Instance!.Spin(isFree: true));
    }

    static void Play(HeadlessHost host, int level, Action<CloudDevice> act, string? time = null, bool isSaved = true)
    {
        using var device = Open(host, level, time);
        act(device);
        if (isSaved)
            device.WaitFor(CloudSaveState.Saved);
    }
}
