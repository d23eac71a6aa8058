/*
 * Picks a quality class from the machine's memory at the start and applies it as a frame rate and,
 * on weak machines, by switching vibration off. A machine that comes out as LOW on its first
 * install is also measured frame by frame, and Judge then keeps it at LOW or moves it to VERYLOW.
 * The verdict lives in the saved QualityData, so later starts reuse it without measuring.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Spares weak machines: fewer pictures a second, no trembling. The memory decides; a machine on the border is watched for
/// half a minute of its first game.
/// </summary>
public sealed class QualityController : Component
{
    /// <summary>
    /// The limits are exclusive: 4096 MB gives 4.0 and so MEDIUM, 3072 MB gives 3.0 and so LOW, and
    /// exactly 2.5 is already VERYLOW.
    /// </summary>
    const float HighMemory = 5.1f;
    const float MediumMemory = 3.4f;
    const float LowMemory = 2.5f;

    const float SecondsPerSample = 2;
    const float SlowestFps = 20;

    readonly List<float> samples = [];
    bool isMeasuring;
    float measured;
    float sampled;
    /// <summary>
    /// Smoothed seconds per frame. It starts at 0 and reads far too fast at first: one frame of
    /// 0.05 s makes it 0.005, or 200 pictures a second.
    /// </summary>
    float evenFrame;

    public enum QualityTypes : byte { HIGH, MEDIUM, LOW, VERYLOW }

    public static QualityController? Instance => The<QualityController>();

    public QualityTypes ActiveQuality { get; private set; }

    static DeviceFacts Device => Runtime.Current.Host.Device;

    /// <summary>In gigabytes.</summary>
    static float Memory => Device.MemoryMegabytes / 1024f;

    static QualityData? Saved => GlobalVariables.GameData?.QualityData;

    /// <summary>By memory alone.</summary>
    public static QualityTypes FindDefaultQuality() => Memory switch
    {
        > HighMemory => QualityTypes.HIGH,
        > MediumMemory => QualityTypes.MEDIUM,
        > LowMemory => QualityTypes.LOW,
        _ => QualityTypes.VERYLOW,
    };

    public static Dictionary<string, object> GetVeryLowDeviceInfo() => new()
    {
        ["DeviceModel"] = Device.Model,
        ["OperatingSystem"] = Device.System,
        ["RAM"] = Device.MemoryMegabytes,
        ["GPURam"] = Device.GraphicsMegabytes,
        ["ProcessorType"] = Device.Processor,
        ["ProcessorCount"] = Device.ProcessorCount,
        ["ProcessorFrequency"] = Device.ProcessorMegahertz,
    };

    public void SetQuality(QualityTypes type)
    {
        ActiveQuality = type;
        Log.Info($"Picture quality: {type}");
        var isWeak = type is not (QualityTypes.HIGH or QualityTypes.MEDIUM);
        // Vibration is only ever switched off here; a better class doesn't bring it back.
        if (isWeak && GlobalVariables.GameData?.Settings is { } settings)
            settings.Vibration = false;

        ChangeFPS(isWeak ? 30 : 60);
    }

    /// <summary>How many pictures a second are drawn. The game itself keeps its pace.</summary>
    public void ChangeFPS(int value)
    {
        if (Saved is { } saved)
            saved.FPS = value;

        Screen.PicturesPerSecond = value;
    }

    /// <summary>
    /// Average throws on an empty list, hence the 0.
    /// </summary>
    public float GetAvgFps() => samples.Count == 0 ? 0 : samples.Average();

    protected override void WhenStarted()
    {
        // Without saved data nothing is applied or measured, and ActiveQuality keeps its default,
        // HIGH.
        if (Saved is not { } saved)
            return;

        ChangeFPS(saved.FPS);
        var quality = FindDefaultQuality();
        // The flag stays set until Judge runs, so a game that ends earlier is measured again at
        // the next start.
        isMeasuring = quality == QualityTypes.LOW && saved.IsFirstInstall;
        if (quality == QualityTypes.LOW && saved is { IsFirstInstall: false, IsVeryLowQuality: true })
            quality = QualityTypes.VERYLOW;

        SetQuality(quality);
        if (!isMeasuring)
            saved.IsFirstInstall = false;
    }

    protected override void EachFrame()
    {
        if (isMeasuring && Saved is { } saved)
            Measure(saved);
    }

    void Measure(QualityData saved)
    {
        // Each frame moves the mean a tenth of the way: from 0.02 s, a frame of 0.07 s gives
        // 0.025, so 50 pictures a second become 40.
        evenFrame += (Time.UnscaledDelta - evenFrame) * 0.1f;
        measured += Time.Delta;
        if (measured > saved.FpsCalculateEndSecond)
        {
            Judge(saved);
            return;
        }

        if (measured < saved.FpsCalculateStartSecond)
            return;

        sampled += Time.Delta;
        if (sampled <= SecondsPerSample)
            return;

        sampled = 0;
        samples.Add(1 / evenFrame);
    }

    void Judge(QualityData saved)
    {
        isMeasuring = false;
        saved.IsFirstInstall = false;
        // An average of exactly 20 still counts as LOW. SetQuality has asked for 30 pictures a
        // second since the start, so that is the rate to compare with.
        saved.IsVeryLowQuality = GetAvgFps() < SlowestFps;
        SetQuality(saved.IsVeryLowQuality ? QualityTypes.VERYLOW : QualityTypes.LOW);
        if (saved.IsVeryLowQuality)
            EventManager.Instance?.SendCustomEvent("Game_ES", new Dictionary<string, object>(GetVeryLowDeviceInfo()) { ["Type"] = "VeryLowDevice" });
    }
}
