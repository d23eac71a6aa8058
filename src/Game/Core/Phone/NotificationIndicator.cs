namespace Quenmarsh.Vellacor.Endless;

/// <summary>The badge on a button that has news. It beats now and then, each in its own time.</summary>
public sealed class NotificationIndicator : Component
{
    Tween? beating;

    public void Activation(bool value) => Object.SetActive(value);

    protected override void WhenActive()
    {
        beating?.Kill();
        beating = this.Punch(0.1f, 1, vibrations: 3, elasticity: 1).After(Chance.Range(0, 3)).Forever();
    }

    protected override void WhenInactive()
    {
        beating?.Kill();
        Object.Transform.Scale = Vector3.One;
    }
}
