using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The milestones of a scenario and the points of its combos.</summary>
public sealed class MergeComboRewardsSO
{
    public List<MergeComboReward> MergeComboRewards = [];
    public List<MergeComboPointData> MergeComboPointDatas = [];

    /// <summary>The points of the highest row that isn't above the count.</summary>
    public int PointsOf(int comboCount) => MergeComboPointDatas.FindLast(row => row.ComboCount <= comboCount)?.Point ?? 0;

    /// <summary>Where a total of points stands. Past the last milestone, that one stays full.</summary>
    /// <param name="isFullKept">Whether a total exactly at the end of a milestone shows it full, rather than the next one empty.</param>
    public (MergeComboReward Milestone, int Points) Locate(int total, bool isFullKept = false)
    {
        foreach (var milestone in MergeComboRewards)
        {
            if (total < milestone.MergeComboPoint || (isFullKept && total == milestone.MergeComboPoint))
                return (milestone, total);

            total -= milestone.MergeComboPoint;
        }

        return (MergeComboRewards[^1], MergeComboRewards[^1].MergeComboPoint);
    }

    public int CountFull(int total) => MergeComboRewards.TakeWhile(milestone => (total -= milestone.MergeComboPoint) >= 0).Count();

    public bool IsValid() =>
        MergeComboRewards.Count > 0 && MergeComboPointDatas.Count > 0
        && MergeComboRewards.Index().All(static entry => entry.Item.Index == entry.Index + 1 && entry.Item is { MergeComboPoint: > 0, RewardAmount: > 0 })
        && MergeComboRewards.Sum(static milestone => (long)milestone.MergeComboPoint) <= int.MaxValue
        && MergeComboPointDatas.TrueForAll(static row => row is { ComboCount: > 1, Point: > 0 })
        && MergeComboPointDatas.Zip(MergeComboPointDatas.Skip(1)).All(static pair => pair.First.ComboCount < pair.Second.ComboCount);
}

public sealed class MergeComboReward
{
    /// <summary>From 1.</summary>
    public int Index;

    /// <summary>Counted from the end of the milestone before.</summary>
    public int MergeComboPoint;

    public MergeComboRewardTypes RewardType;

    /// <summary>Seconds for endless hearts, otherwise a count.</summary>
    public int RewardAmount;

    int goldForPack;

    public MergeComboReward Scaled(float factor) => new()
    {
        Index = Index, MergeComboPoint = MergeComboRaceScenario.RoundUpToNearest10((int)(MergeComboPoint * factor)), RewardType = RewardType, RewardAmount = RewardAmount,
    };

    /// <summary>A cup, or the reward's picture.</summary>
    public Art ToArt(float length) =>
        RewardType == MergeComboRewardTypes.TROPHY_MERGECOMBO ? new ComboCupArt(length, 5) : ToReward().Icon.At(0.85f * length, SKColors.White);

    /// <summary>A card pack needs an album; until the player has one, the milestone pays gold.</summary>
    public ItemReward ToReward() =>
        new ItemReward(RewardType.ToItemName(), RewardAmount) is var reward && (reward.IsVisible || goldForPack == 0) ? reward : new(ItemName.money, goldForPack);

    /// <summary>Lets the milestones that pay a card pack know the gold of the milestone before.</summary>
    internal static void SetGoldForPacks(List<MergeComboReward> milestones)
    {
        var gold = milestones.Find(static milestone => milestone.RewardType == MergeComboRewardTypes.COINS)?.RewardAmount ?? 0;
        foreach (var milestone in milestones)
        {
            gold = milestone.RewardType == MergeComboRewardTypes.COINS ? milestone.RewardAmount : gold;
            milestone.goldForPack = gold;
        }
    }
}

public sealed class MergeComboPointData
{
    /// <summary>Slots merged at once.</summary>
    public int ComboCount;

    /// <summary>Before the multiplier.</summary>
    public int Point;
}
