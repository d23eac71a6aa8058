namespace Quenmarsh.Vellacor.Endless;

/// <summary>The arc of a thrown object.</summary>
public static class ParabolicTransition
{
    /// <summary>The straight part is clamped to the ends; the lift isn't, so it turns negative outside 0 to 1.</summary>
    public static Vector3 Parabol(Vector3 start, Vector3 end, float height, float t) =>
        Vector3.Lerp(start, end, Math.Clamp(t, 0, 1)) + new Vector3(0, 4 * height * t * (1 - t), 0);
}
