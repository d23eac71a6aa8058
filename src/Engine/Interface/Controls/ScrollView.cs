namespace Engine;

/// <summary>
/// A viewport onto a larger <see cref="Content"/>, scrolled by drag or wheel. Add rows to a layout on the content, which sizes itself
/// to fit. A drag that starts on a button scrolls and cancels the click.
/// </summary>
public partial class ScrollView : Component, IPointerDrag, IPointerWheel
{
    const float WheelStep = 160;

    /// <summary>Above this speed a tap only stops the list.</summary>
    const float TapStopsSpeed = 200;

    ScrollView? outer;
    Vector2 pendingWheel;
    Vector2 lastDragPosition;
    Vector2 lastPosition;
    Vector2 lastSize;

    /// <summary>Whether it scrolls horizontally.</summary>
    public bool ScrollsX { get; set; }

    /// <summary>Whether it scrolls vertically.</summary>
    public bool ScrollsY { get; set; } = true;

    public ScrollEnds Ends { get; set; }

    /// <summary>Whether it coasts after a drag.</summary>
    public bool HasInertia { get; set; } = true;

    /// <summary>Units per second.</summary>
    public Vector2 Velocity { get; set; }

    public bool IsDragged { get; private set; }

    /// <summary>Called at most once a frame, when the content moved or was resized.</summary>
    public Action? Scrolled { get; set; }

    /// <summary>The normalised scroll position: (0, 0) is the lower left, (1, 1) the upper right.</summary>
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

    /// <summary>The scroll position that centres a content item in the viewport, clamped to the ends.</summary>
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

    /// <summary>Stops coasting and wheel scrolling.</summary>
    public void Stop() => Velocity = pendingWheel = Vector2.Zero;

    public virtual void DragMayBegin(PointerEvent pointer)
    {
        if (Velocity.Length() > TapStopsSpeed)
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
        lastDragPosition = Content.Transform.AnchoredPosition;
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
        var delta = pointer.Wheel * WheelStep;
        pendingWheel += ScrollsY ? new Vector2(0, -delta) : ScrollsX ? new Vector2(delta, 0) : Vector2.Zero;
    }

    protected override void WhenStarted() => (lastPosition, lastSize) = (Content.Transform.AnchoredPosition, Content.Transform.Size);

    protected override void LateInFrame()
    {
        if (Time.UnscaledDelta > 0)
        {
            if (IsDragged)
                MeasureDrag();
            else if (pendingWheel != Vector2.Zero)
                FollowWheel();
            else
                Coast();
        }

        var at = Content.Transform;
        if (at.AnchoredPosition == lastPosition && at.Size == lastSize)
            return;

        (lastPosition, lastSize) = (at.AnchoredPosition, at.Size);
        Scrolled?.Invoke();
    }

    protected override void WhenInactive()
    {
        IsDragged = false;
        outer = null;
        Stop();
    }

    /// <summary>The nearest parent scroll view that scrolls horizontally, or vertically.</summary>
    internal static ScrollView? Around(SceneObject inside, bool isAcross)
    {
        for (var at = inside.Parent; at is not null; at = at.Parent)
        {
            if (at.Get<ScrollView>() is { Enabled: true } view && (isAcross ? view.ScrollsX : view.ScrollsY))
                return view;
        }

        return null;
    }

    /// <summary>A drag across this view's direction goes to a parent scroll view, if there is one.</summary>
    ScrollView? FindOuter(PointerEvent pointer) =>
        (pointer.GoesAcross ? ScrollsX : ScrollsY) ? null : Around(Object, pointer.GoesAcross);
}

public enum ScrollEnds
{
    /// <summary>Allows some overscroll and springs back.</summary>
    Elastic,

    Hard,

    /// <summary>Scrolls without limits.</summary>
    Open,
}
