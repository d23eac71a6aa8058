using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Collection.CollectionAnalyticsController;

namespace Quenmarsh.Collection;

/// <summary>Trades stars for a bonus chest. The new balance and everything that the chest owes reach the disk in one flush.</summary>
public static class CollectionBonusChest
{
    /// <summary>Takes the stars and hands out the contents, packs first. Returns false, giving nothing, if the stars couldn't be taken.</summary>
    /// <param name="onPaid">Runs before the contents show: the place to close the chest's screen.</param>
    public static bool TryBuy(BonusChestTier tier, int cost, IReadOnlyList<CollectionReward> rewards, Action? onPaid = null)
    {
        var purchaseName = $"BonusChest{(int)tier + 1}";
        var contents = CollectionRewardGrantHelper.CreateRewardStructs(rewards);
        var packs = CollectionPackRewardHelper.PacksOf(contents).ConvertAll(CollectionDropManager.Instance!.GetPackDataWithItemName);
        if (TryPay(cost, packs, contents.FindAll(static reward => !reward.IsPack), purchaseName) is not { } deliveryIds)
            return false;

        if (cost > 0)
            EventManager.Instance?.SendTrade(purchaseName, new MProduct(ItemType.soft, ItemName.star, cost));

        onPaid?.Invoke();
        HandOut(packs, deliveryIds, rewards, purchaseName);
        Send(CollectionEventStatus.RewardCollected, purchaseName);
        return true;
    }

    /// <summary>Shows and grants what a bought chest holds besides its packs.</summary>
    public static void GrantItems(IEnumerable<CollectionReward> rewards) => CollectionRewardGrantHelper.ShowRewardPopup(
        rewards.Where(static reward => reward is not null && !CollectionPackRewardHelper.IsPack(reward.itemName)),
        useAlternateFlyTargets: true, owedIn: CollectionOwedRewards.Instance?.Items);

    /// <summary>Returns the packs' delivery ids, or null if the stars are short or the disk fails.</summary>
    static List<string>? TryPay(int cost, List<CollectionPackData> packs, List<ItemReward> items, string source)
    {
        var (save, owed, isPaid) = (CollectionSaveManager.Instance!, CollectionOwedRewards.Instance!, false);
        save.DeferFlush(() => isPaid = save.SpendStars(cost));
        if (!isPaid)
            return null;

        var deliveryIds = owed.AddPacks(packs.Select(static pack => pack.itemName), source);
        if (owed.Items.Add(items))
            return deliveryIds;

        // Boosters go into the main save, which may still work: they would outlast stars that were never taken.
        owed.RemovePacks(deliveryIds.Contains);
        save.DeferFlush(() => save.RefundStars(cost));
        _ = owed.Items.Add([], instead: items);
        return null;
    }

    static void HandOut(List<CollectionPackData> packs, List<string> deliveryIds, IReadOnlyList<CollectionReward> rewards, string source)
    {
        if (packs.Count == 0)
        {
            GrantItems(rewards);
            return;
        }

        CollectionUIManager.Instance?.OnPackOpeningDirectly(new CollectionPackOpeningPayload
        {
            PackData = packs[0],
            RemainingPacks = packs[1..],
            PackDeliveryIds = deliveryIds,
            ChestRewards = [.. rewards],
            Source = source,
        });
    }
}
