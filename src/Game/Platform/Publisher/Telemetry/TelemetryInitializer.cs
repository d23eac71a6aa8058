namespace Quenmarsh.Telemetry;

/// <summary>Configures the telemetry wrapper and starts the service, at most once per run.</summary>
public sealed class TelemetryInitializer : Component
{
    static bool wasStartAttempted;

    public TelemetrySettings Settings { get; set; } = new();

    protected override void WhenCreated()
    {
        TelemetryEvents.Configure(Settings);
        if (!wasStartAttempted && Settings.enableTelemetry)
            ITelemetry.Current.Initialize();
        wasStartAttempted = true;
    }
}
