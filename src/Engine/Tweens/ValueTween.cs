namespace Engine;

/// <summary>Leads one value from where it stands to its aim.</summary>
sealed class ValueTween<T>(IPlaced? target, float seconds, Func<T> read, Action<T> write, T aim, Func<T, T, float, T> mix)
    : Tween(target, seconds)
{
    T start = default!;

    private protected override void TakeStart() => start = read();

    private protected override void Apply(float eased) => write(mix(start, aim, eased));
}
