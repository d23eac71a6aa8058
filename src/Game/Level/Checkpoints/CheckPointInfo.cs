namespace Quenmarsh.Vellacor.Endless;

/// <summary>A checkpoint on the player's way.</summary>
/// <param name="VudoNumber">The number shown on the coin, from 1.</param>
/// <param name="PointNumber">How many of them must lie on the table at once.</param>
/// <param name="IsRealCheckPoint">Reaching it completes a level.</param>
public sealed record CheckPointInfo(int VudoNumber, int PointNumber, bool IsRealCheckPoint);
