/*
 * Reports the course of a mission and measures the time spent in it. Each public method hands
 * SendMission a function that adds its own parameters; SendMission builds the shared ones, runs
 * that function and updates the tracker and the scheduler. A start records its time in the
 * tracker, later events of the same mission read it, and an ending event removes it. All of this
 * happens when the scheduler builds the event, so events reported before the SDK is ready are
 * timed from its start.
 */
using AdditionalData = System.Collections.Generic.IReadOnlyDictionary<string, object>;

namespace VrelStudios;

/// <summary>Gives the attempt number of a mission event that has none.</summary>
public delegate int? MissionAttemptProvider(bool incrementCounter, string? missionType, string? missionName, int missionID);

partial class VrelAnalytics
{
    public static event MissionAttemptProvider? MissionAttemptRequested
    {
        add => Tracker.AttemptProvider += value;
        remove => Tracker.AttemptProvider -= value;
    }

    static MissionTracker Tracker => Runtime.Current.Part<MissionTracker>();

    public static void MissionStarted(MissionEventArgs args, AdditionalData? additionalData = null) =>
        SendMission("mission_started", MissionEventType.Start, args, additionalData, parameters =>
        {
            parameters["isGameplay"] = args.IsGamePlay;
            args.IncrementCounter = true;
            // Starting the same mission again overwrites the earlier time, so the measurement
            // begins anew.
            Tracker.StartTimes[KeyOf(args)] = Time.Unscaled;
            // A copy, so parameters added to the event afterwards can't get into it. It is set
            // before the common parameters are added, so the start event already carries its own
            // mission, and it stays after the mission ends, until the next start.
            Scheduler.GlobalMission = new Dictionary<string, object?>(parameters);
        });

    public static void MissionCompleted(MissionCompletedEventArgs args, AdditionalData? additionalData = null) =>
        SendMission("mission_complete", MissionEventType.Completed, args, additionalData, parameters =>
        {
            parameters["isGameplay"] = args.IsGamePlay;
            parameters["reward"] = args.Reward;
            parameters["timeInLevel"] = TimeInLevel(args);
        });

    public static void MissionFailed(MissionFailedEventArgs args, AdditionalData? additionalData = null) =>
        SendMission("mission_fail", MissionEventType.Failed, args, additionalData, parameters =>
        {
            parameters["isGameplay"] = args.IsGamePlay;
            parameters["timeInLevel"] = TimeInLevel(args);
            parameters["failReason"] = args.FailReason;
        });

    public static void MissionStep(MissionStepEventArgs args, AdditionalData? additionalData = null) =>
        SendMission("mission_step", MissionEventType.Step, args, additionalData, parameters =>
        {
            parameters["stepName"] = args.StepName;
            parameters["reward"] = args.Reward;
            parameters["isGameplay"] = args.IsGamePlay;
            parameters["timeInLevel"] = TimeInLevel(args);
        });

    public static void MissionAbandoned(MissionEventArgs args, AdditionalData? additionalData = null) =>
        SendMission("mission_abandoned", MissionEventType.Abandoned, args, additionalData, parameters =>
        {
            parameters["userScore"] = args.UserScore;
            parameters["isGameplay"] = args.IsGamePlay;
            parameters["timeInLevel"] = TimeInLevel(args);
        });

    /// <summary>
    /// The arguments are read inside the function given to Fire, so the caller's object should not
    /// be changed while the event may still be queued.
    /// </summary>
    static void SendMission(
        string payloadName, MissionEventType type, MissionEventArgs args, AdditionalData? additionalData, Action<OrderedDictionary<string, object?>> fill) =>
        Scheduler.Fire(() =>
        {
            // An attempt number in the arguments wins. Otherwise the provider is asked, with the
            // IncrementCounter value from before fill runs; with several handlers the answer of
            // the last one counts, and with none the number is null.
            var parameters = new OrderedDictionary<string, object?>
            {
                ["missionType"] = args.MissionType,
                ["missionName"] = args.MissionName,
                ["missionID"] = args.MissionID,
                ["missionAttempt"] = args.MissionAttempt
                    ?? Tracker.AttemptProvider?.Invoke(args.IncrementCounter, args.MissionType, args.MissionName, args.MissionID),
            };
            // Has to come before the start time is removed, because the ending events compute
            // timeInLevel in here.
            fill(parameters);
            // A start has just stored its time and a step leaves the mission running, so only the
            // other types remove it.
            if (type is not (MissionEventType.Start or MissionEventType.Step))
                Tracker.StartTimes.Remove(KeyOf(args));
            // Stored before the scheduler adds the common parameters, so this event already
            // carries the new score. A start's score is not taken over, and a null keeps the last
            // one.
            if (type != MissionEventType.Start && args.UserScore is { } score)
                Scheduler.UserScore = score;
            // The Name, such as Completed, is used for filtering and counting, while the payload
            // name, such as mission_complete, is what the receivers get.
            return new(EventType.Mission, payloadName, parameters, additionalData) { Name = type.ToString() };
        });

    /// <summary>
    /// Whole units, cut off rather than rounded: a start at 12.4 and an end at 75.1 give 62.
    /// Without a recorded start the result is 0.
    /// </summary>
    static int TimeInLevel(MissionEventArgs args) => Tracker.StartTimes.TryGetValue(KeyOf(args), out var start) ? (int)(Time.Unscaled - start) : 0;

    /// <summary>
    /// The attempt isn't part of the key, so two attempts at one mission share a start time.
    /// </summary>
    static (string?, string?, int) KeyOf(MissionEventArgs args) => (args.MissionType, args.MissionName, args.MissionID);

    sealed class MissionTracker
    {
        public readonly Dictionary<(string? Type, string? Name, int Id), double> StartTimes = [];
        public MissionAttemptProvider? AttemptProvider;
    }
}
