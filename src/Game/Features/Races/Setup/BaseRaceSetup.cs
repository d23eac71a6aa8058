namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>The leagues, behaviour and pacing of a race.</summary>
public abstract class BaseRaceSetup
{
    public bool raceActive;

    /// <summary>The level from which the race may start.</summary>
    public int raceFirstStartTarget;

    /// <summary>The cooldown after a won run.</summary>
    public int raceNextStartSecondCount;

    public int hideBeforeEndHours;
    public int defaultStartLeagueIndex;
    public List<RaceLeagueSetup> leagues = [];

    public string failureBehavior = "EndEvent";
    public string loopBehavior = "EndEvent";
    public int retryLockoutPercentage;

    /// <summary>Stages end only by time.</summary>
    public bool isUnlimitedScoreRace;

    public int pacingCatchUpThresholdPercentage = 8;
    public int pacingBigLossLeadLimitPercentage = 15;
    public int offlineSimulationCapPercentage = 60;
    public int offlineSimulationCapSlowingPercentage = 50;

    /// <summary>Both indexes are clamped; null when there is no league or it has no stages.</summary>
    public RaceStageSetup? GetStage(int leagueIndex, int stageIndex) => AtClamped(AtClamped(leagues, leagueIndex)?.stages, stageIndex);

    public RaceStageSetup? GetStage(int stageIndex) => GetStage(0, stageIndex);

    /// <summary>The stages of a league; its index is clamped.</summary>
    public List<RaceStageSetup> GetStages(int leagueIndex) => [.. (AtClamped(leagues, leagueIndex)?.stages ?? []).OfType<RaceStageSetup>()];

    /// <summary>Sets what all built-in races share and reads their leagues from a data file.</summary>
    protected void UseBuiltIn(string name)
    {
        (raceActive, raceFirstStartTarget, raceNextStartSecondCount) = (true, 10, 1800);
        leagues = BuiltInRaceTable.ReadLeagues(name);
    }

    static T? AtClamped<T>(List<T>? list, int index) where T : class => list is { Count: > 0 } ? list[Math.Clamp(index, 0, list.Count - 1)] : null;
}
