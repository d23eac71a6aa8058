namespace Engine;

/// <summary>Keeps the proportions of its object's rectangle.</summary>
public sealed class AspectFitter : LayoutPart
{
    /// <summary>Width divided by height.</summary>
    public float Ratio { get; set => Set(ref field, value); } = 1;

    public AspectFit Fit { get; set => Set(ref field, value); }

    internal bool Decides(int axis) => Enabled && Ratio > 0 && Fit switch
    {
        AspectFit.HeightFollowsWidth => axis == 1,
        AspectFit.WidthFollowsHeight => axis == 0,
        _ => Object.Parent is not null,
    };

    internal float Size(int axis)
    {
        var at = Object.Transform;
        if (Fit == AspectFit.HeightFollowsWidth)
            return at.Width / Ratio;

        if (Fit == AspectFit.WidthFollowsHeight)
            return at.Height * Ratio;

        var room = Object.Parent!.Transform.Size;
        var isTooWide = room.X / Ratio > room.Y;
        var width = isTooWide == (Fit == AspectFit.InsideParent) ? room.Y * Ratio : room.X;
        return axis == 0 ? width : width / Ratio;
    }
}

public enum AspectFit
{
    HeightFollowsWidth,
    WidthFollowsHeight,

    /// <summary>As large as the parent allows.</summary>
    InsideParent,

    /// <summary>As small as possible while covering the parent.</summary>
    AroundParent,
}
