namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>The leagues, stages, rivals and rewards of a race.</summary>
public abstract class BaseRaceSetup
{
    public bool raceActive;

    /// <summary>The checkpoint stage from which the race is open.</summary>
    public int raceFirstStartTarget;
}
