namespace Quenmarsh.Core.EventBasedSystem;

/// <summary>A shared value. Every assignment notifies the listeners, even if the value is unchanged.</summary>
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
