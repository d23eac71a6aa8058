namespace Quenmarsh.Vellacor.Endless;

/// <summary>Merges served level tables into the record.</summary>
public static class LoadRemoteLevels
{
    /// <summary>A table replaces the one with its index whole, or is appended. An unplayable table is logged and skipped.</summary>
    public static RemoteConfigData Load(RemoteTables? remoteTables, RemoteConfigData record)
    {
        var tables = record.RemoteAllTables.TableDatas;
        foreach (var table in remoteTables?.TableDatas ?? [])
        {
            if (LevelTableRules.FindErrors(table).FirstOrDefault() is { } error)
                ServedJson.LogRejected(RemoteConfigKeys.Tables, $"table {table.TableIndex}: {error}");
            else if (tables.FindIndex(known => known.TableIndex == table.TableIndex) is >= 0 and var index)
                tables[index] = table;
            else
                tables.Add(table);
        }

        return record;
    }
}
