namespace Engine;

/// <summary>
/// All objects of one run and the order in which their components hear things. Flags change first, for a whole tree;
/// then each component, at its turn, is told the state that holds, if it wasn't told so last.
/// </summary>
sealed partial class World
{
    readonly Stack<Component?> builders = new();
    readonly List<Component> unborn = [];
    readonly Stack<List<Component>> spareLists = new();
    readonly List<Component> graves = [];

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

    public Component? CurrentBuilder => builders.TryPeek(out var builder) ? builder : null;

    // ---- building

    public void BeginBuilding(Component? builder) => builders.Push(builder);

    public void EndBuilding(SceneObject? top)
    {
        builders.Pop();
        if (builders.Count > 0 || unborn.Count == 0)
            return;

        var newborn = Rent();
        if (top is not null && unborn.Count > 1)
            CollectUnborn(top, newborn);

        foreach (var component in unborn)
            Bear(component, newborn);

        unborn.Clear();
        Wake(newborn);
        Return(newborn);
    }

    public void Attach(SceneObject owner, Component component, Action<Component>? setUp)
    {
        component.Object = owner;
        component.builder = CurrentBuilder;
        component.setUp = setUp;
        component.kind = ComponentKind.Of(component);
        owner.components.Add(component);
        if (owner.dying)
        {
            component.state = ComponentState.Destroyed;
        }
        else
        {
            unborn.Add(component);
            Instances.Add(component);
        }

        BeginBuilding(component);
        try
        {
            setUp?.Invoke(component);
            component.Build();
        }
        catch (Exception error)
        {
            Log.Error($"{component.GetType().Name} of {owner.Path} couldn't be built", error);
        }
        finally
        {
            EndBuilding(owner);
        }
    }

    public void Place(SceneObject placed, SceneObject? parent)
    {
        var isNew = placed.parent is null && placed.scene is null;
        if (!isNew)
        {
            placed.Siblings.Remove(placed);
            LayoutChanged(placed.parent);
        }

        placed.parent = parent;
        placed.scene = parent is null ? CurrentScene : null;
        if (parent is { dying: true })
        {
            placed.dying = true;
            placed.IsDestroyed = true;
            return;
        }

        placed.Siblings.Add(placed);
        if (isNew)
            placed.active = ShouldBeActive(placed);

        LayoutChanged(parent);
    }

    static void CollectUnborn(SceneObject top, List<Component> found)
    {
        foreach (var component in top.components)
            Bear(component, found);

        foreach (var child in top.children)
            CollectUnborn(child, found);
    }

    static void Bear(Component component, List<Component> found)
    {
        if (component.state != ComponentState.Unborn)
            return;

        component.state = ComponentState.Born;
        found.Add(component);
    }

    // ---- showing and hiding

    public void Refresh(SceneObject changed)
    {
        var active = ShouldBeActive(changed);
        if (changed.active == active)
            return;

        SetFlags(changed, active);
        var told = Rent();
        Collect(changed, told);
        Wake(told);
        Return(told);
    }

    public void TellEnabled(Component component)
    {
        if (component.state.HasFlag(ComponentState.Born))
            Tell(component);

        component.Object.Redraw();
    }

    static bool ShouldBeActive(SceneObject owner) =>
        owner.activeSelf && !owner.dying && (owner.parent?.active ?? owner.scene!.IsLoaded);

    static void SetFlags(SceneObject owner, bool active)
    {
        owner.active = active;
        if (active)
            owner.World.Layouts.Shown(owner);
        else
            Runtime.Current.Tweens.OwnerHidden(owner);

        foreach (var child in owner.children)
        {
            var childActive = active && child.activeSelf && !child.dying;
            if (child.active != childActive)
                SetFlags(child, childActive);
        }
    }

    static void Collect(SceneObject top, List<Component> found)
    {
        foreach (var component in top.components)
        {
            if (component.state.HasFlag(ComponentState.Born))
                found.Add(component);
        }

        foreach (var child in top.children)
            Collect(child, found);
    }

