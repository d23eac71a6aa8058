/*
 * Sends the combo rush's own analytics event when a cycle starts and when it completes, and
 * supplies the fields that other events carry in between. Between the two reports it only adds to
 * the saved counters of soft fails and restarts, which the start sets to zero and both reports
 * read. A completion is reported against the offer count, so the same cycle is not reported twice.
 */
using System.Globalization;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reports the combo rush to analytics.</summary>
public sealed class MergeComboEventListener : Component
{
    /// <summary>
    /// Holds the offer count of the last cycle whose completion was reported. OnCompleted reads it
    /// with -1 as the default and writes it before sending.
    /// </summary>
    public const string LastCompletedKey = "MergeCombo_LastCompletedOfferCount";

    const string EventName = "ComboRush_ES";

    /// <summary>The state of the race for a mission report.</summary>
    public static EventMission Mission
    {
        get
        {
            // Needs the race controller in the scene. PlayerNumber counts from 0, so the leader,
            // at 0, is reported as place 1.
            var race = MergeComboRaceController.Instance!;
            return new(LiveOpMissionEvents.LiveOpTypes.COMBORUSH, MergeComboPointsController.Multiplier, race.PlayerScore, race.PlayerNumber + 1);
        }
    }

    /// <summary>What every other event carries while the combo rush runs.</summary>
    public static EventData FixedEvents() => MergeComboController.Instance?.MergeComboExistAndActive() != true ? [] : new()
    {
        ["ComboRushPoints"] = MergeComboPointsInSlider,
        ["ComboRushMultiplier"] = MergeComboPointsController.Multiplier,
        ["ComboRushRaceRank"] = MergeComboRaceController.Instance!.PlayerNumber + 1,
    };

    /// <summary>The mission id of the weekly events' reports. The last days of December never count as week 1.</summary>
    public static int GetWeekOfYear(DateTime date) =>
        CultureInfo.InvariantCulture.Calendar.GetWeekOfYear(date, CalendarWeekRule.FirstFourDayWeek, DayOfWeek.Monday);

    protected override void WhenActive()
    {
        this.Listen(EventTypesMergeCombo.MergeComboStarted, static () => OnStarted());
        this.Listen(EventTypesMergeCombo.MergeComboCompletedOnline, static () => OnCompleted("Online"));
        this.Listen(EventTypesMergeCombo.MergeComboCompletedOffline, static () => OnCompleted("Offline"));
        this.Listen(EventTypes.LEVEL_FAIL_SOFT, static () => MergeComboNmmCount += CountWhileRunning());
        this.Listen(EventTypes.RESTART, static () => MergeComboFailCount += CountWhileRunning());
    }

    /// <summary>
    /// Gives 1 or 0, so the listeners can add it without a condition: a fail or restart outside a
    /// running cycle leaves the counters as they are.
    /// </summary>
    static int CountWhileRunning() => MergeComboController.Instance!.MergeComboExistAndActive() ? 1 : 0;

    static void OnStarted()
    {
        // Cleared before Send, so that the "Started" report doesn't carry the counts of the cycle
        // before.
        MergeComboFailCount = MergeComboNmmCount = MergeComboMaxComboCount = 0;
        Send("Started");
        Mission.SendStarted();
    }

    /// <summary>Once per cycle, also if its end is noticed again.</summary>
    static void OnCompleted(string status)
    {
        // After cycle 3 is reported the key holds 3, so another notice of its end, online or
        // offline, returns here. The next cycle has a higher offer count and passes.
        if (Preferences.GetInt(LastCompletedKey, -1) == OfferCount)
            return;

        Preferences.SetInt(LastCompletedKey, OfferCount);
        Flush();
        Send("Completed", status);
    }

    static void Send(string status, string? completeStatus = null)
    {
        var data = new EventData();
        // Brings in the shared fields, among them those of FixedEvents, which MergeComboInstaller
        // registers with EventFunctions. The rush's own fields are set after them.
        EventFunctions.Instance?.AddFixedEvents(data);
        data["Status"] = status;
        if (completeStatus is not null)
            data["CompleteStatus"] = completeStatus;

        data["ComboRushStatus"] = MergeComboController.Instance!.MergeComboRemoteEnabled;
        // The stored index counts from 0, so index 0 is reported as 1.
        data["ComboRushID"] = MergeComboLoopIndexIncremental + 1;
        data["ComboRushType"] = MergeComboController.Instance.MergeComboRaceActive ? 2 : 1;
        data["ComboRushDifType"] = MergeComboSettingsProvider.GetSettings().GetScenarioName();
        data["ComboRushStage"] = MergeComboStage;
        data["ComboRushTotalPoints"] = MergeComboTotalPointsInMenu;
        data["ComboRushFail"] = MergeComboFailCount;
        data["ComboRushNMM"] = MergeComboNmmCount;
        data["ComboRushRemainingTime"] = MergeComboTimeController.RemainingHours;
        data["ComboRushMaxComboCount"] = MergeComboMaxComboCount;
        EventManager.Instance?.SendCustomEvent(EventName, data, sendVrel: true);
    }
}
