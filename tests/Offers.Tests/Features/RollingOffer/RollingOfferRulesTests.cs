/*
 * Checks the rolling offer's rules through its manager, mostly without the panel: which chain a
 * week brings, what a step pays, and what remains after a kill or a full disk. ClaimFreeSteps
 * takes a chain to its first paid step, from where the tests buy, move the clock or restart. Chain
 * and Gold then read the result from the running game, so both need a live PlayedLevel.
 */
using Quenmarsh.RollingOffer;
using Quenmarsh.Vellacor.Endless;
using Services;
using static Quenmarsh.Vellacor.Endless.IAPProductType;

namespace Game.Tests.Features;

public sealed class RollingOfferRulesTests
{
    static readonly PreparedSave player = new(45, "Monday 02:05", Gold: 100);

    static RollingOfferManager Offer => RollingOfferManager.Instance!;

    static PlayerData Player => GlobalVariables.GameData.Player;

    static int Gold => GetSetPlayerDataValues.GetMoney();

    /// <summary>
    /// Gives layout, segment and index as one text; "ZigZagSix Low 3" means that three steps are
    /// done and the fourth is current.
    /// </summary>
    static string Chain => $"{Offer.Config.ActiveLayoutType} {Offer.Config.ActiveSegmentType} {Offer.CurrentClaimIndex}";

    [Fact]
    public void Six_weeks_change_layouts_and_the_chain_follows_the_purchases()
    {
        using var level = new PlayedLevel(player);
        List<string> weeks = [];
        for (var week = 0; week < 6; week++)
        {
            ClaimFreeSteps();
            // Noted before the purchase, so each week shows index 3, the first paid step. The
            // purchase made in week 0 brings High in week 1, and the one in week 1 holds it
            // through week 4, before week 5 falls back to Low.
            weeks.Add(Chain);
            if (week == 0)
                level.Buy(rolling_offer_gold_treasure_1);

            // Bought from the high chain, it keeps the player there.
            if (week == 1)
                level.Buy(rolling_offer_hidden_treasure_3);

            level.SkipHours(7 * 24);
            level.Advance(1.5f);
            // One restart in the middle shows that the segment comes from saved data.
            if (week == 3)
                level.Restart();
        }

        Assert.Equal(
            ["ZigZagSix Low 3", "RowThree High 3", "ZigZagSix High 3", "RowThree High 3", "ZigZagSix High 3", "RowThree Low 3"], weeks);
    }

    [Fact]
    public void A_purchase_leaves_the_running_chain_alone_up_to_the_last_hour_of_the_week()
    {
        using var level = new PlayedLevel(player);
        ClaimFreeSteps();
        level.Buy(rolling_offer_gold_treasure_1);
        // From Monday 02:05 this leads to Monday 00:35, in the hour between two periods. The old
        // chain must still be there, and still Low despite the purchase.
        level.SkipHours(6 * 24 + 22.5f);
        level.Advance(1.5f);
        Assert.Equal(("Monday 00:35", true, "ZigZagSix Low 4"), ($"{Time.LocalNow:dddd HH:mm}", Offer.IsAvailable(), Chain));
    }

    /// <summary>
    /// Flying west turns Monday back into Sunday, and flying east turns Sunday into Monday. Neither
    /// may exchange the chain.
    /// </summary>
    [Theory]
    [InlineData("Monday 02:05", "America/Los_Angeles")]
    [InlineData("Sunday 20:00", "Asia/Tokyo")]
    public void A_flight_into_another_week_keeps_the_chain_until_its_own_end(string time, string zone)
    {
        using var level = new PlayedLevel(player with { Time = time });
        ClaimFreeSteps();
        level.Buy(rolling_offer_gold_treasure_1);
        // The end is kept in UTC, so it can be compared after the zone changes. The flight may
        // bring it forward but never push it back.
        var end = Time.UtcNow + Offer.GetRemainingTime();
        level.Host.Zone = TimeZoneInfo.FindSystemTimeZoneById(zone);
        level.Advance(2);
        Assert.Equal((true, "ZigZagSix Low 4"), (Offer.IsAvailable(), Chain));
        Assert.True(Time.UtcNow + Offer.GetRemainingTime() <= end);
    }

