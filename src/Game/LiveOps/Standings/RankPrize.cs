using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>What a rank wins: a chest for the first three, else the first reward with its amount. A tap lists all of it.</summary>
public sealed class RankPrize : Component
{
    Picture icon = null!;
    Label amount = null!;
    Func<int, List<ItemReward>> rewardsOf = null!;
    int rank;

    float Length => Object.Transform.Width;

    public static RankPrize Add(SceneObject parent, float length, Func<int, List<ItemReward>> rewardsOf)
    {
        var holder = parent.AddChild("Prize");
        holder.Transform.Size = new Vector2(length);
        return holder.Add<RankPrize>(prize => prize.rewardsOf = rewardsOf);
    }

    /// <summary>Null for a rank whose prize is shown without a chest.</summary>
    public static ChestTier? ChestOf(int rank) => rank switch { 1 => ChestTier.Royal, 2 => ChestTier.Gold, 3 => ChestTier.Silver, _ => null };

    /// <summary>Hides itself for a rank that wins nothing.</summary>
    public void Show(int newRank)
    {
        rank = newRank;
        var rewards = rewardsOf(rank);
        Object.SetActive(rewards.Count > 0);
        if (rewards.Count == 0)
            return;

        var chest = ChestOf(rank);
        icon.Art = chest is { } tier ? new ChestArt(Length, tier) : rewards[0].Icon.At(0.75f * Length, SKColors.White);
        icon.Object.Transform.Size = icon.PreferredSize;
        icon.CentredAt(Length / 2, (chest is null ? 0.42f : 0.5f) * Length);
        amount.Text = chest is null ? rewards[0].AmountText : default;
    }

    protected override void BuildLook()
    {
        icon = Kit.Picture(Object, new ChestArt(Length, ChestTier.Wood));
        amount = Kit.Number(Object, size: Length / 3, on: Palette.Ink).At(Length / 2, 0.75f * Length);
        Object.Add<TouchArea>();
        Object.Add<Button>().Clicked = () => RewardTooltip.Toggle(Object, rewardsOf(rank));
    }
}