    void Wake(List<Component> components)
    {
        Runtime.Screen.NeedsDrawing = true;
        Runtime.Screen.Newcomers += components.Count;
        SortByOrder(components);
        foreach (var component in components)
        {
            if (!component.Object.active || (component.state & (ComponentState.Created | ComponentState.Destroyed | ComponentState.Leaving)) != 0)
                continue;

            if (component.kind.Single is { } rule && Instances.FindCreated(component.GetType()) is { } first)
            {
                (rule.KeepsLatest ? first : component).Object.DestroyNow();
                if (!component.Exists())
                    continue;
            }

            component.state |= ComponentState.Created;
            Instances.Created(component);
            Guard(component, Component.Created);
        }

        foreach (var component in components)
            Tell(component);
    }

    /// <summary>Stable, and free when no class in the list asks for an order.</summary>
    static void SortByOrder(List<Component> components)
    {
        for (var i = 1; i < components.Count; i++)
        {
            var moved = components[i];
            var place = i;
            while (place > 0 && components[place - 1].kind.Order > moved.kind.Order)
            {
                components[place] = components[place - 1];
                place--;
            }

            components[place] = moved;
        }
    }

    void Tell(Component component)
    {
        var state = component.state;
        var active = component.Object.active && component.enabled
            && (state & (ComponentState.Created | ComponentState.Destroyed | ComponentState.Leaving)) == ComponentState.Created;

        if (active && !state.HasFlag(ComponentState.Active))
        {
            component.state |= ComponentState.Active;
            EnterFrames(component);
            Guard(component, Component.BecameActive);
        }
        else if (!active && state.HasFlag(ComponentState.Active))
        {
            component.state &= ~ComponentState.Active;
            LeaveFrames(component);
            Guard(component, Component.Undo);
            Guard(component, Component.BecameInactive);
        }

        if (!component.Object.active)
            Sequences.StopAll(component);
    }

    void EnterFrames(Component component)
    {
        if (!component.state.HasFlag(ComponentState.Started))
            starts.Add(component);

        if (component.kind.HasFrame)
            frames.Add(component);

        if (component.kind.HasLateFrame)
            lateFrames.Add(component);

        if (component.kind.HasStep)
            steps.Add(component);
    }

    void LeaveFrames(Component component)
    {
        if (component.kind.HasFrame)
            frames.Remove(component);

        if (component.kind.HasLateFrame)
            lateFrames.Remove(component);

        if (component.kind.HasStep)
            steps.Remove(component);
    }

    // ---- frames

    public void RunStarts()
    {
        // Starting one may wake others: they are started in the same go.
        for (var i = 0; i < starts.Count; i++)
        {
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

    // ---- the end of things

    public void Destroy(SceneObject destroyed, bool atOnce)
    {
        if (destroyed.dying)
            return;

        var ending = Rent();
        Collect(destroyed, ending);
        SortByOrder(ending);
        SetFlags(destroyed, false);
        MarkDying(destroyed);
        foreach (var component in ending)
            Tell(component);

        destroyed.Siblings.Remove(destroyed);
        LayoutChanged(destroyed.parent);
        MarkDestroyed(destroyed);
        Runtime.Screen.NeedsDrawing = true;

        foreach (var component in ending)
            Bury(component, atOnce);

        Return(ending);
    }

    public void Remove(Component component)
    {
        if ((component.state & (ComponentState.Destroyed | ComponentState.Leaving)) != 0)
            return;

        component.state |= ComponentState.Leaving;
        Tell(component);
        Sequences.StopAll(component);
        component.Object.components.Remove(component);
        MarkDestroyed(component);
        Runtime.Screen.NeedsDrawing = true;
        Bury(component, atOnce: false);
    }

    /// <summary>What was never created never hears its end, and nobody hears it twice.</summary>
    void Bury(Component component, bool atOnce)
    {
        if ((component.state & (ComponentState.Created | ComponentState.Buried)) != ComponentState.Created)
            return;

        component.state |= ComponentState.Buried;
        if (atOnce)
            Guard(component, Component.Destroyed);
        else
            graves.Add(component);
    }

    public void BuryTheDead()
    {
        for (var i = 0; i < graves.Count; i++)
            Guard(graves[i], Component.Destroyed);

        graves.Clear();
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

    // ---- helpers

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
        list.Clear();
        spareLists.Push(list);
    }
}
