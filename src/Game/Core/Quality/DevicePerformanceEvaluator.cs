namespace Quenmarsh.Vellacor.Utility;

/// <summary>Sorts machines into five classes, 4 being the strongest.</summary>
public static class DevicePerformanceEvaluator
{
    public static int EvaluateDevice() => EvaluateDevice(Runtime.Current.Host.Device, (int)Screen.Width);

    /// <param name="width">Pixels from side to side.</param>
    public static int EvaluateDevice(DeviceFacts device, int width)
    {
        var memory = Steps(device.MemoryMegabytes, 1999, 3999, 5999, 7999);
        var processor = (device.ProcessorCount, device.ProcessorMegahertz) switch
        {
            ( >= 8, >= 2500) => 4,
            ( >= 6, >= 2000) => 3,
            ( >= 4, >= 1500) => 2,
            _ => 1,
        };
        var graphics = 1 + Steps(device.GraphicsMegabytes, 1999, 3999, 5999);
        var screen = 1 + Steps(width, 719, 1079, 1439);
        return Steps(memory + processor + graphics + screen, 4, 7, 11, 14);
    }

    /// <summary>How many of the limits a value passes.</summary>
    static int Steps(int value, params ReadOnlySpan<int> limits)
    {
        var passed = 0;
        foreach (var limit in limits)
            passed += value > limit ? 1 : 0;

        return passed;
    }
}
