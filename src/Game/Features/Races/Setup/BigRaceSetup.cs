/*
 * Loads the "big" data file, then replaces two inherited pacing defaults: the catch-up threshold
 * drops from 8 to 1 and the offline cap rises from 60 to 100.
 */
namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>The big race: one long stage against four rivals.</summary>
public sealed class BigRaceSetup : BaseRaceSetup
{
    /// <summary>
    /// RaceConfigFactory passes it on as classicCurveIndex, which is 0 for other setups.
    /// </summary>
    public int botCurveIndex;

    public BigRaceSetup()
    {
        UseBuiltIn("big");
        (pacingCatchUpThresholdPercentage, offlineSimulationCapPercentage) = (1, 100);
    }

    public static BigRaceSetup Default => Runtime.Current.Part<BigRaceSetup>();

    public static RaceStageSetup? GetDefaultStage(int stageIndex) => Default.GetStage(stageIndex);

    public static RaceStageSetup? GetDefaultStage(int leagueIndex, int stageIndex) => Default.GetStage(leagueIndex, stageIndex);
}
