namespace Quenmarsh.Vellacor.Endless;

/// <summary>Makes the tables of a level, knows the one in play, and clears them away when the player goes home.</summary>
public sealed partial class TableManager : Component
{
    public static TableManager? Instance => The<TableManager>();

    /// <summary>The table that play has just left, until it is gone.</summary>
    public TableController? previousActiveTable;

    /// <summary>The table in play.</summary>
    public TableController? currentActiveTable;

    /// <summary>The table of a running challenge level, else the one in play.</summary>
    public TableController? challengeLevelTable;

    /// <summary>Makes the table that a level begins with.</summary>
    public TableController SpawnFirstTable(GamePlayType gamePlayType) => throw new NotImplementedException();

    /// <summary>Makes the next table, one table's distance away; the one in play becomes the previous one.</summary>
    public TableController SpawnNextTable() => throw new NotImplementedException();

    /// <summary>Fits a table to the number of slots of the level in play.</summary>
    public void SetSpawnedTableValues(TableController table) => throw new NotImplementedException();

    public TableController? GetCurrentActiveTable() => currentActiveTable;

    public void SetCurrentActiveTable(TableController? table) => currentActiveTable = table;

    public void DisablePreviousActiveTable() => throw new NotImplementedException();
}
