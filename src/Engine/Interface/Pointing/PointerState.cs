namespace Engine;

/// <summary>Turns what the host heard since the last frame into presses, clicks, drags and keys.</summary>
sealed class PointerState(World world)
{
    /// <summary>How far a finger strays while it only means to tap.</summary>
    const float DragThreshold = 25;

    readonly Queue<InputEvent> waiting = new();
    readonly HitTest hitTest = new(world);
    readonly PointerEvent told = new();
    bool enabled = true;

    SceneObject? pressTaker;
    SceneObject? clickTaker;
    SceneObject? dragTaker;
    bool isDragging;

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

    /// <summary>What lies under the pointer. In the frame of a press that is what it met, also when a quick click took it away since.</summary>
    public SceneObject? Touched => WasPressed ? told.Pressed : Find(Place);

    public void HandleInput(InputEvent input) => waiting.Enqueue(input);

    public SceneObject? Find(Vector2 place) => hitTest.At(place);

    public void Step()
    {
        WasPressed = false;
        WasReleased = false;

        // Two taps within one slow frame are heard in two frames, or the board would miss one.
        while (waiting.TryPeek(out var input) && !(WasReleased && input.Kind == InputKind.Press))
        {
            waiting.Dequeue();
            if (Enabled)
                Take(input);
            else if (input.Kind <= InputKind.Release)
                Place = input.Place;
        }

        Hover.Step();
    }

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
                told.Place = Place = input.Place;
                told.Wheel = input.Amount;
                Tell<IPointerWheel>(TakerOf<IPointerWheel>(Find(Place)), static (taker, pointer) => taker.WheelTurned(pointer));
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
        Typing.PressedAt(pressed);

        // What ended with this press may have switched the input off.
        if (!Enabled)
            return;

        IsDown = true;
        WasPressed = true;
        isDragging = false;
        told.Pressed = pressed;
        told.Place = told.PressedAt = place;
        told.Delta = Vector2.Zero;
        told.isClickCancelled = false;
        pressTaker = TakerOf<IPointerDown>(pressed, orElse: typeof(IPointerUp));
        clickTaker = TakerOf<IPointerClick>(pressed);
        dragTaker = TakerOf<IPointerDrag>(pressed);
        Tell<IPointerDown>(pressTaker, static (taker, pointer) => taker.PointerDown(pointer));
        Tell<IPointerDrag>(dragTaker, static (taker, pointer) => taker.DragMayBegin(pointer));
    }

    void MoveTo(Vector2 place)
    {
        var way = place - Place;
        Place = place;
        told.Place = place;
        if (!IsDown || dragTaker is null)
            return;

        if (!isDragging)
        {
            way = place - told.PressedAt;
            var length = way.Length();
            if (length < DragThreshold)
                return;

            // What is dragged follows from here on, without a jump.
            way *= 1 - DragThreshold / length;
            BeginDrag();
        }

        told.Delta = way;
        Tell<IPointerDrag>(dragTaker, static (taker, pointer) => taker.Dragged(pointer));
    }

    void BeginDrag()
    {
        isDragging = true;
        told.Delta = Vector2.Zero;
        if (dragTaker != clickTaker)
        {
            told.CancelClick();
            if (dragTaker != pressTaker)
                EndPress();
        }

        Tell<IPointerDrag>(dragTaker, static (taker, pointer) => taker.DragBegan(pointer));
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
        if (!told.isClickCancelled && clickTaker is not null && TakerOf<IPointerClick>(Find(place)) == clickTaker)
            Tell<IPointerClick>(clickTaker, static (taker, pointer) => taker.PointerClick(pointer));

        EndDrag();
    }

    /// <summary>Ends a press without a click.</summary>
    void Interrupt()
    {
        if (!IsDown)
            return;

        IsDown = false;
        told.CancelClick();
        EndPress();
        EndDrag();
    }

    void EndPress()
    {
        var taker = pressTaker;
        pressTaker = null;
        Tell<IPointerUp>(taker, static (taker, pointer) => taker.PointerUp(pointer));
    }

    void EndDrag()
    {
        var taker = dragTaker;
        dragTaker = null;
        if (!isDragging)
            return;

        isDragging = false;
        told.Delta = Vector2.Zero;
        Tell<IPointerDrag>(taker, static (taker, pointer) => taker.DragEnded(pointer));
    }

    /// <summary>The nearest object, from the touched one upwards, that hears this kind of thing.</summary>
    static SceneObject? TakerOf<T>(SceneObject? touched, Type? orElse = null)
    {
        for (var at = touched; at is not null; at = at.Parent)
        {
            foreach (var component in at.components)
            {
                if (component.enabled && (component is T || orElse?.IsInstanceOfType(component) == true) && !LetsDragsPass<T>(component))
                    return at;
            }
        }

        return null;
    }

    static bool LetsDragsPass<T>(Component component) => typeof(T) == typeof(IPointerDrag) && component is Control { TakesDrags: false };

    void Tell<T>(SceneObject? taker, Action<T, PointerEvent> call)
    {
        // Whoever hears it may add components, or take some away.
        for (var i = 0; taker is { IsActive: true } && i < taker.components.Count; i++)
        {
            var component = taker.components[i];
            if (!component.enabled || component is not T hearing)
                continue;

            try
            {
                call(hearing, told);
            }
            catch (Exception error)
            {
                Log.Error($"{component.GetType().Name} of {taker.Path} failed to handle the pointer", error);
            }
        }
    }
}
