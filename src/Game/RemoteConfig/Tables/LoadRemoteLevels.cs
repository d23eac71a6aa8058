namespace Quenmarsh.Vellacor.Endless;

/// <summary>Takes tables from the configuration service over those in force.</summary>
public static class LoadRemoteLevels
{
    /// <summary>A table replaces the one of its index as a whole, or comes on top. One that can't be played on is named and left out.</summary>
    public static RemoteConfigData Load(RemoteTables? remoteTables, RemoteConfigData record)
    {
        var tables = record.RemoteAllTables.TableDatas;
        foreach (var table in remoteTables?.TableDatas ?? [])
        {
            if (LevelTableRules.FindErrors(table).FirstOrDefault() is { } fault)
                Log.Error($"Configured table {table.TableIndex} is not used: {fault}");
            else if (tables.FindIndex(known => known.TableIndex == table.TableIndex) is >= 0 and var place)
                tables[place] = table;
            else
                tables.Add(table);
        }

        return record;
    }
}
