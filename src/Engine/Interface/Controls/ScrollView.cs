namespace Engine;

/// <summary>
/// A window on a larger <see cref="Content"/> that fingers and wheel move. Rows go into a layout on the content, which is
/// as large as its layout needs. A drag that begins on a button inside scrolls, and is no click.
/// </summary>
public partial class ScrollView : Component, IPointerDrag, IPointerWheel
{
    const float WheelStep = 160;

    /// <summary>A tap on a faster list only stops it.</summary>
    const float StopsWithoutClick = 200;

    ScrollView? outer;
    Vector2 wheelLeft;
    Vector2 heldAt;
    Vector2 seenAt;
    Vector2 seenSize;

    /// <summary>Whether fingers and wheel move it from left to right.</summary>
    public bool ScrollsX { get; set; }

    /// <summary>Whether fingers and wheel move it up and down.</summary>
    public bool ScrollsY { get; set; } = true;

    public ScrollEnds Ends { get; set; }

    /// <summary>Whether it rolls on after a drag.</summary>
    public bool HasInertia { get; set; } = true;

    /// <summary>Units per second.</summary>
    public Vector2 Velocity { get; set; }

    public bool IsDragged { get; private set; }

    /// <summary>Told once a frame when the content moved or changed its size.</summary>
    public Action? Scrolled { get; set; }

    /// <summary>What of the content is in the window: (0, 0) = its lower left, (1, 1) = its upper right.</summary>
    public Vector2 Position
    {
        get => new(PositionX, PositionY);
        set
        {
            PositionX = value.X;
            PositionY = value.Y;
        }
    }

    /// <summary>0 = left, 1 = right.</summary>
    public float PositionX
    {
        get => PositionOn(0) ?? 0;
        set => SetPosition(0, value);
    }

    /// <summary>0 = bottom, 1 = top.</summary>
    public float PositionY
    {
        get => PositionOn(1) ?? 1;
        set => SetPosition(1, value);
    }

    /// <summary>The position that brings a thing of the content into the middle of the window, or as near to it as the ends allow.</summary>
    public Vector2 PositionOf(IPlaced thing)
    {
        Object.World.Layouts.SettleWith(Object);
        var at = thing.Object.Transform;
        var middle = Content.Transform.ToLocal(at.ToWorld(new Vector3(at.Corner + at.Size / 2, 0)));
        var fromCorner = new Vector2(middle.X, middle.Y) - Content.Transform.Corner;
        var hidden = Content.Transform.Size - Object.Transform.Size;
        var low = fromCorner - Object.Transform.Size / 2;
        return new Vector2(
            hidden.X > 0 ? Math.Clamp(low.X / hidden.X, 0, 1) : 0,
            hidden.Y > 0 ? Math.Clamp(low.Y / hidden.Y, 0, 1) : 1);
    }

    /// <summary>Stands still from now on.</summary>
    public void Stop() => Velocity = wheelLeft = Vector2.Zero;

    public virtual void DragMayBegin(PointerEvent pointer)
    {
        if (Velocity.Length() > StopsWithoutClick)
            pointer.CancelClick();

        Stop();
    }

    public virtual void DragBegan(PointerEvent pointer)
    {
        if (!Enabled)
            return;

        pointer.CancelClick();
        outer = FindOuter(pointer);
        if (outer is not null)
        {
            outer.DragBegan(pointer);
            return;
        }

        IsDragged = true;
        heldAt = Content.Transform.AnchoredPosition;
        Stop();
    }

    public virtual void Dragged(PointerEvent pointer)
    {
        if (outer is not null)
            outer.Dragged(pointer);
        else if (IsDragged)
            Move(new Vector2(ScrollsX ? pointer.Delta.X : 0, ScrollsY ? pointer.Delta.Y : 0));
    }

    public virtual void DragEnded(PointerEvent pointer)
    {
        var passedTo = outer;
        outer = null;
        passedTo?.DragEnded(pointer);
        IsDragged = false;
        if (!HasInertia)
            Stop();
    }

    public virtual void WheelTurned(PointerEvent pointer)
    {
        if (!ScrollsY && Around(Object, isAcross: false) is { } above)
        {
            above.WheelTurned(pointer);
            return;
        }

        if (!Enabled)
            return;

        Velocity = Vector2.Zero;
        var way = pointer.Wheel * WheelStep;
        wheelLeft += ScrollsY ? new Vector2(0, -way) : ScrollsX ? new Vector2(way, 0) : Vector2.Zero;
    }

    protected override void WhenStarted() => (seenAt, seenSize) = (Content.Transform.AnchoredPosition, Content.Transform.Size);

    protected override void LateInFrame()
    {
        if (Time.UnscaledDelta > 0)
        {
            if (IsDragged)
                MeasureDrag();
            else if (wheelLeft != Vector2.Zero)
                FollowWheel();
            else
                Roll();
        }

        var at = Content.Transform;
        if (at.AnchoredPosition == seenAt && at.Size == seenSize)
            return;

        (seenAt, seenSize) = (at.AnchoredPosition, at.Size);
        Scrolled?.Invoke();
    }

    protected override void WhenInactive()
    {
        IsDragged = false;
        outer = null;
        Stop();
    }

    protected override void CopyFrom(Component original)
    {
        var other = (ScrollView)original;
        (ScrollsX, ScrollsY, Ends, HasInertia) = (other.ScrollsX, other.ScrollsY, other.Ends, other.HasInertia);
    }

    /// <summary>The nearest list around an object that a movement to the side, or one up or down, scrolls.</summary>
    internal static ScrollView? Around(SceneObject inside, bool isAcross)
    {
        for (var at = inside.Parent; at is not null; at = at.Parent)
        {
            if (at.Get<ScrollView>() is { Enabled: true } view && (isAcross ? view.ScrollsX : view.ScrollsY))
                return view;
        }

        return null;
    }

    /// <summary>A drag that isn't of this view's own direction belongs to a list around it, if there is one.</summary>
    ScrollView? FindOuter(PointerEvent pointer) =>
        (pointer.GoesAcross ? ScrollsX : ScrollsY) ? null : Around(Object, pointer.GoesAcross);
}

public enum ScrollEnds
{
    /// <summary>Gives way a little beyond its ends and springs back.</summary>
    Elastic,

    Hard,

    /// <summary>Has no ends.</summary>
    Open,
}
