/*
 * Carries three floats in a mutable object: From builds it from a Vector3, ToVector3 turns it
 * back, and the parameterless constructor gives zeros.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>A 3-vector as it is saved.</summary>
public sealed class Vector3DataType(float x, float y, float z)
{
    public float X = x;
    public float Y = y;
    public float Z = z;

    public Vector3DataType() : this(0, 0, 0) { }

    public static Vector3DataType From(Vector3 vector) => new(vector.X, vector.Y, vector.Z);

    public Vector3 ToVector3() => new(X, Y, Z);
}
