namespace Engine;

/// <summary>A tween computed from the start value and the progress: arcs, paths, punches, shakes.</summary>
sealed class ShapeTween<T>(IPlaced? target, float seconds, Func<T> read, Action<T> write, Func<T, float, T> shape)
    : Tween(target, seconds)
{
    T start = default!;

    private protected override void TakeStart() => start = read();

    private protected override void Apply(float eased) => write(shape(start, eased));
}
