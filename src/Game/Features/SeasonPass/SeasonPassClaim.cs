using System.Globalization;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>The reward of one step of the season pass, or its bonus bank.</summary>
public sealed class SeasonPassClaim : IClaim
{
    public const int BonusBank = -1;

    public string CycleId = "";

    /// <summary>The step, or <see cref="BonusBank"/>.</summary>
    public int StepIndex;

    public bool IsPaidTrack;
    public List<SeasonPassClaimRewardData> Rewards = [];

    /// <summary>One entry for each card pack to open.</summary>
    public List<ItemName> Packs = [];

    /// <summary>The mission week the player was in; none outside of one.</summary>
    public string? MissionEventId;

    public List<int> GoldTargets = [];

    /// <summary>Local time at which the endless hearts end; 0 when the step pays none.</summary>
    public long HeartEndTicks;

    /// <summary>The hearts the player owns once this is paid; -1 when it pays none.</summary>
    public int HeartCountTarget = -1;

    public bool Applied;

    /// <summary>The claim of a step, without what depends on the moment: mission gold and the hearts' end.</summary>
    public static SeasonPassClaim Of(string cycleId, SeasonPassClaimRequest request) => new()
    {
        CycleId = cycleId,
        StepIndex = request.StepIndex,
        IsPaidTrack = request.IsPaidTrack,
        Rewards = [.. request.Rewards.Select(reward => new SeasonPassClaimRewardData { VellacorItemType = reward.Item, RewardAmount = reward.Amount, IsPaidTrack = request.IsPaidTrack })],
        Packs = [.. request.Rewards.Where(static reward => reward.IsPack).SelectMany(static reward => Enumerable.Repeat(reward.Item, reward.Amount))],
    };

    public string DeliveryId => string.Create(CultureInfo.InvariantCulture, $"season:{CycleId}:{StepIndex}:{IsPaidTrack}");

    bool IClaim.Applied
    {
        get => Applied;
        set => Applied = value;
    }

    bool IClaim.SharesGuard => false;

    IEnumerable<string> IClaim.PackIds => Packs.Select((_, pack) => PackDeliveryId(pack));

    public string PackDeliveryId(int pack) => ClaimRules.PackDeliveryId(DeliveryId, pack);
}

/// <summary>One line of a season pass reward.</summary>
public sealed class SeasonPassClaimRewardData
{
    public ItemName VellacorItemType;
    public int RewardAmount;
    public bool IsPaidTrack;

    public ItemReward ToReward() => new(VellacorItemType, RewardAmount);
}
