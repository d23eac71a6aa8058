using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Turns the picture on its object into a spinner that rotates clockwise and cycles its colour.</summary>
public sealed class Loading : Component
{
    float period;

    public bool Rotation { get; set; } = true;

    /// <summary>Turns per second.</summary>
    public float RotationSpeed { get; set; } = 1;

    public Func<float, float> RotationAnimationCurve { get; set; } = static phase => phase;

    public bool Rainbow { get; set; } = true;

    /// <summary>Hue cycles per second.</summary>
    public float RainbowSpeed { get; set; } = 0.5f;

    public float RainbowSaturation { get; set; } = 1;

    public Func<float, float> RainbowAnimationCurve { get; set; } = static phase => phase;

    /// <summary>Starts at a random phase.</summary>
    public bool RandomPeriod { get; set; } = true;

    public bool UseUnscaledTime { get; set; }

    protected override void WhenStarted() => period = RandomPeriod ? Chance.Value : 0;

    protected override void EachFrame()
    {
        if (Rotation)
            Object.Transform.Angles = new Vector3(0, 0, -360 * RotationAnimationCurve(Phase(RotationSpeed)));

        if (Rainbow)
            Object.Get<Picture>()?.Color = SKColor.FromHsv(360 * RainbowAnimationCurve(Phase(RainbowSpeed)), 100 * RainbowSaturation, 100);
    }

    float Phase(float speed) => (float)((period + (UseUnscaledTime ? Time.Unscaled : Time.Now) * speed) % 1);
}
