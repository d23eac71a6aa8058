namespace Quenmarsh.Vellacor.Endless;

/// <summary>The way through all levels: every checkpoint in order, without end.</summary>
public sealed class LevelUpActivationSCO
{
    public List<LevelUpPoints> LevelUpPointsList = [];

    /// <summary>The checkpoint at a place of the way, from 0; null before its start.</summary>
    public CheckPointInfo? GetLevelUpPoint(int index) => throw new NotImplementedException();

    /// <summary>The same over those checkpoints that complete a level.</summary>
    public CheckPointInfo? GetRealLevelUpPoint(int index) => throw new NotImplementedException();
}
