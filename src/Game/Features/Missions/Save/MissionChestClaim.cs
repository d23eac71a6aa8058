using System.Globalization;
using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>The contents of one mission chest, written down before they are paid. It stays in the save as a receipt.</summary>
public sealed class MissionChestClaim : IClaim
{
    public string EventId = "";
    public int ChestId;
    public List<ChestReward> Rewards = [];

    /// <summary>One entry for each card pack to open.</summary>
    public List<ItemName> Packs = [];

    public List<int> GoldTargets = [];

    /// <summary>Local time at which the endless hearts end; 0 when the chest holds none.</summary>
    public long HeartEndTicks;

    public bool LastChest;
    public bool Applied;

    bool IClaim.Applied
    {
        get => Applied;
        set => Applied = value;
    }

    bool IClaim.SharesGuard => false;

    IEnumerable<string> IClaim.PackIds => Packs.Select((_, pack) => PackDeliveryId(pack));

    public string DeliveryId => string.Create(CultureInfo.InvariantCulture, $"mission:{EventId}:{ChestId}");

    public string PackDeliveryId(int pack) => ClaimRules.PackDeliveryId(DeliveryId, pack);
}

/// <summary>One thing in a mission chest.</summary>
public sealed class ChestReward
{
    public RewardType rewardType;

    /// <summary>Seconds for endless hearts, else a count.</summary>
    public int amount;

    public ItemReward ToReward() => new(RewardKinds.PayableItemOf(rewardType), amount);
}

/// <summary>What a mission chest can hold.</summary>
public enum RewardType
{
    Gold,
    Undo,
    FreeMove,
    Reverse,
    Shuffle,
    Rent,
    Hammer,
    UnlimitedLife,
    PackBrown,
    PackBlue,
    PackGreen,
    PackPurple,
    PackLegend,
}
