using System.Diagnostics;
using System.Runtime.Serialization;
using System.Security;

namespace Quenmarsh.SaveLoadManager;

/// <summary>What one operation of the save store went through, and why it failed if it did.</summary>
public sealed class SaveFileReport
{
    /// <summary>The time spent in each stage, when it is measured.</summary>
    public Dictionary<string, SaveFilePhase>? Phases;

    public string? Operation;

    /// <summary>The last stage reached: "Completed", or the one that failed.</summary>
    public string Stage = "None";

    /// <summary>Which file the record came from.</summary>
    public string Source = "None";

    public string Error = "None";
    public int Attempts = 1;

    /// <summary>How many files were there but could not be used.</summary>
    public int CandidateFailures;

    public string RejectedStage = "None";
    public string RejectedError = "None";
    public string RetryError = "None";
    public bool ReplaceFallback;
    public bool Repaired;
    public double DurationMs;

    /// <summary>-1 when unknown.</summary>
    public double BackupAgeSeconds = -1;

    long? phaseStarted;

    /// <summary>The class of a failure in one word.</summary>
    public static string ClassifyError(Exception? error) => error switch
    {
        null => "None",
        MigrationCommitUncertainException { InnerException: { } cause } => ClassifyError(cause),
        AggregateException => "Aggregate",
        InvalidDataException => "InvalidData",
        SerializationException => "Serialization",
        UnauthorizedAccessException or SecurityException => "AccessDenied",
        IOException => Files.FaultOf(error) switch
        {
            FileFault.Missing => "Missing",
            FileFault.Sharing => "SharingViolation",
            FileFault.Locked => "LockViolation",
            FileFault.DiskFull => "DiskFull",
            _ => "IO",
        },
        NotSupportedException => "Unsupported",
        InvalidOperationException => "InvalidOperation",
        _ => "Unknown",
    };

    internal void Enter(SaveStage stage)
    {
        FinishPhase();
        Stage = stage.ToString();
        if (Phases is not null && stage != SaveStage.Completed)
            phaseStarted = Stopwatch.GetTimestamp();
    }

    internal void Finish(TimeSpan duration)
    {
        FinishPhase();
        DurationMs = duration.TotalMilliseconds;
    }

    void FinishPhase()
    {
        if (phaseStarted is not { } started)
            return;

        phaseStarted = null;
        if (!Phases!.TryGetValue(Stage, out var phase))
            Phases[Stage] = phase = new SaveFilePhase();

        phase.Calls++;
        phase.Milliseconds += Stopwatch.GetElapsedTime(started).TotalMilliseconds;
    }

    /// <summary>Records the backup's age; it stays unknown if there is none.</summary>
    internal void NoteBackupAge(string path)
    {
        // A missing file reports the year 1601.
        var written = File.GetLastWriteTimeUtc(path);
        var age = (DateTime.UtcNow - written).TotalSeconds;
        BackupAgeSeconds = written.Year > 1601 && age >= 0 ? age : -1;
    }
}

public sealed class SaveFilePhase
{
    public int Calls;
    public double Milliseconds;
}

enum SaveStage
{
    Validate,
    PreservePrevious,
    Write,
    Serialize,
    Flush,
    TempReadback,
    Move,
    Replace,
    FallbackCopy,
    MainReadback,
    Read,
    Deserialize,
    Compatibility,
    RepairCopy,
    ProtectSource,
    ResetCleanup,
    Completed,
}
