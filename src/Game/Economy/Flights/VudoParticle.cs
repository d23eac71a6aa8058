/*
 * Plays a short burst of particles where something lands. PlayOn pulls one object from the pool,
 * moves it to the target, restarts its particles and schedules its return, so callers have nothing
 * to clean up.
 */
using Quenmarsh.PoolingSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The pooled sparkle that landing gold leaves on its counter.</summary>
public sealed class VudoParticle : Component, IPoolingItem
{
    const float LifeSeconds = 1;

    Particles sparkles = null!;

    public static void PlayOn(IPlaced? target)
    {
        if (target is not { Object.IsActive: true } || PoolingManager.Instance is not { } pools)
            return;

        var particle = pools.Pull(PoolingItemTypes.VUDO_PARTICLE, 1)[0].Get<VudoParticle>()!;
        particle.Object.Transform.Position = new Vector3(target.MiddleOnScreen(), 0);
        // A pooled object may have played before, so its burst has to start over.
        particle.sparkles.Restart();
        particle.SendPoolInSeconds(LifeSeconds);
    }

    /// <summary>
    /// The manager is looked up only when the time is over; if it is gone by then, nothing is
    /// pushed.
    /// </summary>
    public void SendPoolInSeconds(float seconds) =>
        Tweens.Later(this, seconds, () => PoolingManager.Instance?.Push(PoolingItemTypes.VUDO_PARTICLE, Object));

    public void Reset() { }

    public void PushToPool() => Object.SetActive(false);

    public void PullFromPool() => Object.SetActive(true);

    public void OnInstantiate() { }

    public void OnDestroyItem() { }

    protected override void BuildLook() => sparkles = Particles.Add(this, Effects.Landing with { Direction = (0, 360), Distance = 30 });
}
