namespace Engine;

/// <summary>Something the player can operate. It has no look: whoever draws it follows its state.</summary>
public abstract class Control : Component, IPointerDown, IPointerUp
{
    bool interactable = true;
    bool isPressed;
    ControlState shown;

    /// <summary>The control's own switch. Groups above can disable it as well.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            interactable = value;
            ShowState();
        }
    }

    /// <summary>True when neither its own switch nor a group above disables it.</summary>
    public bool IsInteractable => interactable && Enabled && IsAllowedByGroups();

    public ControlState State => !IsInteractable ? ControlState.Disabled : isPressed ? ControlState.Pressed : ControlState.Normal;

    /// <summary>Told with every change of the state. Everything begins as <see cref="ControlState.Normal"/>.</summary>
    public Action<ControlState>? StateChanged { get; set; }

    public virtual void PointerDown(PointerEvent pointer)
    {
        isPressed = true;
        ShowState();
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

    protected override void CopyFrom(Component original) => interactable = ((Control)original).interactable;

    /// <summary>A progress bar doesn't keep the list around it from scrolling.</summary>
    internal virtual bool TakesDrags => IsInteractable;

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
