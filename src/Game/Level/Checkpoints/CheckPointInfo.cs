namespace Quenmarsh.Vellacor.Endless;

/// <summary>A checkpoint on the player's way.</summary>
/// <param name="VudoNumber">The number shown on the coin, from 1.</param>
/// <param name="PointNumber">How many of them must lie on the table at once.</param>
/// <param name="IsRealCheckPoint">Reaching it completes a level.</param>
public sealed record CheckPointInfo(int VudoNumber, int PointNumber, bool IsRealCheckPoint)
{
    /// <summary>Has a board come so far whose newest value is this, with so many of its coins?</summary>
    public bool IsReachedBy(int newestVudoNumber, int vudoCount) =>
        VudoNumber < newestVudoNumber || (VudoNumber == newestVudoNumber && PointNumber <= vudoCount);
}
