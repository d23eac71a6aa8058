/*
 * Plays one fixed tween row when the component starts, then destroys its own object, so whoever
 * adds it has nothing to clean up.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>A combo text that pops in, shakes, rises and disappears.</summary>
public sealed class BonusMerge : Component
{
    protected override void WhenStarted()
    {
        // Read before the scale is zeroed, since the later targets are multiples of it.
        var scale = Object.Transform.Scale.X;
        Object.Transform.Scale = Vector3.Zero;
        new TweenRow(this)
            .Append(this.ScaleTo(1.25f * scale, 0.35f).With(Ease.OutBack))
            .Append(this.Punch(0.15f * scale, 0.45f, vibrations: 2, elasticity: 0.5f))
            .Interval(0.4f)
            .Append(this.ScaleTo(0, 0.3f).With(Ease.InBack))
            .Join(this.MoveLocalYTo(Object.Transform.LocalPosition.Y + 75, 0.35f).With(Ease.InSine))
            .OnComplete(Object.Destroy);
    }
}
