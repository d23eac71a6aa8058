namespace Races.RaceEngineModule.Scripts.Data;

public static class RewardDataExtensions
{
    /// <summary>Reads the name of a reward type, in any letter case. Numbers don't count as names.</summary>
    public static bool TryGetRewardType(string? name, out RaceRewardTypes type) =>
        Enum.TryParse(name, ignoreCase: true, out type) && type.ToString().Equals(name, StringComparison.OrdinalIgnoreCase);

    /// <summary>The type of a reward line; gold for a missing or unknown name.</summary>
    public static RaceRewardTypes GetRewardType(this RewardData? line) =>
        TryGetRewardType(line?.raceRewardType, out var type) ? type : RaceRewardTypes.VUDO;

    public static bool IsPack(this RaceRewardTypes type) => type is >= RaceRewardTypes.PACK_BROWN and <= RaceRewardTypes.PACK_LEGEND;

    public static bool IsPack(string? name) => TryGetRewardType(name, out var type) && type.IsPack();

    /// <summary>The game has nothing behind some of the names.</summary>
    public static bool IsPayable(string? name) =>
        TryGetRewardType(name, out var type) && type is not (RaceRewardTypes.ENERGY or RaceRewardTypes.SKIP_IT or RaceRewardTypes.TIME_FREEZE);
}
