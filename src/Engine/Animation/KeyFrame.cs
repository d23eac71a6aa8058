namespace Engine;

/// <summary>A value at a time, with the easing from the previous key: written as <c>(0.3f, 1.2f, Ease.OutBack)</c>.</summary>
public readonly record struct KeyFrame(float At, float Value, Ease Ease = Ease.OutQuad)
{
    public static implicit operator KeyFrame((float At, float Value) key) => new(key.At, key.Value);

    public static implicit operator KeyFrame((float At, float Value, Ease Ease) key) => new(key.At, key.Value, key.Ease);

    /// <summary>Interpolates between keys; clamps outside them.</summary>
    internal static float Between(KeyFrame[] keys, float time)
    {
        var next = 0;
        while (next < keys.Length && keys[next].At <= time)
            next++;

        if (next == 0 || next == keys.Length)
            return keys[Math.Max(0, next - 1)].Value;

        var (from, to) = (keys[next - 1], keys[next]);
        var progress = (time - from.At) / (to.At - from.At);
        return from.Value + (to.Value - from.Value) * Easing.At(to.Ease, progress);
    }
}
