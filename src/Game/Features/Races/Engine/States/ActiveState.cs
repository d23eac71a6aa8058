/*
 * Plays a stage out, from its start record to the result that moves the race to PendingClaim.
 * CheckGoal ends it when a score reaches the target, ExpireTimeLimit when the time of the stage or
 * the run is gone. Ticks, scores and status checks lead to these two, and time is tested before
 * the goal. The race's data lives in the RaceContext; the only field here keeps the timeout from
 * re-entering itself.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.RaceEngineModule.Scripts.Core.States;

/// <summary>A stage runs until a racer reaches its target or its time is over.</summary>
sealed class ActiveState : RaceStateBase
{
    /// <summary>Bringing the bots up to date before the ranking adds scores, which must not end the stage a second time.</summary>
    bool isResolvingTimeout;

    public override void Enter(RaceContext race)
    {
        // An existing record keeps its start time, so a stage resumed after loading also counts
        // the time away. RestartCurrentStage removes the record, which gives the stage a new
        // start.
        var (records, stage) = (race.Save.stageRecords, race.Save.currentStageIndex);
        if (!records.Exists(record => record.stageIndex == stage))
            records.Add(new RaceStageSaveData { stageIndex = stage, startTimeUtcTicks = Time.UtcNow.Ticks });
    }

    public override void Tick(RaceContext race)
    {
        if (IsTimeOver(race))
        {
            CustomLogger.Log("[RaceEngine] Time expired during gameplay. Transitioning to PendingClaim.", Color.Yellow);
            ExpireTimeLimit(race);
        }
    }

    public override void CheckStatus(RaceContext race)
    {
        if (IsTimeOver(race))
        {
            CustomLogger.Log("[RaceEngine] Time expired while away. Transitioning to PendingClaim.", Color.Yellow);
            ExpireTimeLimit(race);
            return;
        }

        race.RecalculateRanks(playerWinsTies: true);
        CheckGoal(race);
        // The goal check may just have ended the stage, and then there is nothing to resume.
        if (race.Save.state != RaceEngineState.Active)
            return;

        CustomLogger.Log($"[RaceEngine] Resuming active race. Remaining: {race.Engine.GetStageRemainingTime():hh\\:mm\\:ss}", Color.Green);
        race.Engine.RaiseRaceResumed(race.BuildStartInfo());
        race.BroadcastProgress();
    }

    public override void AddScore(RaceContext race, string participantId, float amount)
    {
        if (race.Save.participants.Find(racer => racer.id == participantId) is not { } racer)
        {
            CustomLogger.Log($"[RaceEngine] Participant not found: {participantId}", Color.Red);
            return;
        }

        // Player points that come after the end are dropped, and the timeout is resolved in their
        // place. Bot points are still added, so late updates count in the final ranking.
        if (racer.isPlayer && IsTimeOver(race))
        {
            ExpireTimeLimit(race);
            return;
        }

        // The amount may be 0: ApplyOpponentScoreSnapshot writes the bots' scores itself and
        // passes 0 to get the ranking and the goal check.
        racer.score = race.Snap(racer.score + amount);
        race.RecalculateRanks(playerWinsTies: true);
        if (racer.isPlayer)
        {
            CustomLogger.Log(
                $"[RaceEngine] Player score: {racer.score} | Rank: {racer.rank} | Remaining: {race.StageTarget - racer.score}", Color.Green);
            SaveStep(race);
        }

        race.BroadcastProgress();
        CheckGoal(race);
        if (racer.isPlayer)
            race.SaveState();
    }

    /// <summary>
    /// The shorter of stage and run decides: with 40 seconds left of the stage but 0 of the run,
    /// this is true.
    /// </summary>
    static bool IsTimeOver(RaceContext race) => race.Engine.GetStageRemainingTime() == TimeSpan.Zero;

    void ExpireTimeLimit(RaceContext race)
    {
        if (isResolvingTimeout)
            return;

        // The same state object serves later stages, so without the finally a listener that throws
        // would leave the flag set and block later timeouts.
        isResolvingTimeout = true;
        try
        {
            race.Engine.RaiseBeforeTimeoutResolution();
            ResolveTimeLimit(race);
        }
        finally
        {
            isResolvingTimeout = false;
        }
    }

    static void ResolveTimeLimit(RaceContext race)
    {
        // Ties favour the player during play but not in this final ranking, so the player's rank
        // can drop at the end.
        race.RecalculateRanks(playerWinsTies: false);
        race.BroadcastProgress();
        var result = RaceResults.Create(race, race.GetStageResolutionUtcTicks());
        result.isUnlimitedScoreTimeout = race.Config.isUnlimitedScoreRace;
        race.Save.pendingStageResult = result;
        race.Save.playerAdvancedLastStage = result.playerAdvanced;
        race.SaveState();

        race.TransitionTo(RaceEngineState.PendingClaim);
        RaceResults.Raise(race, result);
        CustomLogger.Log(
            $"[RaceEngine] Stage timeout resolved. Player Rank: {result.rank} | Advancing Slots: {race.AdvancingRankCount}"
            + $" | Player Qualified: {result.playerAdvanced}",
            Color.Green);
        race.SaveState();
    }

    /// <summary>
    /// With a target of 100, a score of 99.5 plays on and 100 ends the stage.
    /// </summary>
    static bool IsGoalReached(RaceContext race) =>
        !race.Config.isUnlimitedScoreRace && race.Save.participants.Exists(racer => racer.score >= race.StageTarget);

    /// <summary>One write holds the player's point and the end of the stage that it brings.</summary>
    static void SaveStep(RaceContext race)
    {
        if (!IsGoalReached(race))
        {
            race.SaveState();
            return;
        }

        StoreResult(race);
        race.SaveBefore(RaceEngineState.PendingClaim);
    }

    /// <summary>Only the last stage's result is stored.</summary>
    static RaceStageResultSnapshot StoreResult(RaceContext race)
    {
        var result = RaceResults.Create(race, Time.UtcNow.Ticks);
        race.Save.playerAdvancedLastStage = result.playerAdvanced;
        race.Save.pendingStageResult = result.isLastStage ? result : null;
        return result;
    }

    /// <summary>Any racer can end the stage.</summary>
    void CheckGoal(RaceContext race)
    {
        if (isResolvingTimeout || race.Save.state != RaceEngineState.Active || race.Config.isUnlimitedScoreRace)
            return;

        // Time goes first, so a bot that reaches the target with late points brings a ranking by
        // time, not an end by goal.
        if (IsTimeOver(race))
        {
            ExpireTimeLimit(race);
            return;
        }

        if (!IsGoalReached(race))
            return;

        var result = StoreResult(race);
        if (result.isLastStage)
            race.SaveState();

        CustomLogger.Log(
            $"[RaceEngine] Stage {result.stageIndex + 1} completed! Player Rank: {result.rank} | Advancing Slots: {race.AdvancingRankCount}"
            + $" | Player Advances: {result.playerAdvanced}",
            Color.Green);
        race.TransitionTo(RaceEngineState.PendingClaim);
        RaceResults.Raise(race, result);
        race.SaveState();
    }
}
