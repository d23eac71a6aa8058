using Quenmarsh.RollingOffer;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud;

/// <summary>What two sides of a sign-in come to. Each side is written as "100 gold, 2 hammers; its receipts".</summary>
public sealed class SignInRuleTests
{
    static readonly DateTime now = new(2026, 12, 10, 12, 0, 0, DateTimeKind.Utc);

    /// <param name="chosen">Gold, hammers, hours of hearts.</param>
    /// <param name="paid">The receipts that the chosen side has.</param>
    /// <param name="receipts">Those of the other side: id, gold, hammers, hours of hearts.</param>
    [Theory]
    [InlineData(SideKind.Copy, "900 1 0", "", "0 0 0", "a 10000 0 0", "10900 1 0")]
    [InlineData(SideKind.Copy, "900 1 0", "a", "0 0 0", "a 10000 0 0", "900 1 0")]
    [InlineData(SideKind.Copy, "900 1 2", "", "50 0 6", "a 100 3 4|b 20 0 0", "1020 4 6")]
    [InlineData(SideKind.Copy, "900 1 2", "", "50 0 1", "a 0 0 72", "900 1 3")]
    [InlineData(SideKind.Own, "900 1 2", "", "50 0 5", "a 100 3 0", "1000 4 5")]
    [InlineData(SideKind.Guest, "900 1 0", "", "40 9 0", "a 100 3 0", "940 4 0")]
    [InlineData(SideKind.Guest, "900 1 0", "", "40 4 1", "a 30 3 6|b 30 3 0", "940 5 1")]
    public void Only_what_the_chosen_side_lacks_is_paid_and_only_once(SideKind kind, string chosen, string paid, string other, string receipts, string expected)
    {
        var side = Side(chosen) with { PaidIds = paid.Split(' ').ToHashSet() };
        var otherSide = Side(other) with { Kind = kind, Receipts = [.. receipts.Split('|').Select(Read)] };
        var joined = SignInRule.Join(side, otherSide, now);
        Assert.Equal(expected, Describe(joined));
        Assert.Equal(expected, Describe(SignInRule.Join(joined, otherSide, now)));

        static Receipt Read(string text) => text.Split(' ') is [var id, var gold, var hammers, var hours]
            ? new(id, [new(ItemName.money, int.Parse(gold)), new(ItemName.hammer, int.Parse(hammers)), new(ItemName.heart_with_second, int.Parse(hours) * 3600)])
            : throw new FormatException(text);
    }

    /// <summary>The hammers that were bought with it stay behind.</summary>
    [Fact]
    public void Gold_that_a_guest_has_spent_on_boosters_moves_to_the_account()
    {
        var guest = Side("4600 20 0") with { Kind = SideKind.Guest, BoosterPrice = 5400, Receipts = [new("a", [new(ItemName.money, 10_000)])] };
        Assert.Equal("10900 1 0", Describe(SignInRule.Join(Side("900 1 0"), guest, now)));
    }

    /// <summary>The cloud copy has 900 gold and no boosters. On the device there were 300 gold at the last backup.</summary>
    /// <param name="gold">What is left on the device after 20 hammers for 5,400.</param>
    /// <param name="due">Gold from receipts since the backup.</param>
    [Theory]
    [InlineData(4900, 10_000, 900 + 10_000 - 5400)]
    [InlineData(300, 0, 900)]
    [InlineData(0, 0, 900 - 300)]
    [InlineData(2300, 3000, 900 + 3000 - 1000)]
    public void Boosters_that_stay_take_their_price_from_the_gold_that_has_paid_them(int gold, int due, int expected)
    {
        var cloud = Side("900 0 0") with { HasBoosters = false };
        var own = Side($"{gold} 20 0") with { Kind = SideKind.Own, BoosterPrice = 5400, GoldAtBackup = 300, Receipts = [new("a", [new(ItemName.money, due), new(ItemName.hammer, 1)])] };
        var joined = SignInRule.Join(cloud, own, now);
        Assert.Equal($"{expected} 20 0", Describe(joined));

        // Before the next backup the same copy is chosen again.
        var again = joined with { Kind = SideKind.Own, GoldAtBackup = 900 };
        Assert.Equal($"{expected} 20 0", Describe(SignInRule.Join(cloud, again, now)));
    }

