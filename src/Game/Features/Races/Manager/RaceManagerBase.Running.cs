using LiveOpCalendar;
using MissionCenter.Controllers;
using Newtonsoft.Json;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>The engine of the race, and what starts and restarts a run.</summary>
partial class RaceManagerBase
{
    /// <summary>Starts the run or the stage on offer. A new run needs a race that is on and a calendar cycle with enough time left.</summary>
    public void StartRace()
    {
        if (Engine is null && !SaveLoadController.IsGameDataReady)
            return;

        InitializeEngine();
        FollowClock();
        if (!CanStart())
        {
            Report("Fresh race start rejected: the event is no longer available.", Color.Yellow);
            return;
        }

        // A stage that was won or has a reward must be claimed first.
        if (Engine is { CurrentState: RaceEngineState.PendingClaim, HasCompletedStageAdvancement: false }
            && !HasStageRankReward(Engine.GetPlayer()?.rank ?? 0))
            HandleFailureRestart(FailureBehaviorType);

        if (Engine!.CurrentState is not (RaceEngineState.Idle or RaceEngineState.InOffer))
            return;

        if (!Engine.IsTournamentInProgress)
        {
            CheckCalendarCycleTransition();
            Repository.HasParticipatedInCycle = true;
            TryUpdateConfiguration();
            Repository.PlayCount++;
        }

        RegisterProfiles();
        Engine.AcceptOffer();
        BotSimulator.ResetTimers();
        ForceSimulatorTick();
        Report($"Started race: StartLevel={StartScore}, TargetLevel={TargetScore}", Color.Green);
        CloudBackupRuntime.RequestLiveOpsBackup();
    }

    /// <summary>The calendar and the setup have the race on, with enough time for a new run.</summary>
    public bool IsOffered =>
        LiveOpsCalendarBasicRegistry.IsLiveOpActiveToday(CalendarKey) && IsRaceActive()
        && !(GetActiveSetup().hideBeforeEndHours is > 0 and var hours
            && LiveOpsCalendarBasicRegistry.TryGetRemainingCycleTime(CalendarKey, out var left) && left.TotalHours <= hours);

    /// <summary>A run, or a stage of the current one, waits for the player, who can start it now.</summary>
    public bool IsStartable => Engine is { CurrentState: RaceEngineState.Idle or RaceEngineState.InOffer } && CanStart();

    /// <summary>After a lost stage: offers it or the first one again with new rivals, or ends the run.</summary>
    public void HandleFailureRestart(RaceFailureBehavior behavior)
    {
        if (Engine is not { CurrentState: RaceEngineState.Active or RaceEngineState.PendingClaim })
            return;

        Report($"HandleFailureRestart triggered. Behavior={behavior}", Color.Yellow);
        if (behavior == RaceFailureBehavior.EndEvent)
        {
            Engine.ForceFinalize();
        }
        else
        {
            BotSimulator.ReplaceOpponents();
            RegisterProfiles();
            if (behavior == RaceFailureBehavior.RestartCurrentStage)
                Engine.RestartCurrentStage();
            else
                Engine.RestartFromStage(0);

            BeginScoreHere();
            BotSimulator.ResetTimers();
        }

        Repository.Save();
    }

    /// <summary>Gives the engine the latest setup, which it takes between runs.</summary>
    public void TryUpdateConfiguration()
    {
        if (Engine is null)
            return;

        Engine.UpdateConfiguration(CreateConfiguration());
        SyncCalendarTournamentEndTime();
    }

    void InitializeEngine()
    {
        if (Engine is not null)
            return;

        var config = CreateConfiguration();
        Engine = new RaceEngine();
        Engine.OnRaceStarted += OnRaceStarted;
        Engine.OnStageCompleted += OnStageCompleted;
        Engine.OnRaceFinalized += OnRaceFinalized;
        Engine.OnBeforeTimeoutResolution += TickSimulator;
        Engine.OnStateChanged += OnEngineStateChanged;
        Engine.OnTimerTick += left => OnTimerTick?.Invoke(left);
        Engine.OnCooldownComplete += () => OnCooldownComplete?.Invoke();
        Engine.OnProgressUpdated += progress => OnProgressUpdated?.Invoke(progress);

        MissionTrackers.Instance?.ListenTo(this);
        FollowClockSinceLastSession(config);
        LoadRun(config);
        Report("SDK RaceEngine Initialized.", Color.Green);
        InitializeRaceButton();
        Preferences.FlushSoon();
    }

    void LoadRun(RaceConfiguration config)
    {
        CatchUpStoredRun(config);
        Engine!.Initialize(config);
        SyncCalendarTournamentEndTime();
    }

    RaceConfiguration CreateConfiguration()
    {
        var setup = GetActiveSetup();
        return RaceConfigFactory.CreateConfig(setup, RaceId, DisplayName, GetLeagueIndexForSetup(setup), GetActiveCalendarDurationSeconds());
    }

    /// <summary>Refused only for a new run; developer overrides may start one at any time.</summary>
    bool CanStart() =>
        Engine is not { CurrentState: RaceEngineState.Idle or RaceEngineState.InOffer, IsTournamentInProgress: false } || HasDebugOverrides || IsOffered;

