namespace Quenmarsh.Vellacor.Endless;

/// <summary>A calendar day's level and whether it was completed.</summary>
public sealed class DayLevelData
{
    public int LevelIndex;
    public int LevelCompleteValue;
}
