namespace Quenmarsh.Vellacor.Endless;

// The kinds of "+N" labels.

public sealed class MoneyIndicatorInCanvas : MergeRewardIndicatorBase
{
    protected override Icon Icon => Icon.Coin;
}

public sealed class HeartIndicatorInCanvas : MergeRewardIndicatorBase
{
    protected override Icon Icon => Icon.Heart;
}

/// <summary>Rises in place over the board.</summary>
public sealed class SkipItCouponIndicatorInWorld : MergeRewardIndicatorBase
{
    protected override Icon Icon => Icon.Ticket;
}

/// <summary>Flies to its target and fades there.</summary>
public sealed class SkipItCouponIndicatorInCanvas : MergeRewardIndicatorBase
{
    protected override Icon Icon => Icon.Ticket;

    protected override Tween PlayIndicateTween() => new TweenRow(this)
        .Join(Grow(1.25f))
        .Join(this.MoveTo(GetTargetPosition(), 1).With(Ease.InCubic))
        .Append(Opacity.FadeTo(0, 0.5f).With(Ease.InCubic));
}

/// <summary>Grows, breaks the coupon, then drifts to its target while it fades.</summary>
public sealed class SkipItCouponUseIndicatorInCanvas : MergeRewardIndicatorBase
{
    protected override Icon Icon => Icon.Ticket;

    protected override Tween PlayIndicateTween() => new TweenRow(this)
        .Append(Grow(1.8f))
        .Call(() => SetIndicatorSprite(Icon.Blast))
        .Interval(0.5f)
        .Append(Opacity.FadeTo(0, 2).With(Ease.InCubic))
        .Join(this.MoveYTo(GetTargetPosition().Y, 1).With(Ease.InOutQuad))
        .Join(this.MoveXTo(GetTargetPosition().X, 0.5f).With(Ease.InOutQuad))
        .Join(Grow(1.4f));
}
