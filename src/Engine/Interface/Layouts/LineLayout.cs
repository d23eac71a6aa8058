/*
 * Places the children of a row or column and works out the space they need. Needed and Arrange
 * both rest on RequestOf, which turns a child's settings into a size, a share of spare space and a
 * flag for shrinking. On the layout's own axis, ArrangeAlong totals these requests and then shares
 * out what is left or missing; on the other axis, ArrangeAcross treats each child by itself.
 * LayoutSettler arranges axis 0 before axis 1, so heights can rely on finished widths.
 */
namespace Engine;

/// <summary>Arranges children along one axis.</summary>
public abstract class LineLayout(int along) : Layout
{
    /// <summary>
    /// Scratch list for ArrangeAlong, filled in the order of the children and only meaningful
    /// during that call.
    /// </summary>
    readonly List<SizeRequest> requests = [];

    /// <summary>The gap between children; negative values overlap them.</summary>
    public float Spacing { get; set => Set(ref field, value); }

    public Sizing Widths { get; set => Set(ref field, value); }

    public Sizing Heights { get; set => Set(ref field, value); }

    /// <summary>The last one comes first.</summary>
    public bool IsReversed { get; set => Set(ref field, value); }

    internal override float Needed(int axis)
    {
        var sum = 0f;
        var most = 0f;
        var children = Members();
        foreach (var thing in children)
        {
            var size = RequestOf(thing, axis).Size;
            sum += size;
            most = Math.Max(most, size);
        }

        // The Max keeps an empty layout from counting minus one gap.
        return Padding.Sum(axis) + (axis == along ? sum + Spacing * Math.Max(0, children.Count - 1) : most);
    }

    internal override void Arrange(int axis)
    {
        var children = Members();
        if (children.Count == 0)
            return;

        if (IsReversed)
            children.Reverse();

        var room = Object.Transform.Size[axis] - Padding.Sum(axis);
        if (axis == along)
            ArrangeAlong(children, room);
        else
            ArrangeAcross(children, axis, room);
    }

    void ArrangeAlong(List<SceneObject> children, float room)
    {
        // Two passes are needed, because no child can be sized before the totals are known.
        requests.Clear();
        var left = room - Spacing * (children.Count - 1);
        var flexible = 0f;
        var shrinkable = 0f;
        foreach (var thing in children)
        {
            var request = RequestOf(thing, along);
            requests.Add(request);
            left -= request.Size;
            flexible += request.Flexible;
            shrinkable += request.Shrinks ? request.Size : 0;
        }

        // With 60 left and weights 1 and 2, more is 20, so the children grow by 20 and 40. With 20
        // missing and 300 shrinkable, less is about 0.93.
        var more = left > 0 && flexible > 0 ? left / flexible : 0;
        var less = left < 0 && shrinkable > 0 ? Math.Max(0, 1 + left / shrinkable) : 1;
        // Growing uses up the spare space, so nothing remains to align. After shrinking, only an
        // overflow beyond the shrinkable total stays, as a negative number that the alignment
        // distributes.
        if (more > 0)
            left = 0;
        else if (less < 1)
            left = Math.Min(0, left + shrinkable);

        var offset = Padding.Before(along) + left * Align.Before(along);
        for (var i = 0; i < children.Count; i++)
        {
            var request = requests[i];
            var size = request.Shrinks ? request.Size * less : request.Size;
            size += request.Flexible * more;
            Put(children[i], along, offset, size);
            offset += size + Spacing;
        }
    }

    void ArrangeAcross(List<SceneObject> children, int axis, float room)
    {
        foreach (var thing in children)
        {
            var request = RequestOf(thing, axis);
            // A fixed size may exceed the room; the difference below then turns negative and the
            // alignment decides where it sticks out.
            var size = request.Flexible > 0 ? Math.Max(0, room) : request.Shrinks ? Math.Clamp(request.Size, 0, Math.Max(0, room)) : request.Size;
            Put(thing, axis, Padding.Before(axis) + (room - size) * Align.Before(axis), size);
        }
    }

    SizeRequest RequestOf(SceneObject thing, int axis)
    {
        var sizing = axis == 0 ? Widths : Heights;
        var element = thing.Get<LayoutElement>() is { Enabled: true } found ? found : null;
        // Fill guarantees a weight of at least 1, while an element may ask for more.
        var flexible = Math.Max(element?.Flexible(axis) ?? 0, sizing == Sizing.Fill ? 1 : 0);
        // An explicit size never shrinks, but can still grow by its weight.
        if (element?.Preferred(axis) is { } asked)
            return new SizeRequest(asked, flexible, Shrinks: false);

        if (sizing == Sizing.Own && flexible == 0)
            return new SizeRequest(Fitted(thing, axis), 0, Shrinks: false);

        var needed = Needed(thing, axis);
        // Without a known need, a flexible child starts from 0 and lives on spare space, while
        // others keep their fitted size unshrunk.
        return flexible > 0
            ? new SizeRequest(needed ?? 0, flexible, Shrinks: true)
            : new SizeRequest(needed ?? Fitted(thing, axis), 0, Shrinks: needed is not null && !IsPicture(thing));
    }

    /// <summary>Texts and nested layouts can shrink; a picture would be distorted.</summary>
    static bool IsPicture(SceneObject thing) => thing.Get<Picture>() is not null && thing.Get<Layout>() is null;

    /// <param name="Shrinks">Whether it shrinks when space is short.</param>
    readonly record struct SizeRequest(float Size, float Flexible, bool Shrinks);
}

/// <summary>Arranges children from left to right.</summary>
public sealed class HorizontalLayout() : LineLayout(0);

/// <summary>Arranges children from top to bottom.</summary>
public sealed class VerticalLayout() : LineLayout(1);
