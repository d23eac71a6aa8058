namespace Engine;

/// <summary>Shows nothing of what is below its object outside its rectangle; touches outside fall through.</summary>
public sealed class Mask : Component
{
    /// <summary>Rounded corners.</summary>
    public float Radius { get; set; }

    protected override void TakeOver(Component original) => Radius = ((Mask)original).Radius;
}
