/*
 * Turns a race event into the analytics data shared by all themes, sends it through the event
 * manager and logs it. Callers pass raw numbers; lower bounds and optional fields are settled
 * here.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>The race as analytics names it; the big race is the classic one.</summary>
public enum RaceTelemetryTheme { Classic, Island, Space }

public enum RaceTelemetryType { Started, StageComplete, Completed, Claimed }

public enum RaceTelemetryResult { None, Win, Lose, TimeOut, Failed }

/// <summary>Sends the analytics event that all races share.</summary>
public static class RaceAnalyticsController
{
    const string EventName = "Race_ES";

    /// <param name="missionId">The number of the run.</param>
    /// <param name="stage">From 1 on.</param>
    public static void SendRaceEvent(
        RaceTelemetryTheme theme, RaceTelemetryType type, int missionId, int stage, int totalStages, int ranking = 0,
        RaceTelemetryResult result = RaceTelemetryResult.None)
    {
        // Numbers below 1 are sent as 1, so a play count of 0 becomes mission 1. RaceStatus is
        // true for Started, false for Completed, and otherwise tells whether a race of this theme
        // is running.
        var data = new EventData
        {
            ["Theme"] = theme.ToString(),
            ["MissionID"] = Math.Max(1, missionId),
            ["Type"] = type.ToString(),
            ["Stage"] = Math.Max(1, stage),
            ["TotalStages"] = Math.Max(1, totalStages),
            ["RaceStatus"] = type == RaceTelemetryType.Started || (type != RaceTelemetryType.Completed && IsRunning(theme)),
        };
        // A rank of 0 means none, and the field is then left out.
        if (type != RaceTelemetryType.Started && ranking > 0)
            data["Ranking"] = ranking;
        if (type == RaceTelemetryType.Completed && result != RaceTelemetryResult.None)
            data["Result"] = result.ToString();

        EventManager.Instance?.SendWithFixedEvents(EventName, data);
        // The log shows the numbers as passed, so it can say mission 0 where the event carries 1.
        CustomLogger.Log(
            $"[RaceAnalytics] Sent {EventName} -> Theme:{theme}, MissionID:{missionId}, Type:{type}, Stage:{stage}/{totalStages},"
            + $" Ranking:{(ranking > 0 ? $"{ranking}" : "N/A")}, Result:{(type == RaceTelemetryType.Completed ? $"{result}" : "N/A")}",
            CustomLogger.Color.Cyan);
    }

    /// <summary>
    /// Looks through the race managers in the scenes, since the caller passes only a theme.
    /// </summary>
    static bool IsRunning(RaceTelemetryTheme theme) =>
        Scenes.All<RaceManagerBase>().Any(race => race.Theme == theme && race.Engine is { CurrentState: RaceEngineState.Active });
}
