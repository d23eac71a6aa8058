/*
 * Turns the bus events of a main level into start, step, complete, fail and abandon reports, which
 * go out through the hub's _Telemetry and _Vrel calls. Starts come from OnGameStart or
 * OnCheckpointProcessed, which may park one in deferredCheckpointStart until
 * OnCheckpointLevelStarted releases it; both routes end in SendLevelStart. Attempt and
 * CurrentLevel are read live while a report is built, so the handlers that end an attempt send
 * first and only then call LevelAttemptRules. The stored IsStartReported flag links the two sides:
 * a sent start sets it, and the end of an attempt clears it.
 */
using Quenmarsh.Vellacor.Core;
using static Quenmarsh.Vellacor.Endless.EventFunctions;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The life of a main level: start, steps, completion, failure and abandonment.</summary>
partial class EventListener
{
    /// <summary>The next level's start, held back while a missing connection could still keep that level from starting.</summary>
    LevelUpEParams? deferredCheckpointStart;

    static int CurrentLevel => GetSetPlayerDataValues.GetCheckPointRealStage();

    void ListenToProgression()
    {
        Report(EventTypes.GAME_INITIALIZATION_START, OnGameStart);
        Report<LevelUpEParams>(EventTypes.LEVEL_UP_PROCESSED, OnCheckpointProcessed);
        Report(EventTypes.CHECKPOINT_LEVEL_STARTED, OnCheckpointLevelStarted);
        Report<LevelCompleteEventParameters>(
            EventTypes.LEVEL_COMPLETE, static complete => Hub.SendCustomEventsForAttributionAndCloud("level_complete", complete.LevelIndex));
        // A soft fail is just a step: the attempt number and the start flag stay as they are.
        Report<LevelFailEParams>(EventTypes.LEVEL_FAIL_SOFT, static fail => SendStep(fail.CheckpointReal, "soft_fail"));
        Report<PlayOnEventParameters>(EventTypes.PLAYON, OnPlayOn);
        ReportAny(EventTypes.REVIVE, OnRevive);
        Report<OnQuitEventParameters>(EventTypes.ONQUIT, OnApplicationEvent);

        // These three use Listen directly and guard just the send inside the handler, because the
        // attempt rules after it must run even if the report fails.
        this.Listen<LevelUpEParams>(EventTypes.LEVEL_UP, OnLevelUp);
        this.Listen<RestartEventParameters>(EventTypes.RESTART, OnRestart);
        this.Listen<RestartLocation>(EventTypes.ExitLevelButtonClicked, OnReturnHomePage);
    }

    static void OnLevelUp(LevelUpEParams checkpoint)
    {
        // Sub-levels raise this event too; they complete nothing, so the attempt and the level
        // counters must survive them.
        if (!checkpoint.IsRealCheckPoint)
            return;

        // The send comes first because CompleteLevel resets the attempt number that the report
        // carries.
        AnalyticsGuard.Run(() => SendLevelComplete(checkpoint.CompletedRealCheckPointStage));
        LevelAttemptRules.CompleteLevel();
    }

    static void OnRestart(RestartEventParameters restart)
    {
        // EndAttempt doesn't change the attempt number; it clears the start flag, so that the next
        // OnGameStart reports a start again.
        AnalyticsGuard.Run(() => SendLevelEnd(restart, Blocks.AddProgressionEvents([]), sendsGamePlayEvent: true));
        LevelAttemptRules.EndAttempt();
    }

    static void OnReturnHomePage(RestartLocation location)
    {
        if (location is RestartLocation.NoMoreMoves or RestartLocation.Settings)
        {
            // Settings is reported as ReturnHomePage, but LeaveLevel below needs the unchanged
            // location, since it counts an attempt for Settings alone.
            var reported = location == RestartLocation.Settings ? RestartLocation.ReturnHomePage : location;
            var exit = new RestartEventParameters(CanSendInsterstitialEvent: false, "", 0, reported);
            AnalyticsGuard.Run(() => SendLevelEnd(exit, Blocks.AddProgressionEvents(Blocks.AddFixedEventsForVrel()), sendsGamePlayEvent: false));
        }

        LevelAttemptRules.LeaveLevel(location);
    }

    void OnGameStart()
    {
        GameManager.Instance?.SetAbandonedEventTrigger(false);
        // Drops a start still held from before, so that a later CHECKPOINT_LEVEL_STARTED can't
        // send it on top of this one.
        deferredCheckpointStart = null;
        if (LevelAttemptRules.IsStartReported)
            return;

        // Of the start reports, this one alone adds the avatar to the gameplay event; starts after
        // a level-up send the plain keys.
        var save = GlobalVariables.GameData;
        SendLevelStart(CurrentLevel, new(ProgressionKeys("Start")) { ["avatar_id"] = save.AvatarIndex, ["avatar_gender"] = save.AvatarGender });
    }

    void OnCheckpointProcessed(LevelUpEParams checkpoint)
    {
        // There is one slot, so a newer held start replaces the older. Sub-level steps never wait.
        if (checkpoint.IsRealCheckPoint && ShouldDeferCheckpointStart())
            deferredCheckpointStart = checkpoint;
        else
            SendCheckpointStart(checkpoint);
    }

    void OnCheckpointLevelStarted()
    {
        // The field is emptied before the send, so a repeated event or a failing send can't report
        // the same start twice.
        var held = deferredCheckpointStart;
        deferredCheckpointStart = null;
        if (held is not null)
            SendCheckpointStart(held);
    }

