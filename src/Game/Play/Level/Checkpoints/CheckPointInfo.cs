namespace Quenmarsh.Vellacor.Endless;

/// <summary>One checkpoint of the progression.</summary>
/// <param name="VudoNumber">The number shown on the coin, from 1.</param>
/// <param name="PointNumber">How many of them must lie on the table at once.</param>
/// <param name="IsRealCheckPoint">Reaching it completes a level.</param>
public sealed record CheckPointInfo(int VudoNumber, int PointNumber, bool IsRealCheckPoint)
{
    /// <summary>True if a board with this newest value and coin count has reached the checkpoint.</summary>
    public bool IsReachedBy(int newestVudoNumber, int vudoCount) =>
        VudoNumber < newestVudoNumber || (VudoNumber == newestVudoNumber && PointNumber <= vudoCount);
}
