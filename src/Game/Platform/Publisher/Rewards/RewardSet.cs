namespace VrelStudios.Ruvar.Core.UICommons;

/// <summary>Several rewards, shown side by side or in a closed box.</summary>
public sealed class RewardSet
{
    public bool isBoxed;
    public List<Reward> allRewards = [];
    public Sign? closeBoxSprite;
    public Sign? openBoxSprite;

    /// <summary>Shares the reward list.</summary>
    public RewardSet Clone() => (RewardSet)MemberwiseClone();

    public RewardSet Copy()
    {
        var copy = Clone();
        copy.allRewards = allRewards.ConvertAll(static reward => new Reward(reward.id, reward.amount));
        return copy;
    }
}
