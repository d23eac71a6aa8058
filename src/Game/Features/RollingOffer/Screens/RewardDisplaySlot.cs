using GiftTypes = Quenmarsh.Vellacor.Endless.WinStreak.GiftTypes;

namespace Quenmarsh.RollingOffer;

/// <summary>One picture on a card: a reward, or a chest that stands for several.</summary>
/// <param name="Rewards">More than one is in a chest.</param>
public sealed record RewardDisplaySlot(IReadOnlyList<RollingOfferReward> Rewards)
{
    /// <summary>The fewest rewards that are worth a chest.</summary>
    const int MinHiddenRewardsForChestSlot = 2;
    const int MaxIconsBesideChest = 2;

    static readonly (ChestTier Tier, float MinValue)[] chests = [(ChestTier.Royal, 30), (ChestTier.Gold, 8.5f), (ChestTier.Silver, 5), (ChestTier.Wood, 0)];

    /// <summary>Set for a chest. It shows the value of the whole step.</summary>
    public ChestTier? Chest { get; init; }

    /// <summary>With many rewards, the two that say most about the step keep a picture of their own, left and right of the chest.</summary>
    public static List<RewardDisplaySlot> Build(RollingOfferGameConfig config, bool isFree, IReadOnlyList<RollingOfferReward> rewards)
    {
        var iconCount = Math.Clamp(config.MaxRewardIconsBeforeAutomaticChest - 1, 1, MaxIconsBesideChest);
        if (!config.AutomaticChestWhenRewardCountExceedsThreshold || rewards.Count < iconCount + MinHiddenRewardsForChestSlot)
            return [.. rewards.Select(static reward => new RewardDisplaySlot([reward]))];

        var rest = rewards.ToList();
        List<RewardDisplaySlot> slots = [Take(rest, PickPrimary(rest))];
        if (iconCount > 1)
            slots.Add(Take(rest, PickSecondary(rest, isFree)));

        slots.Insert(1, new(rest) { Chest = chests.First(chest => rewards.Sum(ValueOf) >= chest.MinValue).Tier });
        return slots;
    }

    static RewardDisplaySlot Take(List<RollingOfferReward> rewards, RollingOfferReward picked)
    {
        rewards.Remove(picked);
        return new([picked]);
    }

    /// <summary>Gold, else endless hearts, else the first that is no shuffle, hammer or pack.</summary>
    static RollingOfferReward PickPrimary(List<RollingOfferReward> rewards) => rewards.MinBy(static reward => reward.GiftType switch
    {
        GiftTypes.GOLD => 0,
        GiftTypes.HEART_WITH_SECONDS => 1,
        < GiftTypes.SHUFFLE => 2,
        _ => 3,
    });

    /// <summary>The largest amount; paid steps prefer shuffles.</summary>
    static RollingOfferReward PickSecondary(List<RollingOfferReward> rewards, bool isFree)
    {
        var shuffles = isFree ? [] : rewards.FindAll(static reward => reward.GiftType == GiftTypes.SHUFFLE);
        return (shuffles.Count > 0 ? shuffles : rewards.FindAll(static reward => PriorityOf(reward.GiftType) > 0))
            .OrderByDescending(static reward => reward.Amount).ThenByDescending(static reward => PriorityOf(reward.GiftType))
            .Cast<RollingOfferReward?>().FirstOrDefault() ?? rewards[0];
    }

    static int PriorityOf(GiftTypes gift) => gift switch
    {
        GiftTypes.FREE_MOVE => 400,
        GiftTypes.REVERSE => 300,
        GiftTypes.UNDO => 200,
        GiftTypes.RENT => 100,
        GiftTypes.HEART_WITH_SECONDS => 50,
        _ => 0,
    };

    static float ValueOf(RollingOfferReward reward) => reward.Amount * reward.GiftType switch
    {
        GiftTypes.GOLD => 1 / 500f,
        GiftTypes.FREE_MOVE => 0.64f,
        GiftTypes.RENT or GiftTypes.SHUFFLE => 1.8f,
        GiftTypes.UNDO => 0.4f,
        GiftTypes.REVERSE => 0.6f,
        GiftTypes.HEART_WITH_SECONDS => 1.8f / 3600,
        GiftTypes.HAMMER => 0.56f,
        _ => 0,
    };
}
