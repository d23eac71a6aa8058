namespace Engine;

/// <summary>A component whose values decide sizes and places: with every change, layouts look again.</summary>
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
