using System.Collections.Concurrent;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Forwards logged errors to the telemetry service, holding the first ones until it may be used. Lives for the whole run.</summary>
[Single]
public sealed class LogMessageListener : Component
{
    const int MaxPendingErrors = 20;

    /// <summary>The log outlives a run, so it gets a static listener: one of the component would keep a killed run in memory.</summary>
    static LogMessageListener? active;

    /// <summary>Worker threads log too, so errors wait here for the next frame.</summary>
    readonly ConcurrentQueue<LogLine> pending = new();

    public static LogMessageListener? Instance => The<LogMessageListener>();

    public void HandleLog(LogLine line)
    {
        if (line.Level == LogLevel.Error && pending.Count < MaxPendingErrors)
            pending.Enqueue(line);
    }

    protected override void WhenCreated() => Object.Survive();

    protected override void WhenActive()
    {
        active = this;
        Log.Written -= Forward;
        Log.Written += Forward;
    }

    protected override void WhenInactive() => Log.Written -= Forward;

    protected override void EachFrame()
    {
        if (pending.IsEmpty || !ITelemetry.Current.IsInitialized)
            return;

        while (pending.TryDequeue(out var line))
        {
            try
            {
                ITelemetry.Current.Custom(line.IsException ? "Exception" : "Error", line.Text);
            }
            catch (Exception error)
            {
                // Logged as an error, this would be forwarded again without end.
                Log.Warning($"An error can't be sent to the telemetry service: {error.Message}");
            }
        }
    }

    static void Forward(LogLine line) => active?.HandleLog(line);
}
