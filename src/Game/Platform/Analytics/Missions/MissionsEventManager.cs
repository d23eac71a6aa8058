/*
 * Passes mission events to the publisher SDK for features that supply the name, id, attempt and
 * type themselves. Each public method creates the argument object that fits its event, fills in
 * the reward or fail reason if there is one, and hands it to the private Send together with the
 * matching SDK call. Send fills the common fields and adds the sign-in data under the analytics
 * guard.
 */
using VrelStudios;
using PublisherReward = VrelStudios.Reward;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reports the missions of features that count their own ids and attempts to the publisher SDK, without queueing.</summary>
public sealed class MissionsEventManager : Component
{
    /// <summary>
    /// SaveLoadLiveOps holds no state of its own, so this instance and the one in EventListener
    /// work on the same stored counters.
    /// </summary>
    public readonly SaveLoadLiveOps SaveLoadLiveOps = new();

    /// <summary>The member names are part of preference keys.</summary>
    public enum LiveOpsMissionTypes { race, calendar, piggy_bank, video_meter, spin, win_streak, hat_rush, big_race, new_race }

    public static MissionsEventManager? Instance => The<MissionsEventManager>();

    public void SendMissionStarted(string missionName, int missionId, int missionAttempt, EventData? additionalData, string missionType) =>
        Send(new MissionEventArgs(), missionName, missionId, missionAttempt, additionalData, missionType, VrelAnalytics.MissionStarted);

    /// <summary>
    /// Rewards arrive here ready-made and are passed on unchecked, null included.
    /// </summary>
    public void SendMissionStep(
        string missionName, int missionId, int missionAttempt, PublisherReward? reward, EventData? additionalData, string missionType) =>
        Send(new MissionStepEventArgs { Reward = reward }, missionName, missionId, missionAttempt, additionalData, missionType, VrelAnalytics.MissionStep);

    public void SendMissionCompleted(
        string missionName, int missionId, int missionAttempt, PublisherReward? reward, EventData? additionalData, string missionType)
    {
        var mission = new MissionCompletedEventArgs { Reward = reward };
        Send(mission, missionName, missionId, missionAttempt, additionalData, missionType, VrelAnalytics.MissionCompleted);
    }

    /// <param name="failReason">A <see cref="ChallengeLevelFailReason"/>; 0 means that no moves were left.</param>
    public void SendMissionFailed(string missionName, int missionId, int missionAttempt, EventData? additionalData, string missionType, int failReason)
    {
        // 0 is tested before the cast, so it never takes a name from ChallengeLevelFailReason. A
        // number without a member in that enum is sent as its digits.
        var reason = failReason == 0 ? nameof(RestartLocation.NoMoreMoves) : ((ChallengeLevelFailReason)failReason).ToString();
        var mission = new MissionFailedEventArgs { FailReason = reason };
        Send(mission, missionName, missionId, missionAttempt, additionalData, missionType, VrelAnalytics.MissionFailed);
    }

    /// <summary>
    /// An abandoned mission uses the plain arguments, with neither reward nor reason.
    /// </summary>
    public void SendMissionAbandoned(string missionName, int missionId, int missionAttempt, EventData? additionalData, string missionType) =>
        Send(new MissionEventArgs(), missionName, missionId, missionAttempt, additionalData, missionType, VrelAnalytics.MissionAbandoned);

    /// <summary>
    /// The type parameter ties the arguments to the SDK call, so step arguments, for example, can't
    /// be handed to the completion call.
    /// </summary>
    static void Send<T>(T mission, string name, int id, int attempt, EventData? additionalData, string type, Action<T, EventData> send)
        where T : MissionEventArgs => AnalyticsGuard.Run(() =>
    {
        // Data from the caller is used as it is, not copied, and the sign-in data is appended to
        // it. Pass a set made for this one call; null is replaced by a new one.
        var data = additionalData ?? [];
        SaveSyncAnalytics.AppendSignedIn(data);
        (mission.MissionType, mission.MissionName, mission.MissionID, mission.MissionAttempt) = (type, name, id, attempt);
        send(mission, data);
    });
}
