namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>The island race: three stages per run, with bots that hardly move while the player is away.</summary>
public sealed class IslandRaceSetup : BaseRaceSetup
{
    public IslandRaceSetup()
    {
        UseBuiltIn("island");
        (failureBehavior, loopBehavior) = ("RestartCurrentStage", "RestartFromFirstStage");
        offlineSimulationCapPercentage = 1;
    }

    public static IslandRaceSetup Default => Runtime.Current.Part<IslandRaceSetup>();

    public static RaceStageSetup? GetDefaultStage(int stageIndex) => Default.GetStage(stageIndex);

    public static RaceStageSetup? GetDefaultStage(int leagueIndex, int stageIndex) => Default.GetStage(leagueIndex, stageIndex);
}
