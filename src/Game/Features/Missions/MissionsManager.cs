using LiveOpCalendar;
using MissionCenter.Controllers;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Starts and ends the mission events. The state follows from the save, the calendar and the clock, so it is determined at each start
/// and after each level.
/// </summary>
public sealed partial class MissionsManager : Component
{
    const double TickSeconds = 0.5;

    double nextTick;
    bool isAwake;

    /// <summary>What the last check of the status found. Only a clock that was set changes it in between.</summary>
    bool wasEventOn;

    TimeSpan longestTimeLeft;

    /// <summary>Waits for the event to be built.</summary>
    int leftGold;

    public static MissionsManager? Instance => The<MissionsManager>();

    public MissionsState State { get; private set; }

    /// <summary>When the running event ends.</summary>
    public DateTime EndTime { get; private set; }

    /// <summary>Negative after the end, and never more than there was when the event started.</summary>
    public TimeSpan TimeLeft => TimeSpan.FromTicks(Math.Min((EndTime - CloudEventClock.Now).Ticks, longestTimeLeft.Ticks));

    public static int ActivationLevel =>
        LiveOpsStagedUnlockGate.GetMissionsEffectiveUnlockLevel(MissionSetDatabase.SetupOf(MissionSetDatabaseHolder.GetActiveMissionDatabaseType()).UnlockLevel);

    /// <summary>The player has reached the missions' unlock level.</summary>
    public bool IsLevelReached => GetSetPlayerDataValues.GetCheckPointRealStage() >= ActivationLevel;

    public bool IsMissionCenterProgressAllowed => State == MissionsState.Started && !isClaimingLeftovers;

    /// <summary>The event's home button shows, locked until the player has the level.</summary>
    public bool IsOffered(MissionVariant variant) => State == MissionsState.Started
        ? Missions.CurrentVariant == variant && !isClaimingLeftovers
        : isAwake && !IsLevelReached && variant == MissionSetDatabaseHolder.GetActiveMissionDatabaseType() && !IsInHideWindow(variant);

    static MissionCenterSaveController Save => MissionCenterSaveController.Instance!;
    static MissionHandler Missions => MissionHandler.Instance!;

    static bool IsMissionSystemActive =>
        (!LiveOpsCalendarBasicRegistry.DtoHasEntry(LiveOpKey.MissionCenter) || LiveOpsCalendarBasicRegistry.IsLiveOpActiveToday(LiveOpKey.MissionCenter))
        && MissionSetDatabase.SetupOf(MissionSetDatabaseHolder.GetActiveMissionDatabaseType()).IsActive;

    /// <summary>Finds out what to do now: finish an interrupted payment, clear an earlier event, or start or restore the running one.</summary>
    public void CheckStatus()
    {
        if (!MissionChestClaimPersistence.RecoverPending() || isClaimingLeftovers || TryHandleEndingState())
            return;

        if (State != MissionsState.Started || Save.Run is { IsAhead: true })
            ChooseEvent();

        wasEventOn = Save.IsEventOn;
        RefreshHome();
    }

    /// <summary>A mission has reached a target.</summary>
    public void OnMissionCompleted()
    {
        hasNewToken = true;
        if (GameStateManager.IsAtHome)
            RefreshHome();
    }

    /// <summary>Counts the gold of a reward panel that the player has left by closing the program. It is paid at the next start.</summary>
    public void CountLeftGold(int gold)
    {
        leftGold += gold;
        if (State != MissionsState.Started)
            return;

        Missions.CountLevelGold(leftGold);
        leftGold = 0;
    }

    protected override void WhenActive() => this.Listen(EventTypes.ReturnedMainMenuAfterCheckPointReached, OnReturnedHome);

    protected override void EachFrame()
    {
        if (Time.Real < nextTick || !SaveLoadController.IsGameDataReady)
            return;

        nextTick = Time.Real + TickSeconds;
        if (!isAwake)
            TryWake();
        else if (State == MissionsState.Started && TimeLeft <= TimeSpan.Zero)
            EndMissionCenter(isTimeOver: true);
        else
            FollowClock();

        OpenWaitingPacks();
    }

