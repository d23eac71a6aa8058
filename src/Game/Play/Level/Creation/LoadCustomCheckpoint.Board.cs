namespace Quenmarsh.Vellacor.Endless;

/// <summary>Coins and coin values as they are after the last completed level.</summary>
partial class LoadCustomCheckpoint
{
    /// <summary>A table without coins begins with so many values below its first.</summary>
    const int ValuesWithoutCoins = 6;

    /// <summary>One more than the highest coin on the table, but at least the lower bound.</summary>
    static int CalculateLastOpenedVudoNumber(int lowerBound, LevelValuesVirtual level) =>
        level.Slots.SelectMany(static slot => slot.PlacedVudoIndexes).Select(static index => index + 1).Append(lowerBound).Max();

    /// <summary>Retires the values below the table, plus one for each value opened on it.</summary>
    static void RestoreVudoClosures(int smallest, int tableStartVudo, int lastOpenedVudoNumber)
    {
        var below = Level.CurrentTableIndex <= 1 ? 0 : smallest != 0 ? smallest : tableStartVudo - ValuesWithoutCoins;
        Level.ClosedVudoCount = Math.Clamp(below, 0, Level.VudoInfos.Count);
        foreach (var entry in Level.VudoInfos.Take(Level.ClosedVudoCount))
            entry.HasClosed = true;

        for (var opened = tableStartVudo; opened < lastOpenedVudoNumber; opened++)
        {
            var retired = GameDataContainer.Instance.GetFirstClosableVudo(opened);
            if (retired < 0)
                continue;

            Level.GetVudoInfo(retired).HasClosed = true;
            Level.ClosedVudoCount++;
        }
    }

    /// <summary>
    /// Shifts the fresh board to the current values and puts the checkpoint's coins on top. Returns false if the opened slots hold too
    /// few coins.
    /// </summary>
    static bool SetCheckpointCoins(CheckPointInfo completed)
    {
        var (value, needed) = (completed.VudoNumber - 1, completed.PointNumber);
        var opened = Level.Slots.FindAll(static slot => slot.slotType == SlotType.SlotOpened);
        if (opened.Sum(static slot => slot.VudoUsageTypes.Count(IsOrdinary)) < needed
            || Level.VudoInfos.Find(static entry => entry.IsInPlay) is not { } lowest || lowest.vudoIndex >= value)
        {
            return false;
        }

        var coins = Level.Slots.SelectMany(static slot => slot.PlacedVudoIndexes.Zip(slot.VudoUsageTypes));
        var highest = CalculateLastOpenedVudoNumber(0, Level) - 1;
        if (highest == value && coins.Count(coin => coin.First == value && IsOrdinary(coin.Second)) == needed)
            return true;

        foreach (var slot in Level.Slots)
            slot.PlacedVudoIndexes = slot.PlacedVudoIndexes.ConvertAll(index => Math.Min(Math.Max(index + value - 1 - highest, lowest.vudoIndex), value - 1));

        foreach (var slot in opened)
        {
            for (var i = slot.PlacedVudoIndexes.Count - 1; i >= 0 && needed > 0; i--)
            {
                if (!IsOrdinary(slot.VudoUsageTypes[i]))
                    continue;

                slot.PlacedVudoIndexes[i] = value;
                needed--;
            }
        }

        return true;
    }

    static bool IsOrdinary(VudoUsageType type) => type == VudoUsageType.InGameVudo;
}
