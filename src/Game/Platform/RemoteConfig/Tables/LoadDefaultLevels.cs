namespace Quenmarsh.Vellacor.Endless;

/// <summary>Loads the built-in level tables.</summary>
public static class LoadDefaultLevels
{
    /// <summary>Returns a new set on each call.</summary>
    public static RemoteTables Load() => new() { TableDatas = DataFolder.Assets.ReadAll<TableRemoteData>("tables", LevelTableRules.FindErrors) };
}
