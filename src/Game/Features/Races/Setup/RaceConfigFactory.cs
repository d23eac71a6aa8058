/*
 * Builds a RaceConfiguration from a setup and one of its leagues, without changing the setup.
 * CreateConfig settles the duration, first target and streak mode, then has CreateStage convert
 * each stage with its bots and rewards. Gaps in the data are bridged: null entries are dropped, an
 * unknown archetype becomes SteadyRival, and at least one rank advances.
 */
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>Turns one league of a setup into what the engine runs.</summary>
public static class RaceConfigFactory
{
    /// <summary>
    /// A float, so that dividing a whole percentage by it keeps the fraction.
    /// </summary>
    const float Percent = 100;

    /// <param name="tournamentDurationSeconds">What is left of the calendar cycle; without one, a run lasts as long as its stages.</param>
    public static RaceConfiguration CreateConfig(
        BaseRaceSetup setup, string raceID, string displayName, int activeLeagueIndex, int? tournamentDurationSeconds = null)
    {
        var stages = setup.GetStages(activeLeagueIndex);
        // A missing, zero or negative tournament time falls back to the sum of the stages: three
        // of 3600 seconds give 10800.
        var duration = tournamentDurationSeconds is > 0 and var tournament ? tournament : stages.Sum(static stage => (float)stage.stageDurationSeconds);
        var firstTarget = stages is [var first, ..] ? first.targetGoal : 0;
        // Only a space race can have streak mode, which also switches on the bots' streak fails in
        // each stage.
        var hasStreak = setup is SpaceRaceSetup { resetScoreOnLose: true };
        // Unlimited races pass 0 as the delay base, so that bot delays are a share of the whole
        // run. With a stage of 3600 seconds in a run of 86400, a delay of 10 percent is 8640
        // seconds there and 360 in other races.
        return new RaceConfiguration
        {
            raceID = raceID,
            displayName = displayName,
            durationSeconds = duration,
            cooldownSeconds = setup.raceNextStartSecondCount,
            eventLoopBehavior = setup.loopBehavior.ToLoopBehavior() switch
            {
                RaceLoopBehavior.LoopLastStage => LoopBehavior.LoopLastStage,
                RaceLoopBehavior.RestartFromFirstStage => LoopBehavior.RestartFromFirstStage,
                _ => LoopBehavior.EndEvent,
            },
            loopBehavior = setup.loopBehavior,
            failureBehavior = setup.failureBehavior.ToFailureBehavior(),
            retryLockoutPercentage = setup.retryLockoutPercentage,
            activationLevel = setup.raceFirstStartTarget,
            isRaceActiveRemote = setup.raceActive,
            isUnlimitedScoreRace = setup.isUnlimitedScoreRace,
            playerStreakEnabled = hasStreak,
            classicCurveIndex = (setup as BigRaceSetup)?.botCurveIndex ?? 0,
            pacingCatchUpThreshold = ToAbsolute(setup.pacingCatchUpThresholdPercentage, firstTarget, least: 1),
            pacingBigLossLeadLimit = ToAbsolute(setup.pacingBigLossLeadLimitPercentage, firstTarget, least: 2),
            pacingCatchUpThresholdPercentage = setup.pacingCatchUpThresholdPercentage,
            pacingBigLossLeadLimitPercentage = setup.pacingBigLossLeadLimitPercentage,
            offlineSimulationCapPercentage = setup.offlineSimulationCapPercentage,
            offlineSimulationCapSlowingPercentage = setup.offlineSimulationCapSlowingPercentage,
            stages = stages.ConvertAll(stage => CreateStage(stage, setup.isUnlimitedScoreRace ? 0 : stage.stageDurationSeconds, duration, hasStreak)),
        };
    }

    /// <summary>
    /// Null lists count as empty, null entries are skipped, and a missing reward type becomes an
    /// empty string.
    /// </summary>
    public static List<StageRewardData> MapSetupRewardsToCore(List<RaceRankRewardSetup>? setupRewards) =>
    [
        .. (setupRewards ?? []).OfType<RaceRankRewardSetup>().Select(static entry => new StageRewardData
        {
            rank = entry.rank,
            rewards =
            [
                .. (entry.rewards ?? []).OfType<RaceRewardItemSetup>()
                    .Select(static item => new RewardData { raceRewardType = item.rewardType ?? "", count = item.count }),
            ],
        }),
    ];

    /// <summary>
    /// With a target of 50, 8 percent gives 4. Without a target the percentage itself is the
    /// result, so 8 stays 8. The least value is no lower bound: it serves only when neither number
    /// is positive, and 1 percent of 50 stays 0.5.
    /// </summary>
    static float ToAbsolute(int percentage, float firstTarget, float least) =>
        firstTarget > 0 ? percentage / Percent * firstTarget
        : percentage > 0 ? percentage
        : least;

    /// <param name="delayBaseSeconds">Start delays are a share of this; 0 takes the whole run.</param>
    static StageData CreateStage(RaceStageSetup stage, int delayBaseSeconds, float runSeconds, bool hasStreak) => new()
    {
        targetGoal = stage.targetGoal,
        opponentCount = stage.OpponentCount,
        stageDurationSeconds = stage.stageDurationSeconds,
        rewards = MapSetupRewardsToCore(stage.rewards),
        enableBotStreakFails = hasStreak,
        advancingRankCount = Math.Max(1, stage.advancingRankCount),
        botConfigs =
        [
            .. (stage.opponents ?? []).OfType<RaceBotSetup>().Select(group => new BotConfig
            {
                count = group.count,
                archetype = Enum.TryParse<BotArchetype>(group.archetype, ignoreCase: true, out var archetype) ? archetype : BotArchetype.SteadyRival,
                startDelaySeconds = group.startDelayPercentage / Percent * (delayBaseSeconds > 0 ? delayBaseSeconds : runSeconds),
                targetCompletionPercentage = group.targetCompletionPercentage,
            }),
        ],
    };
}
