namespace Engine;

/// <summary>
/// Runs a static method once at every start: <c>[assembly: StartHook(typeof(GlobalVariables), nameof(GlobalVariables.Begin))]</c>
/// </summary>
[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
public sealed class StartHookAttribute(Type type, string operation, StartMoment moment = StartMoment.First) : Attribute
{
    public Type Type { get; } = type;

    public string Operation { get; } = operation;

    public StartMoment Moment { get; } = moment;
}

public enum StartMoment
{
    /// <summary>Before anything else: the place to make static collections.</summary>
    First,

    BeforeFirstScene,

    /// <summary>After the first scene is built and active.</summary>
    AfterFirstScene,
}
