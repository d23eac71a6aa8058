using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Core.States;
using Races.RaceEngineModule.Scripts.Data;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>
/// Runs one race: a run of stages that is offered, played against bots, claimed, and then goes on, repeats or ends. The state classes
/// hold the rules of each state. Commands that come before <see cref="Initialize"/> or don't fit the state change nothing.
/// </summary>
public sealed partial class RaceEngine
{
    readonly RaceContext race;
    readonly Dictionary<RaceEngineState, RaceStateBase> states = new()
    {
        [RaceEngineState.Idle] = new IdleState(),
        [RaceEngineState.InOffer] = new InOfferState(),
        [RaceEngineState.Active] = new ActiveState(),
        [RaceEngineState.PendingClaim] = new PendingClaimState(),
        [RaceEngineState.Cooldown] = new CooldownState(),
    };

    RaceStateBase? currentState;
    int lastSeconds = -1;

    public RaceEngine() => race = new RaceContext(this);

    public event Action<RaceAvailableInfo>? OnRaceAvailable;
    public event Action<RaceStartInfo>? OnRaceStarted;
    public event Action<RaceStartInfo>? OnRaceResumed;
    public event Action<ProgressInfo>? OnProgressUpdated;
    public event Action<StageResult>? OnStageCompleted;

    /// <summary>The last chance to bring the bots up to date before a stage is ranked at the end of its time.</summary>
    public event Action? OnBeforeTimeoutResolution;

    public event Action<RewardClaimInfo>? OnRewardClaimed;
    public event Action<RaceFinishInfo>? OnRaceFinalized;
    public event Action? OnCooldownComplete;

    /// <summary>The previous and the new state. The same state twice means that a cooldown still runs.</summary>
    public event Action<RaceEngineState, RaceEngineState>? OnStateChanged;

    /// <summary>Once per whole second: what is left of the cooldown, else of the stage.</summary>
    public event Action<TimeSpan>? OnTimerTick;

    public bool IsInitialized => race.IsInitialized;

    public RaceEngineState CurrentState => SaveData?.state ?? RaceEngineState.Idle;

    /// <summary>Null before the race is initialised.</summary>
    public RaceConfiguration? ActiveConfig => IsInitialized ? race.Config : null;

    /// <summary>The run; null before the race is initialised.</summary>
    public RaceSaveData? SaveData => IsInitialized ? race.Save : null;

    /// <summary>The result that waits to be claimed. A stage that was won by its goal has none, unless it is the last.</summary>
    public RaceStageResultSnapshot? PendingStageResult => IsInitialized ? race.PendingStageResult : null;

    /// <summary>The player goes on to the next stage once the result is claimed.</summary>
    public bool HasCompletedStageAdvancement =>
        SaveData is { state: RaceEngineState.PendingClaim } save && (PendingStageResult?.playerAdvanced ?? save.playerAdvancedLastStage);

    public int CurrentStageIndex => SaveData?.currentStageIndex ?? 0;

    public int TotalStagesCompleted => SaveData?.totalStagesCompleted ?? 0;

    public int TotalStages => ActiveConfig?.stages.Count ?? 0;

    public float CurrentStageTarget => ActiveConfig?.StageAt(CurrentStageIndex)?.targetGoal ?? 0;

    /// <summary>The run still has time, whatever the state of its stage.</summary>
    public bool IsTournamentInProgress => IsInitialized && race.IsTournamentInProgress;

    /// <summary>Ordered by rank, with their profiles.</summary>
    public List<ParticipantData> GetAllParticipants() => IsInitialized ? race.GetAllParticipants() : [];

    public ParticipantData? GetPlayer() => SaveData?.Player is { } player ? race.AttachProfile(player) : null;

    /// <summary>What is left of the run.</summary>
    public TimeSpan GetRemainingTime() => TimeUntil(SaveData?.endTimeUtcTicks);

