using Quenmarsh.Vellacor.Utility;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>Builds the roster of a race.</summary>
public static class HatRushRaceCreator
{
    /// <summary>Saves start, end and a roster in which the player has a random rank other than the first.</summary>
    public static List<HatRushGamerData> CreateRace(DateTime start, DateTime end)
    {
        SaveLoadController.SetTimeData(SaveLoadController.DataTypes.HATRUSH_START_TIME, start);
        SaveLoadController.SetTimeData(SaveLoadController.DataTypes.HATRUSH_END_TIME, end);
        var racers = CreateGamerDatas(playerScore: 0);
        SaveLoadController.SetGamerDatas(racers);
        return racers;
    }

    public static List<HatRushGamerData> CreateGamerDatas(int playerScore)
    {
        var names = HatRushTables.Current.Names.OpponentNames.OrderBy(static _ => Chance.Value);
        List<HatRushGamerData> racers = [CreatePlayer(playerScore), .. names.Zip(Curves(), CreateOpponent)];
        racers.ShuffleList(1);
        foreach (var (index, racer) in racers.Index())
            racer.Rank = index + 1;

        return racers;
    }

    /// <summary>The player's entry with their current name and look.</summary>
    public static HatRushGamerData CreatePlayer(int score)
    {
        var player = CreateRacer(GlobalVariables.GameData.GetUsername(), ProfileUserDataVariableService.Identity);
        (player.hatRushPlayerType, player.Score) = (HatRushPlayerType.Player, score);
        return player;
    }

    static HatRushGamerData CreateOpponent(string name, HatRushOpponentCurveType curve)
    {
        var opponent = CreateRacer(name, ProfileUserAssetSelectionService.GetRandomIdentitySelectionByRollConfig());
        opponent.hatRushOpponentCurveType = curve;
        return opponent;
    }

    static HatRushGamerData CreateRacer(string name, ProfileIdentitySelection look) =>
        new() { Name = name, avatarID = look.avatarIndex, frameID = look.frameIndex, badgeId = look.badgeIndex, nameStyleId = look.nameStyleIndex };

    /// <summary>One curve per opponent: an equal run of each type, then one more of the first types.</summary>
    static IEnumerable<HatRushOpponentCurveType> Curves()
    {
        var types = Enum.GetValues<HatRushOpponentCurveType>()[1..];
        var (each, rest) = Math.DivRem(HatRushController.OpponentCount, types.Length);
        return types.SelectMany(type => Enumerable.Repeat(type, each)).Concat(types[..rest]);
    }
}
