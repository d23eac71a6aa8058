using Quenmarsh.Vellacor.Endless;

namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>A race's data file: the stages that all leagues share, and the lead bot that each league adds to each stage.</summary>
sealed class BuiltInRaceTable
{
    public List<RaceStageSetup> stages = [];

    /// <summary>Empty for a race with a single league.</summary>
    public List<List<RaceBotSetup>> leadBotsByLeague = [];

    public static List<RaceLeagueSetup> ReadLeagues(string name)
    {
        var table = BuiltInSetups.Read<BuiltInRaceTable>($"races/{name}");
        return table.leadBotsByLeague.Count == 0 ? [new(table.stages)] : table.leadBotsByLeague.ConvertAll(table.BuildLeague);
    }

    RaceLeagueSetup BuildLeague(List<RaceBotSetup> leadBots)
    {
        var league = new RaceLeagueSetup(BuiltInSetups.Clone(stages));
        foreach (var (stage, leadBot) in league.stages.Zip(leadBots))
            (stage.opponents ??= []).Insert(0, leadBot);
        return league;
    }
}
