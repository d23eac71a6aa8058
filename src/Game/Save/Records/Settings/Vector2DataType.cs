namespace Quenmarsh.Vellacor.Endless;

/// <summary>A 2-vector as it is saved.</summary>
public sealed class Vector2DataType(float x, float y)
{
    public float X = x;
    public float Y = y;

    public Vector2DataType() : this(0, 0) { }

    public Vector2 GetVector2() => new(X, Y);
}
