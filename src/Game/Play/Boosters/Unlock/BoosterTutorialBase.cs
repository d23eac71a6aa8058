namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// A popup that shows a booster at work. This base is the plain illustration, which is opened directly and stays out of the popup queue.
/// </summary>
public abstract partial class BoosterTutorialBase : QueuedPanel
{
    const float AnimationDelaySeconds = 0.3f;
    const float FlightSeconds = 1;

    Tween? animationStart;

    public abstract BoosterTypes BoosterType { get; }

    /// <summary>Sends the booster's icon to its button and closes the popup.</summary>
    public virtual void Claim()
    {
        if (BoosterButtonBase.Of(BoosterType) is { } button)
            FlyIconTo(button, FlightSeconds);

        ChangeActivation(false);
    }

    protected override void WhenActive()
    {
        OpenPopUpSequence();
        animationStart = Tweens.Later(this, AnimationDelaySeconds, Demo.Play).Unscaled();
        base.WhenActive();
    }

    protected override void WhenInactive()
    {
        animationStart?.Kill();
        base.WhenInactive();
    }

    protected override void OnOpened() { }

    protected override void OnClosed() { }
}
