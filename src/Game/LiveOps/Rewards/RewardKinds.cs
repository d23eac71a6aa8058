using System.Collections.Frozen;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The item behind each kind of reward. Every feature has its own enumeration of kinds, as its saves and served setups hold their names or
/// numbers. The item is found by the member's name, whatever its letter case and underscores.
/// </summary>
public static class RewardKinds
{
    /// <summary>The names that differ from the item's own.</summary>
    static readonly (ItemName Item, string[] Names)[] otherNames =
    [
        (ItemName.money, ["Gold", "Coins", "Currency", "Vudo"]),
        (ItemName.heart, ["Hearth"]),
        (ItemName.heart_with_second, ["HeartWithSeconds", "HearthWithSeconds", "HeartTime", "Hearts", "InfiniteLive", "UnlimitedLife"]),
        (ItemName.free_move, ["FreeMoveBooster"]),
        (ItemName.shuffle, ["ShuffleBooster"]),
        (ItemName.hammer, ["HammerBooster"]),
        (ItemName.pack_brown, ["BrownPack"]),
        (ItemName.pack_green, ["GreenPack"]),
        (ItemName.pack_blue, ["BluePack"]),
        (ItemName.pack_purple, ["PurplePack"]),
        (ItemName.pack_legend, ["GoldenPack"]),
    ];

    static readonly FrozenDictionary<string, ItemName> items = otherNames
        .SelectMany(static row => row.Names, static (row, name) => (Name: name, row.Item))
        .Concat(Enum.GetValues<ItemName>().Select(static item => (Name: Simplify(item), Item: item)))
        .DistinctBy(static entry => entry.Name, StringComparer.OrdinalIgnoreCase)
        .ToFrozenDictionary(static entry => entry.Name, static entry => entry.Item, StringComparer.OrdinalIgnoreCase);

    /// <summary>Also finds items that can only be shown and reported, such as skipped ads. <see cref="ItemName.none"/> if there is no item.</summary>
    public static ItemName ItemOf(Enum kind) => items.GetValueOrDefault(Simplify(kind));

    /// <summary><see cref="ItemName.none"/> for a kind that can't be paid.</summary>
    public static ItemName PayableItemOf(Enum kind) => ItemOf(kind) is var item && ClaimRules.IsPayable(item) ? item : ItemName.none;

    static string Simplify(Enum name) => name.ToString().Replace("_", "");
}
