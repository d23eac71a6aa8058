namespace Engine;

/// <summary>The execution order of a component class: lower numbers get every callback first. The default is 0.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