    /// <summary>A player who hasn't joined isn't offered the last hours.</summary>
    static bool IsInHideWindow(MissionVariant variant) =>
        MissionSetDatabaseHolder.GetTimeRemainingUntilNext().TotalHours <= MissionSetDatabase.SetupOf(variant).HideBeforeEndHours;

    void TryWake()
    {
        isAwake = MissionChestClaimPersistence.RecoverPending() && IsMissionSystemActive;
        if (isAwake)
            CheckStatus();
    }

    void OnReturnedHome()
    {
        if (isAwake)
            CheckStatus();
    }

    /// <summary>The joined event goes on until its end, whatever the calendar says. One that begins after now waits as it is.</summary>
    void ChooseEvent()
    {
        if (Save.Run is { IsOn: true })
        {
            if (Save.IsEventOn)
                ContinueEvent();
        }
        else if (Save.Run is { IsAhead: true } || !TryClaimLeftovers())
        {
            BeginScheduledEvent();
        }
    }

    void BeginScheduledEvent()
    {
        if (!IsLevelReached || MissionSetDatabaseHolder.GetActiveMissionDatabase() is not { } database || MissionSetDatabaseHolder.GetActiveRun() is not { } run)
            return;

        if (Save.TryReturnToEvent(run))
        {
            State = MissionsState.None;
            ContinueEvent();
        }
        else if (!IsInHideWindow(database.Variant) && Save.CanBegin(run))
        {
            State = MissionsState.None;
            StartMissionCenter(database, MissionSetDatabaseHolder.GetActiveMissionStartTime(), MissionSetDatabaseHolder.GetTimeRemainingUntilNext(), isFirstTime: true);
        }
    }

    void ContinueEvent()
    {
        if (IsLevelReached && SavedDatabase is { } database && Save.Run is { IsOn: true } run)
            StartMissionCenter(database, run.Start, run.End - Time.UtcNow, isFirstTime: false);
    }

    /// <summary>A clock that was set can end the player's event, or bring it back: also on the board, as the level counts for it.</summary>
    void FollowClock()
    {
        if ((GameStateManager.IsAtHome && !HomeTurn.IsOnMainPage) || MissionsBasePopup.IsAnyOpen || Save.IsEventOn == wasEventOn)
            return;

        if (isClaimingLeftovers && !wasEventOn)
        {
            leftoverTurns[Save.SavedData.eventVersion].Cancel();
            Missions.ClearMissionCenter();
            (State, isClaimingLeftovers, owesEndReport) = (MissionsState.None, false, false);
        }

        CheckStatus();
    }

    /// <summary>Leaves everything as it was if the event has no usable missions.</summary>
    void StartMissionCenter(MissionSetDatabase database, DateTime start, TimeSpan duration, bool isFirstTime)
    {
        if (isFirstTime && !Save.PrepareMissionCenter(database, start))
            return;

        if (!isFirstTime)
            Save.SetAsActive();

        Missions.CreateMissionCenter(database, completeMissingMissions: true);
        if (!Missions.IsRuntimeReady)
            return;

        (State, EndTime, longestTimeLeft) = (MissionsState.Started, CloudEventClock.Now + duration, duration);
        if (!isFirstTime)
        {
            CountLeftGold(0);
            return;
        }

        leftGold = 0;
        MissionsEventController.SendMissionEvent(MissionsEventController.EventStatus.Start, database.Variant);
    }

    /// <param name="isTimeOver">False when the last chest was opened.</param>
    void EndMissionCenter(bool isTimeOver)
    {
        hasNewToken = false;
        if (isTimeOver)
        {
            State = MissionsState.Ending;
            owesEndReport = true;
            wasEventOn = false;
            Save.SetAsExpired();
        }
        else
        {
            State = MissionsState.Ended;
            MissionNotificationManager.Instance?.Clear();
            Save.SetAsCompletedThisWeek();
            SendEndReport(isComplete: true);
        }

        CheckStatus();
        if (isClaimingLeftovers)
            MissionsBasePopup.Of(Missions.CurrentVariant).Refresh();
    }
}

/// <summary>What the running event is doing. It isn't saved.</summary>
public enum MissionsState
{
    None,
    Started,

    /// <summary>The time is over, and what the player has earned is being claimed.</summary>
    Ending,

    /// <summary>All chests were opened.</summary>
    Ended,
}
