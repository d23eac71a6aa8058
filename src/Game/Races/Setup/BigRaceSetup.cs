/*
 * Carries only what BaseRaceSetup declares, under its own type.
 */
namespace Races.RaceEngineModule.Scripts.Data;

public sealed class BigRaceSetup : BaseRaceSetup;
