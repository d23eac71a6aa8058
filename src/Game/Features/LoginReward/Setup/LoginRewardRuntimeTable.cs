using Quenmarsh.Collection;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>What the nine boxes are drawn from.</summary>
public sealed class LoginRewardRuntimeTable
{
    public int LowTierAmount { get; init; }

    public int MidTierAmount { get; init; }

    public int HighTierAmount { get; init; }

    public List<LoginRewardEntry> RewardWeights { get; init; } = [];

    public List<LoginRewardTypeAmountRule> RewardTypeAmountRules { get; init; } = [];

    /// <summary>A copy without card packs, for a player whose card collection isn't open yet.</summary>
    public LoginRewardRuntimeTable WithoutPacks() => new()
    {
        LowTierAmount = LowTierAmount,
        MidTierAmount = MidTierAmount,
        HighTierAmount = HighTierAmount,
        RewardWeights = RewardWeights.FindAll(static entry => !entry.IsPack),
        RewardTypeAmountRules =
        [
            .. RewardTypeAmountRules
                .Select(static rule => rule with { RewardTypes = rule.RewardTypes.FindAll(static type => !CollectionPackRewardHelper.IsPackReward(type)) })
                .Where(static rule => rule.RewardTypes.Count > 0),
        ],
    };
}

/// <summary>How many of the nine boxes a group of reward types may fill.</summary>
public sealed record LoginRewardTypeAmountRule(List<LoginRewardType> RewardTypes, int MinAmount = 0, int MaxAmount = LoginRewardSelector.RewardGridSize)
{
    public bool Contains(LoginRewardEntry entry) => RewardTypes.Contains(entry.RewardType);
}
