using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.SeasonPass;

/// <summary>The rewards of one season, frozen when it starts.</summary>
public sealed class SeasonPassRestoredRewardLayout
{
    /// <summary>The season's start and end, as its save holds them, with a bar between.</summary>
    public string? CycleId;

    public List<SeasonPassRewardStep> Steps = [];

    /// <summary>The keys that fill the bonus bank once.</summary>
    public int BankKeys;

    /// <summary>The gold that each fill adds.</summary>
    public int BankReward;

    public int BankLimit;

    /// <exception cref="InvalidDataException">The table has no steps or values that no season can have.</exception>
    public SeasonPassSnapshotCatalog ToCatalog() => new(Steps, BankKeys, BankReward, BankLimit);

    /// <exception cref="InvalidDataException">These are the rewards of another season, or the table is damaged.</exception>
    public void ValidateFor(SeasonPassSaveData? season)
    {
        if (season is null || !SeasonPassCyclePolicy.TryGetCycleId(season.EventStartTime, season.EventEndTime, out var cycleId) || CycleId != cycleId)
            throw new InvalidDataException("Restored Season reward layout belongs to another cycle.");

        ToCatalog();
    }
}

/// <summary>One step of the season, with the rewards of both tracks.</summary>
public sealed class SeasonPassRewardStep
{
    /// <summary>"Free" for the first step, then its number.</summary>
    public string? Step;

    public int RequiredKeys;
    public List<SeasonPassReward> NormalRewards = [];
    public List<SeasonPassReward> VipRewards = [];
}

public sealed class SeasonPassReward
{
    public SeasonPassRewardType Type;

    /// <summary>Seconds for hearts, otherwise a count.</summary>
    public int Amount;

    /// <summary>Stands for what the golden pass brings besides its rewards.</summary>
    public bool IsBenefits => Type == SeasonPassRewardType.PassBenefits;

    /// <summary>Null for <see cref="IsBenefits"/> and for kinds that can't be paid.</summary>
    public ItemReward? Item => ItemOf(Type) is not ItemName.none and var item ? new(item, Amount) : null;

    /// <summary>A season can hold this reward.</summary>
    public bool IsKnown => IsBenefits || Item is not null;

    /// <summary>A season's hearts are endless ones.</summary>
    static ItemName ItemOf(SeasonPassRewardType type) =>
        type == SeasonPassRewardType.Heart ? ItemName.heart_with_second : RewardKinds.PayableItemOf(type);
}
