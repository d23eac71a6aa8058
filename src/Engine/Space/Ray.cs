namespace Engine;

/// <summary>A straight line through the world, from one point on.</summary>
public readonly record struct Ray(Vector3 Start, Vector3 Direction)
{
    public Vector3 At(float distance) => Start + Direction * distance;

    /// <summary>Where it meets a plane, given by one of its points and the way it faces. Beside it, they meet nowhere: the start.</summary>
    public Vector3 Meet(Vector3 point, Vector3 facing)
    {
        var slope = Vector3.Dot(Direction, facing);
        return MathF.Abs(slope) < 1e-6f ? Start : At(Vector3.Dot(point - Start, facing) / slope);
    }
}
