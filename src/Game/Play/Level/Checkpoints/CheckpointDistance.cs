namespace Quenmarsh.Vellacor.Endless;

/// <summary>The board's position between the end of the previous level and the end of the current one.</summary>
/// <param name="LastOpenedVudoNumber">The newest value, and <paramref name="VudoCount"/> how many of its coins lie on the table.</param>
public readonly record struct CheckpointDistance(CheckPointInfo Next, CheckPointInfo Previous, int LastOpenedVudoNumber, int VudoCount)
{
    /// <summary>The starting point before the first level.</summary>
    public static readonly CheckPointInfo Start = new(3, 8, true);

    public int Span => (int)(ScoreOf(Next) - ScoreOf(Previous));

    /// <summary>From 0 at the last level's end to 1 at this one's; the board may lie beyond both.</summary>
    public float Share => ShareWith(VudoCount);

    /// <summary>The share with another number of coins of the newest value.</summary>
    public float ShareWith(float vudoCount) =>
        Span == 0 ? 1 : 1 - (ScoreOf(Next) - ScoreOf(LastOpenedVudoNumber, vudoCount)) / Span;

    static float ScoreOf(CheckPointInfo point) => ScoreOf(point.VudoNumber, point.PointNumber);

    /// <summary>Counts in coins of one value, of which ten merge into the next.</summary>
    static float ScoreOf(int vudoNumber, float vudoCount) => SlotPlan.Places * vudoNumber + Math.Clamp(vudoCount, 0, SlotPlan.Places);
}
