/*
 * Computes offsets and positions from a progress between 0 and 1. Swing and Through are pure
 * functions, while a ShakePath draws its random offsets in the constructor, so that At gives the
 * same path at each step.
 */
namespace Engine;

/// <summary>The curves of punches and smooth paths.</summary>
static class Paths
{
    /// <summary>A damped oscillation that ends at 0.</summary>
    public static float Swing(float progress, float vibrations, float elasticity)
    {
        if (progress is <= 0 or >= 1)
            return 0;

        // A whole number of half waves makes the sine reach 0 at the end.
        var turns = Math.Max(1, MathF.Round(vibrations));
        var swing = MathF.Sin(progress * turns * MathF.PI) * (1 - progress);
        // Elasticity scales only the backward swings; 0 removes them.
        return swing < 0 ? swing * elasticity : swing;
    }

    /// <summary>A Catmull-Rom curve through all points, with equal progress per segment.</summary>
    public static Vector3 Through(Vector3 start, IReadOnlyList<Vector3> points, float progress)
    {
        if (points.Count == 0)
            return start;

        // Index 0 is the start. Indices outside repeat the end points, which gives the first and
        // last segments their missing neighbours.
        Vector3 At(int index) => index <= 0 ? start : points[Math.Min(index, points.Count) - 1];

        var position = Math.Clamp(progress, 0, 1) * points.Count;
        // Capped so that progress 1 is the end of the last segment. With two points, 0.75 gives
        // position 1.5, halfway through the second.
        var from = Math.Min((int)position, points.Count - 1);
        var t = position - from;
        Vector3 a = At(from - 1), b = At(from), c = At(from + 1), d = At(from + 2);
        return 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) + (3 * b - a - 3 * c + d) * (t * t * t));
    }
}

/// <summary>Random offsets, generated once per shake.</summary>
sealed class ShakePath
{
    readonly Vector3[] offsets;

    public ShakePath(Vector3 strength, int count, float randomness, bool fadesOut)
    {
        // The extra last entry stays zero, so the shake ends at rest.
        offsets = new Vector3[count + 1];
        var angle = Chance.Range(0f, 360f);
        for (var i = 0; i < count; i++)
        {
            // Half a turn, give or take the randomness, throws each offset to roughly the opposite
            // side.
            angle += 180 + Chance.Range(-randomness, randomness);
            var radians = angle * MathF.PI / 180;
            var direction = new Vector3(MathF.Cos(radians), MathF.Sin(radians), MathF.Cos(radians * 1.7f));
            offsets[i] = direction * strength * (fadesOut ? 1 - (float)i / count : 1);
        }
    }

    public Vector3 At(float progress)
    {
        var position = Math.Clamp(progress, 0, 1) * offsets.Length;
        var index = Math.Min((int)position, offsets.Length - 1);
        // The first stretch leads from rest to the first offset.
        var from = index == 0 ? Vector3.Zero : offsets[index - 1];
        return Vector3.Lerp(from, offsets[index], position - index);
    }
}
