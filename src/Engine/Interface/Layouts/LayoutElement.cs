namespace Engine;

/// <summary>What its object asks of the layout that it stands in.</summary>
public sealed class LayoutElement : LayoutPart
{
    /// <summary>None: what the content needs.</summary>
    public float? PreferredWidth { get; set => Set(ref field, value); }

    public float? PreferredHeight { get; set => Set(ref field, value); }

    /// <summary>The thing's part of the room that is left over; 0 = none.</summary>
    public float FlexibleWidth { get; set => Set(ref field, value); }

    public float FlexibleHeight { get; set => Set(ref field, value); }

    /// <summary>Stands where it was put, as if there were no layout.</summary>
    public bool IgnoresLayout { get; set => Set(ref field, value); }

    internal float? Preferred(int axis) => axis == 0 ? PreferredWidth : PreferredHeight;

    internal float Flexible(int axis) => axis == 0 ? FlexibleWidth : FlexibleHeight;

    protected override void CopyFrom(Component original)
    {
        var other = (LayoutElement)original;
        (PreferredWidth, PreferredHeight) = (other.PreferredWidth, other.PreferredHeight);
        (FlexibleWidth, FlexibleHeight) = (other.FlexibleWidth, other.FlexibleHeight);
        IgnoresLayout = other.IgnoresLayout;
    }
}
