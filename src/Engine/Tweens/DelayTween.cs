namespace Engine;

/// <summary>Nothing but time passing: a delayed call, or a pause in a row.</summary>
sealed class DelayTween(IPlaced? target, float seconds) : Tween(target, seconds)
{
    private protected override void Apply(float eased) { }
}
