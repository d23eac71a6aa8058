using Quenmarsh.PoolingSystem;

namespace Quenmarsh.Vellacor.Endless;

// Flying items without a landing effect.

public sealed class HatVirtual : ConsumableVirtualBase
{
    protected override PoolingItemTypes? Pool => PoolingItemTypes.UI_HAT;
}

public sealed class ShieldVirtual : ConsumableVirtualBase
{
    protected override PoolingItemTypes? Pool => PoolingItemTypes.UI_SHIELD;
}

/// <summary>The combo rush's token. That feature moves it itself.</summary>
public sealed class MergeComboVirtual : ConsumableVirtualBase
{
    protected override PoolingItemTypes? Pool => PoolingItemTypes.UI_MERGECOMBO_ITEM;

    /// <summary>Returns to its pool.</summary>
    public void Land() => Finish();
}

public sealed class SkipItCouponVirtual : ConsumableVirtualBase;

public sealed class TimerVirtual : ConsumableVirtualBase
{
    public override void MoveTo(Vector2 spreadPosition, IPlaced? target, float delay, float duration) =>
        FlyOnTwoAxes(spreadPosition, 0.1f, target, (delay, Chance.Range(0.25f, duration + 0.275f)), (2 * delay, Chance.Range(0.35f, duration + 0.325f)))
            .OnComplete(Finish);
}

/// <summary>A star that flies from a merge to the level's progress bar.</summary>
public sealed class BadgeVirtual : ConsumableVirtualBase
{
    protected override PoolingItemTypes? Pool => PoolingItemTypes.UI_BADGE;

    public override void MoveTo(Vector2 spreadPosition, IPlaced? target, float delay, float duration) =>
        FlyOnTwoAxes(spreadPosition, SpreadMoveDuration, target, (delay, Chance.Range(0.25f, 0.45f * duration)), (delay, Chance.Range(0.35f, 0.65f * duration)))
            .OnComplete(Finish);
}
