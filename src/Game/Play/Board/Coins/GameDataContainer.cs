namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The coin values of the level in play: which have appeared, and which have been retired since. Values count from 0;
/// the number shown on a coin is one higher. The list itself belongs to the level and is saved with it.
/// </summary>
public sealed class GameDataContainer
{
    public static GameDataContainer Instance => Runtime.Current.Part<GameDataContainer>();

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    /// <summary>The level's own entries (not copies) of the values in play, lowest first.</summary>
    public List<VudoInfo> GetNotClosedOpenedCoins() => Level.VudoInfos.FindAll(static value => value.IsInPlay);

    public int GetNotClosedOpenedCoinsCount() => Level.VudoInfos.Count(static value => value.IsInPlay);

    /// <summary>True if the value is retired.</summary>
    public bool IsClosed(int vudoIndex) => Level.VudoInfos.ElementAtOrDefault(vudoIndex) is { HasClosed: true };

    /// <summary>A copy of the lowest value in play.</summary>
    public VudoInfo GetNotClosedOpenedFirstVudo() =>
        Level.VudoInfos.Find(static value => value.IsInPlay) is { } lowest ? new VudoInfo(lowest.vudoIndex, true, false) : new VudoInfo();

    /// <summary>The value to retire now that another has opened; -1 for none.</summary>
    public int GetFirstClosableVudo(int vudoTypeIndex)
    {
        // The last value of a table retires none: the next table does that itself.
        var tableEnd = Level.StartDeleteVudoAfterLevelX + EndlessProgression.ValuesPerTable * (Level.CurrentTableIndex - 1);
        if (vudoTypeIndex + 1 < Level.StartDeleteVudoAfterLevelX + Level.DeleteVudoEveryXLevel * Level.ClosedVudoCount || vudoTypeIndex == tableEnd)
            return -1;

        return Level.VudoInfos.Find(static value => value.IsInPlay)?.vudoIndex ?? -1;
    }

    /// <summary>Opens every value up to the highest one on a new table, and the lowest two in any case.</summary>
    public void SetVudoInfosFromScratch(int maxVudoIndexInTable)
    {
        var highest = maxVudoIndexInTable == 0 ? 1 : maxVudoIndexInTable;
        if (Level.VudoInfos.Count > highest)
            return;

        if (Level.VudoInfos is [var lowest])
        {
            lowest.HasOpened = true;
            if (Level.LastOpenedVudoNumber == 0)
                RaiseLastOpenedNumber();
        }

        while (Level.VudoInfos.Count <= highest)
        {
            Level.AddVudoInfo(new VudoInfo(Level.VudoInfos.Count, true, false));
            RaiseLastOpenedNumber();
        }

        Level.InitialLastOpenedVudoValue = Level.LastOpenedVudoNumber;
    }

    /// <summary>Marks all values up to the given number as opened, without raising events.</summary>
    public void EnsureVudoInfosForProgress(int lastOpenedVudoNumber)
    {
        for (var i = 0; i < lastOpenedVudoNumber; i++)
        {
            var entry = EntryOf(i);
            entry.vudoIndex = i;
            entry.HasOpened = true;
        }
    }

    /// <summary>Opens the value if it is new. The result's <c>HasOpened</c> is true only if this call opened it.</summary>
    public VudoInfo GetVudoByEnum(int vudoTypeIndex)
    {
        var entry = EntryOf(vudoTypeIndex);
        var result = new VudoInfo(vudoTypeIndex, vudoTypeIndex > 1 && !entry.HasOpened, entry.HasClosed);
        entry.HasOpened = true;
        if (vudoTypeIndex <= 1)
            entry.HasClosed = false;

        if (result.HasOpened)
            Open(vudoTypeIndex);

        return result;
    }

    /// <param name="deletePhysically">Also deletes the value's coins from the table.</param>
    public void SetCloseVudo(int vudoTypeIndex, bool deletePhysically)
    {
        Level.GetVudoInfo(vudoTypeIndex).HasClosed = true;
        if (deletePhysically)
            TableManager.CurrentSlots?.OnDeleteAllGivenVudoType(vudoTypeIndex);

        if (GlobalVariables.RemoteConfigRecord is { IngameElementDeal: true })
            EventTypes.CHECK_INGAME_ELEMENTCOUNT.Raise();

        Level.ClosedVudoCount++;
    }

    /// <summary>The list has no gaps: the entry at a place is that of its value.</summary>
    static VudoInfo EntryOf(int vudoIndex)
    {
        while (Level.VudoInfos.Count <= vudoIndex)
            Level.AddVudoInfo(new VudoInfo(Level.VudoInfos.Count, false, false));

        return Level.GetVudoInfo(vudoIndex);
    }

    void Open(int vudoIndex)
    {
        Level.SetLastOpenedVudoNumber(vudoIndex + 1);
        EventTypes.NEW_VUDO_OPENED.Raise(new NewVudoOpenedEventParameters(vudoIndex));
        SendStartCompleteAndTargetEvents();

        var retired = GetFirstClosableVudo(vudoIndex);
        if (retired < 0)
            return;

        SetCloseVudo(retired, true);
        EventTypes.VUDO_REMOVED_FROM_GAME.Raise(new VudoRemovedFromGameEventParameters(retired));
    }

    static void RaiseLastOpenedNumber()
    {
        Level.SetLastOpenedVudoNumber(Level.LastOpenedVudoNumber + 1);
        SendStartCompleteAndTargetEvents();
    }

    /// <summary>Each value after the first completes one of the player's counted levels and starts the next.</summary>
    static void SendStartCompleteAndTargetEvents()
    {
        if (Level.LastOpenedVudoNumber > 1)
        {
            EventTypes.LEVEL_COMPLETE.Raise(new LevelCompleteEventParameters(GetSetPlayerDataValues.GetLevel()));
            GlobalVariables.GameData.Player.Level++;
            GlobalVariables.GameData.Player.LevelInTable++;
        }

        EventTypes.LEVEL_START.Raise(new LevelStartEventParameters(GetSetPlayerDataValues.GetLevel()));
    }
}
