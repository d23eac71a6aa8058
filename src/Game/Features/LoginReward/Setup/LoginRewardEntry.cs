namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>One candidate reward. Entries are compared by identity: each lies in at most one box.</summary>
public sealed class LoginRewardEntry
{
    public LoginRewardType RewardType { get; init; }

    public LoginRewardTier Tier { get; init; }

    /// <summary>The weight in a draw.</summary>
    public float Possibility { get; init; } = 50;

    /// <summary>Gold, boosters, hearts, or seconds of endless hearts. Ignored for a card pack, which is always one.</summary>
    public int Amount { get; init; }

    public bool IsPack => RewardType is >= LoginRewardType.PACK_BROWN and <= LoginRewardType.PACK_LEGEND;

    public ItemReward Reward => new(ItemOf(RewardType), IsPack ? 1 : Math.Max(0, Amount));

    /// <summary>False for an entry without an amount.</summary>
    public bool CanBeGranted => Reward is { Item: not ItemName.none, Amount: > 0 };

    static ItemName ItemOf(LoginRewardType type) => type switch
    {
        LoginRewardType.VUDO => ItemName.money,
        LoginRewardType.HEARTH => ItemName.heart,
        LoginRewardType.HEARTH_WITH_SECONDS => ItemName.heart_with_second,
        LoginRewardType.RENT => ItemName.rent,
        LoginRewardType.UNDO => ItemName.undo,
        LoginRewardType.HAMMER => ItemName.hammer,
        LoginRewardType.SHUFFLE => ItemName.shuffle,
        LoginRewardType.REVERSE => ItemName.reverse,
        LoginRewardType.FREEMOVE => ItemName.free_move,
        LoginRewardType.PACK_BROWN => ItemName.pack_brown,
        LoginRewardType.PACK_GREEN => ItemName.pack_green,
        LoginRewardType.PACK_BLUE => ItemName.pack_blue,
        LoginRewardType.PACK_PURPLE => ItemName.pack_purple,
        LoginRewardType.PACK_LEGEND => ItemName.pack_legend,
        _ => ItemName.none,
    };
}
