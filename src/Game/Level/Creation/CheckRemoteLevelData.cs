namespace Quenmarsh.Vellacor.Endless;

/// <summary>Turns the definition of a table into the values of a level that is played on it.</summary>
public static partial class CheckRemoteLevelData
{
    /// <summary>The player's saved values when they belong to that table, else fresh ones.</summary>
    public static LevelValuesVirtual GetLevelData(int tableLevel) => throw new NotImplementedException();

    public static LevelValuesVirtual GetFreshLevelData(int tableLevel, int inGameElementStage) => throw new NotImplementedException();
}
