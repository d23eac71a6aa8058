/*
 * Checks a level's slots and returns texts by kind of finding, without changing the level.
 * AuditSaveData returns at once if there is no usable board; otherwise it compares the list
 * lengths of each slot in Misalignment and looks for coins without their data in Zombies. The
 * order matters: Zombies looks up GUIDList by positions from VudoUsageTypes, so it may only run on
 * a slot whose lists line up.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Finds inconsistencies on a saved board that validation tolerates, so that they can be reported.</summary>
public static class SaveDataAuditor
{
    /// <summary>What was found, by kind; empty when all is well.</summary>
    public static Dictionary<string, object> AuditSaveData(LevelValuesVirtual? level)
    {
        if (level is null)
            return Catastrophe("LevelData is null");
        if (level.Slots is not { Count: > 0 } slots)
            return Catastrophe("LevelData.Slots is null or empty");
        // Null entries don't match the pattern, so a list of nulls and locked slots ends here too.
        if (!slots.Exists(slot => slot is { slotType: SlotType.SlotOpened }))
            return Catastrophe("No 'SlotOpened' found in save data");

        var misaligned = new List<string>();
        var zombies = new List<string>();
        foreach (var (place, slot) in slots.Index())
        {
            // Skipped slots still count in the numbering, so Slot_3 is the fourth entry of the
            // saved list.
            if (slot is not { slotType: SlotType.SlotOpened or SlotType.SlotRentable })
                continue;

            if (Misalignment(slot) is { } lengths)
                misaligned.Add($"Slot_{place}: {lengths}");
            else
                zombies.AddRange(Zombies(slot).Select(zombie => $"Slot_{place}: {zombie}"));
        }

        var findings = new Dictionary<string, object>();
        if (misaligned.Count > 0)
            findings["MisalignedSlots"] = string.Join("; ", misaligned);
        if (zombies.Count > 0)
            findings["ZombieCoins"] = string.Join("; ", zombies);

        return findings;
    }

    static Dictionary<string, object> Catastrophe(string finding) => new() { ["CatastrophicErrors"] = finding };

    /// <summary>
    /// Returns null if the lengths agree. A missing list counts as -1, so three missing lists agree
    /// with each other, while a missing and an empty one don't. Shutter states may be absent: 5
    /// coins, 5 types, 5 ids and 0 shutters pass, but 4 ids or 3 shutters are reported.
    /// </summary>
    static string? Misalignment(SlotVirtual slot)
    {
        var coins = slot.PlacedVudoIndexes?.Count ?? -1;
        var types = slot.VudoUsageTypes?.Count ?? -1;
        var ids = slot.GUIDList?.Count ?? -1;
        var shutters = slot.VudoShutterStates?.Count ?? 0;
        return coins == types && coins == ids && (shutters == 0 || shutters == coins)
            ? null
            : $"Indexes({coins}), Types({types}), GUIDs({ids}), ShutterStates({shutters})";
    }

    static IEnumerable<string> Zombies(SlotVirtual slot)
    {
        var types = slot.VudoUsageTypes ?? [];
        var iced = types.Count(type => type == VudoUsageType.IcedVudo);
        // One entry in either list is enough; the number of entries isn't compared with the number
        // of iced coins.
        if (iced > 0 && slot.IcedVudoMoveCounts is not { Count: > 0 } && slot.IcedVudoInitialMoveCounts is not { Count: > 0 })
            yield return $"Found {iced} Zombie IcedCoins (data list missing)";

        var bombs = types.Count(type => type == VudoUsageType.BombedVudo);
        if (bombs > 0 && slot.BombVudoMoveCounts is not { Count: > 0 })
            yield return $"Found {bombs} Zombie BombedCoins (data list missing)";

        foreach (var (place, type) in types.Index())
        {
            // The list can't be null here: a type at this place means, after the length check,
            // that GUIDList has an entry there as well.
            if (type != VudoUsageType.StickedVudo || !string.IsNullOrEmpty(slot.GUIDList![place]))
                continue;

            yield return $"Found Zombie StickedVudo at index {place} (GUID missing)";
            // Only the first such coin is named, so a slot adds at most one of these lines.
            yield break;
        }
    }
}
