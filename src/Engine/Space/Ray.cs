namespace Engine;

public readonly record struct Ray(Vector3 Start, Vector3 Direction)
{
    public Vector3 At(float distance) => Start + Direction * distance;

    /// <summary>The intersection with a plane; the start if the ray is parallel to it.</summary>
    public Vector3 Intersect(Vector3 point, Vector3 normal)
    {
        var slope = Vector3.Dot(Direction, normal);
        return MathF.Abs(slope) < 1e-6f ? Start : At(Vector3.Dot(point - Start, normal) / slope);
    }
}
