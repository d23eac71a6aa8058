/*
 * Turns load and save outcomes into flat dictionaries and hands them to the sink the caller
 * passes; Send has the shape of such a sink. Ordinary saves go through RecordSave, which counts
 * them, lets ReportFailure pass new failures to Observe, and calls Flush at the tenth attempt.
 * Observe can also be called directly and leaves the counters alone. The counters live in memory
 * only, so a smaller batch is lost unless Flush is called before the end. Nothing is locked, so
 * RecordSave and Flush calls on one instance mustn't overlap.
 */
using System.Diagnostics;
using System.Globalization;
using Quenmarsh.SaveLoadManager;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Reports load and save outcomes. Ordinary saves are summarised; a repeated failure is reported once per 30 seconds. Reporting errors
/// never affect a save.
/// </summary>
public sealed class SaveHealthTelemetry
{
    const int SaveSummaryBatchSize = 10;

    static readonly TimeSpan failureReportInterval = TimeSpan.FromSeconds(30);

    /// <summary>
    /// Covers the time since the last summary. Suppressed failures are counted as failed too: seven
    /// successes followed by three equal failures in quick succession give 10 attempts, 7
    /// succeeded, 3 failed and 2 suppressed.
    /// </summary>
    int saveAttempts;
    int saveSucceeded;
    int saveFailed;
    int saveSuppressed;
    double saveDurationMs;
    (string Stage, string Error)? lastFailure;
    /// <summary>
    /// A Stopwatch timestamp, so changes to the device clock don't matter. It means something only
    /// while lastFailure is set.
    /// </summary>
    long lastFailureReport;

    public static long Start() => Stopwatch.GetTimestamp();

    public void Observe(
        string operation,
        string outcome,
        long started,
        Action<IReadOnlyDictionary<string, object>>? sink,
        SaveFileReport? report = null,
        string? stage = null,
        Exception? error = null,
        GameData? loadedRoot = null)
    {
        var file = report ?? new SaveFileReport { Operation = "None" };
        var observation = new Dictionary<string, object>
        {
            ["Schema"] = 1,
            ["Operation"] = operation,
            ["Outcome"] = outcome,
            ["Stage"] = stage ?? file.Stage,
            ["Error"] = SaveFileReport.ClassifyError(error),
            ["DurationMs"] = Rounded(ElapsedMs(started)),
            ["FileOperation"] = file.Operation ?? "None",
            ["FileStage"] = file.Stage,
            ["FileDurationMs"] = Rounded(file.DurationMs),
            ["Source"] = file.Source,
            ["Attempts"] = file.Attempts,
            ["CandidateFailures"] = file.CandidateFailures,
            ["RejectedStage"] = file.RejectedStage,
            ["RejectedError"] = file.RejectedError,
            ["RetryError"] = file.RetryError,
            ["ReplaceFallback"] = file.ReplaceFallback,
            ["Repaired"] = file.Repaired,
            ["BackupAgeSeconds"] = (long)file.BackupAgeSeconds,
        };
        // Failed saves reported by ReportFailure pass no root, so their observations lack the
        // migration keys.
        if (loadedRoot is not null)
            AddMigrations(observation, loadedRoot);

        Deliver(observation, sink);
    }

    /// <summary>Counts an ordinary save. True if it failed and the failure was reported.</summary>
    /// <param name="fileWritten">The save is on the disk, only the preferences aren't.</param>
    public bool RecordSave(long started, Action<IReadOnlyDictionary<string, object>>? sink, SaveFileReport? report, bool fileWritten = true, Exception? error = null)
    {
        saveAttempts++;
        saveDurationMs += ElapsedMs(started);
        var isReported = false;
        if (error is null)
        {
            // A success ends the series, so the same failure right after it is reported again,
            // even within the 30 seconds.
            lastFailure = null;
            saveSucceeded++;
        }
        else
        {
            saveFailed++;
            // Runs before the flush below, so that a failure suppressed on the tenth attempt is
            // still in that summary.
            isReported = ReportFailure(started, sink, report, fileWritten, error);
        }

        if (saveAttempts == SaveSummaryBatchSize)
            Flush(sink);

        return isReported;
    }