    /// <summary>What is left of the stage while one runs, else of the run.</summary>
    public TimeSpan GetStageRemainingTime()
    {
        var run = GetRemainingTime();
        if (run == TimeSpan.Zero || SaveData is not { state: RaceEngineState.Active } || race.StageEndUtcTicks is not (> 0 and var stageEnd))
            return run;

        var stage = TimeUntil(stageEnd);
        return stage < run ? stage : run;
    }

    public TimeSpan GetRemainingCooldown() => TimeUntil(SaveData?.cooldownEndUtcTicks);

    /// <summary>Loads the stored run and resolves what happened since. A live run keeps the configuration that it began with.</summary>
    public void Initialize(RaceConfiguration? config)
    {
        if (config is null)
        {
            CustomLogger.Log("[RaceEngine] Initialize failed: config is null!", Color.Red);
            return;
        }

        race.Load(config);
        SwapState(race.Save.state);
        CustomLogger.Log($"[RaceEngine] Engine initialized with config: {config.raceID} | State: {CurrentState}", Color.Cyan);
        currentState?.CheckStatus(race);
        race.DispatchPendingRaceFinalized();
        race.SaveLoadedState();
    }

    /// <summary>Takes a new configuration between runs. Returns false if nothing changed.</summary>
    public bool UpdateConfiguration(RaceConfiguration? newConfig)
    {
        if (newConfig is null)
        {
            CustomLogger.Log("[RaceEngine] UpdateConfiguration failed: newConfig is null!", Color.Red);
            return false;
        }

        if (!IsInitialized)
        {
            CustomLogger.Log("[RaceEngine] UpdateConfiguration ignored: Engine is not initialized.", Color.Yellow);
            return false;
        }

        if (CurrentState is RaceEngineState.Active or RaceEngineState.PendingClaim || IsTournamentInProgress)
        {
            CustomLogger.Log(
                "[RaceEngine] UpdateConfiguration rejected: Cannot update config while race is active or tournament in progress"
                + $" (State: {CurrentState})",
                Color.Yellow);
            return false;
        }

        if (race.Save.postCooldownBehavior == LoopBehavior.LoopLastStage)
        {
            CustomLogger.Log(
                "[RaceEngine] UpdateConfiguration rejected: A LoopLastStage continuation is waiting for offer acceptance.", Color.Yellow);
            return false;
        }

        if (Json.Write(race.Config) == Json.Write(newConfig))
            return false;

        race.Replace(newConfig);
        CheckEventStatus();
        CustomLogger.Log($"[RaceEngine] Configuration updated for race: {newConfig.raceID}", Color.Cyan);
        return true;
    }

    /// <summary>Called once per frame or per second.</summary>
    public void Tick()
    {
        if (!IsInitialized)
            return;

        race.CheckClock();
        currentState?.Tick(race);
        if (CurrentState is RaceEngineState.InOffer or RaceEngineState.Active)
            RaiseTimerTick(GetStageRemainingTime());
        else if (CurrentState == RaceEngineState.Cooldown)
            RaiseTimerTick(GetRemainingCooldown());
    }

    /// <summary>Lets the state check whether it has ended, raises its event again, and saves.</summary>
    public void CheckEventStatus() => Run(state =>
    {
        state.CheckStatus(race);
        race.SaveState();
    });

    /// <summary>Starts the stage on offer.</summary>
    public void AcceptOffer() => Run(state => state.AcceptOffer(race));

    /// <summary>Abandons the run and rests for the given time.</summary>
    public void RejectOffer(float customCooldownSeconds) => Run(state => state.RejectOffer(race, customCooldownSeconds));

    /// <summary>Leaves the stage behind. The caller has paid its reward or pays it.</summary>
    public void ClaimStageReward() => Run(state => state.ClaimReward(race));

    /// <summary>Deletes the stored run; the engine has to be initialised again.</summary>
    public void Reset()
    {
        race.Reset();
        currentState = null;
        CustomLogger.Log("[RaceEngine] Engine reset.", Color.Green);
    }

