namespace Engine;

/// <summary>
/// Arranges its object's children. It updates late in the frame in which something changed; call <see cref="Now"/> to update at once.
/// </summary>
public abstract class Layout : LayoutPart
{
    readonly List<SceneObject> members = [];

    public Edges Padding { get; set => Set(ref field, value); }

    /// <summary>The alignment of the children when there is spare space.</summary>
    public Align Align { get; set => Set(ref field, value); }

    /// <summary>Updates all dirty layouts. Inactive ones wait until they are shown, except those around <paramref name="thing"/>.</summary>
    public static void Now(IPlaced? thing = null)
    {
        var layouts = Runtime.Current.World.Layouts;
        if (thing is null)
        {
            layouts.Settle();
            return;
        }

        layouts.Mark(thing.Object);
        layouts.SettleWith(thing.Object);
    }

    /// <summary>The size that its <see cref="LayoutElement"/> or its content asks for; otherwise its current size.</summary>
    public static Vector2 PreferredSize(IPlaced thing)
    {
        var at = thing.Object;
        return new Vector2(Needed(at, 0) ?? at.Transform.Width, Needed(at, 1) ?? at.Transform.Height);
    }

    /// <summary>The size that the children need on one axis (0 = width, 1 = height).</summary>
    internal abstract float Needed(int axis);

    internal abstract void Arrange(int axis);

    internal static float? Needed(SceneObject at, int axis)
    {
        if (at.Get<LayoutElement>() is { Enabled: true } element && element.Preferred(axis) is { } asked)
            return asked;

        if (at.Get<Layout>() is { Enabled: true } layout)
            return layout.Needed(axis);

        float? needed = null;
        foreach (var component in at.components)
        {
            if (component is Visual { Enabled: true } visual && visual.PreferredSize[axis] is > 0 and var size)
                needed = Math.Max(needed ?? 0, size);
        }

        return needed;
    }

    /// <summary>The object's size after applying its fitter.</summary>
    internal static float Fitted(SceneObject at, int axis)
    {
        foreach (var component in at.components)
        {
            if (component is AspectFitter aspect && aspect.Decides(axis))
                return aspect.Size(axis);

            if (component is ContentFitter content && content.Fits(axis))
                return Needed(at, axis) ?? at.Transform.Size[axis];
        }

        return at.Transform.Size[axis];
    }

    /// <summary>The children to arrange. The list is reused by the next call.</summary>
    private protected List<SceneObject> Members()
    {
        members.Clear();
        foreach (var child in Object.children)
        {
            if (child.TakesPartInLayout)
                members.Add(child);
        }

        return members;
    }

    /// <param name="offset">From the left or upper edge.</param>
    private protected static void Put(SceneObject thing, int axis, float offset, float size)
    {
        var at = thing.Transform;
        var whole = at.Size;
        whole[axis] = size;
        at.SetAnchor(0, 1);
        at.SizeDelta = whole;

        var place = at.AnchoredPosition;
        place[axis] = axis == 0 ? offset + size * at.Pivot.X : -offset - size * (1 - at.Pivot.Y);
        at.AnchoredPosition = place;
    }
}
