using Quenmarsh.Vellacor.Migration;
using static Quenmarsh.Vellacor.Migration.DdaTableSchedule;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Sets the unlock level and the prices of a table's locked slots.</summary>
public sealed class OpenSlotController : Component
{
    /// <summary>Tables after this one repeat its pattern, each a table's levels later.</summary>
    const int LoopTableNumber = 5;

    /// <summary>The levels of such a table in bucket 8.</summary>
    const int SawChainLoopTableCheckpointCount = 20;

    /// <summary>Values below this mean always free or never free.</summary>
    const int FirstCountedLevel = 2;

    static readonly EventTypes[] newTables = [EventTypes.SLOTS_INITIALIZED, EventTypes.TABLE_CHANGED];

    public static void SetSlots(SlotController targetSlotController)
    {
        var economy = GetSetPlayerDataValues.IsNewSlotPrices() ? MainEconomyController.Instance : null;
        foreach (var row in GetSlotDataListByTable(GlobalVariables.CurrentLevelData.CurrentTableIndex))
        {
            // Remote rows may name more slots than the table has.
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
        var config = GlobalVariables.RemoteConfigRecord;
        var bucket = config is { CheckPointBucket: SawChainBucket } ? SawChainBucket : SawHardBucket;
        var schedule = ForVersion(config?.DDAVersion ?? -1);
        var rows = RowsOf(bucket, schedule, tableNumber);
        if (GlobalVariables.GameData?.Player is not { V0SlotMigrationTable: >= 1 } player || tableNumber < player.V0SlotMigrationTable || schedule.CheckPointBucket != bucket)
            return rows;

        if (!CheckPointBucketMigration.UsesSourceTable(player, tableNumber))
            return rows.ConvertAll(row => row.At(GetVisibleSlotThreshold(row.CheckPointNumber, player)));

        // The current table keeps the unlock levels it started with.
        var source = RowsOf(player.AppliedCheckPointBucket, ForVersion(player.SlotMigrationSourceDdaVersion), tableNumber);
        return rows.ConvertAll(row =>
        {
            var level = source.Find(old => old.SlotNumber == row.SlotNumber)?.CheckPointNumber ?? 0;
            return row.At(player.SlotMigrationSourceWasNormalized ? GetVisibleSlotThreshold(level, player) : level);
        });
    }

    public static List<OpenSlotBalanceData> GetSawHardSlotDataListByTable(int tableNumber, OpenSlotBalance balance)
    {
        var rows = balance.GetSlotDataListByTable(Math.Min(tableNumber, LoopTableNumber));
        var before = balance.GetSlotDataListByTable(LoopTableNumber - 1);
        if (tableNumber < LoopTableNumber || rows.Count == 0 || before.Count == 0 || rows.Count < before.Count)
            return rows;

        // The last row counts from the end of the table before it.
        var levelsOfTable = rows[before.Count - 1].CheckPointNumber - rows[0].CheckPointNumber + 1;
        var start = before[^1].CheckPointNumber + (tableNumber - LoopTableNumber) * levelsOfTable;
        return rows.ConvertAll(row => row.At(row.CheckPointNumber + start));
    }

    public static List<OpenSlotBalanceData> GetSawChainSlotDataListByTable(int tableNumber, DdaTableSchedule schedule, OpenSlotBalance balance)
    {
        var rows = balance.GetSlotDataListByTable(Math.Min(tableNumber, LoopTableNumber));
        if (tableNumber < LoopTableNumber)
            return rows;

        var overrides = schedule.UsesSlotOverrides ? balance.GetOverridesByTable(LoopTableNumber) : [];
        var start = (tableNumber - LoopTableNumber) * SawChainLoopTableCheckpointCount;
        return rows.ConvertAll(row =>
        {
            var level = overrides.Find(other => other.SlotNumber == row.SlotNumber)?.CheckPointNumber ?? row.CheckPointNumber;
            return row.At(level < FirstCountedLevel ? level : level + start);
        });
    }

    /// <summary>The unlock level for players with a level number offset, counted from the start of their table.</summary>
    public static int GetVisibleSlotThreshold(int threshold, PlayerData player) => threshold < FirstCountedLevel
        ? threshold
        : player.TableStartRealCheckPointStage + Math.Max(0, threshold - player.TableStartLastReachedCheckPointRealStageIndex - 1);

    protected override void WhenActive()
    {
        this.Listen(newTables, OnNewTable);
        this.Listen(EventTypes.LEVELUP_PANEL_CLOSED, OnCheckPointPanelClosed);
    }

    static List<OpenSlotBalanceData> RowsOf(int bucket, DdaTableSchedule schedule, int tableNumber)
    {
        var balance = BalancesController.Instance.SlotsOfBucket(bucket);
        return bucket == SawChainBucket
            ? GetSawChainSlotDataListByTable(tableNumber, schedule, balance)
            : GetSawHardSlotDataListByTable(tableNumber, balance);
    }

    void OnNewTable(object? parameter)
    {
        if (TableManager.CurrentSlots is { } slots)
            SetSlots(slots);
    }

    /// <summary>The first locked slot may have become free with the new level.</summary>
    void OnCheckPointPanelClosed(object? parameter)
    {
        if (GameStateManager.Instance?.GetCurrentGameState() is GameStates.PLAYING or GameStates.LEVEL_COMPLETE or GameStates.TUTORIAL)
            TableManager.CurrentSlots?.GetFirstLockedSlot()?.SlotLocked.OnFetchAndCheckOpenableSlot();
    }
}
