/*
 * Opens a reward tooltip on a chest and closes it after a delay, keeping one bubble and one timer.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Calendar;

/// <summary>Shows for a moment what a milestone's chest holds, one chest at a time.</summary>
public sealed class GiftShowPopup : Component
{
    const float GrowSeconds = 0.3f;
    const float HoldSeconds = 1.5f;

    RewardTooltip? bubble;
    Tween? hideDelay;

    public void ShowPopup(SceneObject anchor, List<GiftData> gifts)
    {
        // Closing first also kills the earlier chest's timer, which would otherwise cut the new
        // bubble short.
        Hide();
        bubble = anchor.Get<RewardTooltip>() ?? anchor.Add<RewardTooltip>();
        bubble.OpenTooltip(gifts.ConvertAll(static gift => gift.ToReward()));
        hideDelay = Tweens.Later(this, GrowSeconds + HoldSeconds, Hide);
    }

    public void Hide()
    {
        hideDelay?.Kill();
        if (bubble is { IsOpen: true })
            bubble.CloseTooltip();
    }
}
