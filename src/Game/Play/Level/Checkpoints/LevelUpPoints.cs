namespace Quenmarsh.Vellacor.Endless;

/// <summary>The checkpoints that lie on one coin value.</summary>
public sealed class LevelUpPoints
{
    /// <summary>The number shown on the coin, from 1.</summary>
    public int VudoNumber;

    public List<LevelUpPointData> PointsList = [];
}

/// <summary>A checkpoint: this many coins of the value must be on the table at once.</summary>
public sealed class LevelUpPointData
{
    /// <summary>Reaching it completes a level.</summary>
    public bool IsRealCheckPoint;

    public int PointNumber;
}
