namespace Scripts.Utility;

/// <summary>Scales the particle effect on its object to the width of a screen.</summary>
public sealed class UIParticleAutoScale : Component
{
    /// <summary>The width that the effect was made for.</summary>
    public float BaseScale { get; set; } = 1;

    public bool OnlyXAxis { get; set; }

    public void SetScale(float scale)
    {
        var factor = scale / BaseScale;
        Object.Transform.Scale = OnlyXAxis ? Object.Transform.Scale with { X = factor } : new Vector3(factor);
    }
}
