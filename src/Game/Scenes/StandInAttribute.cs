namespace Composition;

/// <summary>Marks a placeholder for a subsystem that isn't built yet. It goes when that subsystem comes.</summary>
[AttributeUsage(AttributeTargets.All, AllowMultiple = true)]
public sealed class StandInAttribute(string subsystem) : Attribute
{
    public string Subsystem { get; } = subsystem;
}
