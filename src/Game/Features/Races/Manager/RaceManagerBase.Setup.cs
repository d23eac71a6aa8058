using LiveOpCalendar;
using Newtonsoft.Json;
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>The shape of the race. A live run keeps the setup that it began with, whatever is served meanwhile.</summary>
partial class RaceManagerBase
{
    const float Percent = 100;

    IBotProgressionStrategy? strategy;
    BaseRaceSetup? checkedSetup;
    (string Json, BaseRaceSetup Setup)? runSetup;

    /// <summary>The built-in setup. It is shared: change a copy only.</summary>
    public abstract BaseRaceSetup DefaultSetup { get; }

    public IBotProgressionStrategy ProgressionStrategy => strategy ??= CreateStrategy(RaceBotSimulationSettingsAsset.Read(DataFolder.Assets));

    public int TotalStages =>
        Engine is { TotalStages: > 0 and var stages } ? stages : Math.Max(1, GetActiveSetup().GetStages(GetLeagueIndexForSetup(GetActiveSetup())).Count);

    /// <summary>How long before the end of the run a lost stage can still be repeated.</summary>
    public float GetMinRemainingTimeForRetrySeconds
    {
        get
        {
            if (Engine?.ActiveConfig is not { } config)
                return 0;

            var share = config.retryLockoutPercentage > 0 ? config.retryLockoutPercentage : GetActiveSetup().retryLockoutPercentage;
            var seconds = config.StageAt(Engine.CurrentStageIndex) is { stageDurationSeconds: > 0 and var stage } ? stage : config.durationSeconds;
            return Math.Max(0, share / Percent * seconds);
        }
    }

    public bool IsRetryAllowed => Engine?.GetRemainingTime().TotalSeconds > GetMinRemainingTimeForRetrySeconds;

    /// <summary>What follows a lost stage now. Without enough time for another try, the run ends.</summary>
    public RaceFailureBehavior FailureBehaviorType =>
        IsRetryAllowed && Engine?.ActiveConfig is { } config ? config.failureBehavior : RaceFailureBehavior.EndEvent;

    /// <summary>The setup in force without developer overrides: of the live run, else as served, else built in.</summary>
    public BaseRaceSetup GetActiveSetupRaw()
    {
        if (Engine?.SaveData is not { savedConfigJson: { Length: > 0 } json } run || !IsLive(run))
            return GetRemoteConfigSetup() ?? DefaultSetup;

        if (runSetup is not { } known || !ReferenceEquals(known.Json, json))
            runSetup = (json, ReadRunSetup(json) ?? GetRemoteConfigSetup() ?? DefaultSetup);

        return runSetup.Value.Setup;
    }

    /// <summary>The setup in force.</summary>
    public BaseRaceSetup GetActiveSetup() => debugSetup ?? GetActiveSetupRaw();

    public bool IsRaceActive() => GetActiveSetup().raceActive;

    /// <summary>The level from which the race is offered.</summary>
    public int GetRaceFirstStartTarget() => GetActiveSetup().raceFirstStartTarget;

    public float GetRaceCooldownSeconds() => GetActiveSetup().raceNextStartSecondCount;

    /// <summary>What is left of the calendar cycle, for a race whose runs last until its end; null without one.</summary>
    public int? GetActiveCalendarDurationSeconds() =>
        IsCalendarDurationDriven && LiveOpsCalendarBasicRegistry.TryGetRemainingCycleTime(CalendarKey, out var left) && left.TotalSeconds >= 1
            ? (int)left.TotalSeconds
            : null;

    /// <summary>The length of a run that starts now, or of the current one.</summary>
    public float GetRaceDurationSeconds()
    {
        if (Engine is { IsTournamentInProgress: true, ActiveConfig: { } running })
            return running.durationSeconds;

        if (GetActiveCalendarDurationSeconds() is { } cycle)
            return cycle;

        if (IsCalendarDurationDriven && !HasDebugOverrides)
            return 0;

        var setup = GetActiveSetup();
        return setup.GetStages(GetLeagueIndexForSetup(setup)).Sum(static stage => (float)stage.stageDurationSeconds);
    }

