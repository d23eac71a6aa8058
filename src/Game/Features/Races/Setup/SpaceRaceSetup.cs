namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>The space race: three stages per run, with an optional streak mode.</summary>
public sealed class SpaceRaceSetup : BaseRaceSetup
{
    /// <summary>The streak mode: a failed level resets the score.</summary>
    public bool resetScoreOnLose;

    public SpaceRaceSetup()
    {
        UseBuiltIn("space");
        (failureBehavior, loopBehavior) = ("RestartCurrentStage", "RestartFromFirstStage");
    }

    public static SpaceRaceSetup Default => Runtime.Current.Part<SpaceRaceSetup>();

    public bool streakEnabled { get => resetScoreOnLose; set => resetScoreOnLose = value; }

    public static RaceStageSetup? GetDefaultStage(int stageIndex) => Default.GetStage(stageIndex);

    public static RaceStageSetup? GetDefaultStage(int leagueIndex, int stageIndex) => Default.GetStage(leagueIndex, stageIndex);
}
