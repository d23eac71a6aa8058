/*
 * Writes a description of the machine to the log when the component starts, then sends nearly the
 * same facts as an analytics event five seconds later. Both steps call DescribeDevice for a new
 * dictionary, so a change made for the event doesn't affect the log.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Logs the device's properties and reports them, once per run.</summary>
[Single]
public sealed class SystemInfoController : Component
{
    const float SendDelaySeconds = 5;
    const string DeviceType = "Desktop";

    static DeviceFacts Device => Runtime.Current.Host.Device;

    public void SendSystemInfoEvent()
    {
        var data = DescribeDevice();
        // Taken out before sending, so the machine's name reaches the log but not the event.
        data.Remove("DeviceName");
        EventManager.Instance?.SendWithFixedEvents("Game_ES", new(data) { ["Type"] = "SystemInformation" });
    }

    protected override void WhenCreated() => Object.Survive();

    protected override void WhenStarted()
    {
        foreach (var (name, value) in DescribeDevice())
            Log.Info($"{name} = {value}");

        StartSequence(SendLater());
    }

    static EventData DescribeDevice() => new()
    {
        ["DeviceModel"] = Device.Model,
        ["DeviceName"] = Environment.MachineName,
        ["DeviceType"] = DeviceType,
        ["GraphicsMemorySize"] = InThousands(Device.GraphicsMegabytes),
        ["ProcessorCount"] = Device.ProcessorCount,
        ["ProcessorFrequency"] = Device.ProcessorMegahertz,
        ["ProcessorType"] = Device.Processor,
        ["SystemMemorySize"] = InThousands(Device.MemoryMegabytes),
        ["OperatingSystem"] = Device.System,
    };

    /// <summary>
    /// Rounds to the nearest thousand, so 16384 gives 16, 7900 gives 8 and 400 gives 0.
    /// </summary>
    static int InThousands(int megabytes) => (int)MathF.Round(megabytes * 0.001f);

    IEnumerator<Wait> SendLater()
    {
        yield return SendDelaySeconds;
        SendSystemInfoEvent();
    }
}
