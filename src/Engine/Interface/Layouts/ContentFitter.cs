namespace Engine;

/// <summary>Sizes its object to its content: layout children, text or picture.</summary>
public sealed class ContentFitter : LayoutPart
{
    public bool Width { get; set => Set(ref field, value); }

    public bool Height { get; set => Set(ref field, value); }

    internal bool Fits(int axis) => Enabled && (axis == 0 ? Width : Height);
}