    /// <summary>The account has bought something on another device only, so that its cloud copy has boosters, but not those of this device.</summary>
    [Fact]
    public void Boosters_that_no_backup_has_held_join_those_of_the_cloud_copy()
    {
        var cloud = Side("900 2 0") with { PaidIds = new HashSet<string> { "both" } };
        var own = Side("100 20 0") with
        {
            Kind = SideKind.Own, BoosterPrice = 5400, GoldAtBackup = 500, UnsavedBoosters = Receipt.OfBoosters("own", [new(ItemName.hammer, 20)]),
            Receipts = [new("a", [new(ItemName.money, 50), new(ItemName.hammer, 1)]), new("both", [new(ItemName.hammer, 3)])],
        };
        var joined = SignInRule.Join(cloud, own, now);
        Assert.Equal("500 19 0", Describe(joined));

        // Before the next backup the same copy is chosen again.
        Assert.Equal("500 19 0", Describe(SignInRule.Join(cloud, joined with { Kind = SideKind.Own, GoldAtBackup = 900 }, now)));
    }

    /// <summary>The cloud copy has claimed a step in the period that began on the first. Only what was noted is known once the period is over.</summary>
    /// <param name="day">The beginning of this device's period.</param>
    /// <param name="other">The steps that the copy has noted.</param>
    /// <param name="own">Those that this device has noted, in another time zone.</param>
    [Theory]
    [InlineData(1, "", "", "100 0 0")]
    [InlineData(8, "", "", "0 0 0")]
    [InlineData(8, "RollingOffer:7:10:20:0", "", "100 0 0")]
    [InlineData(8, "RollingOffer:7:10:20:0", "RollingOffer:6:3:13:0 RollingOffer:7:13:23:1", "100 0 0")]
    [InlineData(8, "RollingOffer:7:10:20:0", "RollingOffer:7:13:23:0", "0 0 0")]
    public void A_step_of_an_earlier_rolling_offer_is_paid_only_if_this_device_has_surely_not_had_it(int day, string other, string own, string expected)
    {
        var device = Side("0 0 0") with { RollingOffer = Offer(day), PaidIds = own.Split(' ').ToHashSet() };
        var copy = Side("0 0 0") with
        {
            RollingOffer = Offer(1), NotedIds = other.Split(' ').ToHashSet(), Receipts = [new("RollingOffer:7:10:20:0", [new(ItemName.money, 100)])],
        };
        Assert.Equal(expected, Describe(SignInRule.Join(device, copy, now)));
    }

    /// <summary>The clock of one device was ahead, so that it is in a later period.</summary>
    [Fact]
    public void The_rolling_offer_that_is_on_goes_on()
    {
        var (current, later) = (Side("0 0 0") with { RollingOffer = Offer(8) }, Side("0 0 0") with { RollingOffer = Offer(15) });
        Assert.Same(current.RollingOffer, SignInRule.Join(current, later, now).RollingOffer);
        Assert.Same(current.RollingOffer, SignInRule.Join(later, current, now).RollingOffer);
    }

