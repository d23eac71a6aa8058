using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>Keeps a wrong clock from deciding the race.</summary>
partial class RaceManagerBase
{
    /// <summary>Stored besides the run itself, and as old as it.</summary>
    static readonly string[] runValues =
    [
        "PlayCount", "LastOrder", RaceRepository.OpponentsKey, "RewardCanBeClaimable", "StartScore", "TargetScore", "LeagueIndex", "CurrentCycleId",
        "HasPromotedInCycle", "HasParticipatedInCycle",
    ];

    ClockLeaps Leaps => field ??= new(CalendarKey.ToString(), BelongsToRun);

    /// <summary>Something of this run was paid: no earlier state of it may come back.</summary>
    internal void ForgetEarlierStates(string runId) => Leaps.Forget(runId);

    /// <summary>The run that the player takes part in, whatever the clock says of its time.</summary>
    static string? GetRunInProgress(RaceSaveData run) =>
        run.state is RaceEngineState.Active or RaceEngineState.PendingClaim || (run.endTimeUtcTicks > 0 && run.participants.Count > 1) ? run.runId : null;

    /// <summary>
    /// Moves a run with the clock, so that its stage has as much time left as before. A cooldown ends if it would last longer than any can.
    /// </summary>
    static void Move(RaceSaveData run, TimeSpan by)
    {
        run.endTimeUtcTicks = Moved(run.endTimeUtcTicks);
        run.offlineSettledStageStartTimeUtcTicks = Moved(run.offlineSettledStageStartTimeUtcTicks);
        if (run.cooldownEndUtcTicks - Time.UtcNow.Ticks > run.savedCooldownSeconds * TimeSpan.TicksPerSecond)
            run.cooldownEndUtcTicks = Time.UtcNow.Ticks;

        run.stageRecords.ForEach(record => record.startTimeUtcTicks = Moved(record.startTimeUtcTicks));
        foreach (var recovery in run.participants.Select(static racer => racer.botOfflineRecovery).OfType<BotOfflineRecoveryState>())
            recovery.stageStartTimeUtcTicks = Moved(recovery.stageStartTimeUtcTicks);

        long Moved(long ticks) => ticks > 0 ? Math.Max(1, ticks + by.Ticks) : ticks;
    }

    bool BelongsToRun(string key) =>
        key == RacePersistence.KeyOf(RaceId) || (key.StartsWith(PrefKeyPrefix, StringComparison.Ordinal) && runValues.Contains(key[PrefKeyPrefix.Length..]));

    /// <summary>Called before anything else looks at the time.</summary>
    void FollowClock()
    {
        if (Engine is null || !Leaps.HasLeapt(static () => Time.UtcNow))
            return;

        Engine.SaveState();
        if (!TryFollowLeap(CreateConfiguration()))
            return;

        BotSimulator.InvalidateOpponentDataCache();
        LoadRun(CreateConfiguration());
        TryUpdateConfiguration();
        SyncPlayerProgress();
        InitializeRaceButton();
    }

    /// <summary>Corrects the stored run for a clock that moved while the game was closed, before the engine loads it.</summary>
    void FollowClockSinceLastSession(RaceConfiguration config)
    {
        if (Leaps.HasLeapt(GetLastSession))
            TryFollowLeap(config);

        DateTime GetLastSession() => RacePersistence.TryLoadValidated(RaceId, config, out var run) && run.lastSessionTimeUtcTicks > 0
            ? new DateTime(run.lastSessionTimeUtcTicks, DateTimeKind.Utc)
            : Time.UtcNow;
    }

    /// <summary>Returns true if the stored run has changed.</summary>
    bool TryFollowLeap(RaceConfiguration config)
    {
        if (!RacePersistence.TryLoadValidated(RaceId, config, out var run))
            return false;

        var (league, current) = (ActiveLeagueIndex, GetRunInProgress(run));
        if (Leaps.TryUndo(current, MoveStored))
        {
            Report("The clock is right again. The race goes on from before.", CustomLogger.Color.Green);

            // A promotion stays, while a cycle that had seemed to be over has moved nobody down.
            if (ActiveLeagueIndex < league)
                Repository.SetLeagueIndex(league);

            Repository.Save();
            return true;
        }

        var hasState = current is not null || run.state == RaceEngineState.Cooldown || Repository.HasParticipatedInCycle;
        return hasState && Leaps.Follow(current, MoveStored);

        void MoveStored(TimeSpan by)
        {
            if (!RacePersistence.TryLoadValidated(RaceId, config, out var stored))
                return;

            Move(stored, by);
            RacePersistence.Save(stored);
        }
    }
}