    /// <summary>Offers the current stage again, with new bots.</summary>
    public void RestartCurrentStage()
    {
        if (!IsInitialized)
            return;

        var save = race.Save;
        var stageEvents = $"{save.runId}_{save.currentStageIndex + 1}_";
        save.stageRecords.RemoveAll(record => record.stageIndex == save.currentStageIndex);
        save.dispatchedTelemetryEvents.RemoveAll(sent => sent.StartsWith(stageEvents, StringComparison.Ordinal));
        if (race.IsRunTimeOver)
            save.endTimeUtcTicks = 0;

        OfferAgain();
    }

    /// <summary>Offers an earlier stage again, with new bots.</summary>
    public void RestartFromStage(int stageIndex)
    {
        if (!IsInitialized)
            return;

        var save = race.Save;
        (save.currentStageIndex, save.totalStagesCompleted) = (stageIndex, stageIndex);
        save.stageRecords.RemoveAll(record => record.stageIndex >= stageIndex);
        if (stageIndex == 0)
            save.endTimeUtcTicks = 0;

        OfferAgain();
    }

    /// <summary>Ends a cooldown; the race is on offer again.</summary>
    public void ResetCooldown() => Run(_ =>
    {
        race.Save.cooldownEndUtcTicks = 0;
        race.TransitionTo(RaceEngineState.Idle);
        RaiseCooldownComplete();
        race.SaveState();
        currentState?.CheckStatus(race);
    });

    /// <summary>Ends the run at once, without a cooldown.</summary>
    public void ForceFinalize()
    {
        if (!IsInitialized)
            return;

        CustomLogger.Log("[RaceEngine] Force finalize triggered.", Color.Cyan);
        race.FinalizeRace(RaceCompletionReason.ForcedFinalize, applyPenaltyCooldown: false);
    }

    public void SaveState()
    {
        if (IsInitialized)
            race.SaveState();
    }

    internal void SwapState(RaceEngineState newState)
    {
        currentState = states[newState];
        currentState.Enter(race);
    }

    internal void RequestCheckStatus() => currentState?.CheckStatus(race);

    internal void RaiseRaceAvailable(RaceAvailableInfo info) => OnRaceAvailable?.Invoke(info);

    internal void RaiseRaceStarted(RaceStartInfo info) => OnRaceStarted?.Invoke(info);

    internal void RaiseRaceResumed(RaceStartInfo info) => OnRaceResumed?.Invoke(info);

    internal void RaiseProgressUpdated(ProgressInfo info) => OnProgressUpdated?.Invoke(info);

    internal void RaiseStageCompleted(StageResult result) => OnStageCompleted?.Invoke(result);

    internal void RaiseBeforeTimeoutResolution() => OnBeforeTimeoutResolution?.Invoke();

    internal void RaiseRewardClaimed(RewardClaimInfo info) => OnRewardClaimed?.Invoke(info);

    internal void RaiseRaceFinalized(RaceFinishInfo info) => OnRaceFinalized?.Invoke(info);

    internal void RaiseCooldownComplete() => OnCooldownComplete?.Invoke();

    internal void RaiseStateChanged(RaceEngineState previous, RaceEngineState current) => OnStateChanged?.Invoke(previous, current);

    static TimeSpan TimeUntil(long? utcTicks) => TimeSpan.FromTicks(Math.Max(0, (utcTicks ?? 0) - Time.UtcNow.Ticks));

    void OfferAgain()
    {
        race.CreateParticipants(race.Save.currentStageIndex);
        race.TransitionTo(RaceEngineState.InOffer);
        race.SaveState();
        race.BroadcastProgress();
    }

    void RaiseTimerTick(TimeSpan remaining)
    {
        var seconds = (int)remaining.TotalSeconds;
        if (seconds == lastSeconds)
            return;

        lastSeconds = seconds;
        OnTimerTick?.Invoke(remaining);
    }

    void Run(Action<RaceStateBase> command)
    {
        if (IsInitialized && currentState is { } state)
            command(state);
    }
}
