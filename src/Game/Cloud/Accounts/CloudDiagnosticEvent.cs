/*
 * Carries the measurements of one cloud operation to the analytics service.
 * CloudDiagnosticsRecorder fills the first event with the outcome Started, and the span copies
 * that event on completion, adding outcome, reason and duration. CloudDiagnostics then logs it and
 * sends the result of ToData, so the keys there and the lowercased enum names are the reported
 * format: renaming a member changes the data.
 */
namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The beginning or the end of a cloud operation.</summary>
public readonly record struct CloudDiagnosticEvent
{
    const int Schema = 1;

    public CloudOperation Operation { get; init; }

    public CloudOutcome Outcome { get; init; }

    public CloudProvider Provider { get; init; }

    public CloudPhase Phase { get; init; }

    public CloudReason Reason { get; init; }

    /// <summary>
    /// Zero in the start event, as only a completion measures the time.
    /// </summary>
    public long DurationMs { get; init; }

    /// <summary>Which one of its kind it is in this run.</summary>
    public long Attempt { get; init; }

    /// <summary>One in so many is measured.</summary>
    public int SampleEvery { get; init; }

    public int PendingCount { get; init; }

    public bool ServerAcknowledged { get; init; }

    /// <summary>
    /// A completion sets this only for an upload that succeeded and was acknowledged.
    /// </summary>
    public bool CleanupPending { get; init; }

    public EventData ToData() => new()
    {
        ["schema"] = Schema,
        ["operation"] = Name(Operation),
        ["outcome"] = Name(Outcome),
        ["provider"] = Name(Provider),
        ["phase"] = Name(Phase),
        ["reason"] = Name(Reason),
        ["duration_ms"] = DurationMs,
        ["attempt"] = Attempt,
        ["sample_every"] = SampleEvery,
        ["server_ack"] = ServerAcknowledged ? 1 : 0,
        ["cleanup_pending"] = CleanupPending ? 1 : 0,
        ["pending_count"] = PendingCount,
    };

    /// <summary>
    /// Words run together, so SignOut is sent as "signout"; the invariant culture keeps the text
    /// the same in every device language.
    /// </summary>
    static string Name<T>(T value) where T : struct, Enum => value.ToString().ToLowerInvariant();
}

/// <summary>
/// The recorder uses these values as indexes into an array with one slot per member, so they must
/// run from 0 without gaps.
/// </summary>
public enum CloudOperation { Auth, Link, SignOut, Read, Upload, Restore, Conflict, Delete }

public enum CloudOutcome { Started, Success, Cancelled, Deferred, Failure, Conflict, Skipped }

public enum CloudProvider { None, Google, Apple }

public enum CloudPhase { Action, Prepare, Apply, Recovery }

public enum CloudReason
{
    None,
    Disabled,
    Busy,
    Offline,
    SessionChanged,
    ConsentRequired,
    NeedsReauthentication,
    NeedsVerifiedSignIn,
    RestoreRequired,
    AlreadyLinked,
    TransitionSupportRequired,
    Unavailable,
    Missing,
    Incompatible,
    ServerConflict,
    Pending,
    InvalidResult,
    LocalPersistence,
    Error,
    LocalFallback,
    Interrupted,
    SelectionChanged,
    SelectedLocal,
    SelectedCloud,
    RemoteDeletion,
}
