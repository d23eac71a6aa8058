using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The level from which each locked slot is free, per table.</summary>
public sealed class OpenSlotBalance : IJsonExportable
{
    /// <summary>Tables after this one repeat its row.</summary>
    const int LastTable = 5;

    public List<OpenSlotData> OpenSlotBalances = [];

    /// <summary>Empty when the balance doesn't know the table.</summary>
    public List<OpenSlotBalanceData> GetSlotDataListByTable(int tableNumber) =>
        OpenSlotBalances.Find(table => table.TableNumber == tableNumber)?.SlotData ?? [];

    public List<SlotCheckpointOverride> GetOverridesByTable(int tableNumber) =>
        OpenSlotBalances.Find(table => table.TableNumber == tableNumber)?.Dda8And9CheckpointOverrides ?? [];

    public string GetExportName() => "OpenSlotBalance";

    public string ExportToJson()
    {
        if (OpenSlotBalances.Count == 0)
            return "{}";

        var tables = OpenSlotBalances.Select(static table => new JObject
        {
            ["tableNumber"] = table.TableNumber,
            ["openSlotBalanceData"] = new JArray(table.SlotData.Select(static row => new JObject
            {
                ["slotNumber"] = row.SlotNumber,
                ["checkPointNumber"] = row.CheckPointNumber,
                ["slotPrice"] = row.SlotPrice,
            })),
        });
        return new JObject { ["openSlotBalances"] = new JArray(tables) }.ToString(Formatting.Indented) + "\n";
    }

    public static IEnumerable<string> FindErrors(OpenSlotBalance balance)
    {
        var tables = balance.OpenSlotBalances;
        for (var number = 1; number <= LastTable; number++)
        {
            if (!tables.Exists(table => table.TableNumber == number && table.SlotData.Count > 0))
                yield return $"OpenSlotBalances: there is nothing for TableNumber {number}";
        }

        foreach (var (i, table) in tables.Index())
        {
            foreach (var (k, row) in table.SlotData.Index())
            {
                if (row.SlotNumber is < 1 or > TableController.MostSlots)
                    yield return $"OpenSlotBalances[{i}].SlotData[{k}].SlotNumber: there is no slot {row.SlotNumber}";
            }
        }

        if (CountOf(LastTable) < CountOf(LastTable - 1))
            yield return $"OpenSlotBalances: TableNumber {LastTable} has fewer slots than TableNumber {LastTable - 1}";

        int CountOf(int number) => tables.Find(table => table.TableNumber == number)?.SlotData.Count ?? 0;
    }
}

public sealed class OpenSlotData
{
    public int TableNumber;
    public List<OpenSlotBalanceData> SlotData = [];

    /// <summary>Level overrides for difficulty versions 8 and 9.</summary>
    public List<SlotCheckpointOverride> Dda8And9CheckpointOverrides = [];
}

public sealed class SlotCheckpointOverride
{
    public int SlotNumber;
    public int CheckPointNumber;
}

public sealed class OpenSlotBalanceData
{
    /// <summary>The place on the table, from 1.</summary>
    public int SlotNumber;

    /// <summary>The level from which the slot is free; 0 means never.</summary>
    public int CheckPointNumber;

    /// <summary>The price before that level, in three tiers by distance; 0 means the default price.</summary>
    public int SlotPrice;
    public int SlotPriceExpensive;
    public int SlotPriceMoreExpensive;

    /// <summary>A copy with a different unlock level.</summary>
    public OpenSlotBalanceData At(int checkPointNumber) => new()
    {
        SlotNumber = SlotNumber,
        CheckPointNumber = checkPointNumber,
        SlotPrice = SlotPrice,
        SlotPriceExpensive = SlotPriceExpensive,
        SlotPriceMoreExpensive = SlotPriceMoreExpensive,
    };
}