    /// <summary>
    /// A missing IAPManager gives null, and null == false is false, so the start is then sent at
    /// once. Holding needs both the remote setting and a player known not to have bought the ad
    /// removal.
    /// </summary>
    static bool ShouldDeferCheckpointStart() =>
        GlobalVariables.RemoteConfigRecord is { AdsSetupRemote.NoInternetBlockingEnabled: true } && IAPManager.Instance?.IsNoAdsBought() == false;

    static void SendCheckpointStart(LevelUpEParams checkpoint)
    {
        if (checkpoint.IsRealCheckPoint)
            SendLevelStart(checkpoint.CheckPointRealStage, ProgressionKeys("Start"));
        else
            SendStep(checkpoint.CheckPointRealStage, "sub_level");
    }

    static void SendLevelStart(int level, EventData gamePlayKeys)
    {
        // The flag is set after the three start sends: if one of them throws, it stays false and
        // the next OnGameStart tries again. The opening "sub_level" step follows the flag, so a
        // failure there doesn't repeat the start.
        Hub.SendStartProgressionEvent_Telemetry(level, MainMissionType, Attempt, Blocks.AddProgressionEvents([], includeSlotElementCounts: false));
        Send(GamePlayEvent, gamePlayKeys);
        Hub.SendStartProgressionEvent_Vrel(level, MainMissionType, MainMissionPrefix, Attempt, Blocks.AddDDAEvents());
        LevelAttemptRules.IsStartReported = true;
        SendStep(level, "sub_level", MissionVudoProgress.CaptureForLevelStart());
    }

    static void SendLevelComplete(int level)
    {
        // The completed level is passed on explicitly rather than read from CurrentLevel, so the
        // report doesn't depend on whether the saved stage has already moved on.
        Hub.SendCompleteProgressionEvent_Telemetry(level, MainMissionType, Attempt, Blocks.AddProgressionEvents([], level));
        Hub.SendWithFixedEvents(GamePlayEvent, ProgressionKeys("Complete"), level);
        Hub.SendCompleteProgressionEvent_Vrel(level, MainMissionType, MainMissionPrefix, Attempt, Blocks.AddFixedEventsForVrel(level));
        Log.Info($"Level attempt count: {Attempt}");
        Hub.SendCustomEventsForAttributionAndCloud("xp_level_complete", level);
    }

    /// <summary>Giving up on a stuck board is a fail; anything else is an abandon.</summary>
    static void SendLevelEnd(RestartEventParameters end, EventData telemetryData, bool sendsGamePlayEvent)
    {
        // NoMoreMoves gives "Fail" whether it came from a restart or from going home; a Settings
        // exit arrives here as ReturnHomePage and counts as abandoned.
        var isFail = end.RestartLocation == RestartLocation.NoMoreMoves;
        if (isFail)
        {
            Hub.SendFailProgressionEvent_Telemetry(CurrentLevel, MainMissionType, Attempt, telemetryData);
            Hub.SendFailProgressionEvent_Vrel(CurrentLevel, MainMissionType, MainMissionPrefix, Attempt, Blocks.AddFixedEventsForVrel());
        }
        else
        {
            Hub.SendAbandonedEvent_Telemetry(CurrentLevel, end, MainMissionType, Attempt, telemetryData);
            Hub.SendAbandonedEvent_Vrel(CurrentLevel, end, MainMissionType, MainMissionPrefix, Attempt, Blocks.AddFixedEventsForVrel());
        }

        if (sendsGamePlayEvent)
            Send(GamePlayEvent, ProgressionKeys(isFail ? "Fail" : "Abandoned"));
    }

    /// <summary>A level that is left by quitting is reported as started again at the next launch.</summary>
    static void OnApplicationEvent(OnQuitEventParameters quit)
    {
        // A missing GameStateManager gives null, which is neither of the two states, so the flag
        // is cleared then too. From the main menu or challenge mode the flag is kept, and the next
        // launch doesn't repeat the start.
        if (SaveLoadController.IsGameDataReady && quit.QuitType == OnQuitType.OnQuit
            && GameStateManager.Instance?.GetCurrentGameState() is not (GameStates.MAIN_MENU or GameStates.CHALLENGE_MODE))
        {
            LevelAttemptRules.IsStartReported = false;
        }
    }

    static void OnPlayOn(PlayOnEventParameters playOn)
    {
        // Sent before the money check, so a play-on that the player couldn't afford still appears
        // as a gameplay event, but without the step and the booster event below.
        Send(GamePlayEvent, new() { ["Type"] = "PlayOn", ["SubType"] = playOn.PlayOnType.ToString() });
        if (playOn.PlayOnType == PlayOnTypes.NotEnoughMoney)
            return;

        SendStep(CurrentLevel, "playon", playOn.MissionTarget);
        Send("Booster_ES", new() { ["Type"] = "PlayOnUsed", ["PlayOnStep"] = playOn.PlayOnStep.ToString() });
    }

    static void OnRevive(object? payload)
    {
        SendGamePlay("Revive");
        // A payload that is missing or of another type becomes null, and the step goes out without
        // an objective.
        SendStep(CurrentLevel, "revive", payload as MissionTargetSnapshot?);
    }

    static void SendStep(int level, string stepName, MissionTargetSnapshot? objective = null) =>
        Hub.SendLevelStepEvent(level, MainMissionType, MainMissionPrefix, stepName, Attempt, Blocks.AddFixedEventsForVrel(), objective);

    /// <summary>
    /// Builds a new set on each call, so no two events share their keys.
    /// </summary>
    static EventData ProgressionKeys(string subType) => new() { ["Type"] = "Progression", ["SubType"] = subType };
}
