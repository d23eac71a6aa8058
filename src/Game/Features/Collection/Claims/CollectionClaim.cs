using System.Globalization;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The reward of a finished card set, or the grand prize of a finished season.</summary>
public sealed class CollectionClaim : IClaim
{
    public const int GrandPrize = -1;

    public string CycleId = "";

    /// <summary>The set, or <see cref="GrandPrize"/>.</summary>
    public int SetId;

    /// <summary>The profile badge that comes with a grand prize.</summary>
    public string? BadgeId;

    public int HistoricalCollectionId;
    public int ThemeId;
    public int LoopIndex;
    public int DuplicateCards;
    public int SetNumber;
    public List<int> CardIds = [];
    public List<CollectionReward> Rewards = [];

    /// <summary>One entry for each card pack to open.</summary>
    public List<ItemName> Packs = [];

    /// <summary>The mission week the player was in; none outside of one.</summary>
    public string? MissionEventId;

    public List<int> GoldTargets = [];

    /// <summary>Local time at which the endless hearts end; 0 when the reward holds none.</summary>
    public long HeartEndTicks;

    /// <summary>The hearts the player owns once this is paid; -1 when it pays none.</summary>
    public int HeartCountTarget = -1;

    public bool Applied;

    /// <summary>The album and the profile know of it too.</summary>
    public bool Completed;

    public string DeliveryId => string.Create(CultureInfo.InvariantCulture, $"collection:{CycleId}:{SetId}");

    bool IClaim.Applied { get => Applied; set => Applied = value; }

    bool IClaim.IsFinished => Completed;

    IEnumerable<string> IClaim.PackIds => Packs.Select((_, pack) => PackDeliveryId(pack));

    public string PackDeliveryId(int pack) => ClaimRules.PackDeliveryId(DeliveryId, pack);
}

/// <summary>One line of a card collection reward.</summary>
public sealed class CollectionReward
{
    public ItemName itemName;
    public int amount;

    /// <summary>The amount in the economy with larger numbers.</summary>
    public int scaledAmount;

    public int GetAmount() => GetSetPlayerDataValues.IsScaledEconomy() ? scaledAmount : amount;

    public ItemReward ToReward() => new(itemName, GetAmount());
}
