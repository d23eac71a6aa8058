namespace Quenmarsh.Vellacor.Endless;

/// <summary>A product's title and rewards, split as cards show them.</summary>
sealed class ProductContents
{
    public ProductContents(IAPProductType product)
    {
        var rewards = IAPManager.Instance?.GetRewardDisplayData(product) ?? [];
        Title = IAPManager.Instance?.GetProductFromIAPProductType(product)?.Title ?? default;
        Gold = rewards.Find(static reward => reward.RewardType == IAPRewardType.Coins)?.Amount ?? 0;
        Extras = [.. rewards.Where(static reward => reward.RewardType != IAPRewardType.Coins).OrderBy(Rank)];
    }

    public Phrase Title { get; }

    public int Gold { get; }

    /// <summary>Everything but the gold, in the same order on every card.</summary>
    public List<IAPRewardDisplayData> Extras { get; }

    static (bool, bool, IAPRewardType) Rank(IAPRewardDisplayData reward) =>
        (reward.RewardType == IAPRewardType.NoAds, reward.RewardType == IAPRewardType.Heart, reward.RewardType);
}
