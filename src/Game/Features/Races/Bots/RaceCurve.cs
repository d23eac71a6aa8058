namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>A key of a <see cref="RaceCurve"/>; the slopes are in value per unit of time.</summary>
public readonly record struct CurveKey(float Time, float Value, float InSlope = 0, float OutSlope = 0)
{
    public static implicit operator CurveKey((float Time, float Value) key) => new(key.Time, key.Value);

    public static implicit operator CurveKey((float Time, float Value, float In, float Out) key) => new(key.Time, key.Value, key.In, key.Out);
}

/// <summary>A bot's progress over a stage: cubic Hermite segments between the keys, and the end values outside them.</summary>
public sealed class RaceCurve(params CurveKey[] keys)
{
    public static readonly RaceCurve Line = new((0, 0, 1, 1), (1, 1, 1, 1));

    public IReadOnlyList<CurveKey> Keys => keys;

    public float At(float time)
    {
        var next = Array.FindIndex(keys, key => key.Time > time);
        if (next <= 0)
            return keys[next < 0 ? ^1 : 0].Value;

        var (from, to) = (keys[next - 1], keys[next]);
        var length = to.Time - from.Time;
        var t = (time - from.Time) / length;
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * from.Value + (t3 - 2 * t2 + t) * length * from.OutSlope
            + (3 * t2 - 2 * t3) * to.Value + (t3 - t2) * length * to.InSlope;
    }
}
