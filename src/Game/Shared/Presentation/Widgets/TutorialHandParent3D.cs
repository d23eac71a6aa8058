/*
 * Shrinks its object to 85% of its size and back in half-second steps until it is hidden.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Lets a pointing hand pulse.</summary>
public sealed class TutorialHandParent3D : Component
{
    const float PressedScale = 0.85f;
    const float Seconds = 0.5f;

    Vector3 initialScale;

    protected override void WhenCreated() => initialScale = Object.Transform.Scale;

    protected override void WhenActive()
    {
        // A pulse stopped midway can leave a smaller scale, so it is reset first.
        Object.Transform.Scale = initialScale;
        new TweenRow(this).Append(this.ScaleTo(PressedScale * initialScale, Seconds)).Append(this.ScaleTo(initialScale, Seconds)).Forever().UntilHidden();
    }
}
