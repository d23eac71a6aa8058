using VrelStudios;
using static Quenmarsh.Vellacor.Endless.AnalyticsGuard;
using static Quenmarsh.Vellacor.Endless.EventQueue;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Level progression and booster use. Only the publisher SDK receives the attempt number as a field of its own.</summary>
partial class EventManager
{
    public enum ProgressionTypes : byte { UNDIFINED, START, COMPLETE, FAIL }

    public static string GetBoosterAnalyticsName(BoosterTypes boosterType) =>
        BoosterInfo.Find(boosterType)?.Item.ToString() ?? boosterType.ToString();

    public void SendStartProgressionEvent_Telemetry(int levelNumber, string missionType, int attemptNumber, EventData additionalData) =>
        QueueTelemetryProgression(
            "Start", levelNumber, additionalData, data => telemetryCustomEvent.SendStartProgressionEvent(levelNumber, data, missionType));

    public void SendCompleteProgressionEvent_Telemetry(int levelNumber, string missionType, int attemptNumber, EventData additionalData) =>
        QueueTelemetryProgression(
            "Complete", levelNumber, additionalData, data => telemetryCustomEvent.SendCompleteProgressionEvent(levelNumber, data, missionType));

    public void SendFailProgressionEvent_Telemetry(int levelNumber, string missionType, int attemptCount, EventData additionalData) =>
        QueueTelemetryProgression(
            "Fail", levelNumber, additionalData, data => telemetryCustomEvent.SendFailProgressionEvent(levelNumber, data, missionType));

    public void SendAbandonedEvent_Telemetry(int level, RestartEventParameters eParams, string missionType, int attemptCount, EventData additionalData) =>
        QueueTelemetryProgression("Abandoned", level, additionalData, data =>
        {
            data["Location"] = eParams.RestartLocation.ToString();
            telemetryCustomEvent.SendAbandonedProgressionEvent(data);
        });

    public void SendStartProgressionEvent_Vrel(
        int levelNumber, string missionType, string missionName, int attemptNumber, EventData additionalData) => Run(() =>
    {
        var data = WithMissionContext(additionalData, MissionVudoProgress.CaptureForLevelStart());
        var mission = CreateMission<MissionEventArgs>(levelNumber, missionType, missionName, attemptNumber);
        mission.UserScore = 0;
        QueueVrelProgression("Start", levelNumber, data, () => vrelCustomEvent.SendStartProgressionEvent(data, mission));
    });

    public void SendCompleteProgressionEvent_Vrel(
        int levelNumber, string missionType, string missionName, int attemptNumber, EventData additionalData) => Run(() =>
    {
        var data = WithMissionContext(additionalData, MissionVudoProgress.CaptureForProgression(levelNumber));
        var mission = CreateMission<MissionCompletedEventArgs>(levelNumber, missionType, missionName, attemptNumber);
        QueueVrelProgression("Complete", levelNumber, data, () => vrelCustomEvent.SendCompleteProgressionEvent(data, mission));
    });

    public void SendFailProgressionEvent_Vrel(
        int levelNumber, string missionType, string missionName, int attemptCount, EventData additionalData) => Run(() =>
    {
        var data = WithMissionContext(additionalData, MissionVudoProgress.CaptureForProgression(0));
        var mission = CreateMission<MissionFailedEventArgs>(levelNumber, missionType, missionName, attemptCount);
        mission.FailReason = nameof(RestartLocation.NoMoreMoves);
        QueueVrelProgression("Fail", levelNumber, data, () => vrelCustomEvent.SendFailProgressionEvent(data, mission));
    });

    public void SendLevelStepEvent(
        int levelNumber, string missionType, string missionName, string stepName, int missionAttempt, EventData additionalData,
        MissionTargetSnapshot? missionTargetOverride = null) => Run(() =>
    {
        var objective = missionTargetOverride is { IsValid: true } given ? given.WithoutNMM() : MissionVudoProgress.CaptureForProgression(0);
        var data = WithMissionContext(additionalData, objective);
        var step = CreateMission<MissionStepEventArgs>(levelNumber, missionType, missionName, missionAttempt);
        (step.UserScore, step.StepName) = (0, stepName);
        QueueVrelProgression("Step", levelNumber, data, () => vrelCustomEvent.SendLevelStepEvent(data, step));
    });

