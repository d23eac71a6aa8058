namespace VrelStudios;

/// <summary>One analytics event, before the common parameters are added.</summary>
/// <param name="PayloadName">The name that the services receive.</param>
sealed record VrelGameEventBase(
    EventType Type, string PayloadName, OrderedDictionary<string, object?> Parameters, IReadOnlyDictionary<string, object>? AdditionalData)
{
    /// <summary>The name used in log lines and for the per-event counter.</summary>
    public string Name { get; init; } = PayloadName;
}

public enum EventType
{
    Undefined,
    Game,
    Ad,
    Level,
    IAP,
    Debug,
    ML,
    ABTest,
    Funnel = 9,
    Error,
    EconomyEvent,
    Social,
    InGame = 15,
    Mission,
    CustomEvent,
    Development,
}
