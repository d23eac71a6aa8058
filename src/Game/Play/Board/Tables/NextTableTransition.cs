namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Builds the next table from its definition, whose coins and targets are relative to the last target
/// reached, so that the definitions can repeat.
/// </summary>
public static class NextTableTransition
{
    /// <summary>Means that the table has no coins.</summary>
    public const int NoSmallestVudo = 9999;

    /// <summary>The lowest coin value that the table began with; 0 when it isn't known.</summary>
    public const string SmallestVudoIndexKey = "SmallestVudoIndexInTable";

    /// <summary>With this many values below the newest, a table without coins still has some to deal.</summary>
    const int ValuesWithoutCoins = 6;

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    /// <summary>Gives the slots of the level in play their true coin values.</summary>
    /// <param name="changeLastValues">The last target becomes the newest value, too.</param>
    /// <returns>The smallest of them, or <paramref name="smallestValue"/> when that is smaller.</returns>
    public static int ManipulateCurrentLevelDataForNextLevel(LevelValuesVirtual data, int lastReachedTargetValue, int smallestValue, bool changeLastValues)
    {
        if (changeLastValues)
        {
            data.InitialLastOpenedVudoValue = lastReachedTargetValue;
            data.SetLastOpenedVudoNumber(lastReachedTargetValue);
        }

        foreach (var (slot, initial) in data.Slots.Zip(data.SlotInitialDatas))
        {
            for (var i = 0; i < initial.PlacedVudoIndexes.Count; i++)
            {
                var value = lastReachedTargetValue + initial.PlacedVudoIndexes[i];
                slot.PlacedVudoIndexes[i] = initial.PlacedVudoIndexes[i] = value;
                slot.VudoUsageTypes[i] = initial.VudoUsageTypes[i];
                smallestValue = Math.Min(smallestValue, value);
            }
        }

        return smallestValue;
    }

    public static List<Target> SetCalculatedTargetList(IEnumerable<Target> targetList, int lastReachedTargetValue) =>
        [.. targetList.Select(target => new Target(target.targetNumberValue + lastReachedTargetValue, false, target.requiredItemCountForTargetReach))];

    public static void CreateTargetListAndTargetSystem(List<Target> targetList, int lastReachedTargetValue)
    {
        Level.TargetList = SetCalculatedTargetList(targetList, lastReachedTargetValue);
        Level.CurrentTargetIndex = 0;
        Level.CurrentTarget = Level.TargetList[0];
    }

    /// <summary>Retires the values below the new table. Their coins lie on the old one, which goes anyway.</summary>
    /// <param name="smallestValue">0: the new table has no coins.</param>
    public static void RemoveCoinsFromVudoInfoSystem(int smallestValue)
    {
        var count = smallestValue != 0 ? smallestValue : Level.LastOpenedVudoNumber - ValuesWithoutCoins;
        for (var value = 0; value < Math.Min(count, Level.VudoInfos.Count); value++)
            GameDataContainer.Instance.SetCloseVudo(value, deletePhysically: false);
    }

    /// <summary>Takes the old table's coins off their places. They stay where they are seen.</summary>
    public static void RemoveVudoReferencesFromSlots(List<VudoBase> allCoinsInGame, SlotController slotControllerCurrentTable)
    {
        foreach (var coin in allCoinsInGame)
            coin.RemoveFromSlot(setParentNull: false);

        slotControllerCurrentTable.ReSetAllSlotsIsMergeable();
    }

    /// <summary>For the table that was completed; asked for when the next one is in play.</summary>
    public static float CalculateNextTableRewardAmount() => MainEconomyController.Instance?.GetTableCompleteReward() ?? Level.LevelEndMinReward;
}
