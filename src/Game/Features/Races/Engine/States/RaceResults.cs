/*
 * Builds the snapshot of a stage result and passes it on as an event. Create reads stage, player
 * and rank from the save and takes rewards and the next target from the configuration; Raise turns
 * such a snapshot into the engine's StageResult.
 */
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceEngineModule.Scripts.Core.States;

/// <summary>The result of the current stage, from the racers' last ranking.</summary>
static class RaceResults
{
    public static RaceStageResultSnapshot Create(RaceContext race, long resolvedAtUtcTicks)
    {
        var stage = race.Save.currentStageIndex;
        var player = race.Save.Player;
        // Without a player nobody advances. If three ranks advance, rank 3 does and rank 4
        // doesn't.
        var advances = player is not null && player.rank <= race.AdvancingRankCount;
        return new RaceStageResultSnapshot
        {
            stageIndex = stage,
            rank = player?.rank ?? RaceStageResultSnapshot.NoRank,
            rewards = GetRewards(race, stage, player?.rank ?? 0),
            isLastStage = race.IsLastStage,
            nextStageTarget = race.Config.StageAt(stage + 1)?.targetGoal ?? 0,
            playerAdvanced = advances,
            isTournamentWon = race.IsLastStage && advances,
            resolvedAtUtcTicks = resolvedAtUtcTicks,
        };
    }

    /// <summary>
    /// A missing stage gives an empty list, not null. The lines are copied, so changing a result
    /// leaves the configuration alone.
    /// </summary>
    public static List<RewardData> GetRewards(RaceContext race, int stageIndex, int rank) =>
        race.Config.StageAt(stageIndex)?.RewardsOf(rank)
            .ConvertAll(static line => new RewardData { raceRewardType = line.raceRewardType, count = line.count }) ?? [];

    public static void Raise(RaceContext race, RaceStageResultSnapshot result) => race.Engine.RaiseStageCompleted(new StageResult(
        result.stageIndex, result.rank, result.rewards, result.isLastStage, result.nextStageTarget, result.playerAdvanced,
        result.isLastStage && result.playerAdvanced));
}
