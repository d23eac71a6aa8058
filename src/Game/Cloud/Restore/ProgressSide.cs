using Quenmarsh.SeasonPass;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>What <see cref="SignInRule"/> counts of one of the two sides of a sign-in.</summary>
public sealed partial record ProgressSide
{
    /// <summary>
    /// Begins the names of claims that a cloud copy leaves out, although their rewards are in its gold, and of its <see cref="BackupMark"/>s.
    /// They stand among the album's delivered packs, and go with the gold. A copy of an earlier release has none.
    /// </summary>
    public const string ClaimName = "paid:";

    public SideKind Kind { get; init; }

    /// <summary>Gold and boosters.</summary>
    public required IReadOnlyDictionary<ItemName, int> Stocks { get; init; }

    /// <summary>False for the cloud copy of a player who never bought anything. It leaves the boosters out.</summary>
    public bool HasBoosters { get; init; } = true;

    /// <summary>The end of the endless hearts in UTC; 0 for none.</summary>
    public long HeartsEndTicks { get; init; }

    /// <summary>What is paid again if this side gives way and the other one doesn't have it.</summary>
    public IReadOnlyList<Receipt> Receipts { get; init; } = [];

    /// <summary>The ids of all that was paid into the stocks, as far as they are known.</summary>
    public IReadOnlySet<string> PaidIds { get; init; } = new HashSet<string>();

    /// <summary>Those that a cloud copy names, see <see cref="ClaimName"/>.</summary>
    public IReadOnlySet<string> NotedIds { get; init; } = new HashSet<string>();

    /// <summary>The claims of the events that this side holds. Their boosters are in its stocks; of <see cref="NotedIds"/>, only the gold is sure to be.</summary>
    public IReadOnlySet<string> HeldClaims { get; init; } = new HashSet<string>();

    /// <summary>All boosters and hours of hearts, if the other side comes from a backup that left them out; null if it held them, or there are none.</summary>
    public Receipt? UnsavedBoosters { get; init; }

    /// <summary>Backups made now hold the boosters, as the player has bought something.</summary>
    public bool SavesBoosters { get; init; }

    /// <summary>The gold spent on boosters since the backup that the other side comes from.</summary>
    public int BoosterPrice { get; init; }

    /// <summary>The gold in that backup, and what has come since then that both sides have.</summary>
    public int GoldAtBackup { get; init; } = int.MaxValue;

    public SeasonPassSaveData? Season { get; init; }

    public IReadOnlyList<SeasonPassClaim> SeasonClaims { get; init; } = [];

    public DrillOfferSaveData? GoldRush { get; init; }

    /// <summary>What the sign-in has paid for seasons that have ended, see <see cref="Receipts"/>.</summary>
    public IReadOnlyList<SeasonPassClaim> EndedSeasonClaims { get; init; } = [];

    /// <inheritdoc cref="EndedSeasonClaims"/>
    public IReadOnlyList<DrillMilestoneClaim> EndedGoldRushClaims { get; init; } = [];

    /// <summary>Only the members of the rolling offer; null if a cloud copy leaves them out.</summary>
    public PlayerData? RollingOffer { get; init; }
}

public enum SideKind
{
    /// <summary>A copy of the account's progress that another device may have made.</summary>
    Copy,

    /// <summary>The account's progress on this device, of which everything stays that a chosen cloud copy leaves out.</summary>
    Own,

    /// <summary>What somebody has played without an account. Only what is left of their purchases moves to the account.</summary>
    Guest,
}

/// <summary>Something that was paid once.</summary>
/// <param name="Id">The transaction of a purchase, or the delivery id of a claim.</param>
public sealed record Receipt(string Id, IReadOnlyList<ItemReward> Items)
{
    const string BoostersName = "boosters:";

    /// <summary>See <see cref="ProgressSide.UnsavedBoosters"/>.</summary>
    public bool IsBoosters => Id.StartsWith(BoostersName, StringComparison.Ordinal);

    public int Gold => Items.Where(static item => item.Item == ItemName.money).Sum(static item => item.Amount);

    public static Receipt Of(SeasonPassClaim claim) => new(claim.DeliveryId, claim.Rewards.ConvertAll(static reward => reward.ToReward()));

    public static Receipt Of(DrillMilestoneClaim claim) => new(claim.DeliveryId, [new(ItemName.money, claim.RewardAmount)]);

    public static Receipt OfBoosters(string generationId, IEnumerable<ItemReward> boosters) => new(BoostersName + generationId, [.. boosters]);
}
