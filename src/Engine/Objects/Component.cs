namespace Engine;

/// <summary>
/// A behaviour attached to a scene object. Game classes derive from it and override the callbacks they need. It has few members on
/// purpose, leaving names like <c>Show</c>, <c>Hide</c> and <c>Reset</c> to the game.
/// </summary>
public abstract partial class Component : IPlaced
{
    internal ComponentState state;
    internal List<Sequence>? sequences;
    internal bool enabled = true;
    internal ComponentKind kind = null!;
    internal Action? cleanups;

    /// <summary>The object this component belongs to.</summary>
    public SceneObject Object { get; internal set; } = null!;

    /// <summary>The component's own flag, independent of its object's active flag.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value || state.HasFlag(ComponentState.Destroyed))
                return;

            enabled = value;
            Object.World.NotifyEnabled(this);
        }
    }

    public static implicit operator SceneObject(Component component) => component.Object;

    /// <summary>
    /// Builds the component's objects and sets its references. Runs before any callback, so it must not use instances, the save or
    /// buses.
    /// </summary>
    protected virtual void BuildLook() { }

    /// <summary>Called once, first; for an inactive object, at its first activation.</summary>
    protected virtual void WhenCreated() { }

    protected virtual void WhenActive() { }

    /// <summary>Once, before the first frame that shows the component.</summary>
    protected virtual void WhenStarted() { }

    protected virtual void EachFrame() { }

    /// <summary>Each frame, after every <see cref="EachFrame"/>, tween and sequence.</summary>
    protected virtual void LateInFrame() { }

    /// <summary>At a fixed pace of 50 steps a second of game time.</summary>
    protected virtual void EachStep() { }

    protected virtual void WhenInactive() { }

    protected virtual void WhenDestroyed() { }

    /// <summary>The window was minimised (true) or came back (false). No frame runs in between.</summary>
    protected virtual void WhenPaused(bool paused) { }

    /// <summary>The window gained or lost focus. Frames continue.</summary>
    protected virtual void WhenFocused(bool focused) { }

    /// <summary>The program is quitting. Called on all components before any is deactivated; it may block until a save is written.</summary>
    protected virtual void WhenQuitting() { }

    /// <summary>Called on objects that survive scene loads, after the new scene is active and before its first frame.</summary>
    protected virtual void WhenSceneLoaded(Scene scene) { }

    /// <summary>
    /// Starts a timed sequence of this component and runs it up to its first wait.
    /// It ends with its object's hiding or destruction; a hidden object starts none.
    /// </summary>
    protected Sequence StartSequence(IEnumerator<Wait> steps) => this.Run(steps);
}

[Flags]
enum ComponentState : byte
{
    /// <summary>Its object tree is still being built.</summary>
    Building = 0,
    Built = 1,
    Created = 2,
    Active = 4,
    Started = 8,
    Destroyed = 16,

    /// <summary>It is being removed from its object and never becomes active again.</summary>
    Leaving = 64,

    /// <summary><c>WhenDestroyed</c> has run or is scheduled for the end of the frame.</summary>
    DestroyNotified = 32,
}
