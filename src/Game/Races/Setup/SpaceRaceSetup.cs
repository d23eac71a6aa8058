/*
 * Differs from the other race setups by type alone.
 */
namespace Races.RaceEngineModule.Scripts.Data;

public sealed class SpaceRaceSetup : BaseRaceSetup;
