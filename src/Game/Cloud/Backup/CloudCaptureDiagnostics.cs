/*
 * Remembers how far a capture has come and turns an exception into one line for the log. Steps run
 * through Read, or are marked by MarkEvent before their work begins, so the state still names the
 * failing step once an exception has escaped. Report logs what Format builds from that state and
 * from the short reason that Describe picks.
 */
using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Follows one capture, so that a failure can name the step and a short reason in the log.</summary>
public sealed partial class CloudCaptureDiagnostics
{
    public CloudCaptureStage Stage { get; set; }

    public CloudEventOwner EventOwner { get; private set; }

    public CloudEventCaptureStep EventStep { get; private set; }

    /// <summary>Runs a step of the capture.</summary>
    public T Read<T>(CloudCaptureStage stage, Func<T> operation)
    {
        // Set before the call and not reset after it, so a throw leaves Stage at the step that
        // failed.
        Stage = stage;
        return operation();
    }

    /// <summary>Notes which event's section is being captured.</summary>
    /// <param name="ownerId">One of <see cref="PortableSaveOwners"/>.</param>
    public void MarkEvent(string ownerId, CloudEventCaptureStep step)
    {
        Stage = CloudCaptureStage.Events;
        // Hyphens are dropped and case is ignored, so an id spelt daily-rewards gives
        // DailyRewards. An id without a matching member becomes Unknown.
        EventOwner = Enum.TryParse<CloudEventOwner>(ownerId.Replace("-", "", StringComparison.Ordinal), ignoreCase: true, out var owner) ? owner : default;
        EventStep = step;
    }

    public void Report(Exception? error) => CustomLogger.Log(Format(error), CustomLogger.Color.Yellow);

    public string Format(Exception? error)
    {
        var (kind, reason) = Describe(error);
        var line = $"Cloud backup deferred: stage={Stage} reason={reason} error={kind}";
        return Stage == CloudCaptureStage.Events ? $"{line} eventOwner={EventOwner} eventStep={EventStep}" : line;
    }

    /// <summary>
    /// The kind is the matched base type, not the exact one: a FileNotFoundException is logged as
    /// IOException. Null takes the last arm. The message itself never gets into the log.
    /// </summary>
    static (string Kind, string Reason) Describe(Exception? error) => error switch
    {
        InvalidDataException => (nameof(InvalidDataException), ReasonOf(error.Message)),
        JsonException => (nameof(JsonException), "MalformedJson"),
        IOException => (nameof(IOException), error.Message == "Drill is not ready for a durable capture." ? "DrillNotReady" : "LocalIo"),
        UnauthorizedAccessException => (nameof(UnauthorizedAccessException), "LocalAccess"),
        InvalidOperationException => (nameof(InvalidOperationException), "NotReady"),
        NotSupportedException => (nameof(NotSupportedException), "Unsupported"),
        _ => (nameof(Exception), "Error"),
    };

    /// <summary>
    /// A known beginning wins over an exact message. Without one, Reason is null and the whole
    /// message is looked up.
    /// </summary>
    static string ReasonOf(string message) =>
        Array.Find(reasonsByBeginning, known => message.StartsWith(known.Beginning, StringComparison.Ordinal)).Reason
        ?? reasonsByMessage.GetValueOrDefault(message, "InvalidData");
}

public enum CloudEventOwner
{
    /// <summary>
    /// Must stay the zero value, because MarkEvent falls back to default.
    /// </summary>
    Unknown,
    DailyRewards,
    Calendar,
    Missions,
    Races,
    WinStreak,
    HatRush,
    MergeCombo,
    LavaQuest,
    AncientAdventure,
    RewardPopup,
    Offers,
    UsageLimits,
    Leaderboard,
}

public enum CloudEventCaptureStep { Unknown, Preflight, OwnerSource, Copy, Canonicalize, RootDates, Validate, Serialize }
