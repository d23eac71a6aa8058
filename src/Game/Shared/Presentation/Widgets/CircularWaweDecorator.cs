/*
 * Runs an endless row of two half turns while the object is shown, the first swelling it and the
 * second shrinking it back.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Turns its object slowly while it swells and shrinks.</summary>
public sealed class CircularWaweDecorator : Component
{
    const float HalfTurnSeconds = 3;
    const float SwellSeconds = 1.5f;
    const float Swell = 1.15f;

    float restScale;

    protected override void WhenCreated() => restScale = Object.Transform.Scale.Y;

    protected override void WhenActive() => new TweenRow(this).Append(HalfTurn(Swell * restScale)).Append(HalfTurn(restScale)).Forever().UntilHidden();

    protected override void WhenInactive() => (Object.Transform.Scale, Object.Transform.Angles) = (Vector3.One, Vector3.Zero);

    /// <summary>
    /// The scale takes half as long as the turn, so each size is reached after 1.5 s and held for
    /// another 1.5 s.
    /// </summary>
    TweenRow HalfTurn(float scale) =>
        new TweenRow(this).Join(this.TurnBy(new Vector3(0, 0, 180), HalfTurnSeconds).With(Ease.Linear)).Join(this.ScaleTo(scale, SwellSeconds));
}
