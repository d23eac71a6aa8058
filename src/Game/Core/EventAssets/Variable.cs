namespace Quenmarsh.Core.EventBasedSystem;

/// <summary>A value that several parts of the game share. Every set is told, also one that changes nothing.</summary>
public abstract class Variable<T>
{
    public BaseGameEvent<T> OnValueChanged { get; } = new();

    public T Value
    {
        get;
        set
        {
            field = value;
            OnValueChanged.Invoke(value);
        }
    } = default!;
}

public sealed class BooleanVariable : Variable<bool>
{
    public void Toggle() => Value = !Value;
}

public sealed class IntegerVariable : Variable<int>;

public sealed class StringVariable : Variable<string>;
