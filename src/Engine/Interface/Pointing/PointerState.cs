namespace Engine;

/// <summary>Turns the host's input since the last frame into presses, clicks, drags and keys.</summary>
sealed class PointerState(World world)
{
    /// <summary>Movement below this distance still counts as a tap.</summary>
    const float DragThreshold = 25;

    /// <summary>Nobody sees something new and taps it within this time.</summary>
    const double DoubleClickSeconds = 0.3;

    readonly Queue<InputEvent> waiting = new();
    readonly HitTest hitTest = new(world);
    readonly PointerEvent pointerEvent = new();
    bool enabled = true;

    SceneObject? pressHandler;
    SceneObject? clickHandler;
    SceneObject? dragHandler;
    bool isDragging;

    /// <summary>The last tap. It touched nothing if it hit the board. Game time, as a slow frame may lie between two taps.</summary>
    (SceneObject? Touched, Vector2 Place, double Time)? lastTap;

    public Hover Hover => field ??= new Hover(world, this);

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled && !value)
                Interrupt();

            enabled = value;
        }
    }

    public Vector2 Place { get; private set; }

    public bool IsDown { get; private set; }

    public bool WasPressed { get; private set; }

    public bool WasReleased { get; private set; }

    /// <summary>The object under the pointer. In the frame of a press it is the pressed object, even if a quick click has hidden it.</summary>
    public SceneObject? Touched => WasPressed ? pointerEvent.Pressed : Find(Place);

    public void HandleInput(InputEvent input) => waiting.Enqueue(input);

    public SceneObject? Find(Vector2 place) => hitTest.At(place);

    public void Step()
    {
        WasPressed = false;
        WasReleased = false;

        while (waiting.TryPeek(out var input) && !MustWait(input))
        {
            waiting.Dequeue();
            if (Enabled)
                Take(input);
            else if (input.Kind <= InputKind.Release)
                Place = input.Place;
        }

        Hover.Step();
    }

    /// <summary>
    /// The board looks once a frame where a tap was, so the pointer stays there until the next one: a slow frame may hold several taps with
    /// the way between them.
    /// </summary>
    bool MustWait(in InputEvent input) =>
        (WasPressed || WasReleased) && (input.Kind == InputKind.Press || (input.Kind <= InputKind.Wheel && input.Place != Place));

    TypingState Typing => world.Runtime.Part<TypingState>();

    void Take(InputEvent input)
    {
        switch (input.Kind)
        {
            case InputKind.Press:
                Press(input.Place);
                break;
            case InputKind.Move:
                if (!IsDown)
                    Hover.MouseMoved();

                MoveTo(input.Place);
                break;
            case InputKind.Release:
                Release(input.Place);
                break;
            case InputKind.Wheel:
                pointerEvent.Place = Place = input.Place;
                pointerEvent.Wheel = input.Amount;
                Notify<IPointerWheel>(FindHandler<IPointerWheel>(Find(Place)), static (handler, pointer) => handler.WheelTurned(pointer));
                break;
            case InputKind.Text or InputKind.KeyDown when Typing.Field is { } field:
                Type(field, input);
                break;
            case InputKind.KeyDown when input.Key == InputKey.Back:
                BackButton.Press(world);
                break;
        }
    }

    static void Type(InputField field, InputEvent input) => World.Guard(field, _ =>
    {
        if (input.Kind == InputKind.Text)
            field.Type(input.Text ?? "");
        else
            field.Press(input.Key);
    });

    void Press(Vector2 place)
    {
        if (IsDown)
            Interrupt();

        world.Runtime.Tweens.Tapped();
        Place = place;
        var pressed = Find(place);
        if (IsSecondOfDoubleClick())
            return;

        Typing.PressedAt(pressed);

        // A tween completed by this press may have disabled input.
        if (!Enabled)
            return;

        IsDown = true;
        WasPressed = true;
        isDragging = false;
        pointerEvent.Pressed = pressed;
        pointerEvent.Place = pointerEvent.PressedAt = place;
        pointerEvent.Delta = Vector2.Zero;
        pointerEvent.isClickCancelled = false;
        pressHandler = FindHandler<IPointerDown>(pressed, orElse: typeof(IPointerUp));
        clickHandler = FindHandler<IPointerClick>(pressed);
        dragHandler = FindHandler<IPointerDrag>(pressed);
        pointerEvent.MayScroll = dragHandler is not null && dragHandler != clickHandler;
        Notify<IPointerDown>(pressHandler, static (handler, pointer) => handler.PointerDown(pointer));
        Notify<IPointerDrag>(dragHandler, static (handler, pointer) => handler.DragMayBegin(pointer));
    }

    void MoveTo(Vector2 place)
    {
        var delta = place - Place;
        Place = place;
        pointerEvent.Place = place;
        if (!IsDown || dragHandler is null)
            return;

        if (!isDragging)
        {
            delta = place - pointerEvent.PressedAt;
            var length = delta.Length();
            if (length < DragThreshold)
                return;

            // Subtract the threshold, so that the dragged object doesn't jump.
            delta *= 1 - DragThreshold / length;
            BeginDrag();
        }

        pointerEvent.Delta = delta;
        Notify<IPointerDrag>(dragHandler, static (handler, pointer) => handler.Dragged(pointer));
    }

    void BeginDrag()
    {
        isDragging = true;
        pointerEvent.Delta = Vector2.Zero;
        if (dragHandler != clickHandler)
        {
            pointerEvent.CancelClick();
            if (dragHandler != pressHandler)
                EndPress();
        }

        Notify<IPointerDrag>(dragHandler, static (handler, pointer) => handler.DragBegan(pointer));
    }

    void Release(Vector2 place)
    {
        if (!IsDown)
            return;

        if (place != Place)
            MoveTo(place);

        IsDown = false;
        WasReleased = true;
        EndPress();
        if (!pointerEvent.isClickCancelled && (clickHandler is null || FindHandler<IPointerClick>(Find(place)) == clickHandler))
        {
            lastTap = (pointerEvent.Pressed, pointerEvent.PressedAt, world.Runtime.Clock.Unscaled);
            Notify<IPointerClick>(clickHandler, static (handler, pointer) => handler.PointerClick(pointer));
        }

        EndDrag();
    }

    /// <summary>
    /// True if the first click has closed or covered what it pressed: the second one must not press what is there now. Two buttons side by side
    /// can be tapped as quickly as one.
    /// </summary>
    bool IsSecondOfDoubleClick()
    {
        if (lastTap is not { } last || world.Runtime.Clock.Unscaled - last.Time >= DoubleClickSeconds || Vector2.Distance(last.Place, Place) >= DragThreshold)
            return false;

        var first = FindHandler<IPointerClick>(last.Touched);
        return FindHandler<IPointerClick>(Find(last.Place)) != first && FindHandler<IPointerClick>(Find(Place)) != first;
    }

    /// <summary>A minimised window isn't told that the button is released.</summary>
    public void CancelPress()
    {
        waiting.Clear();
        Interrupt();
    }

    /// <summary>Ends a press without a click.</summary>
    void Interrupt()
    {
        if (!IsDown)
            return;

        IsDown = false;
        pointerEvent.CancelClick();
        EndPress();
        EndDrag();
    }

    void EndPress()
    {
        var handler = pressHandler;
        pressHandler = null;
        Notify<IPointerUp>(handler, static (handler, pointer) => handler.PointerUp(pointer));
    }

    void EndDrag()
    {
        var handler = dragHandler;
        dragHandler = null;
        if (!isDragging)
            return;

        isDragging = false;
        pointerEvent.Delta = Vector2.Zero;
        Notify<IPointerDrag>(handler, static (handler, pointer) => handler.DragEnded(pointer));
    }

    /// <summary>The nearest object, from the touched one upwards, that has a handler of this kind.</summary>
    static SceneObject? FindHandler<T>(SceneObject? touched, Type? orElse = null)
    {
        for (var at = touched; at is not null; at = at.Parent)
        {
            foreach (var component in at.components)
            {
                if (component.enabled && (component is T || orElse?.IsInstanceOfType(component) == true) && !IgnoresDrags<T>(component))
                    return at;
            }
        }

        return null;
    }

    static bool IgnoresDrags<T>(Component component) => typeof(T) == typeof(IPointerDrag) && component is Control { TakesDrags: false };

    void Notify<T>(SceneObject? handler, Action<T, PointerEvent> call)
    {
        // A handler may add or remove components.
        for (var i = 0; handler is { IsActive: true } && i < handler.components.Count; i++)
        {
            var component = handler.components[i];
            if (!component.enabled || component is not T listener)
                continue;

            try
            {
                call(listener, pointerEvent);
            }
            catch (Exception error)
            {
                Log.Error($"{component.GetType().Name} of {handler.Path} failed to handle the pointer", error);
            }
        }
    }
}
