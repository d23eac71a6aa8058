/*
 * Plays two short scale tweens on the slot's object, each of which ends at the scale it read when
 * it started; deactivation completes both at once, so the slot isn't left deformed.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>How a locked slot moves: when it appears, and when the player can't pay for it.</summary>
public sealed class SlotLockedDecorator : Component
{
    Tween? openSequence;
    Tween? notEnoughMoneySequence;

    public void OnPlayOpenSequence()
    {
        // A second start midway would take the stretched scale for the resting one and end there.
        if (openSequence is { IsAlive: true })
            return;

        var scale = Object.Transform.Scale;
        openSequence = new TweenRow(this)
            .Append(this.ScaleXTo(0.85f * scale.X, 0.125f)).Join(this.ScaleYTo(1.25f * scale.Y, 0.125f))
            .Append(this.ScaleXTo(scale.X, 0.25f)).Join(this.ScaleYTo(scale.Y, 0.125f));
    }

    public void OnPlayNotEnoughMoneySequence()
    {
        if (notEnoughMoneySequence is { IsAlive: true })
            return;

        var width = Object.Transform.Scale.X;
        notEnoughMoneySequence = new TweenRow(this).Append(this.ScaleXTo(0.9f * width, 0.1f)).Append(this.ScaleXTo(width, 0.1f));
    }

    protected override void WhenInactive()
    {
        openSequence?.Kill(complete: true);
        notEnoughMoneySequence?.Kill(complete: true);
    }
}
