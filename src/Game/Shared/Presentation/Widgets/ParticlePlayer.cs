namespace Quenmarsh.Vellacor.Endless;

/// <summary>Plays and stops a particle effect on request.</summary>
public sealed class ParticlePlayer : Component
{
    public Particles? ParticleSystem { get; set; }

    /// <param name="setParentNull">Detaches the effect, so that it outlives its parent.</param>
    public void PlayParticle(bool setParentNull = false, bool destroyAfterPlay = false, float destroyTimer = 0)
    {
        if (!ParticleSystem.Exists())
            return;

        var effect = ParticleSystem.Object;
        effect.SetActive(true);
        if (setParentNull)
            effect.SetParent(null);

        ParticleSystem.Play();
        if (destroyAfterPlay)
            Tweens.Later(effect, destroyTimer, effect.Destroy);
    }

    public void StopParticle()
    {
        ParticleSystem?.Stop();
        ParticleSystem?.Object.SetActive(false);
    }
}
