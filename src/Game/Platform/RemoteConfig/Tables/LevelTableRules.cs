/*
 * Checks a table's own numbers, then its layout and its balance, and yields one text for each
 * broken rule. The nested checks yield names relative to their part, and the public FindErrors
 * puts the path in front, as in "LevelTablePropertiesRemote.TargetList[0]…". One error doesn't
 * stop the rest, so a single pass can list them all. The methods are iterators: nothing is checked
 * until the result is enumerated.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Validates that a table is playable. Each error starts with the name of its field.</summary>
public static class LevelTableRules
{
    const int MinOpenSlots = 2;

    public static IEnumerable<string> FindErrors(TableRemoteData table)
    {
        if (table.TableIndex < 0)
            yield return "TableIndex: tables count from 0";

        if (table.SlotCount is < MinOpenSlots or > TableController.MostSlots)
            yield return $"SlotCount: {table.SlotCount} slots, but a table has {MinOpenSlots} to {TableController.MostSlots}";

        // A missing layout is one error, and the balance is still checked after it.
        if (table.LevelTablePropertiesRemote is not { } layout)
            yield return "LevelTablePropertiesRemote: it is missing";
        else
            foreach (var error in FindErrors(layout.TargetList).Concat(FindSlotErrors(table, layout.SlotInitialValues)))
                yield return $"LevelTablePropertiesRemote.{error}";

        if (table.BalanceData is not { } balance)
            yield return "BalanceData: it is missing";
        else
            foreach (var error in FindErrors(balance))
                yield return $"BalanceData.{error}";
    }

    static IEnumerable<string> FindErrors(List<Target> targets)
    {
        if (targets.Count == 0)
            yield return "TargetList: a table needs a target";

        // Starting from 0 makes the first target at least 1, and each later one must be higher
        // than the one before. Targets of 5, 8 and 8 give an error for the third: "8 doesn't come
        // after 8".
        var reached = 0;
        foreach (var (i, target) in targets.Index())
        {
            if (target.targetNumberValue <= reached)
                yield return $"TargetList[{i}].targetNumberValue: {target.targetNumberValue} doesn't come after {reached}";

            // A target is reached when its value first opens.
            if (target.requiredItemCountForTargetReach != 1)
                yield return $"TargetList[{i}].requiredItemCountForTargetReach: only 1 can be reached";

            // Moves on even after an error, so each target is compared with its neighbour. In 5,
            // 3, 4 only the 3 is reported.
            reached = target.targetNumberValue;
        }
    }

    static IEnumerable<string> FindSlotErrors(TableRemoteData table, List<SlotScriptable> slots)
    {
        // The slots are still checked one by one when the counts differ.
        if (slots.Count != table.SlotCount)
            yield return $"SlotInitialValues: {slots.Count} slots for a SlotCount of {table.SlotCount}";

        if (slots.Count(slot => slot.slotType == SlotType.SlotOpened) < MinOpenSlots)
            yield return $"SlotInitialValues: fewer than {MinOpenSlots} slots are open";

        // The first table uses absolute values; later ones count back from the newest, which is -1.
        var values = table.TableIndex == 1 ? (Lowest: 0, Highest: int.MaxValue) : (Lowest: -(table.BalanceData?.StartDeleteVudoAfterLevelX ?? 0), Highest: -1);
        // With a StartDeleteVudoAfterLevelX of 6, a relative table takes -6 to -1, while -7 and 0
        // are errors. Without a balance the range is empty, so each group is reported along with
        // the missing balance.
        foreach (var (i, slot) in slots.Index())
        {
            // A number outside the enum can be held by the field, so None isn't the only bad
            // value.
            if (!Enum.IsDefined(slot.slotType) || slot.slotType == SlotType.None)
                yield return $"SlotInitialValues[{i}].slotType: it is missing or unknown";

            // A missing list means an empty slot and is no error.
            var groups = slot.PlacedCoinsOnSlot ?? [];
            if (groups.Count > 0 && slot.slotType is not (SlotType.SlotOpened or SlotType.SlotRentable))
                yield return $"SlotInitialValues[{i}].PlacedCoinsOnSlot: {slot.slotType} takes no coins";

            // Summed as long, because Sum over int throws on overflow, and huge counts should give
            // an error text instead.
            if (groups.Sum(group => (long)group.count) > SlotPlan.Places)
                yield return $"SlotInitialValues[{i}].PlacedCoinsOnSlot: more than {SlotPlan.Places} coins";

            foreach (var (k, group) in groups.Index())
            {
                var field = $"SlotInitialValues[{i}].PlacedCoinsOnSlot[{k}]";
                // Checked for each group, since a negative count would lower the sum above and
                // could hide an excess.
                if (group.count < 1)
                    yield return $"{field}.count: {group.count} coins";

                if (group.vudoIndex < values.Lowest || group.vudoIndex > values.Highest)
                    yield return $"{field}.vudoIndex: {group.vudoIndex} is not a value in play on this table";

                if (!CheckRemoteLevelData.CanBePlaced(group.vudoUsageType))
                    yield return $"{field}.vudoUsageType: a table can't place {group.vudoUsageType}";
            }
        }
    }

    static IEnumerable<string> FindErrors(BalanceData balance)
    {
        // The deal bounds are checked against each other as well as against Places. With a
        // MaxLowBoundForDealSystem of 6, a MaxHighBoundForDealSystem of 4 gives "4 is below 6".
        // The integers are compared as floats, like the rest.
        const int Places = SlotPlan.Places;
        (string Field, float Value, float Min, float Max)[] numbers =
        [
            (nameof(balance.StartMoneyAmount), balance.StartMoneyAmount, 0, float.MaxValue),
            (nameof(balance.FirstDealPrice), balance.FirstDealPrice, 0, float.MaxValue),
            (nameof(balance.SlotPriceMultiplier), balance.SlotPriceMultiplier, 0, float.MaxValue),
            (nameof(balance.MergeRewardMoney), balance.MergeRewardMoney, 0, float.MaxValue),
            (nameof(balance.LevelEndMinReward), balance.LevelEndMinReward, 0, float.MaxValue),
            (nameof(balance.LevelEndTargetReward), balance.LevelEndTargetReward, 0, float.MaxValue),
            (nameof(balance.StartDeleteVudoAfterLevelX), balance.StartDeleteVudoAfterLevelX, 4, int.MaxValue),
            (nameof(balance.DeleteVudoEveryXLevel), balance.DeleteVudoEveryXLevel, 1, int.MaxValue),
            (nameof(balance.LastOpenedVudoDealMaxCount), balance.LastOpenedVudoDealMaxCount, 0, Places),
            (nameof(balance.SecondToLastOpenedVudoDealMaxCount), balance.SecondToLastOpenedVudoDealMaxCount, 0, Places),
            (nameof(balance.ThirdOpenedVudoDealMaxCount), balance.ThirdOpenedVudoDealMaxCount, 0, Places),
            (nameof(balance.MaxLowBoundForDealSystem), balance.MaxLowBoundForDealSystem, 1, Places),
            (nameof(balance.MinLowBoundForDealSystem), balance.MinLowBoundForDealSystem, 0, balance.MaxLowBoundForDealSystem),
            (nameof(balance.MaxHighBoundForDealSystem), balance.MaxHighBoundForDealSystem, balance.MaxLowBoundForDealSystem, Places),
            (nameof(balance.MinHighBoundForDealSystem), balance.MinHighBoundForDealSystem, 0, balance.MaxHighBoundForDealSystem),
            (nameof(balance.PercentageOfHiddenVudoDeal), balance.PercentageOfHiddenVudoDeal, 0, 100),
            (nameof(balance.PercentageOfShutteredVudoDeal), balance.PercentageOfShutteredVudoDeal, 0, 100),
            (nameof(balance.PercentageOfGlassBlockerDeal), balance.PercentageOfGlassBlockerDeal, 0, 100),
        ];
        foreach (var (field, value, min, max) in numbers)
        {
            // Written as a negation to catch NaN, for which each comparison is false: value < min
            // would let it through. Infinity is caught by the upper limit.
            if (!(value >= min))
                yield return $"{field}: {value} is below {min}";
            else if (value > max)
                yield return $"{field}: {value} is above {max}";
        }
    }
}
