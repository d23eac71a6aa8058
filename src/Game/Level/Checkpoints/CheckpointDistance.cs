namespace Quenmarsh.Vellacor.Endless;

/// <summary>Where the board stands between the end of the last level and that of this one.</summary>
/// <param name="LastOpenedVudoNumber">The newest value, and <paramref name="VudoCount"/> how many of its coins lie on the table.</param>
public readonly record struct CheckpointDistance(CheckPointInfo Next, CheckPointInfo Previous, int LastOpenedVudoNumber, int VudoCount)
{
    const int PointsOfAValue = 10;

    /// <summary>Before the first level everyone begins here.</summary>
    public static readonly CheckPointInfo Start = new(3, 8, true);

    public int Span => (int)(ScoreOf(Next) - ScoreOf(Previous));

    /// <summary>From 0 at the last level's end to 1 at this one's; the board may lie beyond both.</summary>
    public float Share => ShareWith(VudoCount);

    /// <summary>The share with another number of coins of the newest value.</summary>
    public float ShareWith(float vudoCount) =>
        Span == 0 ? 1 : 1 - (ScoreOf(Next) - ScoreOf(LastOpenedVudoNumber, vudoCount)) / Span;

    static float ScoreOf(CheckPointInfo point) => ScoreOf(point.VudoNumber, point.PointNumber);

    static float ScoreOf(int vudoNumber, float vudoCount) => PointsOfAValue * vudoNumber + Math.Clamp(vudoCount, 0, PointsOfAValue);
}
