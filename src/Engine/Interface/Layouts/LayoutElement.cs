namespace Engine;

/// <summary>Overrides how the parent layout sizes its object.</summary>
public sealed class LayoutElement : LayoutPart
{
    /// <summary>Null uses the content's size.</summary>
    public float? PreferredWidth { get; set => Set(ref field, value); }

    public float? PreferredHeight { get; set => Set(ref field, value); }

    /// <summary>The object's weight when spare space is shared; 0 takes none.</summary>
    public float FlexibleWidth { get; set => Set(ref field, value); }

    public float FlexibleHeight { get; set => Set(ref field, value); }

    /// <summary>Excludes the object from the layout.</summary>
    public bool IgnoresLayout { get; set => Set(ref field, value); }

    internal float? Preferred(int axis) => axis == 0 ? PreferredWidth : PreferredHeight;

    internal float Flexible(int axis) => axis == 0 ? FlexibleWidth : FlexibleHeight;
}
