/*
 * Keeps the callback lists for the objects of a run and takes objects and components out of it.
 * Destroy handles a whole tree and Remove a single component; both first notify that the component
 * is no longer active, then mark it destroyed, and last pass it to NotifyDestroyed. That either
 * calls back at once or queues the component until FlushDestroyed. State flags are set before the
 * callbacks they guard, so a callback may call back into this class without being run twice.
 * Callbacks started here go through Guard.
 */
namespace Engine;

/// <summary>
/// All objects of one run, and the order of their callbacks. Active flags change first for a whole tree; then each component is
/// notified if its state differs from the last one it saw.
/// </summary>
sealed partial class World
{
    /// <summary>
    /// Each Destroy takes its own list, so a nested Destroy from a callback can't change the list
    /// that the outer one is enumerating.
    /// </summary>
    readonly Stack<List<Component>> spareLists = new();
    readonly List<Component> pendingDestroyed = [];

    readonly PhaseList frames = new();
    readonly PhaseList lateFrames = new();
    readonly PhaseList steps = new();
    readonly List<Component> starts = [];

    public World(Runtime runtime)
    {
        Runtime = runtime;
        Sequences = new SequenceRunner(runtime.Clock);
        Survivors = new Scene(new SceneRecipe("Survivors", _ => { }), -1);
    }

    public Runtime Runtime { get; }

    public SequenceRunner Sequences { get; }

    public InstanceTable Instances { get; } = new();

    public void RunStarts()
    {
        // Starting a component may activate others; they start in the same pass.
        for (var i = 0; i < starts.Count; i++)
        {
            // An entry passes only if it is active and not yet started; one that was deactivated
            // while waiting is skipped and dropped by the Clear below.
            var component = starts[i];
            if ((component.state & (ComponentState.Active | ComponentState.Started)) != ComponentState.Active)
                continue;

            component.state |= ComponentState.Started;
            Guard(component, Component.Started);
        }

        starts.Clear();
    }

    public void RunSteps() => steps.Run(Component.Step);

    public void RunFrames() => frames.Run(Component.Frame);

    public void RunLateFrames() => lateFrames.Run(Component.LateFrame);

    public void Destroy(SceneObject destroyed, bool atOnce)
    {
        // MarkDying sets this for the whole tree, so destroying a child from one of the callbacks
        // below returns here.
        if (destroyed.dying)
            return;

        // The components are collected before any callback runs, because callbacks may change the
        // tree.
        var ending = Rent();
        Collect(destroyed, ending);
        SortByOrder(ending);
        SetFlags(destroyed, false);
        MarkDying(destroyed);
        foreach (var component in ending)
            Notify(component);

        // The object leaves its siblings only after the notifications, so those callbacks still
        // find it in its place.
        destroyed.Siblings.Remove(destroyed);
        LayoutChanged(destroyed.parent);
        MarkDestroyed(destroyed);
        Runtime.Screen.NeedsDrawing = true;

        foreach (var component in ending)
            NotifyDestroyed(component, atOnce);

        Return(ending);
    }

    public void Remove(Component component)
    {
        if ((component.state & (ComponentState.Destroyed | ComponentState.Leaving)) != 0)
            return;

        // Set before Notify, so a callback that removes the same component again returns at the
        // check above.
        component.state |= ComponentState.Leaving;
        Notify(component);
        Sequences.StopAll(component);
        component.Object.components.Remove(component);
        MarkDestroyed(component);
        Runtime.Screen.NeedsDrawing = true;
        NotifyDestroyed(component, atOnce: false);
    }

    /// <summary>Calls <c>WhenDestroyed</c> at most once, and only on components that were created.</summary>
    void NotifyDestroyed(Component component, bool atOnce)
    {
        if ((component.state & (ComponentState.Created | ComponentState.DestroyNotified)) != ComponentState.Created)
            return;

        component.state |= ComponentState.DestroyNotified;
        if (atOnce)
            Guard(component, Component.Destroyed);
        else
            pendingDestroyed.Add(component);
    }

    public void FlushDestroyed()
    {
        // Counting by index lets a callback queue further components, which are then handled in
        // this pass; a foreach would throw when the list grows.
        for (var i = 0; i < pendingDestroyed.Count; i++)
            Guard(pendingDestroyed[i], Component.Destroyed);

        pendingDestroyed.Clear();
    }

    static void MarkDying(SceneObject owner)
    {
        owner.dying = true;
        foreach (var child in owner.children)
            MarkDying(child);
    }

    void MarkDestroyed(SceneObject owner)
    {
        owner.IsDestroyed = true;
        if (owner.lazy is { } lazy)
            Instances.Remove(lazy);

        Runtime.Tweens.OwnerDestroyed(owner);
        foreach (var component in owner.components)
            MarkDestroyed(component);

        foreach (var child in owner.children)
            MarkDestroyed(child);
    }

    void MarkDestroyed(Component component)
    {
        component.state |= ComponentState.Destroyed;
        Instances.Remove(component);
    }

    /// <summary>Runs one callback; its error stops neither the others nor the frame.</summary>
    public static void Guard(Component component, Action<Component> callback)
    {
        try
        {
            callback(component);
        }
        catch (Exception error)
        {
            Log.Error($"{component.GetType().Name} of {component.Object.Path} failed", error);
        }
    }

    List<Component> Rent() => spareLists.TryPop(out var spare) ? spare : [];

    void Return(List<Component> list)
    {
        // Emptied before it is pooled, or the spare list would keep destroyed components in
        // memory.
        list.Clear();
        spareLists.Push(list);
    }
}
