namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Measures cloud operations. Nothing is reported yet.</summary>
[StandIn("cloud")]
public static class CloudDiagnostics
{
    public static CloudDiagnosticSpan Begin(CloudOperation operation, CloudProvider provider, CloudPhase phase) => new(operation, provider, phase);
}

/// <summary>One measured operation. Only the first completion counts.</summary>
[StandIn("cloud")]
public sealed record CloudDiagnosticSpan(CloudOperation Operation, CloudProvider Provider, CloudPhase Phase)
{
    public bool IsCompleted { get; private set; }

    public void Complete(
        CloudOutcome outcome, CloudReason reason, bool serverAcknowledged = false, bool cleanupPending = false, int pendingCount = 0) => IsCompleted = true;
}
