using LiveOpCalendar;
using MissionCenter.Controllers;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Keeps the events that the player has left, so that a wrong clock takes none of them.</summary>
partial class MissionCenterSaveController
{
    readonly KeptRuns runs = new("Missions", isLocal: true);

    /// <summary>When the joined event runs; null if the player never joined one.</summary>
    public EventRun? Run => Dates.TryRead(SavedData.lastJoinedEventStartTime, out var start, TimePattern)
        ? new(ToUtc(start), ToUtc(Dates.TryRead(SavedData.lastJoinedEventEndTime, out var end, TimePattern) ? end : start + UsualDuration))
        : null;

    /// <summary>The joined event runs, and has missions or chests left.</summary>
    public bool IsEventOn => SavedData.lifecycleState != MissionEventLifecycleState.Completed && Run is { IsOn: true };

    /// <summary>Null once nothing is left of it.</summary>
    EventRun? RunInProgress => SavedData is { isAutoClaimFinalized: false, lifecycleState: not MissionEventLifecycleState.Completed } ? Run : null;

    /// <summary>For an event whose end was not stored.</summary>
    TimeSpan UsualDuration
    {
        get
        {
            var variant = SavedData.eventVersion;
            var days = LiveOpsCalendarBasicRegistry.GetLiveOpVariantDurationDays(LiveOpKey.MissionCenter, variant.ToString());
            return days >= 1 ? TimeSpan.FromDays(days)
                : MissionSetDatabase.Of(variant) is { } database ? MissionSetDatabaseHolder.GetWeeklyDuration(database) : TimeSpan.Zero;
        }
    }

    /// <summary>The player can join the calendar's event: they haven't left it before, and take part in no other one now.</summary>
    public bool CanBegin(EventRun scheduled) => runs.CanBegin(RunInProgress, scheduled);

    /// <summary>Goes on with the calendar's event, if the player has left it before its end.</summary>
    public bool TryReturnToEvent(EventRun scheduled)
    {
        if (!runs.TryReturn(RunInProgress, scheduled, out KeptMissions? kept))
            return false;

        KeepEvent();
        kept.Event.raceGoldEarnDeliveryIds = SavedData.raceGoldEarnDeliveryIds;
        stored.Value = Repair(kept.Event);
        Preferences.SetInt(LevelInARowStreakKey, kept.LevelsInARow);
        Preferences.SetInt(ComboPointsKey, 0);
        SaveData();
        return true;
    }

    static DateTime ToUtc(DateTime time) => LiveOpsCalendarBasicRegistry.ToUtc(LiveOpKey.MissionCenter, time);

    /// <summary>Before another event takes its place. What it has paid is marked in the record.</summary>
    void KeepEvent()
    {
        if (Run is not { } run || SavedData.lifecycleState == MissionEventLifecycleState.Completed)
            return;

        // The counted rewards belong to the player, and go on from event to event.
        var counted = SavedData.raceGoldEarnDeliveryIds;
        SavedData.raceGoldEarnDeliveryIds = [];
        runs.Keep(run, new KeptMissions { Event = SavedData, LevelsInARow = Preferences.GetInt(LevelInARowStreakKey) });
        SavedData.raceGoldEarnDeliveryIds = counted;
    }

    /// <summary>All chests are open, so this event never comes back.</summary>
    void FinishRun()
    {
        if (Run is { } run)
            runs.Finish(run);
    }

    sealed class KeptMissions
    {
        public MissionStorageData Event = new();
        public int LevelsInARow;
    }
}
