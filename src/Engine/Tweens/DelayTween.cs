namespace Engine;

/// <summary>A tween that only waits, for delayed calls and pauses.</summary>
sealed class DelayTween(IPlaced? target, float seconds) : Tween(target, seconds)
{
    private protected override void Apply(float eased) { }
}
