/*
 * Translates between level records and the solver's positions, where a slot is a string with one
 * character per coin, and writes levels as compact JSON. ToPosition refuses what a position can't
 * express before CoinOf packs the groups; ToSlots goes back through GroupOf. Both directions rely
 * on the index order of usageTypes. ToText leaves out fields that equal those of a newly created
 * object.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Linq;

namespace Solver;

/// <summary>Converts between levels and positions, and writes level files.</summary>
public static class LevelFile
{
    /// <summary>In the order of <see cref="CoinKind"/>.</summary>
    static readonly VudoUsageType[] usageTypes =
    [
        VudoUsageType.InGameVudo, VudoUsageType.HiddenVudo, VudoUsageType.StickedVudo, VudoUsageType.BombedVudo,
        VudoUsageType.LockedVudo, VudoUsageType.KeyVudo, VudoUsageType.Rainbow,
    ];

    /// <exception cref="NotSupportedException">The level has shutters, several bombs, or two tied or locked groups of one number.</exception>
    public static Position ToPosition(Level level)
    {
        var groups = level.SlotInitialValues.SelectMany(static slot => slot.PlacedCoinsOnSlot ?? []).ToList();
        var bombs = groups.FindAll(static group => group.vudoUsageType == VudoUsageType.BombedVudo);
        // A position has a single fuse, and a key finds its lock by number alone, so a second bomb
        // or a second lock of one number would be ambiguous. Two tied groups of one number could
        // run together into one.
        if (bombs.Count > 1 || groups.Exists(static group => !usageTypes.Contains(group.vudoUsageType))
            || groups.Where(static group => group.vudoUsageType is VudoUsageType.StickedVudo or VudoUsageType.LockedVudo)
                .CountBy(static group => (group.vudoUsageType, group.vudoIndex)).Any(static same => same.Value > 1))
            throw new NotSupportedException($"The solver doesn't know the special coins of level {level.UniqueID}.");

        // An open slot without coins becomes an empty string, which can take coins, while null
        // marks a slot that can't.
        var slots = level.SlotInitialValues.Select(slot => slot.slotType == SlotType.SlotOpened
            ? string.Concat((slot.PlacedCoinsOnSlot ?? []).Select(group => new string(CoinOf(group, groups), group.count)))
            : null);
        return new([.. slots], level.TargetFeatureActive ? level.TargetList[0].targetNumberValue : 0, bombs.Sum(static bomb => bomb.bombVudoMoveCount));
    }

    /// <summary>
    /// A slot cleared during play is null as well, so it comes back as inactive, just like a closed
    /// one.
    /// </summary>
    public static List<SlotScriptable> ToSlots(Position position) =>
    [
        .. position.Slots.Select(slot => new SlotScriptable
        {
            slotType = slot is null ? SlotType.SlotInactive : SlotType.SlotOpened,
            PlacedCoinsOnSlot = string.IsNullOrEmpty(slot) ? null : [.. Coin.Groups(slot).Select(group => GroupOf(group.Coin, group.Count, position))],
        }),
    ];

    /// <summary>One slot a line, without the fields that have their default value.</summary>
    public static string ToText(Level level)
    {
        var fields = Compact(level, new Level(), nameof(level.SlotCount), nameof(level.LevelThemeValue));
        if (level.TargetFeatureActive)
            fields[nameof(level.TargetList)] = new JArray(level.TargetList.Select(static target => JObject.FromObject(new { target.targetNumberValue })));

        // Slots are formatted apart from the other fields so that each gets its own line; the loop
        // below puts them in place of the field's value.
        var slots = string.Join(",\n", level.SlotInitialValues.Select(static slot => $"    {OneLine(Compact(slot))}"));
        var lines = fields.Properties().Select(field =>
            $"  \"{field.Name}\": {(field.Name == nameof(level.SlotInitialValues) ? $"[\n{slots}\n  ]" : OneLine(field.Value))}");
        return $"{{\n{string.Join(",\n", lines)}\n}}\n";
    }

    static char CoinOf(PlacedCoinsOnSlot group, List<PlacedCoinsOnSlot> all)
    {
        var kind = (CoinKind)Array.IndexOf(usageTypes, group.vudoUsageType);
        // A key takes its number from the lock with the same guiid, whatever its own vudoIndex
        // says. First throws if no lock matches.
        var numbered = kind == CoinKind.Key ? all.First(other => other.vudoUsageType == VudoUsageType.LockedVudo && other.guiid == group.guiid) : group;
        // Adding 1 keeps 0 free for rainbow coins: a vudoIndex of 4 becomes number 5, and GroupOf
        // subtracts the 1 again.
        return Coin.Of(kind, kind == CoinKind.Rainbow ? 0 : numbered.vudoIndex + 1);
    }

    static PlacedCoinsOnSlot GroupOf(char coin, int count, Position position)
    {
        // Lock names follow the order of the keys, slot by slot from the bottom. If the keys have
        // the numbers 7 and 3, both the key and the lock of number 3 get "lock-2".
        var keys = string.Concat(position.Slots).Where(static other => other.Kind == CoinKind.Key).Select(static key => key.Number).ToList();
        return new()
        {
            vudoIndex = coin.Number - 1,
            count = count,
            vudoUsageType = usageTypes[(int)coin.Kind],
            guiid = coin.Kind is CoinKind.Lock or CoinKind.Key ? $"lock-{keys.IndexOf(coin.Number) + 1}" : null,
            bombVudoMoveCount = coin.Kind == CoinKind.Bomb ? position.Fuse : 0,
        };
    }

    static JObject Compact(SlotScriptable slot)
    {
        var fields = Compact(slot, new SlotScriptable(), nameof(slot.slotType));
        if (slot.PlacedCoinsOnSlot is { } groups)
            fields[nameof(slot.PlacedCoinsOnSlot)] = new JArray(
                groups.Select(static group => Compact(group, new PlacedCoinsOnSlot(), nameof(group.vudoIndex))));

        return fields;
    }

    /// <summary>
    /// Both objects go through the same serializer, so their values compare in the same form, with
    /// enums as names. Names in alwaysWritten stay even when they equal the default.
    /// </summary>
    static JObject Compact(object record, object defaults, params string[] alwaysWritten)
    {
        var serializer = new JsonSerializer { Converters = { new StringEnumConverter() } };
        var usual = JObject.FromObject(defaults, serializer);
        return new(JObject.FromObject(record, serializer).Properties()
            .Where(field => alwaysWritten.Contains(field.Name) || !JToken.DeepEquals(field.Value, usual[field.Name])));
    }

    static string OneLine(JToken value) => value.ToString(Formatting.None).Replace("\":", "\": ").Replace(",", ", ");
}
