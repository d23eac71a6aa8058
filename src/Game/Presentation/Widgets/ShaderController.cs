/*
 * Pulses an effect picture over a scene object by changing only its alpha. LoadEffect must run
 * first to create the picture, or later to swap its art; until then SetStrength does nothing.
 * AnimateEdge then runs Pulse until StopAnimateEdge ends it and hides the picture.
 */
namespace Scripts.Utility;

/// <summary>Lets an effect picture pulse over an element, with a pause between the pulses.</summary>
public sealed class ShaderController : Component
{
    const float PulseSeconds = 1;
    const float IntervalSeconds = 3;

    public SceneObject? target;

    /// <summary>The picture of the effect, such as a glowing edge.</summary>
    public Art? preset;

    Picture? effect;
    Sequence? pulsing;

    public void LoadEffect()
    {
        if (target is null || preset is null)
            return;

        effect ??= Picture.Add(target, preset, "Effect");
        effect.Art = preset;
        SetStrength(0);
    }

    public void AnimateEdge()
    {
        StopAnimateEdge();
        pulsing = StartSequence(Pulse());
    }

    public void StopAnimateEdge()
    {
        pulsing?.Stop();
        SetStrength(0);
    }

    IEnumerator<Wait> Pulse()
    {
        while (true)
        {
            for (var seconds = 0f; seconds < PulseSeconds; seconds += Time.Delta)
            {
                // Half a sine wave: alpha 0 at the start, 255 at 0.5 seconds, then back towards 0.
                SetStrength(MathF.Sin(MathF.PI * seconds / PulseSeconds));
                yield return Wait.NextFrame;
            }

            SetStrength(0);
            yield return IntervalSeconds;
        }
    }

    void SetStrength(float strength) => effect?.Color = effect.Color.WithAlpha((byte)(byte.MaxValue * strength));
}