    [Theory]
    [InlineData(0, 51)]
    [InlineData(1, 27)]
    public void The_whole_chain_pays_each_step_once_and_then_rests_until_the_next_week(int layout, int steps)
    {
        using var level = new PlayedLevel(player.Serve("RollingOfferSetup", $$"""{ "layout_sequence": [{{layout}}] }"""));
        CardPacks.EnterSeason();
        var sent = new SentEvents(level.Game, fromStart: true);
        // Starts from the player's 100 gold and adds what each step promises, so the loop can
        // compare the balance after every single step.
        var (expected, packs, bought) = (100, 0, 0);
        while (Offer.CurrentStep is { } step)
        {
            expected += step.Rewards.Where(static reward => reward.ToReward().Item == ItemName.money).Sum(static reward => reward.Amount);
            packs += step.Rewards.Count(static reward => reward.ToReward().IsPack);
            var index = Offer.CurrentClaimIndex;
            if (step.IsFree)
            {
                Assert.True(Offer.ClaimCurrentStep(index));
            }
            else
            {
                // A paid step cannot be taken as a free one; only the purchase moves the index on.
                Assert.False(Offer.ClaimCurrentStep(index));
                level.Buy(step.ProductType);
                level.Advance(0.1f);
                IAPSuccessUI.Instance!.OnClickCloseButton();
                bought++;
            }

            Assert.Equal((index + 1, expected), (Offer.CurrentClaimIndex, Gold));
        }

        Assert.Equal((layout, steps, 8), ((int)Offer.Config.ActiveLayoutType, Offer.CurrentClaimIndex, bought));
        Assert.False(Offer.IsAvailable());
        Assert.Single(sent.Named("RollingOffer_ES", "Start"));
        // Entry 4 follows the start and three free claims, so it is the first paid step: four
        // offers and one gate so far.
        Assert.Equal("Claimed 4 Gate1 PAID 4 1", sent.Values("RollingOffer_ES", "Type", "OfferID", "GateID", "DealType", "OffersClaimed", "GatesClaimed").Split(" | ")[4]);
        Assert.Single(sent.Named("RollingOffer_ES", "Complete"));
        // The packs were only collected during the loop. They open afterwards, as many as the
        // steps promised, and leave the waiting list empty.
        Assert.Equal(packs, level.OpenPacks(waitSeconds: 7));
        Assert.Empty(Player.RollingOfferPendingPacks!);

        level.SkipHours(7 * 24);
        Assert.True(Offer.IsAvailable());
        Assert.Equal(0, Offer.CurrentClaimIndex);
    }

    [Fact]
    public void A_free_step_pays_once_wherever_it_is_interrupted() => ClaimHarness.PaysOnce(
        player, static _ => Offer.ClaimCurrentStep(1), static () => Gold, 100, static _ => Assert.True(Offer.ClaimCurrentStep(0)), reportedGold: 100);

    [Fact]
    public void A_bought_step_arrives_once_with_its_pack_wherever_the_program_is_killed()
    {
        using var level = new PlayedLevel(player.Serve("RollingOfferSetup", """{ "layout_sequence": [1] }"""));
        ClaimFreeSteps();
        // Index 6 is the step that this product pays for. It is saved before the purchase so that
        // a restart finds the same step.
        Player.RollingOfferCurrentStep = 6;
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        var gold = Gold;
        level.BuyWhereverKilled(
            rolling_offer_hidden_treasure_2,
            () => Assert.Equal((gold + 4000, 7, 1), (Gold, Offer.CurrentClaimIndex, Player.RollingOfferPendingPacks!.Count)));
    }

    [Fact]
    public void A_step_paid_before_the_week_turned_brings_its_own_rewards_and_leaves_the_new_chain_alone()
    {
        using var level = new PlayedLevel(player);
        ClaimFreeSteps();
        var gold = Gold;
        // The full disk keeps the paid step from being granted before the week turns, which is why
        // the gold is unchanged below.
        SaveLoadController.Instance!.Facade = new(files: new TestDisk { IsFull = true });
        IAPManager.Instance!.Buy(rolling_offer_gold_treasure_1, IAPLocation.Unknown);
        Purchases.Sheet.Choose(StoreResult.Paid);
        level.Advance(2);
        Assert.Equal(gold, Gold);

        level.SkipHours(7 * 24);
        level.Kill();
        // The start after the kill pays the 3000 gold of last week's step, while the new chain
        // remains at index 0.
        Assert.Equal((gold + 3000, "RowThree Low 0"), (Gold, Chain));
        // The order has to be closed in the store as well, or a later start would find it again.
        Assert.Empty(IStore.Current.OpenOrders);
        level.IgnoreErrors();
    }

    /// <summary>
    /// Needs an available offer. It stops at the first paid step, and also at the end of the chain,
    /// since a missing step does not match the pattern.
    /// </summary>
    static void ClaimFreeSteps()
    {
        Assert.True(Offer.IsAvailable());
        while (Offer.CurrentStep is { IsFree: true })
            Assert.True(Offer.ClaimCurrentStep(Offer.CurrentClaimIndex));
    }
}