    void RegisterProfiles()
    {
        Engine!.RegisterPlayerProfile(new RacerProfile { displayName = ProfileUserDataVariableService.UserName.Value });
        Engine.RegisterOpponentProfiles(
            BotSimulator.GetRacerOpponentsData(RacePlayCount).opponents.ConvertAll(static rival => new RacerProfile { displayName = rival.name }));
    }

    /// <summary>Moves the bots of a stage that ran when the game was closed. A fault here must not keep the race from starting.</summary>
    void CatchUpStoredRun(RaceConfiguration config)
    {
        try
        {
            if (!RacePersistence.TryLoadValidated(RaceId, config, out var run) || run is not { state: RaceEngineState.Active, CurrentStageResult: null })
                return;

            Report("Active race save detected upon initialization. Performing bot score catch-up.", Color.Cyan);
            CatchUpOffline(run, ReadOwnConfig(run) ?? config);
            RacePersistence.SaveSoon(run);
        }
        catch (Exception error)
        {
            Log.Error($"[{GetType().Name}] The bots could not catch up", error);
        }
    }

    RaceConfiguration? ReadOwnConfig(RaceSaveData run)
    {
        try
        {
            return Json.Read<RaceConfiguration>(run.savedConfigJson);
        }
        catch (JsonException error)
        {
            Report($"Failed to deserialize savedConfigJson for offline catch-up: {error.Message}", Color.Red);
            return null;
        }
    }

    void CatchUpOffline(RaceSaveData run, RaceConfiguration config) =>
        RaceBotSimulator.CatchUpOffline(run, config, ProgressionStrategy, GetActiveStage(run.currentStageIndex)?.targetGoal ?? 0);

    /// <summary>A run that lasts for the calendar cycle ends with it. It gets longer if that does, but never shorter, as on a flight east.</summary>
    void SyncCalendarTournamentEndTime()
    {
        if (Engine is not { IsTournamentInProgress: true, SaveData: { } run, ActiveConfig: { } config }
            || GetActiveCalendarDurationSeconds() is not (>= 1 and var seconds))
            return;

        run.endTimeUtcTicks = Math.Max(run.endTimeUtcTicks, Time.UtcNow.AddSeconds(seconds).Ticks);
        config.durationSeconds = seconds;
    }

    /// <summary>Adds levels that were won while the race didn't count them. A streak is lost instead.</summary>
    void SyncPlayerProgress()
    {
        if (IsStreakModeActive || Engine is not { CurrentState: RaceEngineState.Active } || Engine.GetPlayer() is not { } player)
            return;

        var missing = Math.Max(0, CurrentCheckpointLevel - StartScore) - player.score - WonLevels.DueFor(CalendarKey);
        if (missing <= 0)
            return;

        Engine.AddPlayerScore(missing);
        SendProgressStepTelemetry();
    }

    void OnRaceStarted(RaceStartInfo info)
    {
        BindRunToCycle();
        SendStartedTelemetry(info);
        Repository.Save();
        OnRaceStartedEvent?.Invoke(info);
    }

    void OnStageCompleted(StageResult result)
    {
        Report($"OnStageCompleted Event fired. Rank: {result.Rank}, PlayerAdvanced: {result.PlayerAdvanced}", Color.Cyan);
        LastOrder = result.Rank;
        var runId = GetCurrentRunId();
        if (result.IsTournamentWon)
            ApplyTournamentLeagueResult(runId, GetRunCycleId(runId), isTournamentWon: true);

        SendStageCompleteTelemetry(result, runId);
        SendStageFailedTelemetry(result, runId);
        TrySendResolvedRaceTelemetry(result, runId);
        Repository.Save();
        CloudBackupRuntime.RequestLiveOpsBackup();
    }

    void OnRaceFinalized(RaceFinishInfo info)
    {
        Report(
            $"OnRaceFinalized Event fired. Reason: {info.CompletionReason}, FinalRank: {info.FinalRank}, Stage: {info.FinalStageIndex + 1},"
            + $" IsWon: {info.IsTournamentWon}",
            Color.Cyan);
        Economy.RecordTerminalResult(info, GetRunCycleId(info.RunId));
        if (info.IsTournamentWon)
            ApplyTournamentLeagueResult(info.RunId, GetRunCycleId(info.RunId), isTournamentWon: true);

        if (info.FinalRank > 0)
            LastOrder = info.FinalRank;

        SendFinalizeTelemetry(LastOrder, GetTelemetryResult(info), info);
        (StartScore, TargetScore) = (-1, -1);
        Repository.Save();
    }

    void OnEngineStateChanged(RaceEngineState previous, RaceEngineState current)
    {
        if (previous == RaceEngineState.InOffer && current == RaceEngineState.Active)
        {
            BeginScoreHere();
            Report($"Stage transitioned to Active. New StartLevel={StartScore}, TargetLevel={TargetScore}", Color.Cyan);
        }

        if (previous == RaceEngineState.PendingClaim && current == RaceEngineState.InOffer && Engine!.CurrentStageIndex > 0)
            BotSimulator.ReplaceEliminated();

        Repository.Save();
        OnStateChanged?.Invoke(previous, current);
    }

    void Report(string message, Color color) => CustomLogger.Log($"[{GetType().Name}] {message}", color);
}
