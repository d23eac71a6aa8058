namespace Engine;

/// <summary>A box in local units that makes its object pickable.</summary>
public sealed class Collider : Component
{
    public Vector3 Middle { get; set; }

    /// <summary>Flat objects need no height: see <see cref="Camera.Area"/>.</summary>
    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>Whether a click does something right now. If so, the object is highlighted under the mouse.</summary>
    public Func<bool>? IsClickable { get; set; }

    /// <summary>The distance along the ray to the box; null if it misses.</summary>
    internal float? Intersect(Ray ray)
    {
        var at = Object.Transform;
        var start = at.ToLocal(ray.Start) - Middle;
        var direction = at.ToLocal(ray.Direction) - at.ToLocal(Vector3.Zero);
        if (direction == Vector3.Zero)
            return null;

        var (enters, leaves) = (float.NegativeInfinity, float.PositiveInfinity);
        for (var axis = 0; axis < 3; axis++)
        {
            var half = Size[axis] / 2;
            if (direction[axis] == 0)
            {
                if (MathF.Abs(start[axis]) > half)
                    return null;

                continue;
            }

            var (a, b) = ((-half - start[axis]) / direction[axis], (half - start[axis]) / direction[axis]);
            enters = Math.Max(enters, Math.Min(a, b));
            leaves = Math.Min(leaves, Math.Max(a, b));
        }

        return enters <= leaves && leaves >= 0 ? enters : null;
    }
}
