namespace Services;

/// <summary>Lets the device tremble a little under the finger.</summary>
public interface IHaptics
{
    static IHaptics Current => Service.Of<IHaptics, NoHaptics>();

    bool CanVibrate { get; }

    void Light();

    void Medium();
}

/// <summary>A desktop has nothing that could tremble.</summary>
sealed class NoHaptics : IHaptics
{
    public bool CanVibrate => false;

    public void Light() { }

    public void Medium() { }
}