    /// <summary>Sends the summary of the saves since the last one.</summary>
    public void Flush(Action<IReadOnlyDictionary<string, object>>? sink)
    {
        if (saveAttempts == 0)
            return;

        var summary = new Dictionary<string, object>
        {
            ["Schema"] = 1,
            ["Operation"] = "SaveSummary",
            ["Outcome"] = "Observed",
            ["Attempts"] = saveAttempts,
            ["Succeeded"] = saveSucceeded,
            ["Failed"] = saveFailed,
            ["Suppressed"] = saveSuppressed,
            ["DurationMs"] = Rounded(saveDurationMs),
        };
        (saveAttempts, saveSucceeded, saveFailed, saveSuppressed, saveDurationMs) = (0, 0, 0, 0, 0);
        // The counters are already reset, so a summary the sink fails to take is lost and not
        // added to the next.
        Deliver(summary, sink);
    }

    public static void Send(IReadOnlyDictionary<string, object> observation)
    {
        // The invariant culture keeps numbers in the same format whatever the device's language.
        var entries = observation.Select(entry => string.Create(CultureInfo.InvariantCulture, $"{entry.Key}={entry.Value}"));
        CustomLogger.Log("SaveHealth " + string.Join(", ", entries), CustomLogger.Color.Cyan, CustomLogger.LogTyle.DDA_Tech);
        EventManager.Instance?.TrySendBestEffortTelemetryCustomEvent("SaveHealth_ES", observation);
    }

    bool ReportFailure(long started, Action<IReadOnlyDictionary<string, object>>? sink, SaveFileReport? report, bool fileWritten, Exception error)
    {
        // Once the file is written, the report's own stage describes the file work and not what
        // failed, so the preferences are named instead.
        var stage = fileWritten ? "Preferences" : report?.Stage ?? "None";
        var failure = (stage, SaveFileReport.ClassifyError(error));
        // Only a repeat of the last reported stage and error is held back, and holding back
        // doesn't extend the wait. With failure A at 0, 10 and 31 seconds, the second is
        // suppressed and the third reported. A different failure B in between is reported at once
        // and makes the next A count as new.
        if (failure == lastFailure && Stopwatch.GetElapsedTime(lastFailureReport) < failureReportInterval)
        {
            saveSuppressed++;
            return false;
        }

        lastFailure = failure;
        lastFailureReport = Start();
        Observe("Save", fileWritten ? "FileWrittenPrefsFailed" : "FileFailed", started, sink, report, stage, error);
        // Means that the failure wasn't suppressed, not that it arrived: a null or throwing sink
        // gives true as well.
        return true;
    }

    static void AddMigrations(Dictionary<string, object> observation, GameData root)
    {
        observation["HomePageMigrated"] = root.MigratedToHomePageV1;
        observation["ScaledHomePageMigrated"] = root.MigratedToHomePageScaledV1;
        observation["ControlMigrated"] = root.GetIsMigrateCompletedFromOldToNewControl();
        observation["AppliedDDAVersion"] = root.DDAData?.LastAppliedDDAVersion ?? -1;
        // -1 stands for a missing player or a bucket that wasn't applied, which keeps both apart
        // from an applied bucket 0.
        observation["AppliedCheckpointBucket"] = root.Player is { HasAppliedCheckPointBucket: true } player ? player.AppliedCheckPointBucket : -1;
    }

    /// <summary>
    /// Catches what the sink throws, as RecordSave would otherwise pass a reporting error on to the
    /// code that saves. Errors in work the sink leaves running in the background aren't seen here.
    /// </summary>
    static void Deliver(Dictionary<string, object> observation, Action<IReadOnlyDictionary<string, object>>? sink)
    {
        try
        {
            sink?.Invoke(observation);
        }
        catch (Exception error)
        {
            Log.Error("A report on the save could not be sent", error);
        }
    }

    /// <summary>
    /// A start of 0 means that no time was taken and gives 0; measuring from it would give a huge,
    /// meaningless duration.
    /// </summary>
    static double ElapsedMs(long started) => started == 0 ? 0 : Stopwatch.GetElapsedTime(started).TotalMilliseconds;

    /// <summary>
    /// Halves go to the even neighbour, so 2.5 becomes 2 and 3.5 becomes 4.
    /// </summary>
    static long Rounded(double milliseconds) => (long)Math.Round(milliseconds);
}
