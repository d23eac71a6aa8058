namespace Quenmarsh.Vellacor.Endless;

/// <summary>All tables of the game.</summary>
public sealed class RemoteTables
{
    public List<TableRemoteData> TableDatas = [];
}
