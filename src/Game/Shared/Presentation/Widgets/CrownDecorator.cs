/*
 * Each activation starts an endless move between the height stored at creation and 7.5 above it.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Lets its object bob up and down.</summary>
public sealed class CrownDecorator : Component
{
    const float Height = 7.5f;
    const float Seconds = 0.75f;

    float restY;

    /// <summary>
    /// Read only on activation; a later change waits for the next one.
    /// </summary>
    public bool IsActive { get; set; } = true;

    protected override void WhenCreated() => restY = Object.Transform.LocalPosition.Y;

    protected override void WhenActive()
    {
        if (!IsActive)
            return;

        // Hiding can stop the move midway, so it restarts from rest.
        Object.Transform.LocalPosition = Object.Transform.LocalPosition with { Y = restY };
        this.MoveLocalYTo(restY + Height, Seconds).Forever(toAndFro: true).UntilHidden();
    }
}