    /// <summary>Both devices are in the same season, but in different time zones: it begins an hour apart, and their claims are named after that.</summary>
    [Fact]
    public void A_season_step_that_both_have_claimed_counts_once()
    {
        var (first, second) = (Season(startHour: 0, step: 3, claimed: [1, 2]), Season(startHour: 1, step: 8, claimed: [2, 5]));
        var joined = SignInRule.Join(first, second with { Kind = SideKind.Copy }, now);
        Assert.Equal("50 0 0", Describe(joined));
        Assert.Equal((8, "1 2 5"), (joined.Season!.StepIndex, string.Join(' ', joined.Season.ClaimedNormalRewards)));
        Assert.Same(joined, SignInRule.Join(joined, second, now));
        Assert.Same(joined, SignInRule.Join(joined, first, now));

        static ProgressSide Season(int startHour, int step, List<int> claimed)
        {
            var (start, end) = (new DateTime(2026, 12, 1, startHour, 0, 0, DateTimeKind.Utc), new DateTime(2027, 1, 1, startHour, 0, 0, DateTimeKind.Utc));
            var season = new SeasonPassSaveData
            {
                EventStartTime = $"{start:O}", EventEndTime = $"{end:O}", UtcBoundsCycleId = $"{start:O}|{end:O}", EventStartUtcTicks = start.Ticks, EventEndUtcTicks = end.Ticks,
                CurrentState = SeasonPassState.Started, StepIndex = step, ClaimedNormalRewards = claimed,
            };
            var claims = claimed.ConvertAll(step => new SeasonPassClaim { CycleId = season.CycleId!, StepIndex = step, Applied = true });
            return Side("0 0 0") with
            {
                Season = season,
                SeasonClaims = claims,
                Receipts = claims.ConvertAll(static claim => new Receipt(claim.DeliveryId, [new(ItemName.money, 10 * claim.StepIndex)])),
                PaidIds = claims.Select(static claim => claim.DeliveryId).ToHashSet(),
            };
        }
    }

    /// <summary>
    /// One side has reached step 2 of November's season with the golden pass, and two carts of an ended gold rush. The other one is in the next
    /// season and gold rush. Each free step pays 10 gold, each paid one an hour of hearts, the bank 5 gold and the carts 100 and 200.
    /// </summary>
    /// <param name="ended">The side with the ended events; <see langword="null"/> if it is the chosen one.</param>
    /// <param name="zone">The hours between the two devices' local times.</param>
    /// <param name="claimed">What the side with the next events has claimed of the ended ones.</param>
    [Theory]
    [InlineData(SideKind.Own, 0, "", "325 0 2")]
    [InlineData(SideKind.Copy, 0, "", "325 0 2")]
    [InlineData(SideKind.Guest, 0, "", "325 0 2")]
    [InlineData(null, 0, "", "325 0 2")]
    [InlineData(SideKind.Own, 9, "0:False 1:True cart", "215 0 1")]
    [InlineData(null, 9, "0:False 1:True cart", "215 0 1")]
    [InlineData(SideKind.Own, 0, "later", "0 0 0")]
    public void What_ended_events_still_owe_is_paid_once_beside_the_next_ones(SideKind? ended, int zone, string claimed, string expected)
    {
        var old = Events(Utc(11, 1), Utc(12, 4)) with { Kind = ended ?? SideKind.Copy };
        var paid = claimed.Split(' ', StringSplitOptions.RemoveEmptyEntries).SelectMany(IdsOf).ToHashSet();
        var next = Events(Utc(12, 1), Utc(12, 8)) with { PaidIds = paid, Receipts = [.. paid.Select(static id => new Receipt(id, []))] };
        var joined = ended is null ? SignInRule.Join(old, next, now) : SignInRule.Join(next, old, now);
        Assert.Equal(expected, Describe(joined));
        Assert.Equal((next.Season!.Run, next.GoldRush!.Run), (joined.Season!.Run, joined.GoldRush!.Run));
        Assert.Same(joined, SignInRule.Join(joined, old, now));

        IEnumerable<string> IdsOf(string name) => name switch
        {
            "cart" => [$"drill:{Utc(12, 4, zone).Ticks}:5:0"],
            "later" => Enumerable.Range(0, 250).SelectMany(static step => new[] { $"season:{Utc(12, 1):O}|{Utc(12, 31):O}:{step}:True", $"drill:{Utc(12, 8).Ticks}:{step}:0" }),
            _ => [$"season:{Utc(11, 1, zone):O}|{Utc(12, 1, zone):O}:{name}"],
        };

        static DateTime Utc(int month, int day, int hour = 0) => new(2026, month, day, hour, 0, 0, DateTimeKind.Utc);

        static ProgressSide Events(DateTime season, DateTime rush)
        {
            var (start, end) = ($"{season:O}", $"{season.AddMonths(1):O}");
            var steps = Enumerable.Range(0, 3).Select(static _ => new SeasonPassRewardStep
            {
                RequiredKeys = 1, NormalRewards = [new() { Type = SeasonPassRewardType.Money, Amount = 10 }], VipRewards = [new() { Type = SeasonPassRewardType.Heart, Amount = 3600 }],
            });
            return Side("0 0 0") with
            {
                Season = new()
                {
                    EventStartTime = start, EventEndTime = end, UtcBoundsCycleId = $"{start}|{end}", EventStartUtcTicks = season.Ticks, EventEndUtcTicks = season.AddMonths(1).Ticks,
                    CurrentState = SeasonPassState.Started, IsVip = true, StepIndex = 1, PendingKeys = 1, BonusBankMoney = 5, RestoredRewardLayout = new() { Steps = [.. steps] },
                },
                GoldRush = new()
                {
                    IsCycleActive = true, PremiumUnlocked = true, CycleStartUtcTicks = rush.Ticks, CycleEndUtcTicks = rush.AddDays(3).Ticks, Progress = 9,
                    ActiveTierMilestoneTargets = [5, 9, 20], ActiveTierMilestoneRewards = [100, 200, 400],
                },
            };
        }
    }

