/*
 * Keeps the result of an ended stage until the player claims it. CheckStatus raises that result
 * again, for example after a restart. ClaimReward reports the rewards and passes the result to
 * Continue, which finalizes the run, offers the next stage or, after a won last stage, follows the
 * configured loop behaviour. Both get the result from GetResult, which prefers the stored snapshot
 * and otherwise rebuilds it from the save.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.RaceEngineModule.Scripts.Core.States;

/// <summary>A stage has ended. Claiming its result goes on to the next stage, or ends or repeats the run.</summary>
sealed class PendingClaimState : RaceStateBase
{
    public override void CheckStatus(RaceContext race)
    {
        CustomLogger.Log("[RaceEngine] Pending claim detected. Re-firing stage result.", Color.Green);
        var result = GetResult(race);
        // A rebuilt result has time 0. It needs a real time because LoopLastStage counts the
        // cooldown from the moment the result was resolved.
        if (result.resolvedAtUtcTicks < 1)
            result.resolvedAtUtcTicks = race.ResolveSnapshotTimestampUtcTicks(null);

        // Storing the rebuilt last-stage result keeps its time for later checks and for the claim.
        // Without this, each check would set a new time.
        if (result.isLastStage && race.PendingStageResult is null)
            race.Save.pendingStageResult = result;

        race.SaveState();
        RaceResults.Raise(race, result);
    }

    public override void ClaimReward(RaceContext race)
    {
        var result = GetResult(race);
        race.Save.playerAdvancedLastStage = result.playerAdvanced;
        foreach (var line in result.rewards)
        {
            CustomLogger.Log(
                $"[REWARD] Index: {result.stageIndex} | Rank: {result.rank} | Type: {line.raceRewardType} | Count: {line.count} - Claimed",
                Color.Green);
        }

        // Raised before Continue, which may already move the save to another stage or finalize the
        // run.
        race.Engine.RaiseRewardClaimed(new RewardClaimInfo(race.Config.raceID, result.stageIndex, result.rewards));
        Continue(race, result);
        race.SaveState();
    }

    static void Continue(RaceContext race, RaceStageResultSnapshot result)
    {
        // The stage number is one-based and serves only the log. Winning takes both the last stage
        // and a rank that advances.
        var (stage, isWon) = (result.stageIndex + 1, result.isLastStage && result.playerAdvanced);
        // Expiry is tested first, so an advance in an earlier stage still ends as TimeExpired,
        // while a won last stage keeps FinalStageWon. Neither raises totalStagesCompleted here.
        if (race.IsRunTimeOver)
        {
            CustomLogger.Log($"[RaceEngine] Tournament duration expired while stage {stage} reward was pending. Finalizing race.", Color.Red);
            race.FinalizeRace(isWon ? RaceCompletionReason.FinalStageWon : RaceCompletionReason.TimeExpired);
        }
        else if (!result.playerAdvanced)
        {
            CustomLogger.Log($"[RaceEngine] Player did not advance past stage {stage}. Finalizing race.", Color.Yellow);
            race.FinalizeRace(RaceCompletionReason.Failed);
        }
        else
        {
            race.Save.totalStagesCompleted++;
            if (isWon)
                ContinueAfterLastStage(race, result);
            else
                OfferNextStage(race);
        }
    }

    static void OfferNextStage(RaceContext race)
    {
        // The index must go up first, because the opponent count and the logged target belong to
        // the new stage.
        race.Save.currentStageIndex++;
        race.AddBots(race.Config.GetOpponentCountForStage(race.Save.currentStageIndex));
        race.ResetScoresForNewStage();
        race.TransitionTo(RaceEngineState.InOffer);
        CustomLogger.Log(
            $"[RaceEngine] Transition to stage {race.Save.currentStageIndex + 1} - Target: {race.StageTarget} (Waiting in InOffer)", Color.Cyan);
        race.BroadcastProgress();
    }

    static void ContinueAfterLastStage(RaceContext race, RaceStageResultSnapshot result)
    {
        var seconds = race.Config.cooldownSeconds;
        switch (race.Config.eventLoopBehavior)
        {
            case LoopBehavior.LoopLastStage:
                LoopLastStage(race, result, seconds);
                break;
            // The guard splits one behaviour in two: with 0 seconds the run is reset to the first
            // stage at once, with 300 only FinalizeRace is called.
            case LoopBehavior.RestartFromFirstStage when seconds <= 0:
                CustomLogger.Log("[RaceEngine] Last stage completed. Restarting from Stage 1.", Color.Green);
                race.FinalizeRace(RaceCompletionReason.FinalStageWon);
                race.ResetForNewLoop(0);
                break;
            case LoopBehavior.RestartFromFirstStage:
                CustomLogger.Log($"[RaceEngine] Last stage completed. Entering cooldown ({seconds}s) before restarting from Stage 1.", Color.Yellow);
                race.FinalizeRace(RaceCompletionReason.FinalStageWon);
                break;
            default:
                CustomLogger.Log("[RaceEngine] All stages completed. Finalizing race.", Color.Green);
                race.FinalizeRace(RaceCompletionReason.FinalStageWon);
                break;
        }
    }

    static void LoopLastStage(RaceContext race, RaceStageResultSnapshot result, float cooldownSeconds)
    {
        var stage = result.stageIndex + 1;
        // The wait counts from the result, not from the claim. With 600 seconds and a stage
        // resolved at 12:00, a claim at 12:04 leaves 6 minutes, and one at 12:15 repeats the stage
        // immediately.
        var cooldownEnd = new DateTime(race.ResolveSnapshotTimestampUtcTicks(result), DateTimeKind.Utc).AddSeconds(cooldownSeconds);
        if (cooldownSeconds <= 0)
        {
            CustomLogger.Log($"[RaceEngine] Last stage completed. Looping Stage {stage} again.", Color.Green);
        }
        else if (cooldownEnd > Time.UtcNow)
        {
            CustomLogger.Log($"[RaceEngine] Last stage completed. Entering cooldown ({cooldownSeconds}s) before looping Stage {stage}.", Color.Yellow);
            // CooldownState.Complete reads the loop values when the wait is over. With an end time
            // of 0, GetRunInProgress no longer counts the run as in progress.
            var save = race.Save;
            (save.postCooldownBehavior, save.postCooldownStageIndex) = (LoopBehavior.LoopLastStage, result.stageIndex);
            (save.cooldownEndUtcTicks, save.endTimeUtcTicks, save.pendingStageResult) = (cooldownEnd.Ticks, 0, null);
            race.TransitionTo(RaceEngineState.Cooldown);
            return;
        }
        else
        {
            CustomLogger.Log($"[RaceEngine] Last stage completed and cooldown already elapsed offline. Looping Stage {stage} immediately.", Color.Green);
        }

        race.ResetForNewLoop(result.stageIndex);
    }

    /// <summary>The stored result, or the same from the racers' last ranking.</summary>
    static RaceStageResultSnapshot GetResult(RaceContext race)
    {
        if (race.PendingStageResult is { } stored)
            return stored;

        var result = RaceResults.Create(race, resolvedAtUtcTicks: 0);
        // The saved decision replaces the one that Create derives from the rank, so a changed
        // number of advancing ranks can't turn it around.
        result.playerAdvanced = race.Save.playerAdvancedLastStage;
        return result;
    }
}
