namespace Quenmarsh.Vellacor.Endless;

/// <summary>A notification badge that pulses, starting after a random delay.</summary>
public sealed class NotificationIndicator : Component
{
    public void Activation(bool value) => Object.SetActive(value);

    protected override void WhenActive() =>
        this.Punch(0.1f, 1, vibrations: 3, elasticity: 1).After(Chance.Range(0, 3)).Forever().UntilHidden();

    protected override void WhenInactive() => Object.Transform.Scale = Vector3.One;
}
