namespace Engine;

/// <summary>
/// Of this component class only one stands at a time. A second one goes, with its whole object, before it hears anything:
/// so a reload brings no second copy of what survives it.
/// </summary>
/// <param name="keepsLatest">The first one goes instead.</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SingleAttribute(bool keepsLatest = false) : Attribute
{
    public bool KeepsLatest { get; } = keepsLatest;
}
