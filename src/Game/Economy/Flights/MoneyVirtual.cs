/*
 * Flies a piece of gold in a spinning, a flat or a burst flight. The first two use
 * CreateFollowTargetTween, which reads the target's position at every step; the burst flight fixes
 * its curve at the start. The spin loops forever and the item is reused from a pool, so the spin
 * is kept in a field and has to be killed before the item goes back. Land does this for the
 * spinning and burst flights, while the flat flight goes straight to Finish.
 */
using Quenmarsh.PoolingSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A flying piece of gold. It follows its counter even while that moves.</summary>
public sealed class MoneyVirtual : ConsumableVirtualBase
{
    public const float SpinningFlightSeconds = 0.9f;

    const float ArcHeight = 0.02f * Screen.Width;
    const float HalfTurnSeconds = 0.22f;
    const float EdgeOnScale = 0.25f;

    Tween? spin;

    protected override PoolingItemTypes? Pool => PoolingItemTypes.UI_VUDO;

    /// <summary>The spinning flight. It always lands 0.9 s after its delay, whatever the duration.</summary>
    public void MoveToOnRotatedVudo(Vector2 spreadPosition, IPlaced? target, float delay, float duration)
    {
        StopSpinning();
        // Narrowing the picture to a quarter of its width and back, 0.44 s in all, looks like a
        // turning coin. It scales the inner picture, so it doesn't disturb the scaling of the item
        // itself below.
        spin = Image?.ScaleXTo(EdgeOnScale, HalfTurnSeconds).With(Ease.InSine).After(delay).Forever(toAndFro: true);
        Place(spreadPosition, scale: 0.5f, alpha: 0);
        new TweenRow(this)
            .Interval(delay)
            .Append(this.ScaleTo(1.5f, 0.15f).With(Ease.InOutQuad))
            .Join(Opacity.FadeTo(1, 0.5f).With(Ease.InOutQuad))
            .Join(CreateFollowTargetTween(target, SpinningFlightSeconds, ArcHeight, Ease.InExpo))
            .OnComplete(() =>
            {
                PunchIfIdle(target);
                VudoParticle.PlayOn(target);
                Land(target);
            });
    }

    /// <summary>The flat flight, without a landing effect.</summary>
    public override void MoveTo(Vector2 spreadPosition, IPlaced? target, float delay, float duration) => new TweenRow(this)
        .Append(this.MoveTo(new Vector3(spreadPosition, 0), SpreadMoveDuration).With(Ease.OutExpo))
        .Interval(delay)
        .Append(CreateFollowTargetTween(target, Chance.Range(0.35f, Math.Max(0.45f, 0.6f * duration)), 0, Ease.InOutQuart))
        .OnComplete(Finish);

    public override void MoveToPremium(Vector2 startPosition, IPlaced? target, float delay, float duration)
    {
        // If this gives 1 s, the curve and the turn take 0.7 s and the shrink ends at 0.3 + 0.5 =
        // 0.8 s, so Land runs 0.1 s after arrival. The random turn is undone by Finish before the
        // item is pooled.
        var seconds = duration * Chance.Range(0.85f, 1.15f);
        PopIn(startPosition, delay + Chance.Range(0, 0.08f), scale: 1.3f, popSeconds: 0.15f, fadeSeconds: 0.1f, settleSeconds: 0.1f)
            .Append(Curve(target, SideBend(target, 80, 150), 0.7f * seconds, Ease.InOutQuad))
            .Join(this.TurnBy(new Vector3(0, 0, Chance.Range(-360f, 360f)), 0.7f * seconds).With(Ease.InOutQuad))
            .Join(this.ScaleTo(0.6f, 0.5f * seconds).With(Ease.InQuad).After(0.3f * seconds))
            .OnComplete(() =>
            {
                PunchIfIdle(target, 0.15f, 0.2f, vibrations: 10, elasticity: 1);
                Land(target);
            });
    }

    /// <summary>If the target is destroyed on the way, the flight ends at its last known position.</summary>
    public Tween CreateFollowTargetTween(IPlaced? target, float duration, float arcHeight, Ease ease)
    {
        // Both are set when the tween starts, not when it is created, because the flat flight
        // first moves the item to its spread position. If there is no target from the outset, end
        // stays equal to start.
        Vector2 start = default, end = default;
        return Tweens.Value(this, 0, 1, duration, progress =>
        {
            if (target is { Object.IsDestroyed: false })
                end = PositionOf(target);

            // The arc adds nothing at progress 0 and 1 and the full arcHeight at 0.5, so it shifts
            // neither the start nor the landing.
            Position = Vector2.Lerp(start, end, progress) + new Vector2(0, MathF.Sin(MathF.PI * progress) * arcHeight);
        }).With(ease).OnStart(() => start = end = Position);
    }

    void Land(IPlaced? target)
    {
        if (IsShown(target))
            AudioEnum.MoneyAdded.Raise();

        StopSpinning();
        Finish();
    }

    void StopSpinning()
    {
        // Killing the tween leaves the picture as narrow as it was at that moment, hence the reset
        // to full scale.
        spin?.Kill();
        Image?.Object.Transform.Scale = Vector3.One;
    }
}
