namespace Quenmarsh.Vellacor.Endless;

/// <summary>Checkpoints in order. After the last one, those from the start of the loop on come again, one table's values higher each time.</summary>
public sealed class EndlessProgression(IReadOnlyList<CheckPointInfo> points, int loopStart)
{
    /// <summary>How many new values a table asks for.</summary>
    public const int ValuesPerTable = 9;

    public IReadOnlyList<CheckPointInfo> Points => points;

    public int LoopStart => loopStart;

    /// <summary>The checkpoint at a place, from 0; null before the first.</summary>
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
