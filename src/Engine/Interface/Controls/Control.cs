namespace Engine;

/// <summary>Base of interactive controls. It draws nothing; views follow its state.</summary>
public abstract class Control : Component, IPointerDown, IPointerUp
{
    bool interactable = true;
    bool isPressed;
    bool wasHeard;
    ControlState shown;

    /// <summary>The control's own flag. Parent groups can also disable it.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            interactable = value;
            ShowState();
        }
    }

    /// <summary>True if neither its own flag nor a parent group disables it.</summary>
    public bool IsInteractable => interactable && Enabled && IsAllowedByGroups();

    public ControlState State => !IsInteractable ? ControlState.Disabled : isPressed ? ControlState.Pressed : ControlState.Normal;

    /// <summary>Called on every state change. The initial state is <see cref="ControlState.Normal"/>.</summary>
    public Action<ControlState>? StateChanged { get; set; }

    /// <summary>Makes the sound of a tap. It is called as the press begins, or with the click if the press may still become a scroll.</summary>
    public Action? Heard { get; set; }

    public virtual void PointerDown(PointerEvent pointer)
    {
        isPressed = true;
        ShowState();
        wasHeard = !pointer.MayScroll;
        if (wasHeard)
            Heard?.Invoke();
    }

    public virtual void PointerUp(PointerEvent pointer)
    {
        isPressed = false;
        ShowState();
    }

    protected override void WhenActive() => ShowState();

    protected override void WhenInactive()
    {
        isPressed = false;
        ShowState();
    }

    /// <summary>False lets drags pass to the surrounding scroll view, as for a progress bar.</summary>
    internal virtual bool TakesDrags => IsInteractable;

    /// <summary>Each click calls this first.</summary>
    protected void HearClick()
    {
        if (!wasHeard)
            Heard?.Invoke();

        wasHeard = false;
    }

    internal void ShowState()
    {
        var state = State;
        if (shown == state)
            return;

        shown = state;
        StateChanged?.Invoke(state);
    }

    bool IsAllowedByGroups()
    {
        var group = Group.On(Object);
        while (group is { Interactable: true })
            group = Group.Above(group.Object);

        return group is null;
    }
}

public enum ControlState { Normal, Pressed, Disabled }
