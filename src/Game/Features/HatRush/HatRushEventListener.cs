/*
 * Turns the hat rush's events into log lines and analytics while the component is active.
 * WhenActive first subscribes one plain log line per entry of a table, then the handlers for
 * start, order change and completion; rewards and losses are reported through public static
 * methods instead. Two kinds of report go out: mission reports built by Report, and the custom
 * event built by Send, and both take the attempt number from the same counters. The class keeps no
 * changing state itself: values are read from the controllers and counters at the moment of
 * sending, so the order of calls matters.
 */
using static Quenmarsh.Vellacor.Endless.HatRush.EventTypesHatRush;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>Reports the hat rush to analytics and logs its events.</summary>
public sealed class HatRushEventListener : Component
{
    const string EventName = "HatRush_ES";
    const string DayOfWeekKey = "HatRushDayOfWeekIndex";
    const LiveOpMissionEvents.LiveOpTypes LiveOp = LiveOpMissionEvents.LiveOpTypes.HATRUSH;
    const MissionsEventManager.LiveOpsMissionTypes Mission = MissionsEventManager.LiveOpsMissionTypes.hat_rush;

    /// <summary>
    /// These lines carry no parameters: the count raised with HatRushOffered, for example, isn't
    /// printed. HatRushSessionStarted, HatRushOrderChanged and HatRushSessionCompleted also have a
    /// handler of their own, so an entry here doesn't replace one.
    /// </summary>
    static readonly (EventTypesHatRush Type, string Line)[] logLines =
    [
        (HatRushOffered, "Hat Rush Offered"),
        (HatRushStartPanelOpened, "Hat Rush Start Panel Opened"),
        (HatRushStartPanelQuit, "Hat Rush Quit"),
        (HatRushStartPanelContinue, "Hat Rush Continue"),
        (HatRushInfoPanelOpened, "Hat Rush Info Panel Opened"),
        (HatRushInfoPanelClosed, "Hat Rush Info Panel Closed"),
        (HatRushInfoPanelContinue, "Hat Rush Info Panel Continue"),
        (HatRushMultiplierValueChanged, "Hat Rush Multiplier Value Changed"),
        (HatRushOrderChanged, "Hat Rush Order Changed"),
        (HatRushSessionStarted, "Hat Rush Session Started"),
        (HatRushSessionFinished, "Hat Rush Session Finished"),
        (HatRushSessionCompleted, "Hat Rush Session Completed"),
        (HatRushPlayPanelOpened, "Hat Rush Play Panel Opened"),
        (HatRushPlayPanelClosed, "Hat Rush Play Panel Closed"),
        (HatRushCompletePanelContinue, "Hat Rush Play Panel Continue"),
        (HatRushRewardGained, "Hat Rush Reward Gained"),
        (HatRushRewardNotGained, "Hat Rush Reward Not Gained"),
    ];

    /// <summary>
    /// Requires a HatRushController in the scene, as the mark only quiets the compiler.
    /// AddFixedFields reads Instance itself because it also has to work without one.
    /// </summary>
    static HatRushController Race => HatRushController.Instance!;

    static SaveLoadLiveOps Counters => new();

    static int Attempt => Counters.GetAttemptId(Mission);

    /// <summary>
    /// Built anew on each read, with the multiplier, score and rank of that moment. Report before
    /// those values are reset, or the mission gets the later ones.
    /// </summary>
    static EventMission Report => new(LiveOp, Race.GetMultiplierValue(), Race.GetScoreValue(), Race.GetPlayerRankValue()) { Attempt = Attempt };

    /// <param name="isWinner">False for a consolation prize, which completes no mission.</param>
    public static void ReportReward(int rank, List<ItemReward> rewards, bool isWinner)
    {
        // Packs are left out of the completed mission but stay in the earned rewards. For a winner
        // at rank 2 with a pack and one other reward, the mission lists one reward, and
        // "hat_rush2" lists both.
        if (isWinner)
            Report.SendCompleted(rewards.Where(static reward => !reward.IsPack));

        EventMission.SendEarned($"hat_rush{rank}", rewards);
    }

    public static void ReportLost() => Report.SendFailed("lost");

    /// <summary>What every other event carries.</summary>
    public static void AddFixedFields(EventData data)
    {
        // Null without a controller or an active session, so the three fields are sent as 0 rather
        // than left out.
        var running = HatRushController.Instance is { } hatRush && hatRush.IsHatRushSessionActive() ? hatRush : null;
        data.TryAdd("HatMultiplier", running?.GetMultiplierValue() ?? 0);
        data.TryAdd("TotalHat", running?.GetScoreValue() ?? 0);
        data.TryAdd("HatRank", running?.GetPlayerRankValue() ?? 0);
    }

    protected override void WhenActive()
    {
        foreach (var (type, line) in logLines)
            this.Listen(type, () => Log.Info(line));

        this.Listen(HatRushSessionStarted, OnHatRushSessionStarted);
        this.Listen(HatRushOrderChanged, static () => Report.SendStep());
        this.Listen<HatRushCompletedEParams>(HatRushSessionCompleted, OnHatRushSessionCompleted);
    }

    /// <summary>
    /// By CloudEventClock, Monday and Tuesday store index 0, and Wednesday to Sunday store 1.
    /// </summary>
    static void OnHatRushSessionStarted()
    {
        // First, because the mission's name follows from it.
        Preferences.SetInt(DayOfWeekKey, CloudEventClock.Now.DayOfWeek is DayOfWeek.Monday or DayOfWeek.Tuesday ? 0 : 1);
        Send("Started", hasRaceValues: Race.IsHatRushSessionActive());
        Report.SendStarted();
    }

    static void OnHatRushSessionCompleted(HatRushCompletedEParams completed)
    {
        // Sent before the counters move, so that the event carries the mission and attempt of the
        // race that has just ended.
        Send("Completed", hasRaceValues: HatRushController.Setup.Active, completed.CompletedWhileOffline ? "Offline" : "Online");
        Counters.IncreaseMissionId(Mission);
        Counters.ResetAttempt(Mission);
    }

    static void Send(string type, bool hasRaceValues, string? subType = null)
    {
        var data = new EventData { ["StepId"] = Counters.GetStepId(Mission), ["MissionId"] = Counters.GetMissionId(Mission), ["AttemptNum"] = Attempt };
        // RaceValues runs even if hasRaceValues is false, so both controllers must exist. The flag
        // only swaps the values for 0 and keeps the set of fields the same; even HatRushDifType,
        // otherwise text such as "Medium", becomes the number 0.
        foreach (var (name, value) in RaceValues(HatRushStreakController.Instance!))
            data[name] = hasRaceValues ? value : 0;

        if (subType is not null)
            data["SubType"] = subType;

        data["Type"] = type;
        EventFunctions.Instance?.AddFixedEvents(data);
        EventManager.Instance?.SendCustomEvent(EventName, data, sendVrel: true);
    }

    static EventData RaceValues(HatRushStreakController streaks) => new()
    {
        ["HatRushLevel"] = Race.GetMultiplierValue(),
        ["HatRushDifType"] = HatRushTables.Current.Leagues.SavedLeague.ToString(),
        ["TotalHats"] = Race.GetScoreValue(),
        ["PlayerRank"] = Race.GetPlayerRankValue(),
        ["WinstreakID"] = streaks.WinstreakId,
        ["WinstreakLevel"] = streaks.WinstreakLevel,
        ["FailstreakID"] = streaks.FailstreakId,
        ["FailstreakLevel"] = streaks.FailstreakLevel,
    };
}
