/*
 * Credits each reward and adds it to one popup for the whole list, so onClose waits for that popup
 * to close instead of running per reward.
 */
namespace VrelStudios.Ruvar.Core.UICommons;

/// <summary>Shows granted rewards in a popup.</summary>
public sealed class PopupRewards : VrelRewardsSystem
{
    public override void GrantRewards(IReadOnlyList<RewardData> rewards, Action? onClose)
    {
        var popup = Canvas.Add("Publisher rewards", CanvasLayers.Tooltips).Object.Add<PopupRewardUI>();
        popup.PopupClosed = onClose;
        Kit.SoundPlayer(popup.Object, ResourceExplosionSound);
        foreach (var (reward, source) in rewards)
        {
            VrelEconomy.Earn(reward.id, reward.amount);
            // The source's own art is preferred to the registered icon.
            popup.AddRewardItem(source?.Art is { } art ? new Sign((_, _) => art) : RewardIconsManager.GetRewardIcon(reward.id), reward.amount);
        }
    }
}
