using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using static Quenmarsh.Vellacor.Endless.MissionsEventManager;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.LegacyRace.Runtime;

/// <summary>The start and the end of a race.</summary>
partial class RaceManager
{
    /// <summary>The levels to climb.</summary>
    public const int RaceLength = 18;

    /// <summary>The level to reach in a race started now.</summary>
    public static int PredictNextTarget() => Stage + RaceLength;

    /// <summary>Returns false, starting nothing, while a race runs or a reward waits.</summary>
    public bool StartRace()
    {
        FollowClock();
        if (RaceActive || RewardCanBeClaimable)
            return false;

        RejectRaceCount = 0;
        CurrentRaceIndex = LevelIndex % RaceLevels.Count;
        StartDate = Time.LocalNow;
        EndDate = StartDate.AddMinutes(Config.RaceTimeMinuteCount);
        RacePlayCount++;
        (StartVudo, TargetVudoFirst, TargetVudo) = (Stage, Stage, Stage + RaceLength);
        for (var racer = 0; racer <= RaceCurrentData.PlayerRacer * 2; racer++)
            SetPlayersLastTarget(racer, TargetVudoFirst, isForce: true);

        RaceActive = true;
        RaceOfferContinue = false;
        UpdateAndFetchPlayersData();
        Preferences.Flush();
        CloudBackupRuntime.RequestLiveOpsBackup();
        CustomLogger.Log($"[RaceManager] Race {RacePlayCount} started at level {Stage}, target {TargetVudo}", Color.Cyan);
        RaceReports.SendRaceEvent(RaceEventStatus.Started);
        return true;
    }

    /// <summary>Settles the rank and freezes its reward in one write, so that a kill can't part them.</summary>
    void FinishRace()
    {
        var (plannedEnd, now) = (EndDate, Time.LocalNow);
        lastOfferTicks = null;
        UpdateAndFetchPlayersData();
        EndDate = now.AddSeconds(-1);
        (RaceActive, RewardCanBeClaimable) = (false, true);
        LevelIndex++;
        NextRaceDate = GetPauseEnd(plannedEnd, now);
        SaveFinishedReward();

        RaceReports.SendFinished(this);
        RaceReports.SendRaceEvent(RaceEventStatus.Completed);
        MissionsEventManager.Instance?.SaveLoadLiveOps.IncreaseMissionId(LiveOpsMissionTypes.new_race);
        (hasEndedOffline ? lateResultTurn : resultTurn).Request();
        hasEndedOffline = false;
    }

    /// <summary>A pause that would already be over, as the race ended while the game was closed, is left out.</summary>
    DateTime GetPauseEnd(DateTime plannedEnd, DateTime now)
    {
        var pause = TimeSpan.FromMinutes(Config.RaceNextStartMinuteCount);
        if (!hasEndedOffline)
            return (plannedEnd < now ? plannedEnd : now) + pause;

        var pauseEnd = StartDate.AddMinutes(Config.RaceTimeMinuteCount) + pause;
        return now <= pauseEnd ? pauseEnd : now.AddSeconds(-1);
    }
}
