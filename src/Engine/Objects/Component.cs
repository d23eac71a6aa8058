namespace Engine;

/// <summary>
/// A part of a scene object that does something. Classes of the game derive from it and override what they need to hear.
/// The base has few members on purpose: <c>Show</c>, <c>Hide</c>, <c>Reset</c> and the like belong to the game.
/// </summary>
public abstract partial class Component : IPlaced
{
    internal ComponentState state;
    internal List<Sequence>? sequences;
    internal bool enabled = true;
    internal Component? builder;
    internal Action<Component>? setUp;
    internal ComponentKind kind = null!;
    internal Action? cleanups;

    /// <summary>The object this component belongs to.</summary>
    public SceneObject Object { get; internal set; } = null!;

    /// <summary>The component's own switch, apart from its object's.</summary>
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

    /// <summary>Builds the component's objects and sets its references. Runs before any callback and asks nobody.</summary>
    protected virtual void BuildLook() { }

    /// <summary>A copy of a template takes over the values that this class counts as its look.</summary>
    protected virtual void CopyFrom(Component original) { }

    /// <summary>Once, before anything else; for an object that starts hidden, when it is first shown.</summary>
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

    /// <summary>The window got or lost the keyboard. Frames go on.</summary>
    protected virtual void WhenFocused(bool focused) { }

    /// <summary>The program ends. Everyone hears it before the first object goes inactive; it may block until a save is written.</summary>
    protected virtual void WhenQuitting() { }

    /// <summary>Told to objects that survive scene loads, once the new scene is active and before its first frame.</summary>
    protected virtual void WhenSceneLoaded(Scene scene) { }

    /// <summary>
    /// Starts a timed sequence of this component and runs it up to its first wait.
    /// It ends with its object's hiding or destruction; a hidden object starts none.
    /// </summary>
    protected Sequence StartSequence(IEnumerator<Wait> steps) => this.Run(steps);

    internal Component CreateInstance() => (Component)Activator.CreateInstance(GetType(), nonPublic: true)!;
}

[Flags]
enum ComponentState : byte
{
    /// <summary>Its surroundings are still being built.</summary>
    Unborn = 0,
    Born = 1,
    Created = 2,
    Active = 4,
    Started = 8,
    Destroyed = 16,

    /// <summary>It is being taken off its object, and never wakes again.</summary>
    Leaving = 64,

    /// <summary>Its last callback has come, or will come with the end of the frame.</summary>
    Buried = 32,
}
