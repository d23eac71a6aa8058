/*
 * Writes a WinStreak_ES row for each of the streak's four events and keeps the mission's id, step
 * and attempt up to date. STEP and COMPLETE share a handler, which tells them apart by
 * IsCompleteWinStreak. A completed ladder stores the start of its cycle as a lock; each event
 * checks that lock before it is reported, and the lock lapses once the cycle's start differs.
 * AddFixedFields gives the streak's state to other events.
 */
using System.Globalization;
using static Quenmarsh.Vellacor.Endless.MissionsEventManager;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>Turns the win streak's events into analytics rows. After a completed ladder it is silent for the rest of the cycle.</summary>
public sealed class WinstreakEventListener : Component
{
    public const string CompletedCycleKey = "WinStreak_CompletedCycle_AnalyticsLock";

    const LiveOpsMissionTypes Mission = LiveOpsMissionTypes.win_streak;

    static SaveLoadLiveOps Missions => new();
    static SaveLoadController Save => SaveLoadController.Instance!;

    /// <summary>
    /// Without a manager the full ladder's length is used, so clamping works then too.
    /// </summary>
    public static int GetMaxStepId() => WinStreakManager.Instance?.CurrentWinStrikeLevel.LevelCount ?? WinStreakManager.FullLadderSteps;

    /// <summary>
    /// On a ladder of 30 steps, 35 becomes 30 and -1 becomes 0.
    /// </summary>
    public static int ClampStepId(int stepId) => Math.Clamp(stepId, 0, GetMaxStepId());

    /// <summary>The start of the cycle. It has its offset from UTC also while the clock is bound to another device's.</summary>
    public static string GetCurrentCycleToken() =>
        CloudEventClock.WithOffset(WinStreakTimeController.Instance!.GetCurrentCycleStartDate()).ToString("O", CultureInfo.InvariantCulture);

    /// <summary>Deletes the lock of an earlier cycle.</summary>
    public static bool IsCurrentCycleCompletedForAnalytics()
    {
        // No lock means that nothing was completed, and spares the cycle lookup.
        if (!Preferences.Has(CompletedCycleKey))
            return false;

        // The offset changes with the clock's binding; the cycle's local start doesn't.
        if (DateTimeOffset.TryParse(Preferences.GetText(CompletedCycleKey), CultureInfo.InvariantCulture, out var completed)
            && completed.DateTime == WinStreakTimeController.Instance!.GetCurrentCycleStartDate())
            return true;

        // Reached when the lock names another cycle or can't be parsed. Deleting it lets the
        // current cycle report again.
        Preferences.Delete(CompletedCycleKey);
        return false;
    }

    public static void MarkCurrentCycleCompletedForAnalytics() => Preferences.SetText(CompletedCycleKey, GetCurrentCycleToken());

    /// <summary>
    /// Call it only after the last row of the old mission is sent, because Send reads the id and
    /// attempt from the save.
    /// </summary>
    public static void StartNextMission()
    {
        Missions.IncreaseMissionId(Mission);
        Missions.SetStepId(Mission, 0);
        Missions.ResetAttempt(Mission);
    }

    /// <summary>What every other event carries.</summary>
    public static void AddFixedFields(EventData data)
    {
        // TryAdd keeps a value that the event has already set itself. The three streak fields at
        // the end are assigned instead, and replace such a value.
        data.TryAdd("EventDateTime", Dates.Write(Time.UtcNow, "dd.MM.yyyy HH:mm"));
        if (MissionsEventManager.Instance?.SaveLoadLiveOps is { } missionKeys)
        {
            data.TryAdd("StreakLevel", missionKeys.GetStepId(Mission));
            data.TryAdd("StreakId", missionKeys.GetMissionId(Mission));
        }

        data.TryAdd("StreakReward", GetSetPlayerDataValues.GetStreakReward());
        data.TryAdd("StreakRewardTotal", GetSetPlayerDataValues.GetStreakRewardTotal());
        // Without the adapter, the event goes out with only the fields added so far.
        if (WinStreakEndlessAdapter.Instance is not { } streak)
            return;

        data["WinStreakStatus"] = streak.WinStreakIsActive(controlForFail: false);
        data["WinStreakRanking"] = streak.GetWinCount();
        if (SaveLoadController.Instance is { } streakSave)
            data["StreakCheckpointID"] = streakSave.GetLastCheckpoint();
    }

    protected override void WhenActive()
    {
        ListenUntilCompleted(EventTypesWinstreak.STARTED, OnWinstreakStarted);
        ListenUntilCompleted(EventTypesWinstreak.FAILED, OnWinstreakFailed);
        ListenUntilCompleted(EventTypesWinstreak.STEP, OnWinstreakCompleted);
        ListenUntilCompleted(EventTypesWinstreak.COMPLETE, OnWinstreakCompleted);
    }

    static void OnWinstreakStarted(WinstreakCustomParameters _)
    {
        Send("Started", ClampStepId(Missions.GetStepId(Mission)), checkpointWin: 1);
        WinStreakManager.Mission.SendStarted();
    }

    static void OnWinstreakFailed(WinstreakCustomParameters _)
    {
        // The row goes out first, so it holds the step and attempt that failed. Failing at step 7
        // with a checkpoint at 5 reports 7; then the step is set to 5 and the attempt goes up.
        Send("Failed", ClampStepId(Missions.GetStepId(Mission)), checkpointWin: 1);
        Missions.SetStepId(Mission, ClampStepId(Save.GetLastCheckpoint()));
        Missions.IncreaseAttempt(Mission);
    }

    static void OnWinstreakCompleted(WinstreakCustomParameters win)
    {
        // A completed ladder counts as its top step, whatever LevelIndex says.
        var step = win.IsCompleteWinStreak ? GetMaxStepId() : ClampStepId(win.LevelIndex);
        Missions.SetStepId(Mission, step);
        // Both reward counters go up by one for a step with a gift, however many items the gift
        // holds.
        if (win.GiftData is not null)
        {
            GetSetPlayerDataValues.SetStreakReward(GetSetPlayerDataValues.GetStreakReward() + 1);
            GetSetPlayerDataValues.SetStreakRewardTotal(GetSetPlayerDataValues.GetStreakRewardTotal() + 1);
        }

        Send(win.IsCompleteWinStreak ? "Completed" : "Step", step, Save.GetCheckpointFailCount());
        if (!win.IsCompleteWinStreak)
            return;

        // Comes after the row is sent. The lock was checked before this handler ran, so it
        // silences only the events that follow.
        MarkCurrentCycleCompletedForAnalytics();
        StartNextMission();
    }

    static void Send(string type, int step, int checkpointWin) => EventManager.Instance?.SendCustomEvent("WinStreak_ES", new EventData
    {
        ["StepId"] = step,
        ["MissionId"] = Missions.GetMissionId(Mission),
        ["AttemptNum"] = Missions.GetAttemptId(Mission),
        ["Type"] = type,
        ["StreakCheckpointFailCount"] = Save.GetCheckpointFailCount(),
        ["StreakTotalFailCount"] = Save.GetTotalFailCount(),
        ["StreakCheckpointID"] = Save.GetLastCheckpoint(),
        ["StreakCheckpointWin"] = checkpointWin,
    }, sendVrel: true);

    void ListenUntilCompleted(EventTypesWinstreak type, Action<WinstreakCustomParameters> report) =>
        this.Listen<WinstreakCustomParameters>(type, payload =>
        {
            // Checked at each event and not when listening starts, so a cycle that changes while
            // this component is active is noticed.
            if (!IsCurrentCycleCompletedForAnalytics())
                report(payload);
        });
}
