/*
 * Scales the drag before the base class handles it and the velocity after the base class has ended
 * the drag, both by one adjustable multiplier.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>A scroll view for long lists that multiplies drag distance and fling speed.</summary>
public sealed class FastScrollRect : ScrollView
{
    const float SpeedStep = 0.5f;
    const float MinSpeed = 1;
    const float MaxSpeed = 10;
    const float MinimumVelocity = 1500;
    const float MaximumVelocity = 8000;

    float velocityMultiplier = 2.5f;

    public void IncreaseSpeed() => SetSpeed(velocityMultiplier + SpeedStep);

    public void DecreaseSpeed() => SetSpeed(velocityMultiplier - SpeedStep);

    public float GetCurrentSpeed() => velocityMultiplier;

    public override void Dragged(PointerEvent pointer)
    {
        var delta = pointer.Delta;
        pointer.Delta *= velocityMultiplier;
        base.Dragged(pointer);
        // Restores the real delta for whoever reads the event next.
        pointer.Delta = delta;
    }

    public override void DragEnded(PointerEvent pointer)
    {
        base.DragEnded(pointer);
        var speed = Velocity.Length() * velocityMultiplier;
        // Brings the multiplied speed into range and keeps its direction: 200 becomes 500, is
        // raised to 1500, and so Velocity grows 7.5 times. A list at rest stays at rest.
        if (HasInertia && speed > 0.001f)
            Velocity *= velocityMultiplier * Math.Clamp(speed, MinimumVelocity, MaximumVelocity) / speed;
    }

    void SetSpeed(float speed) => velocityMultiplier = Math.Clamp(speed, MinSpeed, MaxSpeed);
}
