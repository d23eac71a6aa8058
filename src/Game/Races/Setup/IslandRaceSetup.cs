/*
 * Has no values beyond those inherited from BaseRaceSetup.
 */
namespace Races.RaceEngineModule.Scripts.Data;

public sealed class IslandRaceSetup : BaseRaceSetup;
