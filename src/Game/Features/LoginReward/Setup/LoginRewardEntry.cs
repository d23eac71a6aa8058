using Quenmarsh.Collection;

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

    public bool IsPack => CollectionPackRewardHelper.IsPackReward(RewardType);

    public ItemReward Reward => new(RewardKinds.PayableItemOf(RewardType), IsPack ? 1 : Math.Max(0, Amount));

    /// <summary>False for an entry without an amount.</summary>
    public bool CanBeGranted => Reward is { Item: not ItemName.none, Amount: > 0 };
}