    /// <summary>
    /// Two states of one gold rush, in either order: the won levels, the carts, and those that were claimed. "ended" is over in that device's time
    /// zone, and a clock that was ahead has "closed" one. A cart without a receipt counts as paid if its gold rush marks it so.
    /// </summary>
    [Theory]
    [InlineData("offered 9 good", "offered 2 cheap", "offered 9 good")]
    [InlineData("offered 9 good", "open 2 cheap 1", "open 9 cheap 1")]
    [InlineData("offered 9 cheap", "ended 5 good 1", "open 9 good 1")]
    [InlineData("offered 9 cheap", "closed 2 good 1", "open 9 good 1")]
    [InlineData("offered 9 cheap", "closed 20 cheap 1 5 20", "closed 20 cheap 1 5 20")]
    [InlineData("open 2 cheap 1", "open 9 cheap 5", "open 9 cheap 1 5")]
    [InlineData("open 9 cheap 1", "open 5 good 1 5", "open 9 good 1 5")]
    [InlineData("open 2 cheap 1", "ended 9 cheap 5", "open 9 cheap 1 5")]
    [InlineData("open 9 cheap 1", "ended 2 good", "open 9 good 1")]
    [InlineData("open 9 good 1", "ended 2 cheap", "open 9 good 1")]
    [InlineData("open 9 cheap", "closed 2 cheap 1", "open 9 cheap 1")]
    [InlineData("open 9 cheap 1", "closed 2 good", "open 9 good 1")]
    [InlineData("open 2 good", "closed 9 cheap 1 5", "open 9 good 1 5")]
    [InlineData("open 9 cheap 1", "closed 20 cheap 1 5 20", "closed 20 cheap 1 5 20")]
    [InlineData("open 2 good 1", "closed 20 cheap 1 5 20", "open 20 good 1 5")]
    [InlineData("open 2 cheap 1", "closed 30 good 1 5 30", "open 30 cheap 1 5")]
    [InlineData("closed 2 cheap 1", "closed 9 cheap", "open 9 cheap 1")]
    [InlineData("closed 9 cheap 5", "closed 2 good 1", "open 9 good 1 5")]
    [InlineData("closed 9 cheap 5", "closed 20 cheap 1 5 20", "closed 20 cheap 1 5 20")]
    [InlineData("closed 9 cheap 5", "ended 5 good 1", "open 9 good 1 5")]
    [InlineData("ended 2 cheap 1", "ended 9 cheap", "owed 9 cheap 1")]
    [InlineData("ended 9 cheap 5", "ended 5 good 1", "closed 9 good 1 5")]
    [InlineData("ended 9 cheap 1", "ended 20 cheap 1 5 20", "closed 20 no")]
    public void A_gold_rush_goes_on_with_the_best_carts_that_were_bought_and_pays_each_once(string first, string second, string expected)
    {
        foreach (var (chosen, other) in new[] { (Read(first), Read(second)), (Read(second), Read(first)), (ReadMarks(first), ReadMarks(second)) })
        {
            var joined = SignInRule.Join(chosen, other, now);
            Assert.Equal((expected, null), (Write(joined.GoldRush!), joined.GoldRush!.PendingMilestoneClaim));
            Assert.Same(joined, SignInRule.Join(joined, other, now));
            Assert.Same(joined, SignInRule.Join(joined, chosen, now));
        }

        static ProgressSide Read(string text)
        {
            var (words, start) = (text.Split(' '), text.StartsWith("ended", StringComparison.Ordinal) ? now.AddDays(-4) : now.AddDays(-4).AddHours(9));
            var claims = words[3..].Select(word => new DrillMilestoneClaim { CycleStartUtcTicks = start.Ticks, MilestoneTarget = int.Parse(word), RewardAmount = 1 }).ToList();
            var rush = new DrillOfferSaveData
            {
                IsCycleActive = words[0] is "offered" or "open", PremiumUnlocked = words[0] == "open", WasPurchasedInCycle = words[0] != "offered",
                CycleStartUtcTicks = start.Ticks, CycleEndUtcTicks = start.AddDays(4).Ticks, Progress = int.Parse(words[1]),
                ActiveTierMilestoneTargets = words[2] == "good" ? [1, 5, 30] : [1, 5, 20], ActiveTierMilestoneRewards = words[2] == "good" ? [250, 500, 2000] : [100, 200, 400],
            };
            claims.ForEach(claim => rush.ClaimedMilestonesMask |= 1 << Array.IndexOf(rush.ActiveTierMilestoneTargets, claim.MilestoneTarget));
            if (Array.Find(rush.ActiveTierMilestoneTargets, target => target <= rush.Progress && !claims.Exists(claim => claim.MilestoneTarget == target)) is > 0 and var full)
                (rush.PendingExpiredClaimRecovery, rush.PendingMilestoneClaim) = (!rush.IsCycleActive, new() { CycleStartUtcTicks = start.Ticks, MilestoneTarget = full, RewardAmount = 2 });
            else if (words[0] == "ended")
                rush.ClearTierSnapshot();

            return Side("0 0 0") with { GoldRush = rush, Receipts = claims.ConvertAll(Receipt.Of), PaidIds = claims.Select(static claim => claim.DeliveryId).ToHashSet() };
        }

        // One that has ended no longer says which carts it had.
        static ProgressSide ReadMarks(string text) => Read(text) is { GoldRush.ActiveTierMilestoneTargets: not null } side ? side with { Receipts = [], PaidIds = new HashSet<string>() } : Read(text);

        static string Write(DrillOfferSaveData rush)
        {
            var state = rush switch { { IsCycleActive: true } => rush.PremiumUnlocked ? "open" : "offered", { PendingExpiredClaimRecovery: true } => "owed", _ => "closed" };
            var targets = rush.ActiveTierMilestoneTargets ?? [];
            var claimed = targets.Where((_, row) => (rush.ClaimedMilestonesMask >> row & 1) == 1).Select(static target => $"{target}");
            return string.Join(' ', [state, $"{rush.Progress}", targets switch { [] => "no", [.., 30] => "good", _ => "cheap" }, .. claimed]);
        }
    }

    /// <param name="day">Its beginning.</param>
    static PlayerData Offer(int day) => new()
    {
        RollingOfferLockedPeriodStartUtcTicks = new DateTime(2026, 12, day).Ticks,
        RollingOfferLockedPeriodEndUtcTicks = new DateTime(2026, 12, day + 7).Ticks,
    };

    static ProgressSide Side(string text) => text.Split(' ') is [var gold, var hammers, var hours]
        ? new()
        {
            Stocks = new Dictionary<ItemName, int> { [ItemName.money] = int.Parse(gold), [ItemName.hammer] = int.Parse(hammers) },
            HeartsEndTicks = now.AddHours(int.Parse(hours)).Ticks,
        }
        : throw new FormatException(text);

    static string Describe(ProgressSide side) =>
        $"{side.Stocks[ItemName.money]} {side.Stocks[ItemName.hammer]} {TimeSpan.FromTicks(side.HeartsEndTicks - now.Ticks).TotalHours}";
}
