namespace Engine;

/// <summary>Clips drawing and touches of its children to its rectangle.</summary>
public sealed class Mask : Component
{
    /// <summary>Rounded corners.</summary>
    public float Radius { get; set; }

    /// <summary>Widens the clip to the left and right, for shadows and wider rows.</summary>
    public float Beside { get; set; }
}
