/*
 * Picks a quality tier when the component starts and applies it through SetQuality, which sets the
 * frame rate and, on the two lowest tiers, turns vibration off. On a first install in the LOW
 * tier, EachFrame then feeds Measure, which collects frame rate samples between two times from the
 * save. ApplyMeasuredQuality averages them, stores the verdict and sets the tier again. Later
 * starts reuse that verdict instead of measuring.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Lowers the frame rate and disables vibration on weak devices. The tier follows from the memory size; on a borderline device the
/// frame rate is measured during the first session.
/// </summary>
public sealed class QualityController : Component
{
    /// <summary>
    /// In gigabytes, each an exclusive lower limit: 3072 MB is 3.0 and gives LOW, while exactly
    /// 2560 MB is 2.5 and gives VERYLOW.
    /// </summary>
    const float HighMemory = 5.1f;
    const float MediumMemory = 3.4f;
    const float LowMemory = 2.5f;

    const float SecondsPerSample = 2;
    const float MinFps = 20;

    readonly List<float> samples = [];
    bool isMeasuring;
    float measuredSeconds;
    float secondsSinceSample;
    float smoothedFrameSeconds;

    public enum QualityTypes : byte { HIGH, MEDIUM, LOW, VERYLOW }

    public static QualityController? Instance => The<QualityController>();

    public QualityTypes ActiveQuality { get; private set; }

    static DeviceFacts Device => Runtime.Current.Host.Device;

    /// <summary>In gigabytes.</summary>
    static float Memory => Device.MemoryMegabytes / 1024f;

    /// <summary>
    /// Null without game data; then WhenStarted applies nothing and EachFrame measures nothing.
    /// </summary>
    static QualityData? Saved => GlobalVariables.GameData?.QualityData;

    /// <summary>The quality tier by memory size alone.</summary>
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
        Log.Info($"Quality_SetQuality:{type}");
        // True for LOW and VERYLOW. Vibration is only turned off here, so a higher tier later
        // leaves the setting as it is.
        var isWeak = type is not (QualityTypes.HIGH or QualityTypes.MEDIUM);
        if (isWeak && GlobalVariables.GameData?.Settings is { } settings)
            settings.Vibration = false;

        ChangeFPS(isWeak ? 30 : 60);
    }

    /// <summary>Sets the drawing frame rate. The game's update rate is unchanged.</summary>
    public void ChangeFPS(int value)
    {
        if (Saved is { } saved)
            saved.FPS = value;

        Screen.PicturesPerSecond = value;
        Log.Info($"Quality_Fps: {value}");
    }

    /// <summary>Sets the resolution in which art is painted, as a part of the window's.</summary>
    public void ChangeRenderScale(float value)
    {
        Screen.RenderScale = value;
        Log.Info($"Quality_renderScale: {Screen.RenderScale}");
    }

    /// <summary>
    /// Returns 0 without samples, which ApplyMeasuredQuality counts as below MinFps.
    /// </summary>
    public float GetAvgFps() => samples.Count == 0 ? 0 : samples.Average();

    protected override void WhenStarted()
    {
        if (Saved is not { } saved)
            return;

        ChangeFPS(saved.FPS);
        ChangeRenderScale(saved.RenderScale);
        var quality = FindDefaultQuality();
        // IsFirstInstall stays true while measuring, so a session that ends too early measures
        // again at the next start.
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
        // Moves a tenth of the way to the newest frame time, so a single slow frame counts little.
        // The value starts at 0 and would give too high a rate at first, but samples wait for
        // FpsCalculateStartSecond.
        smoothedFrameSeconds += (Time.UnscaledDelta - smoothedFrameSeconds) * 0.1f;
        measuredSeconds += Time.Delta;
        if (measuredSeconds > saved.FpsCalculateEndSecond)
        {
            ApplyMeasuredQuality(saved);
            return;
        }

        if (measuredSeconds < saved.FpsCalculateStartSecond)
            return;

        secondsSinceSample += Time.Delta;
        if (secondsSinceSample <= SecondsPerSample)
            return;

        secondsSinceSample = 0;
        // A smoothed 0.05 s gives 20 fps; an average of 20 isn't below MinFps and keeps LOW, while
        // 0.0625 s gives 16 and leads to VERYLOW.
        samples.Add(1 / smoothedFrameSeconds);
    }

    void ApplyMeasuredQuality(QualityData saved)
    {
        isMeasuring = false;
        saved.IsFirstInstall = false;
        saved.IsVeryLowQuality = GetAvgFps() < MinFps;
        SetQuality(saved.IsVeryLowQuality ? QualityTypes.VERYLOW : QualityTypes.LOW);
        if (saved.IsVeryLowQuality)
            EventManager.Instance?.SendCustomEvent("Game_ES", new Dictionary<string, object>(GetVeryLowDeviceInfo()) { ["Type"] = "VeryLowDevice" });
    }
}
