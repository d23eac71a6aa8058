namespace Engine;

/// <summary>Base of components that affect layout; any change marks the layout dirty.</summary>
public abstract class LayoutPart : Component
{
    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        Changed();
    }

    private protected void Changed() => Object.World.LayoutChanged(Object);

    protected override void BuildLook() => Changed();

    protected override void WhenActive() => Changed();

    protected override void WhenInactive() => Changed();
}
