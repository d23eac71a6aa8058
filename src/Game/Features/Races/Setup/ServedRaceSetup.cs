using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.Core;

namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>Makes a served setup safe to run. What a run has begun with can't be corrected later, so this comes first.</summary>
static class ServedRaceSetup
{
    /// <summary>The rows and pictures of a race hold ten racers.</summary>
    public const int MaxOpponents = 9;

    const int MaxPacksPerLine = 20;

    /// <summary>
    /// Drops rewards that can't be paid, limits the bots, and replaces leagues that can't be run by the built-in ones.
    /// </summary>
    /// <param name="lastsForCycle">The calendar limits the run, so that the stages need no time of their own.</param>
    public static void Repair(BaseRaceSetup setup, BaseRaceSetup builtIn, string raceId, bool lastsForCycle)
    {
        setup.leagues = [.. (setup.leagues ?? []).OfType<RaceLeagueSetup>()];
        foreach (var league in setup.leagues)
        {
            league.stages = [.. (league.stages ?? []).OfType<RaceStageSetup>()];
            foreach (var stage in league.stages)
                Repair(stage, raceId);
        }

        if (setup.leagues.Count > 0 && setup.leagues.TrueForAll(league => CanRun(setup, league, lastsForCycle)))
            return;

        CustomLogger.Log($"[Race] The served stages of {raceId} have no target or no time; the built-in ones apply.", CustomLogger.Color.Yellow);
        setup.leagues = builtIn.leagues;
    }

    /// <summary>A stage without a target would be won at once, and one without time would pay for nothing.</summary>
    static bool CanRun(BaseRaceSetup setup, RaceLeagueSetup league, bool lastsForCycle) =>
        league.stages.Count > 0
        && (setup.isUnlimitedScoreRace || league.stages.TrueForAll(static stage => stage.targetGoal > 0))
        && (lastsForCycle || league.stages.TrueForAll(static stage => stage.stageDurationSeconds > 0));

    static void Repair(RaceStageSetup stage, string raceId)
    {
        stage.opponents = [.. (stage.opponents ?? []).OfType<RaceBotSetup>()];
        var places = MaxOpponents;
        foreach (var group in stage.opponents.ToList())
        {
            if (places == 0)
                stage.opponents.Remove(group);
            else if (group.count > places)
                group.count = places;

            places = Math.Max(0, places - Math.Max(1, group.count));
        }

        foreach (var rank in stage.rewards = [.. (stage.rewards ?? []).OfType<RaceRankRewardSetup>()])
        {
            rank.rewards = [.. (rank.rewards ?? []).OfType<RaceRewardItemSetup>()];
            foreach (var line in rank.rewards.FindAll(static line => line.count < 1 || !RewardDataExtensions.IsPayable(line.rewardType)))
            {
                CustomLogger.Log($"[Race] {raceId} can't pay {line.count} {line.rewardType}; the reward is dropped.", CustomLogger.Color.Yellow);
                rank.rewards.Remove(line);
            }

            foreach (var packs in rank.rewards.FindAll(static line => line.count > MaxPacksPerLine && RewardDataExtensions.IsPack(line.rewardType)))
                packs.count = MaxPacksPerLine;
        }
    }
}
