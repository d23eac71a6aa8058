namespace Engine;

/// <summary>Interpolates one value from its current state to a target.</summary>
sealed class ValueTween<T>(IPlaced? target, float seconds, Func<T> read, Action<T> write, T end, Func<T, T, float, T> mix)
    : Tween(target, seconds)
{
    T start = default!;

    private protected override void TakeStart() => start = read();

    private protected override void Apply(float eased) => write(mix(start, end, eased));
}
