/*
 * Drives the strength of the effect on the same object through one repeating sequence. The times
 * and the curve are set first, then Play starts the sequence and Stop ends it and hides the
 * effect. IsPlaying remembers the request while the object is inactive, and WhenActive then starts
 * the pulses afresh.
 */
namespace Scripts.Utility;

/// <summary>Pulses the <see cref="UIEffect"/> of its object, with a pause between the pulses. Times are in seconds.</summary>
public sealed class UIEffectTweener : Component
{
    Sequence? pulsing;

    public float Interval { get; set; }
    public float Duration { get; set; } = UIEffectTweenerResolver.DefaultDuration;
    public float Delay { get; set; }
    public Ease Curve { get; set; } = UIEffectTweenerResolver.DefaultCurve;
    public bool IsPlaying { get; private set; }

    public void Play()
    {
        // Two sequences would otherwise write the strength of the same effect in turn.
        Stop();
        IsPlaying = true;
        if (Object.IsActive)
            pulsing = StartSequence(Pulse());
    }

    public void Stop()
    {
        IsPlaying = false;
        pulsing?.Stop();
        Object.Get<UIEffect>()?.Strength = 0;
    }

    protected override void WhenActive()
    {
        if (IsPlaying)
            Play();
    }

    IEnumerator<Wait> Pulse()
    {
        var effect = Object.Get<UIEffect>();
        if (Delay > 0)
            yield return Delay;

        while (effect is not null)
        {
            // With a linear curve and a duration of 1, the strength is 0 at the start, sin(π/2) =
            // 1 after 0.5 seconds and near 0 at the end.
            for (var seconds = 0f; seconds < Duration; seconds += Time.Delta)
            {
                effect.Strength = MathF.Sin(MathF.PI * Easing.At(Curve, seconds / Duration));
                yield return Wait.NextFrame;
            }

            // The last frame rarely falls exactly on the end, so a faint rest would stay visible
            // during the pause.
            effect.Strength = 0;
            yield return Interval;
        }
    }
}
