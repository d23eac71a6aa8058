namespace Quenmarsh.Vellacor.Endless;

/// <summary>Tells the locked slots of a table from which level they are free, and what they cost until then.</summary>
public sealed class OpenSlotController : Component
{
    /// <summary>Tables after this one repeat its pattern, each a table's levels later.</summary>
    const int LoopTableNumber = 5;

    static readonly EventTypes[] newTables = [EventTypes.SLOTS_INITIALIZED, EventTypes.TABLE_CHANGED];

    static OpenSlotBalance Balance => BalancesController.Instance.openSlotBalance;

    static SlotController? CurrentSlots => TableManager.Instance?.currentActiveTable?.slotController;

    public static void SetSlots(SlotController targetSlotController)
    {
        var economy = GetSetPlayerDataValues.IsNewSlotPrices() ? MainEconomyController.Instance : null;
        foreach (var row in GetSlotDataListByTable(GlobalVariables.CurrentLevelData.CurrentTableIndex))
        {
            // The rows may come from outside and know more slots than the table has.
            if (targetSlotController.SlotSystems.ElementAtOrDefault(row.SlotNumber - 1)?.SlotLocked is not { } slot)
                continue;

            slot.slotPriceInCheckPointSystem = economy?.GetSlotPriceState1() ?? row.SlotPrice;
            slot.slotExpensivePriceInCheckPointSystem = economy?.GetSlotPriceState2() ?? row.SlotPriceExpensive;
            slot.slotMoreExpensivePriceInCheckPointSystem = economy?.GetSlotPriceState3() ?? row.SlotPriceMoreExpensive;
            slot.SetUnlockAtCheckpointNumber(row.CheckPointNumber);
        }
    }

    /// <summary>The rows of a table, also of those beyond the balance's last one.</summary>
    public static List<OpenSlotBalanceData> GetSlotDataListByTable(int tableNumber)
    {
        var rows = Balance.GetSlotDataListByTable(Math.Min(tableNumber, LoopTableNumber));
        return tableNumber < LoopTableNumber ? rows : Continue(rows, Balance.GetSlotDataListByTable(LoopTableNumber - 1), tableNumber);
    }

    protected override void WhenActive()
    {
        foreach (var type in newTables)
            GameEventManager.Instance?.Subscribe(type, OnNewTable);

        GameEventManager.Instance?.Subscribe(EventTypes.LEVELUP_PANEL_CLOSED, OnCheckPointPanelClosed);
    }

    protected override void WhenInactive()
    {
        foreach (var type in newTables)
            GameEventManager.Instance?.UnSubscribe(type, OnNewTable);

        GameEventManager.Instance?.UnSubscribe(EventTypes.LEVELUP_PANEL_CLOSED, OnCheckPointPanelClosed);
    }

    /// <summary>The last row of the balance counts from the end of the table before it.</summary>
    static List<OpenSlotBalanceData> Continue(List<OpenSlotBalanceData> last, List<OpenSlotBalanceData> beforeLast, int tableNumber)
    {
        if (last.Count == 0 || beforeLast.Count == 0 || last.Count < beforeLast.Count)
            return last;

        var levelsOfTable = last[beforeLast.Count - 1].CheckPointNumber - last[0].CheckPointNumber + 1;
        var start = beforeLast[^1].CheckPointNumber + (tableNumber - LoopTableNumber) * levelsOfTable;
        return last.ConvertAll(row => row.At(row.CheckPointNumber + start));
    }

    void OnNewTable(object? parameter)
    {
        if (CurrentSlots is { } slots)
            SetSlots(slots);
    }

    /// <summary>The player has come a level further: the slot may be free now.</summary>
    void OnCheckPointPanelClosed(object? parameter)
    {
        if (GameStateManager.Instance?.GetCurrentGameState() is GameStates.PLAYING or GameStates.LEVEL_COMPLETE or GameStates.TUTORIAL)
            CurrentSlots?.GetFirstLockedSlot()?.SlotLocked.OnFetchAndCheckOpenableSlot();
    }
}
