namespace Engine;

/// <summary>Places things one after another, along one axis.</summary>
public abstract class LineLayout(int along) : Layout
{
    readonly List<SizeRequest> wishes = [];

    /// <summary>Room between neighbours; below 0 they overlap.</summary>
    public float Spacing { get; set => Set(ref field, value); }

    public Sizing Widths { get; set => Set(ref field, value); }

    public Sizing Heights { get; set => Set(ref field, value); }

    /// <summary>The last one comes first.</summary>
    public bool IsReversed { get; set => Set(ref field, value); }

    internal override float Needed(int axis)
    {
        var sum = 0f;
        var most = 0f;
        var things = Members();
        foreach (var thing in things)
        {
            var size = WishOf(thing, axis).Size;
            sum += size;
            most = Math.Max(most, size);
        }

        return Padding.Sum(axis) + (axis == along ? sum + Spacing * Math.Max(0, things.Count - 1) : most);
    }

    internal override void Arrange(int axis)
    {
        var things = Members();
        if (things.Count == 0)
            return;

        if (IsReversed)
            things.Reverse();

        var room = Object.Transform.Size[axis] - Padding.Sum(axis);
        if (axis == along)
            ArrangeAlong(things, room);
        else
            ArrangeAcross(things, axis, room);
    }

    protected override void CopyFrom(Component original)
    {
        base.CopyFrom(original);
        var other = (LineLayout)original;
        (Spacing, Widths, Heights, IsReversed) = (other.Spacing, other.Widths, other.Heights, other.IsReversed);
    }

    void ArrangeAlong(List<SceneObject> things, float room)
    {
        wishes.Clear();
        var left = room - Spacing * (things.Count - 1);
        var flexible = 0f;
        var yielding = 0f;
        foreach (var thing in things)
        {
            var wish = WishOf(thing, along);
            wishes.Add(wish);
            left -= wish.Size;
            flexible += wish.Flexible;
            yielding += wish.Yields ? wish.Size : 0;
        }

        var more = left > 0 && flexible > 0 ? left / flexible : 0;
        var less = left < 0 && yielding > 0 ? Math.Max(0, 1 + left / yielding) : 1;
        if (more > 0)
            left = 0;
        else if (less < 1)
            left = Math.Min(0, left + yielding);

        var offset = Padding.Before(along) + left * Align.Before(along);
        for (var i = 0; i < things.Count; i++)
        {
            var wish = wishes[i];
            var size = wish.Yields ? wish.Size * less : wish.Size;
            size += wish.Flexible * more;
            Put(things[i], along, offset, size);
            offset += size + Spacing;
        }
    }

    void ArrangeAcross(List<SceneObject> things, int axis, float room)
    {
        foreach (var thing in things)
        {
            var wish = WishOf(thing, axis);
            var size = wish.Flexible > 0 ? Math.Max(0, room) : wish.Yields ? Math.Clamp(wish.Size, 0, Math.Max(0, room)) : wish.Size;
            Put(thing, axis, Padding.Before(axis) + (room - size) * Align.Before(axis), size);
        }
    }

    SizeRequest WishOf(SceneObject thing, int axis)
    {
        var sizing = axis == 0 ? Widths : Heights;
        var element = thing.Get<LayoutElement>() is { Enabled: true } found ? found : null;
        var flexible = Math.Max(element?.Flexible(axis) ?? 0, sizing == Sizing.Fill ? 1 : 0);
        if (element?.Preferred(axis) is { } asked)
            return new SizeRequest(asked, flexible, Yields: false);

        if (sizing == Sizing.Own && flexible == 0)
            return new SizeRequest(Fitted(thing, axis), 0, Yields: false);

        var needed = Needed(thing, axis);
        return flexible > 0
            ? new SizeRequest(needed ?? 0, flexible, Yields: true)
            : new SizeRequest(needed ?? Fitted(thing, axis), 0, Yields: needed is not null && !IsPicture(thing));
    }

    /// <summary>Texts and groups of things can do with less; a picture would be distorted.</summary>
    static bool IsPicture(SceneObject thing) => thing.Get<Picture>() is not null && thing.Get<Layout>() is null;

    /// <param name="Yields">Gets less than its size when there isn't room for all.</param>
    readonly record struct SizeRequest(float Size, float Flexible, bool Yields);
}

/// <summary>Places things from left to right.</summary>
public sealed class HorizontalLayout() : LineLayout(0);

/// <summary>Places things from top to bottom.</summary>
public sealed class VerticalLayout() : LineLayout(1);
