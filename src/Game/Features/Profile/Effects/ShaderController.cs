namespace Scripts.Utility;

/// <summary>Lets an effect picture pulse over an element, with a pause between the pulses. Nothing uses it.</summary>
public sealed class ShaderController : Component
{
    const float IntervalSeconds = 3;

    public SceneObject? target;

    /// <summary>The picture of the effect, such as a glowing edge.</summary>
    public Art? preset;

    UIEffect? effect;

    public void LoadEffect()
    {
        if (target is null || preset is null)
            return;

        effect ??= UIEffect.Add(target);
        effect.LoadPreset(preset);
    }

    public void AnimateEdge() => UIEffectTweenerResolver.EnsureSingleTweener(effect, IntervalSeconds)?.Play();
    public void StopAnimateEdge() => UIEffectTweenerResolver.RemoveAllTweeners(effect);
}
