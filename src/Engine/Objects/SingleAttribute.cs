namespace Engine;

/// <summary>
/// Allows one instance of a component class at a time. A second one is destroyed with its object before any callback, so a reload
/// doesn't duplicate surviving objects.
/// </summary>
/// <param name="keepsLatest">Destroys the existing instance instead.</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SingleAttribute(bool keepsLatest = false) : Attribute
{
    public bool KeepsLatest { get; } = keepsLatest;
}
