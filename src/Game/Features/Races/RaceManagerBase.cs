using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The manager of one kind of race. None is in a scene yet.</summary>
[StandIn("races")]
public abstract class RaceManagerBase : Component
{
    public RaceEngine? Engine { get; set; }

    public bool IsRaceActive() => Engine?.CurrentState == RaceEngineState.Active;

    /// <summary>Recreates the race's button after a challenge level.</summary>
    public void InitializeRaceButton() { }
}

[StandIn("races")]
public sealed class BigRaceManager : RaceManagerBase
{
    public static BigRaceManager? Instance => The<BigRaceManager>();
}

[StandIn("races")]
public sealed class IslandRaceManager : RaceManagerBase
{
    public static IslandRaceManager? Instance => The<IslandRaceManager>();
}

[StandIn("races")]
public sealed class SpaceRaceManager : RaceManagerBase
{
    public static SpaceRaceManager? Instance => The<SpaceRaceManager>();

    /// <summary>A lost level resets the player's score.</summary>
    public bool IsStreakModeActive => false;
}
