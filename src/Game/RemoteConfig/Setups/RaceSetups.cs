namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>The leagues, stages, rivals and rewards of a race.</summary>
public abstract class BaseRaceSetup;

public sealed class BigRaceSetup : BaseRaceSetup;

public sealed class IslandRaceSetup : BaseRaceSetup;

public sealed class SpaceRaceSetup : BaseRaceSetup;
