using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;

namespace Races.RaceEngineModule.Scripts.Data;

public static class RewardDataExtensions
{
    /// <summary>Reads the name of a reward type, in any letter case. Numbers don't count as names.</summary>
    public static bool TryGetRewardType(string? name, out RaceRewardTypes type) =>
        Enum.TryParse(name, ignoreCase: true, out type) && type.ToString().Equals(name, StringComparison.OrdinalIgnoreCase);

    /// <summary>The type of a reward line; gold for a missing or unknown name.</summary>
    public static RaceRewardTypes GetRewardType(this RewardData? line) =>
        TryGetRewardType(line?.raceRewardType, out var type) ? type : RaceRewardTypes.VUDO;

    /// <summary>The reward as the rest of the game knows it.</summary>
    public static ItemReward ToItem(this RewardData line) => new(line.GetRewardType().ToItemName(), line.count);

    /// <summary>The game has nothing behind some of the names: <see cref="ItemName.none"/>.</summary>
    public static ItemName ToItemName(this RaceRewardTypes type) => RewardKinds.PayableItemOf(type);

    public static bool IsPack(this RaceRewardTypes type) => CollectionPackRewardHelper.IsPack(type.ToItemName());

    public static bool IsPack(string? name) => TryGetRewardType(name, out var type) && type.IsPack();

    public static bool IsPayable(string? name) => TryGetRewardType(name, out var type) && type.ToItemName() != ItemName.none;
}
