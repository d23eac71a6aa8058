/*
 * Turns the configuration kept with a run back into a race setup. Map fills the setup passed to it
 * and returns that same object, taking from the setup in force what the configuration lacks.
 * Whole-number percentages go through Nearest or GetPercentage, and MapStage builds each stage
 * beside the current stage of the same index. The result has one league, which holds all stages of
 * the configuration.
 */
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>Rebuilds the setup of a live run from the configuration that the run stores.</summary>
static class RaceSetupMapping
{
    const float Percent = 100;

    /// <param name="current">The setup in force now, for what a configuration doesn't hold.</param>
    /// <param name="setup">A new setup of the same race, which is filled.</param>
    public static BaseRaceSetup Map(RaceConfiguration config, BaseRaceSetup current, BaseRaceSetup setup)
    {
        // Turns absolute point limits into percentages below. With no stage anywhere it is 0,
        // which makes GetPercentage skip the division.
        var firstTarget = config.stages is [var first, ..] ? first.targetGoal : current.GetStage(0)?.targetGoal ?? 0;
        setup.raceActive = config.isRaceActiveRemote;
        setup.raceFirstStartTarget = config.activationLevel;
        setup.raceNextStartSecondCount = (int)config.cooldownSeconds;
        setup.hideBeforeEndHours = current.hideBeforeEndHours;
        setup.defaultStartLeagueIndex = current.defaultStartLeagueIndex;
        // An empty text means that only the enum value is set, so its name is used.
        setup.loopBehavior = config.loopBehavior == "" ? config.eventLoopBehavior.ToString() : config.loopBehavior;
        setup.failureBehavior = config.failureBehavior.ToString();
        setup.isUnlimitedScoreRace = config.isUnlimitedScoreRace;
        // Zero or less counts as not stored and keeps the current value.
        setup.retryLockoutPercentage = config.retryLockoutPercentage > 0 ? Nearest(config.retryLockoutPercentage) : current.retryLockoutPercentage;
        setup.pacingCatchUpThresholdPercentage = GetPercentage(
            config.pacingCatchUpThresholdPercentage, config.pacingCatchUpThreshold, firstTarget, current.pacingCatchUpThresholdPercentage);
        setup.pacingBigLossLeadLimitPercentage = GetPercentage(
            config.pacingBigLossLeadLimitPercentage, config.pacingBigLossLeadLimit, firstTarget, current.pacingBigLossLeadLimitPercentage);
        setup.offlineSimulationCapPercentage = Nearest(config.offlineSimulationCapPercentage);
        setup.offlineSimulationCapSlowingPercentage = Nearest(config.offlineSimulationCapSlowingPercentage);
        setup.leagues = [new([.. config.stages.Select((stage, index) => MapStage(config, stage, current.GetStage(index)))])];
        // These fields exist only in the derived setups; other kinds of race need nothing more.
        switch (setup)
        {
            case SpaceRaceSetup space:
                space.resetScoreOnLose = config.playerStreakEnabled;
                break;
            case BigRaceSetup big:
                big.botCurveIndex = config.classicCurveIndex;
                break;
        }

        return setup;
    }

    /// <summary>
    /// Halves go to the even neighbour: 12.5 gives 12 and 13.5 gives 14.
    /// </summary>
    static int Nearest(float value) => (int)MathF.Round(value);

    /// <summary>
    /// A stored percentage wins over an absolute limit. With percentage 0, absolute 30 and a first
    /// target of 200, the result is 15.
    /// </summary>
    static int GetPercentage(float percentage, float absolute, float firstTarget, int fallback) =>
        percentage > 0 ? Nearest(percentage)
        : firstTarget > 0 ? Nearest(absolute / firstTarget * Percent)
        : fallback;

    static RaceStageSetup MapStage(RaceConfiguration config, StageData stage, RaceStageSetup? current)
    {
        // Bot delays are stored in seconds but set up as a share of the stage: 90 of 600 seconds
        // becomes 15. Without any duration the share is 0, which avoids dividing by zero.
        var seconds = stage.stageDurationSeconds >= 1 ? stage.stageDurationSeconds : config.durationSeconds;
        return new RaceStageSetup
        {
            targetGoal = Nearest(stage.targetGoal),
            stageDurationSeconds = stage.stageDurationSeconds >= 1 ? stage.stageDurationSeconds
                : current?.stageDurationSeconds ?? (int)config.durationSeconds,
            advancingRankCount = stage.advancingRankCount,
            resetScoreOnLose = stage.enableBotStreakFails,
            rewards = stage.rewards.ConvertAll(static entry => new RaceRankRewardSetup
            {
                rank = entry.rank,
                rewards = entry.rewards.ConvertAll(static line => new RaceRewardItemSetup(line.raceRewardType, line.count)),
            }),
            opponents = stage.botConfigs.ConvertAll(group => new RaceBotSetup(
                group.count, group.archetype.ToString(), seconds > 0 ? group.startDelaySeconds / seconds * Percent : 0, group.targetCompletionPercentage)),
        };
    }
}
