/*
 * Checks a level's data in two stages and returns readable errors; an empty result means that no
 * rule was broken. The first stage looks at the settings and at each slot by itself. Only if that
 * finds nothing does the second look at all groups of coins together, for matching locks and keys
 * and a goal within reach.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Checks that a challenge level can be built and has a goal that can be reached.</summary>
public static class ChallengeLevelRules
{
    const int SmallTableSlots = 2 * BoardPlan.Columns;

    /// <summary>Ice is missing because only the main game's merges thaw it.</summary>
    static readonly VudoUsageType[] coinKinds =
    [
        VudoUsageType.InGameVudo, VudoUsageType.HiddenVudo, VudoUsageType.Rainbow, VudoUsageType.BombedVudo,
        VudoUsageType.LockedVudo, VudoUsageType.KeyVudo, VudoUsageType.StickedVudo, VudoUsageType.ShutteredVudo,
    ];

    /// <summary>The level's errors, each starting with the field name.</summary>
    public static IEnumerable<string> Validate(ChallengeLevelTablePropertiesScriptable level)
    {
        List<string> errors = [.. CheckSettings(level), .. CheckSlots(level)];
        // The later checks read TargetList[0] and every slot and group without null tests, so they
        // may run only on data that passed the first stage.
        if (errors.Count > 0)
            return errors;

        var groups = level.SlotInitialValues.SelectMany(static slot => slot.PlacedCoinsOnSlot ?? []).ToList();
        return [.. CheckLocks(groups), .. CheckGoal(level, groups)];
    }

    static IEnumerable<string> CheckSettings(ChallengeLevelTablePropertiesScriptable level)
    {
        if (!Enum.IsDefined(level.LevelHardness) || !Enum.IsDefined(level.LevelHardnessForVisual))
            yield return "LevelHardness: unknown hardness";
        if (level.MoneyRewardAmount < 0)
            yield return "MoneyRewardAmount: must not be negative";
        if (level is { MovementCounter: true, MoveLeft: < 1 })
            yield return "MoveLeft: must be at least 1";
        // The finite test turns away infinity, which would pass the comparison and give a clock
        // that never runs out.
        if (level.TimeCounter && !(float.IsFinite(level.TimeLeft) && level.TimeLeft >= 1))
            yield return "TimeLeft: must be at least 1 second";
        // Equal values mean that both goals are set or neither is, and a level needs exactly one.
        if (level.ClearTable == level.TargetFeatureActive)
            yield return "ClearTable: either this or TargetFeatureActive must be set";
        if (level.TargetFeatureActive && !(level.MergeFeatureActive && level.TargetList is [not null, ..] && !level.TargetList.Contains(null!)))
            yield return "TargetFeatureActive: needs MergeFeatureActive and a target";
    }

    static IEnumerable<string> CheckSlots(ChallengeLevelTablePropertiesScriptable level)
    {
        if (level.SlotCount is not (SmallTableSlots or TableController.MostSlots))
            yield return $"SlotCount: must be {SmallTableSlots} or {TableController.MostSlots}";
        // A missing list has a null count, which differs from any number, so it is reported here
        // and the loop below treats it as empty.
        if (level.SlotInitialValues?.Count != level.SlotCount)
            yield return "SlotInitialValues: needs one entry per slot";

        foreach (var (index, slot) in (level.SlotInitialValues ?? []).Index())
        {
            if (ErrorOf(slot) is { } error)
                yield return $"SlotInitialValues[{index}]: {error}";
        }
    }

    static string? ErrorOf(SlotScriptable? slot)
    {
        if (slot?.slotType is not (SlotType.SlotOpened or SlotType.SlotInactive or SlotType.SlotCompleted))
            return "the slot must be opened, inactive or completed";
        // A slot with a null or empty list has nothing more to check, whatever its type. Otherwise
        // the last group is the front one, which no other group covers.
        if (slot.PlacedCoinsOnSlot is not [.., var front] groups)
            return null;
        if (slot.slotType != SlotType.SlotOpened)
            return "only an opened slot holds coins";
        // Has to precede the sum, which reads the count of each group and would throw on a null
        // one.
        if (!groups.TrueForAll(IsValid))
            return "a group has an invalid kind, value or count";
        if (groups.Sum(static group => group.count) > SlotPlan.Places)
            return $"more than {SlotPlan.Places} coins";

        return front.vudoUsageType is VudoUsageType.HiddenVudo or VudoUsageType.KeyVudo ? "a hidden coin or a key must be covered" : null;
    }

    /// <summary>
    /// A negative vudoIndex is accepted only for rainbow coins. A null group fails the first
    /// pattern.
    /// </summary>
    static bool IsValid(PlacedCoinsOnSlot? group) =>
        group is { count: >= 1 and <= SlotPlan.Places } && coinKinds.Contains(group.vudoUsageType)
        && (group.vudoIndex >= 0 || group.vudoUsageType == VudoUsageType.Rainbow);

    static IEnumerable<string> CheckLocks(List<PlacedCoinsOnSlot> groups)
    {
        // Sorting makes the place on the table irrelevant, but duplicates still count: locks a, b
        // match keys b, a, while two locks a with a single key a are an error. Groups are
        // compared, not single coins.
        if (!IdsOf(VudoUsageType.LockedVudo).SequenceEqual(IdsOf(VudoUsageType.KeyVudo)))
            yield return "SlotInitialValues: every lock needs one key with the same guiid";

        IEnumerable<string?> IdsOf(VudoUsageType kind) =>
            groups.Where(group => group.vudoUsageType == kind).Select(static group => group.guiid).Order(StringComparer.Ordinal);
    }

    static IEnumerable<string> CheckGoal(ChallengeLevelTablePropertiesScriptable level, List<PlacedCoinsOnSlot> groups)
    {
        var coins = groups.FindAll(static group => group.vudoUsageType != VudoUsageType.KeyVudo);
        if (coins.Count == 0)
            yield return "SlotInitialValues: the table has no coins";
        // A coin's value is its vudoIndex plus 1. With a target of 8, index 6 is allowed and index
        // 7 is refused, since that coin would already be the target. Only the first target
        // matters, as it is the one that wins the level.
        if (level.TargetFeatureActive && coins.Exists(group => group.vudoIndex + 1 >= level.TargetList[0].targetNumberValue))
            yield return "TargetList: the target must be higher than every coin on the table";

        // Rainbow coins and bombs change the number of coins of a value during play.
        if (!level.ClearTable || coins.Exists(static group => group.vudoUsageType is VudoUsageType.Rainbow or VudoUsageType.BombedVudo))
            yield break;

        foreach (var value in coins.GroupBy(static group => group.vudoIndex))
        {
            // Coins of a value are added up across all slots, since they can be brought together
            // in play. A group of 3 and another of SlotPlan.Places - 3 pass, but either alone
            // would leave a slot that can't be filled.
            if (value.Sum(static group => group.count) % SlotPlan.Places != 0)
                yield return $"SlotInitialValues: the coins of vudoIndex {value.Key} don't fill whole slots";
        }
    }
}
