namespace Quenmarsh.Vellacor.Endless;

/// <summary>Knows the table in play. The board isn't built yet, so there is none.</summary>
public sealed partial class TableManager : Component
{
    public static TableManager? Instance => The<TableManager>();

    public TableController? currentActiveTable;
}
