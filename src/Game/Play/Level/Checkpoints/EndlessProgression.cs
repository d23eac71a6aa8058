namespace Quenmarsh.Vellacor.Endless;

/// <summary>Checkpoints in order. After the last one the loop section repeats, one table's values higher on each pass.</summary>
public sealed class EndlessProgression(IReadOnlyList<CheckPointInfo> points, int loopStart)
{
    /// <summary>The number of new coin values per table.</summary>
    public const int ValuesPerTable = 9;

    public IReadOnlyList<CheckPointInfo> Points => points;

    public int LoopStart => loopStart;

    /// <summary>The checkpoint at a zero-based index; null for a negative index.</summary>
    public CheckPointInfo? At(int place)
    {
        if (place < 0 || points.Count == 0)
            return null;

        if (place < points.Count)
            return points[place];

        var (pass, placeInLoop) = Math.DivRem(place - points.Count, points.Count - loopStart);
        var point = points[loopStart + placeInLoop];
        return point with { VudoNumber = point.VudoNumber + ValuesPerTable * (pass + 1) };
    }
}
