namespace Quenmarsh.Vellacor.Endless;

/// <summary>A rotation as it is saved.</summary>
public sealed class QuaternionDataType(float x, float y, float z, float w)
{
    public float X = x;
    public float Y = y;
    public float Z = z;
    public float W = w;

    public QuaternionDataType() : this(0, 0, 0, 0) { }
}
