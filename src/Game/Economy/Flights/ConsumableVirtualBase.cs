using Quenmarsh.PoolingSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Base of the pictures that fly to a counter when a reward was granted. They never change a balance.</summary>
public abstract partial class ConsumableVirtualBase : Component, IPoolingItem
{
    protected const float SpreadMoveDuration = 0.35f;

    /// <summary>The pool that the item returns to after landing; without one it is destroyed.</summary>
    protected virtual PoolingItemTypes? Pool => null;

    protected Vector2 Position
    {
        get => PositionOf(this);
        set => Object.Transform.Position = new Vector3(value, 0);
    }

    /// <summary>The standard flight: to the spread position, then to the target with separately timed x and y.</summary>
    public virtual void MoveTo(Vector2 spreadPosition, IPlaced? target, float delay, float duration) =>
        FlyOnTwoAxes(spreadPosition, SpreadMoveDuration, target, (delay, Chance.Range(0.25f, 0.45f * duration)), (2 * delay, Chance.Range(0.35f, 0.65f * duration)))
            .OnComplete(Finish);

    /// <summary>The burst flight of purchases; by default the standard flight.</summary>
    public virtual void MoveToPremium(Vector2 startPosition, IPlaced? target, float delay, float duration) => MoveTo(startPosition, target, delay, duration);

    public void Reset() { }

    public void PushToPool() => Object.SetActive(false);

    public virtual void PullFromPool() => Object.SetActive(true);

    public void OnInstantiate() { }

    public void OnDestroyItem() { }

    protected static bool IsShown(IPlaced? target) => target is { Object.IsActive: true };

    /// <summary>Punches the target unless another tween, such as an earlier punch, runs on it.</summary>
    protected static void PunchIfIdle(IPlaced? target, float amount = 0.15f, float seconds = 0.25f, int vibrations = 5, float elasticity = 0.5f)
    {
        if (target is { Object.IsDestroyed: false } && !Tweens.AnyOn(target))
            target.Punch(amount, seconds, vibrations, elasticity);
    }

    /// <summary>Where the target is now; a missing one leaves the item where it is.</summary>
    protected Vector2 PositionOf(IPlaced? target) => (target is { Object.IsDestroyed: false } ? target : this).MiddleOnScreen();

    protected void Place(Vector2 position, float scale, float alpha)
    {
        Position = position;
        Object.Transform.Scale = new Vector3(scale);
        Opacity.Alpha = alpha;
    }

    /// <summary>Both axis moves are timed from the end of the spread move.</summary>
    protected TweenRow FlyOnTwoAxes(Vector2 spreadPosition, float spreadSeconds, IPlaced? target, (float Delay, float Seconds) x, (float Delay, float Seconds) y)
    {
        var end = PositionOf(target);
        return new TweenRow(this)
            .Append(this.MoveTo(new Vector3(spreadPosition, 0), spreadSeconds).With(Ease.OutExpo))
            .Insert(spreadSeconds + x.Delay, this.MoveXTo(end.X, x.Seconds))
            .Insert(spreadSeconds + y.Delay, this.MoveYTo(end.Y, y.Seconds));
    }

    /// <summary>Fades in on the spot, then draws back and dives into the target.</summary>
    protected TweenRow Dive(Vector2 spreadPosition, float scale, IPlaced? target, float delay, float seconds)
    {
        Place(spreadPosition, scale, alpha: 0);
        return new TweenRow(this)
            .Interval(delay)
            .Append(Opacity.FadeTo(1, 0.2f))
            .Append(this.MoveTo(new Vector3(PositionOf(target), 0), seconds).With(Ease.InBack));
    }

    /// <summary>The start of a burst flight: pops in beyond full size, then settles.</summary>
    protected TweenRow PopIn(Vector2 position, float delay, float scale, float popSeconds, float fadeSeconds, float settleSeconds)
    {
        Place(position, scale: 0, alpha: 0);
        return new TweenRow(this)
            .Interval(delay)
            .Append(this.ScaleTo(scale, popSeconds).With(Ease.OutBack))
            .Join(Opacity.FadeTo(1, fadeSeconds))
            .Append(this.ScaleTo(1, settleSeconds).With(Ease.InOutQuad));
    }

    /// <summary>Flies to the target along a curve whose midpoint is displaced by <paramref name="bend"/>.</summary>
    protected Tween Curve(IPlaced? target, Vector2 bend, float seconds, Ease ease)
    {
        var end = PositionOf(target);
        return this.MoveAlong([new Vector3((Position + end) / 2 + bend, 0), new Vector3(end, 0)], seconds).With(ease);
    }

    /// <summary>An offset to a random side of the straight line to the target.</summary>
    protected Vector2 SideBend(IPlaced? target, float min, float max)
    {
        var way = PositionOf(target) - Position;
        var side = way.Length() < 1e-5f ? Vector2.Zero : Vector2.Normalize(new Vector2(-way.Y, way.X));
        return side * Chance.Range(min, max) * (Chance.Value > 0.5f ? 1 : -1);
    }

    /// <summary>Returns the item to its pool at full size and opacity, or destroys it.</summary>
    protected void Finish()
    {
        if (Pool is not { } kind || PoolingManager.Instance is not { } pools || MoneyVirtualController.Instance is not { } flights)
        {
            Object.Destroy();
            return;
        }

        // The parent may be a popup that is destroyed later.
        Object.SetParent(flights, keepPlace: false);
        Object.Transform.Angles = Vector3.Zero;
        Place(Vector2.Zero, scale: 1, alpha: 1);
        pools.Push(kind, Object);
    }
}
