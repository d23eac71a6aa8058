namespace Engine;

/// <summary>Shows nothing of what is below its object outside its rectangle; touches outside fall through.</summary>
public sealed class Mask : Component
{
    /// <summary>Rounded corners.</summary>
    public float Radius { get; set; }

    /// <summary>So much is seen beyond the left and the right edge: shadows, and rows that stand out.</summary>
    public float Beside { get; set; }

    protected override void CopyFrom(Component original)
    {
        var other = (Mask)original;
        (Radius, Beside) = (other.Radius, other.Beside);
    }
}
