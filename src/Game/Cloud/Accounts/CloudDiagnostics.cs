namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Measures cloud operations. Each sends an event at its beginning and one at its end.</summary>
public static class CloudDiagnostics
{
    /// <summary>Of the frequent background operations, only one in so many is measured.</summary>
    const int BackgroundInterval = 10;

    static CloudDiagnosticsRecorder? recorder;

    public static CloudDiagnosticSpan Begin(CloudOperation operation, CloudProvider provider, CloudPhase phase) =>
        LazyInitializer.EnsureInitialized(ref recorder, static () => new(Send, Time.Provider, BackgroundInterval)).Begin(operation, provider, phase);

    static void Send(CloudDiagnosticEvent measured)
    {
        CustomLogger.Log(
            $"CloudDiagnostics {measured.Operation} {measured.Outcome} {measured.Reason} durationMs={measured.DurationMs}", CustomLogger.Color.Cyan);
        if (!GlobalVariables.CloudServicesInitialized || EventQueue.Instance is not { CloudInitialized: true })
            return;

        var data = measured.ToData();
        SaveSyncAnalytics.AppendSignedIn(data);
        ICloudAnalytics.Current.LogEvent("cloud_save", data);
    }
}

/// <summary>Counts the operations, and measures those that are due. It can be used on any thread.</summary>
public sealed class CloudDiagnosticsRecorder(Action<CloudDiagnosticEvent> sink, TimeProvider clock, int backgroundInterval)
{
    readonly Lock gate = new();
    readonly long[] attempts = new long[Enum.GetValues<CloudOperation>().Length];

    public CloudDiagnosticSpan Begin(CloudOperation operation, CloudProvider provider, CloudPhase phase)
    {
        long attempt;
        lock (gate)
            attempt = ++attempts[(int)operation];

        var interval = operation is CloudOperation.Read or CloudOperation.Upload ? backgroundInterval : 1;
        if ((attempt - 1) % interval != 0)
            return new(null, default);

        var started = new CloudDiagnosticEvent
        {
            Operation = operation,
            Outcome = CloudOutcome.Started,
            Provider = provider,
            Phase = phase,
            Attempt = attempt,
            SampleEvery = interval,
        };
        Send(started);
        return new(this, started) { StartedAt = clock.GetTimestamp() };
    }

    internal long MillisecondsSince(long timestamp) => Math.Max(0, (long)clock.GetElapsedTime(timestamp).TotalMilliseconds);

    internal void Send(CloudDiagnosticEvent measured)
    {
        try
        {
            sink(measured);
        }
        catch (Exception error)
        {
            Log.Error("A cloud operation could not be reported", error);
        }
    }
}

/// <summary>One measured operation. Only the first completion counts.</summary>
public sealed class CloudDiagnosticSpan
{
    readonly CloudDiagnosticsRecorder? recorder;
    readonly CloudDiagnosticEvent started;
    int completions;

    internal CloudDiagnosticSpan(CloudDiagnosticsRecorder? recorder, CloudDiagnosticEvent started) => (this.recorder, this.started) = (recorder, started);

    internal long StartedAt { get; init; }

    /// <param name="serverAcknowledged">The service has confirmed the operation.</param>
    /// <param name="cleanupPending">An upload has left an old copy behind.</param>
    /// <param name="pendingCount">Captures that still wait, up to 2.</param>
    public void Complete(
        CloudOutcome outcome, CloudReason reason, bool serverAcknowledged = false, bool cleanupPending = false, int pendingCount = 0)
    {
        if (recorder is null || Interlocked.Exchange(ref completions, 1) != 0)
            return;

        var isAcknowledged = serverAcknowledged && outcome == CloudOutcome.Success;
        recorder.Send(started with
        {
            Outcome = outcome,
            Reason = reason,
            DurationMs = recorder.MillisecondsSince(StartedAt),
            ServerAcknowledged = isAcknowledged,
            CleanupPending = cleanupPending && isAcknowledged && started.Operation == CloudOperation.Upload,
            PendingCount = Math.Clamp(pendingCount, 0, 2),
        });
    }
}
