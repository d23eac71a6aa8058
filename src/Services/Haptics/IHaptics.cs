namespace Services;

/// <summary>The device's vibration motor.</summary>
public interface IHaptics
{
    static IHaptics Current => Service.Of<IHaptics, NoHaptics>();

    bool CanVibrate { get; }

    void Light();

    void Medium();
}

/// <summary>The desktop default, which can't vibrate.</summary>
sealed class NoHaptics : IHaptics
{
    public bool CanVibrate => false;

    public void Light() { }

    public void Medium() { }
}
