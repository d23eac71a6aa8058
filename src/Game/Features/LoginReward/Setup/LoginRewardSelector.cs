namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>Draws the rewards of the nine boxes, and what the boxes that weren't picked turn into.</summary>
/// <remarks>
/// Minimums per type come first and may exceed a tier's share. Tier shares come second and may exceed a type's maximum. The rest
/// keeps to both as long as the pool allows.
/// </remarks>
public static class LoginRewardSelector
{
    public const int RewardGridSize = 9;

    /// <summary>Up to nine entries, each at most once, in the order in which they were drawn.</summary>
    public static List<LoginRewardEntry> PickNineRewards(LoginRewardRuntimeTable table)
    {
        var draw = new Draw(table);
        draw.FillMinimumRewardTypeAmounts();
        draw.FillRewardTierAmounts();
        draw.FillRemainingRewards();
        return draw.Picked;
    }

    /// <summary>Replaces some of the boxes that weren't picked, in place. Returns how many.</summary>
    public static int ReplaceMissedRewardsWithLossOnly(
        List<LoginRewardEntry> rewards, int selectedRewardIndex, IEnumerable<LoginRewardEntry> lossOnlyRewards, int minRewardAmount, int maxRewardAmount)
    {
        var pool = lossOnlyRewards.Where(static entry => entry.Tier == LoginRewardTier.LOSS_ONLY).ToList();
        if (selectedRewardIndex < 0 || selectedRewardIndex >= rewards.Count || pool.Count == 0)
            return 0;

        var free = Enumerable.Range(0, rewards.Count).Where(index => index != selectedRewardIndex).ToList();
        var min = Math.Clamp(minRewardAmount, 0, free.Count);
        var count = Chance.Range(min, Math.Min(Math.Max(maxRewardAmount, min), free.Count) + 1);
        for (var i = 0; i < count; i++)
        {
            var drawn = Chance.Range(0, free.Count);
            rewards[free[drawn]] = PickWeightedReward(pool);
            free.RemoveAt(drawn);
        }

        return count;
    }

    /// <summary>Draws by weight; all are equally likely if none has one.</summary>
    public static LoginRewardEntry PickWeightedReward(IReadOnlyList<LoginRewardEntry> rewards)
    {
        var total = rewards.Sum(static entry => Math.Max(0, entry.Possibility));
        if (total <= 0)
            return rewards[Chance.Range(0, rewards.Count)];

        var left = Chance.Range(0, total);
        foreach (var entry in rewards)
        {
            left -= Math.Max(0, entry.Possibility);
            if (left <= 0)
                return entry;
        }

        return rewards[^1];
    }

    sealed class Draw
    {
        readonly List<LoginRewardEntry> pool;
        readonly List<LoginRewardTypeAmountRule> rules;
        readonly List<(LoginRewardTier Tier, int Amount)> tiers;
        readonly int count;

        public Draw(LoginRewardRuntimeTable table)
        {
            pool = table.RewardWeights.FindAll(static entry => entry.Tier != LoginRewardTier.LOSS_ONLY);
            count = Math.Min(pool.Count, RewardGridSize);
            rules = table.RewardTypeAmountRules.FindAll(static rule => rule.RewardTypes.Count > 0);
            tiers =
            [
                .. new[] { (LoginRewardTier.LOW, table.LowTierAmount), (LoginRewardTier.MID, table.MidTierAmount), (LoginRewardTier.HIGH, table.HighTierAmount) }
                    .Where(static tier => tier.Item2 > 0),
            ];
        }

        public List<LoginRewardEntry> Picked { get; } = [];

        public void FillMinimumRewardTypeAmounts()
        {
            foreach (var rule in rules)
            {
                while (Picked.Count < count && Picked.Count(rule.Contains) < rule.MinAmount
                    && TryPick(pool.FindAll(rule.Contains), CanPickRewardTier)) { }
            }
        }

        public void FillRewardTierAmounts()
        {
            foreach (var (tier, amount) in tiers)
            {
                while (Picked.Count < count && CountPickedRewardTier(tier) < amount
                    && TryPick(pool.FindAll(entry => entry.Tier == tier), CanPickRewardType)) { }
            }
        }

        public void FillRemainingRewards()
        {
            while (Picked.Count < count && TryPick(pool.FindAll(CanPickRewardTier) is { Count: > 0 } allowed ? allowed : pool, CanPickRewardType)) { }
        }

        /// <summary>Draws among the preferred candidates, or among all if there is none. False without any.</summary>
        bool TryPick(List<LoginRewardEntry> candidates, Predicate<LoginRewardEntry> isPreferred)
        {
            if (candidates.Count == 0)
                return false;

            var picked = PickWeightedReward(candidates.FindAll(isPreferred) is { Count: > 0 } preferred ? preferred : candidates);
            Picked.Add(picked);
            pool.Remove(picked);
            return true;
        }

        bool CanPickRewardTier(LoginRewardEntry entry) => tiers.TrueForAll(tier => tier.Tier != entry.Tier || CountPickedRewardTier(tier.Tier) < tier.Amount);

        bool CanPickRewardType(LoginRewardEntry entry) => rules.TrueForAll(rule => !rule.Contains(entry) || Picked.Count(rule.Contains) < rule.MaxAmount);

        int CountPickedRewardTier(LoginRewardTier tier) => Picked.Count(entry => entry.Tier == tier);
    }
}
