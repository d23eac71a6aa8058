using Quenmarsh.Collection;
using ChestReward = Quenmarsh.Vellacor.Endless.RewardChestWithAnimation.RewardChestRewardStruct;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One reward of any feature. A feature maps its own reward type to this, and gets grant, icon, text and reports.</summary>
/// <param name="Amount">Seconds for <see cref="ItemName.heart_with_second"/>, otherwise a count.</param>
public readonly record struct ItemReward(ItemName Item, int Amount)
{
    public Sign Icon => RewardChestAsset.GetRewardSprite(Item) ?? UiKit.Icon.Gift;

    /// <summary>"250" for gold, "1h 30m" for endless hearts, "x3" for everything else.</summary>
    public Phrase AmountText => ((ChestReward)this).AmountText;

    public bool IsPack => CollectionPackRewardHelper.IsPack(Item);

    public bool IsHeart => Item is ItemName.heart or ItemName.heart_with_second;

    /// <summary>False for a card pack while the collection can't take it: leave such a reward out of every list.</summary>
    public bool IsVisible => !IsPack || CollectionPackRewardHelper.IsPackVisible;

    public BoosterTypes? Booster => BoosterOf(Item);

    /// <summary>The category in economy reports; null for an item that can't be paid.</summary>
    public ItemType? Category =>
        Item == ItemName.money ? ItemType.currency
        : IsHeart ? ItemType.heart
        : IsPack ? ItemType.collection_pack
        : Booster is not null ? ItemType.booster
        : null;

    /// <summary>The line of an economy report; null for packs and for items that can't be paid.</summary>
    public MProduct? Product => Category is { } category and not ItemType.collection_pack ? new MProduct(category, Item, Amount) : null;

    /// <summary>True if the owner of this kind of item exists and is ready.</summary>
    public bool CanGrant =>
        Item == ItemName.money ? MoneyManager.Instance is not null
        : IsHeart ? HeartController.Instance is { IsReadyForRewards: true }
        : Booster is { } booster && BoosterController.Of(booster) is not null;

    /// <summary>The length of the endless hearts among the rewards.</summary>
    public static long HeartSecondsOf(IEnumerable<ItemReward> rewards) =>
        rewards.Where(static reward => reward.Item == ItemName.heart_with_second).Sum(static reward => (long)reward.Amount);

    /// <summary>One reward for each kind of item.</summary>
    public static List<ItemReward> AddUp(IEnumerable<ItemReward> rewards) =>
        [.. rewards.GroupBy(static reward => reward.Item, static (item, same) => new ItemReward(item, same.Sum(static reward => reward.Amount)))];

    public static implicit operator ChestReward(ItemReward reward) => new(reward.Item, reward.Amount);

    public static implicit operator ItemReward(ChestReward reward) => new(reward.ItemName, (int)reward.Amount);

    /// <summary>
    /// Adds gold, boosters or hearts, without saving or reporting. Returns false if it can't, as for packs, which go through
    /// <see cref="LiveOpsCollectionPackQueue"/>. Claims pay through <see cref="ClaimPayment"/> instead, which is safe to repeat.
    /// </summary>
    public bool Grant(bool clampHearts = true)
    {
        if (!CanGrant)
            return false;

        if (Booster is { } booster)
            BoosterController.Of(booster)!.ChangeAmount(Amount);
        else if (Item == ItemName.money)
            MoneyManager.Instance!.ChangeMoneyAmount(Amount);
        else if (Item == ItemName.heart)
            HeartController.Instance!.ChangeCurrentHeartAmount(Amount, clampHearts);
        else
            HeartController.Instance!.GiveEndlessHeartForXSecond(Amount);

        return true;
    }

    /// <summary>Raises the booster or heart event of a granted reward.</summary>
    public void RaiseGranted(GainedType heartSource = GainedType.None)
    {
        if (IsHeart)
            HeartController.Instance?.RaiseCountChanged(Amount, HeartCountChangeType.Reward, heartSource);
        else if (Booster is { } booster && Amount != 0)
            EventTypesBooster.BOOSTER_CUSTOM_EVENT.Raise(new BoostersCustomParameters(booster, BoosterSubTypes.PURCHASED, BoosterPurchasedSubTypes.REWARD, Amount));
    }

    /// <summary>The economy record of earning these rewards in play.</summary>
    public static MProductData ToEconomyRecord(params IEnumerable<ItemReward> rewards)
    {
        var record = new MProductData(ProcessType.Earned, ProcessName.InGame);
        record.ReceivedList.AddRange(rewards.Select(static reward => reward.Product).OfType<MProduct>());
        return record;
    }

    static BoosterTypes? BoosterOf(ItemName item) => BoosterInfo.All.FirstOrDefault(info => info.Item == item)?.Type;
}
