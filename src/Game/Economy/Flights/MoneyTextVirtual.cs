/*
 * Shows an amount text rising and fading, then returns it to its pool through Finish. Animate sets
 * no text; that is done with SetImageText.
 */
using Quenmarsh.PoolingSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The "+N" text that rises and fades where gold was won.</summary>
public sealed class MoneyTextVirtual : ConsumableVirtualBase
{
    const float FadeSeconds = 0.75f;
    const float Rise = 0.035f * Screen.Height;

    protected override PoolingItemTypes? Pool => PoolingItemTypes.VUDO_TEXT;

    public void Animate(Vector2 spawnPosition)
    {
        Place(spawnPosition, scale: 1, alpha: 0);
        // The rise is inserted at 0 and so spans both fades: 0.75 s in and 0.75 s out, 1.5 s
        // together.
        new TweenRow(this)
            .Append(Opacity.FadeTo(1, FadeSeconds).With(Ease.Linear))
            .Append(Opacity.FadeTo(0, FadeSeconds).With(Ease.Linear))
            .Insert(0, this.MoveYTo(spawnPosition.Y + Rise, 2 * FadeSeconds).With(Ease.Linear))
            .OnComplete(Finish);
    }

    /// <summary>
    /// MoveToPremium calls this by default and so throws as well.
    /// </summary>
    public override void MoveTo(Vector2 spreadPosition, IPlaced? target, float delay, float duration) =>
        throw new NotSupportedException("An amount text doesn't fly to a target");
}
