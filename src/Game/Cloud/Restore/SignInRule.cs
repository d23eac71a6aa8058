using Quenmarsh.RollingOffer;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// How two sides of a player's progress come together: the chosen one counts whole, and every receipt that only the other one has is paid out
/// on top. Its id joins the chosen side, so it is paid once. The class needs no game.
/// </summary>
public static partial class SignInRule
{
    /// <summary>The chosen side with all that the other one adds. The same object if that is nothing.</summary>
    public static ProgressSide Join(ProgressSide chosen, ProgressSide other, DateTime utcNow)
    {
        var due = FindDueReceipts(chosen, other);
        var rewards = ItemReward.AddUp(due.SelectMany(static receipt => receipt.Items)).ToDictionary(static reward => reward.Item, static reward => reward.Amount);

        // A cloud copy of a player who never bought anything leaves out the boosters, so those of the device stay.
        var takesBoosters = !chosen.HasBoosters && other.Kind == SideKind.Own;
        var price = takesBoosters || due.Exists(static receipt => receipt.IsBoosters) ? PriceOf(other, rewards.GetValueOrDefault(ItemName.money)) : 0;
        var joined = chosen with
        {
            Stocks = chosen.Stocks.ToDictionary(static stock => stock.Key, stock => JoinStock(stock.Key, stock.Value)),
            HasBoosters = chosen.HasBoosters || takesBoosters,
            BoosterPrice = chosen.BoosterPrice + price,
            HeartsEndTicks = JoinHearts(chosen, other, rewards.GetValueOrDefault(ItemName.heart_with_second), utcNow),
            Receipts = [.. chosen.Receipts, .. due],
            PaidIds = chosen.PaidIds.Union(other.Receipts.Select(static receipt => receipt.Id)).ToHashSet(),
            Season = JoinSeasons(chosen, other, utcNow),
            SeasonClaims = other.Kind == SideKind.Guest ? chosen.SeasonClaims : [.. chosen.SeasonClaims, .. other.SeasonClaims],
            GoldRush = JoinGoldRushes(chosen, other, utcNow),
            RollingOffer = JoinRollingOffers(chosen, other, utcNow),
        };
        var isSame = due.Count == 0 && !takesBoosters && joined.HeartsEndTicks == chosen.HeartsEndTicks
            && joined.Season == chosen.Season && joined.GoldRush == chosen.GoldRush && joined.RollingOffer == chosen.RollingOffer;
        return PayEnded(isSame ? chosen : joined, chosen, other, utcNow);

        int JoinStock(ItemName item, int amount) =>
            item == ItemName.money ? Math.Max(0, amount + rewards.GetValueOrDefault(item) - price)
            : takesBoosters ? other.Stocks[item]
            : amount + rewards.GetValueOrDefault(item);
    }

    /// <summary>What only the other side has, once each. Boosters that no backup has held count as one more receipt.</summary>
    static List<Receipt> FindDueReceipts(ProgressSide chosen, ProgressSide other)
    {
        var due = other.Receipts.Where(receipt => !IsPaid(chosen, other, receipt.Id)).DistinctBy(static receipt => receipt.Id).ToList();
        if (other.Kind == SideKind.Guest)
            due = LimitToStocks(other, due);

        if (chosen.HasBoosters && other.UnsavedBoosters is { } unsaved)
            due.Add(Without(unsaved, other.Receipts.SelectMany(static receipt => receipt.Items)));

        return due;
    }

    /// <summary>What has a receipt of its own counts by that.</summary>
    static Receipt Without(Receipt boosters, IEnumerable<ItemReward> received)
    {
        var counted = ItemReward.AddUp(received).ToDictionary(static reward => reward.Item, static reward => reward.Amount);
        return boosters with { Items = [.. boosters.Items.Select(item => item with { Amount = Math.Max(0, item.Amount - counted.GetValueOrDefault(item.Item)) })] };
    }

    /// <summary>
    /// What the boosters have cost that stay although the chosen side leaves them out. Gold that was earned in the play that gives way has
    /// paid for them first, so only the rest is missing.
    /// </summary>
    static int PriceOf(ProgressSide own, int dueGold) => (int)Math.Clamp((long)own.GoldAtBackup + dueGold - own.Stocks[ItemName.money], 0, own.BoosterPrice);

    /// <summary>The receipts with no more of each item than is left. Boosters that were bought with gold stay behind, so their price counts as left.</summary>
    static List<Receipt> LimitToStocks(ProgressSide side, List<Receipt> receipts)
    {
        var left = side.Stocks.ToDictionary();
        left[ItemName.money] += side.BoosterPrice;
        return receipts.ConvertAll(receipt => receipt with { Items = [.. receipt.Items.Select(Take)] });

        ItemReward Take(ItemReward item)
        {
            if (!left.TryGetValue(item.Item, out var stock))
                return item;

            var taken = item with { Amount = Math.Min(stock, item.Amount) };
            left[item.Item] -= taken.Amount;
            return taken;
        }
    }

    /// <summary>Of paid hours, only what is left is added.</summary>
    static long JoinHearts(ProgressSide chosen, ProgressSide other, long dueSeconds, DateTime utcNow)
    {
        var left = Math.Min(other.HeartsEndTicks - utcNow.Ticks, dueSeconds * TimeSpan.TicksPerSecond);
        var end = left > 0 ? Math.Max(chosen.HeartsEndTicks, utcNow.Ticks) + left : chosen.HeartsEndTicks;
        return other.Kind == SideKind.Own ? Math.Max(end, other.HeartsEndTicks) : end;
    }

    static bool IsPaid(ProgressSide chosen, ProgressSide other, string id) => IsKnown(chosen.PaidIds, id) || IsForgotten(chosen, other, id);

    /// <summary>Whether the claim is among these, whatever time zone it was made in.</summary>
    internal static bool IsKnown(IReadOnlySet<string> paid, string id) => IsAmong(paid, id) || paid.Any(other => RollingOfferManager.IsSameStep(id, other));

    /// <summary>The step is of an earlier rolling offer than the chosen side's, and was claimed before claims were noted. So nobody knows who has had it.</summary>
    static bool IsForgotten(ProgressSide chosen, ProgressSide other, string id) =>
        other.Kind == SideKind.Copy && id.StartsWith(RollingOfferManager.PayoutOwner, StringComparison.Ordinal) && !other.NotedIds.Contains(id)
        && RollingOfferManager.PeriodOf(chosen.RollingOffer)?.Start > RollingOfferManager.PeriodOf(other.RollingOffer)?.Start;
}
