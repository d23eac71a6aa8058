/*
 * Moves a coin copy across the screen to a goal row and calls back when it lands. Play or
 * PlayFromHandoff sets it up through Prepare and runs one tween; OnFlightCompleted then reports
 * the landing and returns the coin to the pool. If the coin is deactivated or destroyed earlier,
 * WhenInactive or OnDestroyItem reports instead, so the pending count of its goal still falls.
 */
using Quenmarsh.PoolingSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A pooled copy of a coin that flies to its goal. Every flight reports its landing exactly once, even if it is cut short.</summary>
public sealed class TargetVudoFlight : Component, IPoolingItem
{
    const float Radius = 48;
    const float RiseDistance = 140;
    const float RiseSeconds = 0.4f;
    const float PeakScale = 1.25f;
    const float PeakShare = 0.75f;
    const float TravelSeconds = 0.7f;
    const float ArcHeight = 160;
    const float HandoffSeconds = 0.6f;
    const float HandoffScale = 2.8f;

    Picture vudoImage = null!;
    Tween? moveTween;
    Action? onArrived;

    public static SceneObject Create() => new SceneObject("Goal coin").Add<TargetVudoFlight>().Object;

    public void Play(int vudoNumber, Vector2 start, IPlaced target, float delay, Action arrived)
    {
        Prepare(vudoNumber, start, scale: 0, arrived);
        // Growth peaks after 0.4 * 0.75 = 0.3 s, then the coin shrinks to normal size in the
        // remaining 0.1 s of the rise. The journey of 0.7 s follows, so it lands 1.1 s after the
        // delay.
        var peakSeconds = RiseSeconds * PeakShare;
        moveTween = new TweenRow(this)
            .CallAt(delay, static () => AudioEnum.TargetVudoCreated.Raise())
            .Insert(delay, this.MoveYTo(start.Y + RiseDistance, RiseSeconds))
            .Insert(delay, this.ScaleTo(PeakScale, peakSeconds))
            .Insert(delay + peakSeconds, this.ScaleTo(1, RiseSeconds - peakSeconds).With(Ease.InOutQuad))
            .Append(Travel(start + new Vector2(0, RiseDistance), target, TravelSeconds, ArcHeight))
            .OnComplete(OnFlightCompleted);
    }

    /// <summary>Takes over from a coin that is shown large in the screen centre.</summary>
    public void PlayFromHandoff(int vudoNumber, Vector2 start, IPlaced target, Action arrived)
    {
        Prepare(vudoNumber, start, HandoffScale, arrived);
        moveTween = new TweenRow(this)
            .Append(Travel(start, target, HandoffSeconds, arcHeight: 0))
            .Join(this.ScaleTo(1, HandoffSeconds).With(Ease.InOutQuad))
            .OnComplete(OnFlightCompleted);
    }

    public void Reset() => moveTween?.Kill();

    public void OnInstantiate() => Object.SetActive(false);

    public void OnDestroyItem() => InvokeArrivedCallback();

    public void PullFromPool() => Object.SetActive(true);

    public void PushToPool() => Object.SetActive(false);

    protected override void BuildLook() => vudoImage = Kit.Picture(Object, new CoinArt(1, Radius));

    protected override void WhenInactive()
    {
        moveTween?.Kill();
        InvokeArrivedCallback();
    }

    void Prepare(int vudoNumber, Vector2 start, float scale, Action arrived)
    {
        moveTween?.Kill();
        onArrived = arrived;
        vudoImage.Art = new CoinArt(vudoNumber, Radius);
        Object.Transform.Position = new Vector3(start, 0);
        Object.Transform.Scale = new Vector3(scale);
    }

    /// <summary>Follows the target, whose row may slide meanwhile.</summary>
    Tween Travel(Vector2 start, IPlaced target, float seconds, float arcHeight)
    {
        var end = target.OnScreen();
        var way = end - start;
        // The side of the arc is fixed at the start, at a right angle to the way. Normalizing a
        // zero vector would give NaN, so a coin that is already there gets no arc.
        var side = way == Vector2.Zero ? Vector2.Zero : Vector2.Normalize(new Vector2(-way.Y, way.X));
        return Tweens.Value(this, 0, 1, seconds, share =>
        {
            // Once the target is gone, the flight goes on to the last place where it was seen.
            if (target.Object.Exists())
                end = target.OnScreen();

            // The sine is 0 at both ends and 1 halfway, where the coin is arcHeight off the line;
            // a height of 0 gives a straight flight.
            Object.Transform.Position = new Vector3(Vector2.Lerp(start, end, share) + side * MathF.Sin(share * MathF.PI) * arcHeight, 0);
        }).With(Ease.InOutQuad);
    }

    void OnFlightCompleted()
    {
        InvokeArrivedCallback();
        PoolingManager.Instance?.Push(PoolingItemTypes.UI_TARGET_FLIGHT_VUDO, Object);
    }

    void InvokeArrivedCallback()
    {
        var arrived = onArrived;
        // Cleared before the call, so that WhenInactive finds nothing left to report when the coin
        // goes back to the pool.
        onArrived = null;
        arrived?.Invoke();
    }
}
