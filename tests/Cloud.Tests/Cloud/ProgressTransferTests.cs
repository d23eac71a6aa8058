/*
 * Plays test players in one data folder, exports their progress as a snapshot and installs it in
 * another folder or over other progress. ProgressDifferences.Between compares two snapshots, and
 * its empty string means that they agree. Open starts a game, lets it run and closes it again, so
 * an export after it sees what that start has changed. Damaged snapshots are made by changing one
 * section of a real export.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;

namespace Game.Tests.Cloud;

/// <summary>Progress that goes to another data folder and is played on with there.</summary>
public sealed class ProgressTransferTests
{
    public static TheoryData<string> Names => [.. ProgressPlayers.All.Select(static player => player.Name)];

    [Theory, MemberData(nameof(Names))]
    public void A_player_goes_on_elsewhere_with_the_same_progress(string name)
    {
        const int MaxStarts = 6;

        using var errors = new LoggedErrors();
        using var old = ProgressFolder.Play(ProgressPlayers.All.First(player => player.Name == name));
        using var copy = old.New();
        var last = old.Export();
        copy.Install(last);
        Assert.Equal("", ProgressDifferences.Between(last, copy.Export()));

        // The next starts pay what is owed, here as there. After that, opening the game changes nothing.
        for (var (starts, difference) = (1, "?"); difference != ""; starts++)
        {
            // The message is what the previous start still changed. Progress that never settles
            // fails here at the seventh start instead of looping forever.
            Assert.True(starts <= MaxStarts, difference);
            Open(old);
            Open(copy);
            var next = copy.Export();
            // Both folders have had the same number of starts here. The export then becomes the
            // new base, so the loop ends after the first start that changes nothing.
            Assert.Equal("", ProgressDifferences.Between(old.Export(), next));
            (difference, last) = (ProgressDifferences.Between(last, next), next);
        }

        Assert.Empty(errors);
    }

    [Fact]
    public void An_order_that_the_replaced_progress_has_delivered_is_not_delivered_again()
    {
        var buyer = new ProgressPlayer("buyer", new(7, "Tuesday 12:00", Gold: 100), static level =>
        {
            level.Buy(IAPProductType.coinpack_scaled1);
            level.Advance(1);

            // As if the program had been killed before the store closed the order.
            var delivered = Assert.Single(GlobalVariables.GameData.NativePurchases!);
            // The order repeats the transaction, product and payment time of the purchase just
            // delivered, so the store offers that same purchase again as an open order.
            var order = new StoreOrder { TransactionId = delivered.TransactionId!, ProductId = delivered.ProductId!, PaidUtcTicks = delivered.PaidUtcTicks };
            File.WriteAllText(Path.Combine(level.Host.Folder, TestStore.FileName), $$"""{"Orders":[{{Json.Write(order)}}]}""");
        });
        using var folder = ProgressFolder.Play(buyer);
        // The same player with the same 100 gold, but without the purchase. Installing this export
        // puts progress in place that was played without the delivery.
        using var other = ProgressFolder.Play(buyer with { Play = static _ => { } });
        folder.Install(other.Export());
        using var game = folder.Start();
        game.Advance(3);
        // The gold stays at the installed 100, and the order is closed rather than left waiting.
        Assert.Equal((100, 0), (GetSetPlayerDataValues.GetMoney(), IStore.Current.OpenOrders.Count));
    }

    [Fact]
    public void Refused_progress_leaves_the_old_one()
    {
        using var folder = ProgressFolder.Play(ProgressPlayers.All[0]);
        var before = folder.Export();
        foreach (var damaged in new[]
        {
            DamagedSnapshot.Change(before, CampaignSnapshot.OwnerId, static campaign => campaign["Player"]!["DealCount"] = int.MaxValue),
            DamagedSnapshot.Change(before, "hearts", static hearts => hearts["Data"]!["Amount"] = -1),
        })
            Assert.Throws<InvalidDataException>(() => folder.Install(damaged));

        // Compared once after both refusals, so neither attempt may have written a part of its
        // snapshot.
        Assert.Equal("", ProgressDifferences.Between(before, folder.Export()));
    }

    /// <summary>Otherwise the player could never sign in again.</summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void A_gold_rush_in_an_impossible_state_can_be_captured_after_the_next_start(bool isRunning, bool owesGold)
    {
        using var folder = ProgressFolder.Play(ProgressPlayers.All.First(static player => player.Name == "missions"));
        folder.Install(DamagedSnapshot.Change(folder.Export(), DrillSnapshot.OwnerId, drill =>
        {
            var data = drill["Data"]!;
            (data["IsCycleActive"], data["PremiumUnlocked"], data["PendingExpiredClaimRecovery"]) = (isRunning, true, owesGold);
        }));
        Open(folder);
        // The export is the check itself: the test fails if it throws.
        folder.Export();
    }

    static void Open(ProgressFolder folder)
    {
        using var game = folder.Start();
        game.FrameLength = 0.1f;
        game.Advance(10);
    }
}
