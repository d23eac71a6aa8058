/*
 * Scores memory, processor, graphics memory and screen width by fixed limits, adds the points and
 * maps the sum of 3 to 16 onto the rating.
 */
namespace Quenmarsh.Vellacor.Utility;

/// <summary>Rates a device from 0 (weakest) to 4 (strongest).</summary>
public static class DevicePerformanceEvaluator
{
    public static int EvaluateDevice() => EvaluateDevice(Runtime.Current.Host.Device, (int)Screen.Width);

    /// <param name="width">The screen width in pixels.</param>
    public static int EvaluateDevice(DeviceFacts device, int width)
    {
        var memory = CountExceeded(device.MemoryMegabytes, 1999, 3999, 5999, 7999);
        // Both figures must reach an arm's limits, so 8 cores at 1800 MHz get 2 points.
        var processor = (device.ProcessorCount, device.ProcessorMegahertz) switch
        {
            ( >= 8, >= 2500) => 4,
            ( >= 6, >= 2000) => 3,
            ( >= 4, >= 1500) => 2,
            _ => 1,
        };
        var graphics = 1 + CountExceeded(device.GraphicsMegabytes, 1999, 3999, 5999);
        var screen = 1 + CountExceeded(width, 719, 1079, 1439);
        // Points of 2, 3, 2 and 3 add up to 10, which exceeds 4 and 7, so the rating is 2.
        return CountExceeded(memory + processor + graphics + screen, 4, 7, 11, 14);
    }

    /// <summary>The number of limits that the value exceeds.</summary>
    static int CountExceeded(int value, params ReadOnlySpan<int> limits)
    {
        var passed = 0;
        foreach (var limit in limits)
            passed += value > limit ? 1 : 0;

        return passed;
    }
}