    /// <summary>The index is clamped. Null only for a setup without stages.</summary>
    public RaceStageSetup? GetActiveStage(int stageIndex)
    {
        var setup = GetActiveSetup();
        return setup.GetStage(GetLeagueIndexForSetup(setup), stageIndex) ?? DefaultSetup.GetStage(ActiveLeagueIndex, stageIndex);
    }

    public float GetCurrentStageTargetGoal() =>
        Engine is { CurrentStageTarget: > 0 and var target } ? target : GetActiveStage(Engine?.CurrentStageIndex ?? 0)?.targetGoal ?? 0;

    /// <summary>What each rank of the current stage wins.</summary>
    public List<StageRewardData> GetRaceRewards()
    {
        var stage = Engine?.CurrentStageIndex ?? 0;
        return Engine?.ActiveConfig?.StageAt(stage) is { rewards: { Count: > 0 } rewards }
            ? rewards
            : RaceConfigFactory.MapSetupRewardsToCore(GetActiveStage(stage)?.rewards);
    }

    /// <summary>The number of ranks that win something.</summary>
    public int GetShowChestCount() => GetRaceRewards().Count;

    /// <summary>Of the current stage.</summary>
    public int GetOpponentCount() => GetActiveStage(Engine?.CurrentStageIndex ?? 0)?.OpponentCount ?? 0;

    public int GetOpponentCountForStage(int stageIndex) =>
        Engine?.ActiveConfig?.GetOpponentCountForStage(stageIndex) ?? GetActiveStage(stageIndex)?.OpponentCount ?? 0;

    /// <summary>Ranks up to this one go on to the next stage. Null takes the current stage.</summary>
    public int GetAdvancingRankCount(int? stageIndex = null) =>
        GetActiveStage(stageIndex ?? Engine?.CurrentStageIndex ?? 0) is { advancingRankCount: > 0 and var count } ? count
        : TotalStages > 1 ? 1
        : GetShowChestCount();

    public bool IsStageAdvancementRank(int rank, int? stageIndex = null) => rank >= 1 && rank <= GetAdvancingRankCount(stageIndex);

    /// <summary>While a result waits to be claimed, this answers for the player's rank, whatever the rank asked for.</summary>
    public bool HasStageRankReward(int rank) =>
        rank > 0 && (Engine?.PendingStageResult is { } result
            ? result.rewards.Count > 0
            : GetRaceRewards().Exists(entry => entry.rank == rank && entry.rewards.Count > 0));

    /// <summary>A new setup of this race, as its constructor fills it.</summary>
    protected abstract BaseRaceSetup CreateSetup();

    /// <summary>The setup of the remote configuration.</summary>
    protected abstract BaseRaceSetup? ReadServedSetup(RemoteConfigData remote);

    protected virtual IBotProgressionStrategy CreateStrategy(RaceBotSimulationSettingsAsset? settings) => new StandardBotProgressionStrategy(settings);

    static bool IsLive(RaceSaveData run) =>
        run.state is RaceEngineState.Active or RaceEngineState.PendingClaim
        || (run.state == RaceEngineState.InOffer && Time.UtcNow.Ticks < run.endTimeUtcTicks && run.participants.Count > 1);

    BaseRaceSetup? GetRemoteConfigSetup()
    {
        var served = GlobalVariables.RemoteConfigRecord is { } remote ? ReadServedSetup(remote) : null;
        if (served is not null && served != checkedSetup)
            ServedRaceSetup.Repair(checkedSetup = served, DefaultSetup, RaceId, IsCalendarDurationDriven);

        return served;
    }

    BaseRaceSetup? ReadRunSetup(string json)
    {
        try
        {
            return Json.Read<RaceConfiguration>(json) is { } config
                ? RaceSetupMapping.Map(config, GetRemoteConfigSetup() ?? DefaultSetup, CreateSetup())
                : null;
        }
        catch (JsonException error)
        {
            Report($"Failed to map savedConfigJson back to Setup, using primitive fallback: {error.Message}", CustomLogger.Color.Red);
            return null;
        }
    }
}
