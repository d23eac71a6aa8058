/*
 * Both public methods pass their flow name and issue details to Send, which adds the configuration
 * and start-up diagnostics and raises one custom event. Bucket issues are read from the static
 * result of CheckPointBucketMigration, whereas the caller supplies the details of a DDA0 issue.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>Reports start-up migration problems to analytics.</summary>
public static class DDAStartupMigrationAnalytics
{
    /// <summary>
    /// Call it after PrepareBeforeGameplay, whose outcome it reads; a later run starts by clearing
    /// the last issue.
    /// </summary>
    public static void SendCheckPointBucketIssue() => Send(
        "CheckPointBucket",
        CheckPointBucketMigration.LastPrepareSubType,
        CheckPointBucketMigration.LastPrepareOutcome,
        CheckPointBucketMigration.LastPrepareExceptionType);

    public static void SendDDA0Issue(string subType, string outcome, string exceptionType) => Send("DDA0Cleanup", subType, outcome, exceptionType);

    static void Send(string flow, string? subType, string? outcome, string exceptionType)
    {
        // No subtype means there is no issue to report, so callers needn't check first.
        if (string.IsNullOrEmpty(subType))
            return;

        var config = GlobalVariables.RemoteConfigRecord;
        // Missing diagnostics are replaced by a fresh object, so the issue is still reported, with
        // that object's initial values.
        var diagnostics = GlobalVariables.DDAStartupMigrationDiagnostics ?? new();
        // Without an EventManager the event is dropped, not queued, and the dictionary isn't
        // built.
        EventManager.Instance?.SendCustomEvent("Error_ES", new Dictionary<string, object>
        {
            ["AttributionId"] = GlobalVariables.AttributionId ?? "",
            ["Type"] = "DDAStartupMigration",
            ["SubType"] = subType,
            ["Outcome"] = outcome ?? "",
            ["Flow"] = flow,
            ["RawCheckPointBucket"] = diagnostics.RawCheckPointBucket,
            ["FinalCheckPointBucket"] = config?.CheckPointBucket ?? -1,
            ["CheckPointBucketValueSource"] = diagnostics.CheckPointBucketValueSource,
            ["RawDDAVersion"] = diagnostics.RawDDAVersion,
            ["FinalDDAVersion"] = config?.DDAVersion ?? -1,
            ["DDAVersionValueSource"] = diagnostics.DDAVersionValueSource,
            ["FetchStatus"] = diagnostics.FetchStatus,
            ["AlwaysGiveDefaults"] = diagnostics.UseLocalDefaultsOnFetchFailure,
            ["ActivationStatus"] = diagnostics.ActivationStatus,
            ["ExceptionType"] = exceptionType,
        });
    }
}
