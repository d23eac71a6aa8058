/*
 * Collects the fields of a mission event in one dictionary, sends it and logs it. Callers describe
 * the event with a MissionReport, whose unset values stay null and are turned into the "null"
 * token by SendMissionEvent. AddFixedFields works separately: it adds the mission totals to event
 * data that the caller owns.
 */
using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>Sends the analytics event of the missions. A value that isn't given is sent as "null".</summary>
public static class MissionsEventController
{
    const string EventName = "MissionCenter_ES";
    const string NullToken = "null";

    public enum EventStatus { Start, End, MissionComplete, StageComplete, Claim, ChestCheckpoint }

    public static void SendMissionEvent(EventStatus status, MissionVariant variant, MissionReport report = default)
    {
        // Without the event functions, the event is dropped and not logged either.
        if (EventFunctions.Instance is not { } blocks)
            return;

        var data = blocks.AddFixedEvents([]);
        data["Type"] = status.ToString();
        data["MissionType"] = variant.ToString();
        // Read when the event is sent, so an event sent before PrepareMissionCenter raises the
        // count carries the earlier number.
        data["MissionCenterID"] = Preferences.GetInt(MissionCenterSaveController.JoinedCountKey(variant));
        data["StageId"] = Value(report.StageId);
        data["ChestId"] = Value(report.ChestId);
        data["MissionId"] = Value(report.MissionId);
        data["MissionTarget"] = report.Target?.ToString() ?? NullToken;
        data["StageCompleteCount"] = Value(report.StageCompleteCount);
        data["MissionCompleteCount"] = Value(report.MissionCompleteCount);
        // Details are written by key and replace a field set above if the names match.
        // IsMissionCenterComplete is set afterwards, so details can't change it.
        if (report.Details is { Count: > 0 } details)
        {
            foreach (var (key, value) in details)
                data[key] = value;
        }
        else
        {
            data["MissionDetails"] = NullToken;
        }

        data["IsMissionCenterComplete"] = report.IsComplete switch { true => "true", false => "false", _ => NullToken };
        // The log line below is written even if there is no event manager to send through.
        EventManager.Instance?.SendCustomEvent(EventName, data, sendVrel: true);
        CustomLogger.Log($"EVENT: MISSIONS!\n{string.Join('\n', data.Select(static pair => $"{pair.Key}: {pair.Value}"))}", CustomLogger.Color.Cyan);
    }

    /// <summary>What every other event carries.</summary>
    public static void AddFixedFields(EventData data)
    {
        // TryAdd keeps a value that the caller has already set. Without a controller or handler,
        // the numbers are 0.
        data.TryAdd("MissionCenterDaysSinceStart", MissionCenterSaveController.Instance?.GetPassedDaysSinceStart() ?? 0);
        data.TryAdd("TotalStageCompleteCount", MissionHandler.Instance?.GetCompletedStagesCount() ?? 0);
        data.TryAdd("TotalMissionCompleteCount", MissionHandler.Instance?.MissionCompletedCount() ?? 0);
    }

    /// <summary>
    /// A given 0 is sent as the number 0; null alone becomes the token.
    /// </summary>
    static object Value(int? number) => number is { } value ? value : NullToken;
}

/// <summary>The optional values of a mission event. Ids count from 1.</summary>
public readonly record struct MissionReport
{
    public int? StageId { get; init; }

    public int? ChestId { get; init; }

    public int? MissionId { get; init; }

    public MissionType? Target { get; init; }

    public int? StageCompleteCount { get; init; }

    public int? MissionCompleteCount { get; init; }

    public IReadOnlyDictionary<string, object>? Details { get; init; }

    /// <summary>
    /// Has three states: null is sent as the token, not as "false".
    /// </summary>
    public bool? IsComplete { get; init; }
}
