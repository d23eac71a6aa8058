/*
 * Reports a run to analytics and to the live-ops missions as it moves from start through stage
 * results to its end, and updates the player's lifetime race counts. Start, stage completion,
 * failure and the final reports first pass TryMarkTelemetry, which stores a key made of run ID,
 * one-based stage and event name in the run's save. A result that ends the run goes through
 * TrySendResolvedRaceTelemetry, GetTelemetryResult and SendFinalizeTelemetry to CountRun. The
 * methods that take a StageResult read the remaining time from Engine, so it must exist by then.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using static Quenmarsh.Vellacor.Endless.LiveOpMissionEvents;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>
/// The reports of a run and the player's lifetime counters. The engine raises a pending result again after a restart, so the run stores
/// which events were sent.
/// </summary>
partial class RaceManagerBase
{
    const int MaxNamedStage = 3;
    const string DefaultRunId = "default_run";

    /// <summary>Only first places count as race wins in the profile; otherwise every qualified win does.</summary>
    public bool OnlyFirstPlaceIncrementsRaceWinCount { get; set; } = true;

    /// <summary>
    /// Without an engine this is 1, the same as for the first stage at index 0.
    /// </summary>
    int CurrentStageNumber => (Engine?.CurrentStageIndex ?? 0) + 1;

    /// <param name="stage">From 1 on.</param>
    public string GetLiveOpsRaceMissionName(int stage)
    {
        // Stages past the last named one share its name: stage 5 in space gives "race_space_3",
        // and stage 0 gives "race_space_1". The classic race ignores the number.
        var number = Math.Clamp(stage, 1, MaxNamedStage);
        return Theme switch
        {
            RaceTelemetryTheme.Space => $"race_space_{number}",
            RaceTelemetryTheme.Island => $"race_island_{number}",
            _ => "race_classic",
        };
    }

    /// <summary>A mission report with the race's levels and rank.</summary>
    public LiveOpMissionEvents CreateMissionReport(int stage, int rank)
    {
        var report = new LiveOpMissionEvents { MissionNameOverride = GetLiveOpsRaceMissionName(stage) };
        // Both numbers count levels from the stage's start: with a start of 120, a target of 130
        // and 124 levels won, the report carries 10 and 4.
        report.SetAdditionalData(LiveOpTypes.RACE, (int)(TargetScore - StartScore), (int)(CurrentCheckpointLevel - StartScore), rank);
        return report;
    }

    string GetCurrentRunId() => Engine?.SaveData?.runId ?? DefaultRunId;

    /// <summary>Returns false if the event was sent before; otherwise it counts as sent from now on.</summary>
    bool TryMarkTelemetry(string eventKey)
    {
        // Without a save there is nowhere to keep the key, so the event is allowed, repeats
        // included.
        if (Engine?.SaveData is not { } run)
            return true;

        if (run.dispatchedTelemetryEvents.Contains(eventKey))
        {
            Report($"Suppressed duplicate telemetry {eventKey}.", Color.Yellow);
            return false;
        }

        // The key is stored before the caller sends, so an interruption in between loses an event
        // rather than sending it twice.
        run.dispatchedTelemetryEvents.Add(eventKey);
        Engine.SaveState();
        return true;
    }

    void SendStartedTelemetry(RaceStartInfo info)
    {
        // The index counts from 0 while keys and reports count from 1. One key covers both sends
        // below.
        var stage = info.CurrentStageIndex + 1;
        if (!TryMarkTelemetry($"{GetCurrentRunId()}_{stage}_Started"))
            return;

        RaceAnalyticsController.SendRaceEvent(Theme, RaceTelemetryType.Started, RacePlayCount, stage, TotalStages);
        CreateMissionReport(stage, LastOrder).SendMissionStarted(LiveOpTypes.RACE, Math.Max(1, RacePlayCount), mission_attempt: 0);
    }

    /// <summary>
    /// Leaves out TryMarkTelemetry because it repeats within a stage: CountWonLevel calls it for
    /// each won level.
    /// </summary>
    void SendProgressStepTelemetry() =>
        CreateMissionReport(CurrentStageNumber, LastOrder).SendMissionStep(LiveOpTypes.RACE, Math.Max(1, RacePlayCount), 0, step_name: "", []);

    void SendStageCompleteTelemetry(StageResult result, string runId)
    {
        // An earlier stage counts only while time is left; the last one counts even after time has
        // run out. The test comes before TryMarkTelemetry, so a result that isn't reported doesn't
        // use up the key.
        var isReported = result.PlayerAdvanced && Theme != RaceTelemetryTheme.Classic
            && (result.IsLastStage || Engine!.GetRemainingTime() > TimeSpan.Zero);
        if (isReported && TryMarkTelemetry($"{runId}_{result.StageIndex + 1}_StageComplete"))
        {
            RaceAnalyticsController.SendRaceEvent(
                Theme, RaceTelemetryType.StageComplete, RacePlayCount, result.StageIndex + 1, TotalStages, result.Rank);
        }
    }

    /// <summary>Reports a run that this result ends, before the player claims it.</summary>
    void TrySendResolvedRaceTelemetry(StageResult result, string runId)
    {
        var hasTimeLeft = Engine!.GetRemainingTime() > TimeSpan.Zero;
        var isWon = result is { IsLastStage: true, PlayerAdvanced: true };
        // With time left, advancing from a stage before the last goes on, and so does a loss
        // unless the failure behavior is EndEvent. Without time left, or with the last stage won,
        // the run ends here.
        var goesOn = hasTimeLeft && !isWon && (result.PlayerAdvanced || FailureBehaviorType != RaceFailureBehavior.EndEvent);
        if (result.Rank <= 0 || goesOn)
            return;

        // A win is checked before the clock, so a last stage won with no time left still ends as
        // FinalStageWon, not TimeExpired.
        var info = new RaceFinishInfo
        {
            RunId = runId,
            FinalStageIndex = result.StageIndex,
            FinalRank = result.Rank,
            TotalStagesCompleted = Engine.TotalStagesCompleted,
            PlayerQualified = result.PlayerAdvanced,
            IsTournamentWon = isWon,
            IsRaceCompletelyFinished = true,
            CompletionReason = isWon ? RaceCompletionReason.FinalStageWon
                : hasTimeLeft ? RaceCompletionReason.Failed
                : RaceCompletionReason.TimeExpired,
        };
        SendFinalizeTelemetry(result.Rank, GetTelemetryResult(info), info);
    }

    /// <summary>
    /// A win needs just one of three signs. With 3 stages, a qualified player at index 2 wins even
    /// if the reason is TimeExpired. The reason FinalStageWon is enough alone, unless the active
    /// config is an unlimited score race; a missing config doesn't prevent the win.
    /// </summary>
    RaceTelemetryResult GetTelemetryResult(RaceFinishInfo info)
    {
        var isWon = info.IsTournamentWon || (info.PlayerQualified && info.FinalStageIndex >= TotalStages - 1)
            || (info.CompletionReason == RaceCompletionReason.FinalStageWon && Engine?.ActiveConfig is not { isUnlimitedScoreRace: true });
        return isWon ? RaceTelemetryResult.Win
            : info.CompletionReason == RaceCompletionReason.TimeExpired ? RaceTelemetryResult.TimeOut
            : RaceTelemetryResult.Failed;
    }

    /// <summary>A stage that pays nothing fails its mission; a paid one is reported with its claim.</summary>
    void SendStageFailedTelemetry(StageResult result, string runId)
    {
        var stage = result.StageIndex + 1;
        // The key comes last, so that an advanced or paid stage doesn't mark a failure as sent.
        if (result.PlayerAdvanced || HasStageRankReward(result.Rank) || !TryMarkTelemetry($"{runId}_{stage}_Failed"))
            return;

        // "lost" needs both time left and a racer at the stage's target. If either is missing, the
        // reason is "time_over".
        var isBeaten = Engine!.GetRemainingTime() > TimeSpan.Zero && Engine.GetAllParticipants().Exists(racer => racer.score >= Engine.CurrentStageTarget);
        CreateMissionReport(stage, result.Rank).SendMissionFailed(
            LiveOpTypes.RACE, Math.Max(1, RacePlayCount), mission_attempt: 0, isBeaten ? "lost" : "time_over");
    }

    /// <summary>Counts and reports the run once. A run that ended in time may be closed after it.</summary>
    void SendFinalizeTelemetry(int finalRank, RaceTelemetryResult result, RaceFinishInfo info)
    {
        // An empty run ID falls back to the current run. Run "a" ending at index 2 gives the keys
        // "a_3_Attribution" and "a_3_Completed".
        var (stage, runId) = (info.FinalStageIndex + 1, info.RunId == "" ? GetCurrentRunId() : info.RunId);
        // Counting and analytics have separate keys, so if the run is interrupted between them, a
        // repeated call skips the counting and still sends the event.
        if (TryMarkTelemetry($"{runId}_{stage}_Attribution"))
            CountRun(finalRank, result == RaceTelemetryResult.Win && info.PlayerQualified && finalRank > 0, info.IsTournamentWon);

        if (TryMarkTelemetry($"{runId}_{stage}_Completed"))
            RaceAnalyticsController.SendRaceEvent(Theme, RaceTelemetryType.Completed, RacePlayCount, stage, TotalStages, finalRank, result);
    }

    /// <summary>
    /// Has no guard against repeats of its own; the caller must mark the run first, or the counters
    /// rise twice.
    /// </summary>
    void CountRun(int finalRank, bool isQualifiedWin, bool isTournamentWon)
    {
        var isFirst = finalRank == 1 && (isQualifiedWin || isTournamentWon);
        // A qualified second place raises the count only when the option is off; a winning first
        // place raises it either way.
        if (OnlyFirstPlaceIncrementsRaceWinCount ? isFirst : isQualifiedWin)
        {
            var wins = ++GlobalVariables.GameData.RaceWinCount;
            Report($"Race win recorded! Incremented RaceWinCount to {wins} (onlyFirstPlace: {OnlyFirstPlaceIncrementsRaceWinCount}).", Color.Green);
        }

        // Lost and expired runs count as completed too.
        var completed = GetSetPlayerDataValues.GetCompleteRacesCount() + 1;
        GetSetPlayerDataValues.SetCompleteRacesCount(completed);
        // A run raises one of these at most: first place counts as won, any other qualified win,
        // such as rank 3, as runner-up.
        if (isFirst)
            GetSetPlayerDataValues.SetWonRacesCount(GetSetPlayerDataValues.GetWonRacesCount() + 1);
        else if (isQualifiedWin)
            GetSetPlayerDataValues.SetRunnerUpRacesCount(GetSetPlayerDataValues.GetRunnerUpRacesCount() + 1);

        // The new counts are saved before the events that carry them go out.
        SaveLoadController.Instance?.SaveGameData();
        EventManager.Instance?.SendCustomEventsForAttributionAndCloud("Completed_Races", completed);
        if (isFirst)
            EventManager.Instance?.SendCustomEventsForAttributionAndCloud("Won_Races", GetSetPlayerDataValues.GetWonRacesCount());
        else if (isQualifiedWin)
            EventManager.Instance?.SendCustomEventsForAttributionAndCloud("Runnerup_Races", GetSetPlayerDataValues.GetRunnerUpRacesCount());
    }
}
