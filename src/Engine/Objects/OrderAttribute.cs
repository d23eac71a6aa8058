namespace Engine;

/// <summary>Execution order of a component class: lower numbers hear every callback first. Without it: 0.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
