namespace Quenmarsh.Telemetry;

/// <summary>Switches the telemetry wrapper on, and chooses which calls it echoes to the log.</summary>
public sealed class TelemetrySettings
{
    public bool enableTelemetry = true;
    public TelemetryDebugLogMode debugLogMode;
}

[Flags]
public enum TelemetryDebugLogMode
{
    None = 0,
    All = 1,
    CustomEvents = 2,
    Progression = 4,
    Ads = 8,
    Purchases = 16,
    UserAttributes = 32,
}
