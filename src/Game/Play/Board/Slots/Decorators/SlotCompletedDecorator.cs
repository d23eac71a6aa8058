/*
 * Shakes a slot's scale and throws sparkles and confetti, with ResetScaleToNormal restoring the
 * scale before, after and on deactivation.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Plays the animation of a completed slot.</summary>
public sealed class SlotCompletedDecorator : Component
{
    Tween? openSequence;

    public void OnPlayOpenSequence()
    {
        // Ends a shake still running, so that the new one starts from scale one, not from a
        // distorted size.
        ResetScaleToNormal();
        openSequence = this.ShakeScale(new Vector3(0.25f), 0.25f).OnComplete(ResetScaleToNormal);
        Particles.PlayOnce(Object, Effects.Sparkles);
        Particles.PlayOnce(Object, Effects.ConfettiShot);
    }

    public void ResetScaleToNormal()
    {
        openSequence?.Kill();
        openSequence = null;
        Object.Transform.Scale = Vector3.One;
    }

    protected override void WhenInactive() => ResetScaleToNormal();
}
