using System.Collections.Frozen;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Migration;
using ChestReward = Quenmarsh.Vellacor.Endless.RewardChestWithAnimation.RewardChestRewardStruct;

namespace Quenmarsh.Collection;

/// <summary>How other features recognise card packs among their rewards and have them opened.</summary>
public static class CollectionPackRewardHelper
{
    public static readonly FrozenSet<ItemName> PackSet =
        [ItemName.pack_brown, ItemName.pack_green, ItemName.pack_blue, ItemName.pack_purple, ItemName.pack_legend, ItemName.pack_welcome];

    /// <summary>The collection is unlocked, and the player has entered this season or an earlier one.</summary>
    public static bool IsPackVisible =>
        CollectionSaveManager.Instance is { CurrentData.HasEverEntered: true } && LiveOpsStagedUnlockGate.IsCollectionVisible()
        && CollectionManager.Instance is { ActiveSeason: not null };

    /// <summary>False between two seasons: packs that the player earns then wait until they have entered the next one.</summary>
    public static bool CanOpenPacks => IsPackVisible && CollectionSaveManager.Instance!.CurrentData.IsOfferShown;

    public static bool IsPack(ItemName item) => item is >= ItemName.pack_brown and <= ItemName.pack_welcome;

    /// <summary>The item is a booster or a heart that a card set can pay.</summary>
    public static bool IsEconomy(ItemName item) => new ItemReward(item, 0).Category is not (null or ItemType.currency or ItemType.collection_pack);

    public static bool IsMoney(ItemName item) => item is ItemName.money;

    /// <summary>The pack that a value of any feature's reward enumeration stands for, or <see cref="ItemName.none"/>.</summary>
    public static ItemName PackOf(Enum rewardType) => RewardKinds.ItemOf(rewardType) is var item && IsPack(item) ? item : ItemName.none;

    public static bool IsPackReward(Enum rewardType) => PackOf(rewardType) != ItemName.none;

    /// <summary>False only for a pack while the collection can't take it.</summary>
    public static bool ShouldShowReward(Enum rewardType) => !IsPackReward(rewardType) || IsPackVisible;

    /// <summary>True for a pack while packs are visible. The item is given in either case.</summary>
    public static bool TryGetPackItemName(Enum rewardType, out ItemName itemName) =>
        (itemName = PackOf(rewardType)) != ItemName.none && IsPackVisible;

    /// <summary>Shows the packs one after another. If it can't, it only calls <paramref name="onSequenceClosed"/>.</summary>
    /// <param name="deliveryIds">One per pack, if the caller keeps the packs until they are delivered; otherwise the collection keeps them.</param>
    public static void OpenPacks(
        IReadOnlyList<CollectionPackData>? packs, bool inPipeline, string source, int? priorityOverride = null,
        Action? onSequenceClosed = null, Action<ItemName>? onPackPersisted = null, IReadOnlyList<string>? deliveryIds = null)
    {
        if (packs is not { Count: > 0 } || !IsPackVisible || CollectionUIManager.Instance is not { } screens)
        {
            onSequenceClosed?.Invoke();
            return;
        }

        if (deliveryIds is null)
        {
            deliveryIds = CollectionOwedRewards.Instance!.AddPacks(packs.Select(static pack => pack.itemName), source);
            CollectionSaveManager.Instance!.SaveData();
        }

        if (!CanOpenPacks)
        {
            onSequenceClosed?.Invoke();
            return;
        }

        screens.QueuePackSequence(new CollectionPackOpeningPayload
        {
            PackData = packs[0],
            RemainingPacks = [.. packs.Skip(1)],
            Source = source,
            MainPagePipelineActionPriorityOverride = priorityOverride,
            PackDeliveryIds = [.. deliveryIds],
            OnPackOpeningSequenceFullyClosed = onSequenceClosed,
            OnPackPersisted = onPackPersisted,
        }, inPipeline);
    }

    /// <summary>As <see cref="OpenPacks"/>. It refuses delivery ids that are blank or don't pair with the items.</summary>
    public static void OpenPackFromItemNames(
        IReadOnlyList<ItemName>? items, bool inPipeline, string source, int? priorityOverride = null,
        Action? onSequenceClosed = null, Action<ItemName>? onPackPersisted = null, IReadOnlyList<string>? deliveryIds = null)
    {
        var packs = CollectionDropManager.Instance is { } drops ? items?.Select(drops.GetPackDataWithItemName).ToList() : null;
        var isRefused = deliveryIds is not null && packs is not null
            && (deliveryIds.Count != packs.Count || deliveryIds.Any(string.IsNullOrWhiteSpace)
                || !packs.Select(static pack => pack.itemName).SequenceEqual(items!));
        OpenPacks(isRefused ? null : packs, inPipeline, source, priorityOverride, onSequenceClosed, onPackPersisted, deliveryIds);
    }

    /// <summary>Returns false, calling nothing, if the pack can't be shown now.</summary>
    public static bool OpenRacePackFromItemName(
        ItemName item, string? deliveryId, bool inPipeline, string source, int? priorityOverride = null,
        Action? onSequenceClosed = null, Action<ItemName>? onPackPersisted = null)
    {
        if (string.IsNullOrEmpty(deliveryId) || !CanOpenPacks || CollectionUIManager.Instance is not { } screens
            || CollectionDropManager.Instance is not { } drops || !drops.TryWarmupRacePack(item, out var pack)
            || (inPipeline && MainPageEventPipelineManager.Instance?.HasAsyncAction(CollectionUIManager.PACK_OPENING_ACTION_ID) != false))
            return false;

        screens.QueuePackSequence(new CollectionPackOpeningPayload
        {
            PackData = pack,
            Source = source,
            MainPagePipelineActionPriorityOverride = priorityOverride,
            RacePackDeliveryId = deliveryId,
            OnPackOpeningSequenceFullyClosed = onSequenceClosed,
            OnPackPersisted = onPackPersisted,
        }, inPipeline);
        return true;
    }

    /// <summary>Opens the packs among a popup's entries; an amount below 1 counts as one pack.</summary>
    public static void OpenPackFromChestRewards(IEnumerable<ChestReward> rewards, bool inPipeline, string source, Action? onSequenceClosed = null) =>
        OpenPacksFromLiveOpsRewards(
            rewards.Select(static reward => new ItemReward(reward.ItemName, (int)MathF.Round(reward.Amount))), inPipeline, source, onSequenceClosed);

    /// <summary>Opens the packs among the rewards; an amount below 1 counts as one pack.</summary>
    public static void OpenPacksFromLiveOpsRewards(
        IEnumerable<ItemReward> rewards, bool inPipeline, string source, Action? onSequenceClosed = null, int? priorityOverride = null)
    {
        var packs = PacksOf(rewards.Select(static reward => reward with { Amount = Math.Max(1, reward.Amount) }));
        OpenPackFromItemNames(packs, inPipeline, source, priorityOverride, onSequenceClosed);
    }

    /// <summary>One item for each pack to open.</summary>
    public static List<ItemName> PacksOf(IEnumerable<ItemReward> rewards) =>
        [.. rewards.Where(static reward => reward is { IsPack: true, Amount: > 0 })
            .SelectMany(static reward => Enumerable.Repeat(reward.Item, reward.Amount))];
}