    /// <summary>Sends immediately, not through the queue.</summary>
    public void SendAbandonedEvent_Vrel(
        int level, RestartEventParameters eParams, string missionType, string missionName, int attemptCount, EventData additionalData) => Run(() =>
    {
        var data = WithMissionContext(additionalData, MissionVudoProgress.CaptureForProgression(0));
        var mission = CreateMission<MissionEventArgs>(level, missionType, missionName, attemptCount);
        mission.UserScore = 0;
        vrelCustomEvent.SendAbandonedEvent(level, data, mission);
        Echo(DebugLogTypes.ProgressionVrelOnly, "VREL=Abandoned", $"Level: {level}", data);
        Core.GameManager.Instance?.SetAbandonedEventTrigger(false);
    });

    public void SendProgressionEventForTimerLevel(ProgressionTypes eventType, int levelNumber) =>
        Enqueue(EventToolTypes.telemetry, () => telemetryCustomEvent.SendProgressionEventForTimerLevel(eventType, levelNumber));

    public void SendProgressionEventForTimerTableLevel(ProgressionTypes eventType, int levelNumber) =>
        Enqueue(EventToolTypes.telemetry, () => telemetryCustomEvent.SendProgressionEventForTimerTableLevel(eventType, levelNumber));

    public void SendProgressionEventForChallengeLevels(ProgressionTypes eventType, string eventName, int levelNumber) =>
        Enqueue(EventToolTypes.telemetry, () => telemetryCustomEvent.SendProgressionEventForChallengeLevels(eventType, eventName, levelNumber));

    public void BoosterUsedEvents(
        string EventName, string missionType, string missionName, int attemptCount, BoosterTypes boosterType, EventData additionalData,
        MissionTargetSnapshot missionTarget, bool sendVrel = false) => Run(() =>
    {
        if (sendVrel)
        {
            var block = WithObjective(PublisherBlock(), missionTarget);
            var level = GetSetPlayerDataValues.GetCheckPointRealStage();
            var powerUp = new PowerUpUsedEventArgs
            {
                MissionAttempt = attemptCount,
                MissionID = $"{level}",
                PowerUpName = GetBoosterAnalyticsName(boosterType),
                MissionName = missionName + level,
                MissionType = missionType,
            };
            Enqueue(EventToolTypes.vrel, () =>
            {
                vrelCustomEvent.SendBoosterUsedEvent(powerUp, block);
                Echo(DebugLogTypes.BoosterEventsOnly, "VREL=BoosterUsed", EventName, block);
            });
        }

        Enqueue(EventToolTypes.telemetry, () =>
        {
            telemetryCustomEvent.SendCustomEvent(EventName, additionalData);
            Echo(DebugLogTypes.BoosterEventsOnly, "TELEMETRY=BoosterUsed", EventName, additionalData);
        });
    });

    static void QueueTelemetryProgression(string operation, int level, EventData data, Action<EventData> send) => Run(() =>
    {
        SaveSyncAnalytics.AppendSignedIn(data);
        Enqueue(EventToolTypes.telemetry, () =>
        {
            send(data);
            Echo(DebugLogTypes.ProgressionTelemetryOnly, $"TELEMETRY={operation}", $"Level: {level}", data);
        });
    });

    static void QueueVrelProgression(string operation, int level, EventData data, Action send) => Enqueue(EventToolTypes.vrel, () =>
    {
        send();
        Echo(DebugLogTypes.ProgressionVrelOnly, $"VREL={operation}", $"Level: {level}", data);
    });

    static EventData WithMissionContext(EventData data, MissionTargetSnapshot objective) =>
        WithObjective(WithSignedIn(EventFunctions.Instance?.AddDDAEvents(data) ?? data), objective);

    static T CreateMission<T>(int level, string missionType, string namePrefix, int attempt) where T : MissionEventArgs, new() =>
        new() { MissionType = missionType, MissionName = namePrefix + level, MissionID = level, MissionAttempt = attempt };
}
