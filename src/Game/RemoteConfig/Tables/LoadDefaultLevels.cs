namespace Quenmarsh.Vellacor.Endless;

/// <summary>The tables that the game brings along.</summary>
public static class LoadDefaultLevels
{
    /// <summary>A new set with each call.</summary>
    public static RemoteTables Load() => new() { TableDatas = DataFolder.Assets.ReadAll<TableRemoteData>("tables", LevelTableRules.FindErrors) };
}
