/*
 * Brings the active flags of an object tree in line with its own flags, ancestors and scene, then
 * tells the components. Refresh builds lazy components, sets the flags, and only then collects
 * components for CreateAndActivate, which creates the new ones and passes all to Notify. Notify
 * compares the wanted state with the Active bit, so a repeated call raises no callback twice.
 * State bits change before the callbacks run, since those may re-enter this code.
 */
namespace Engine;

/// <summary>Activation and deactivation of objects, with their callbacks.</summary>
partial class World
{
    public void Refresh(SceneObject changed)
    {
        var active = ShouldBeActive(changed);
        if (changed.active == active)
            return;

        // Done while the flags are still off, so lazy components are only built here and get
        // created in order with the rest below.
        if (active)
            BuildLazyIn(changed);

        SetFlags(changed, active);
        var components = Rent();
        Collect(changed, components);
        CreateAndActivate(components);
        Return(components);
    }

    public void NotifyEnabled(Component component)
    {
        // During a build nothing is lost, as Notify reads the enabled flag once the build closes.
        if (component.state.HasFlag(ComponentState.Built))
            Notify(component);

        component.Object.Redraw();
    }

    /// <summary>
    /// The parent's flag already covers all higher ancestors; a root depends on its scene instead.
    /// </summary>
    static bool ShouldBeActive(SceneObject owner) =>
        owner.activeSelf && !owner.dying && (owner.parent?.active ?? owner.scene!.IsLoaded);

    /// <summary>Builds the lazy components of all objects that are about to become active.</summary>
    static void BuildLazyIn(SceneObject top)
    {
        top.lazy?.TryBuild();
        // Counted by index because building a component may add children to this list, which would
        // break a foreach.
        for (var i = 0; i < top.children.Count; i++)
        {
            if (top.children[i].activeSelf)
                BuildLazyIn(top.children[i]);
        }
    }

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
            // Where a child's flag stays the same, its subtree is already right and the walk
            // stops.
            if (child.active != childActive)
                SetFlags(child, childActive);
        }
    }

    static void Collect(SceneObject top, List<Component> found)
    {
        foreach (var component in top.components)
        {
            if (component.state.HasFlag(ComponentState.Built))
                found.Add(component);
        }

        foreach (var child in top.children)
            Collect(child, found);
    }

    void CreateAndActivate(List<Component> components)
    {
        Runtime.Screen.NeedsDrawing = true;
        Runtime.Screen.NewPictureCount += components.Count;
        SortByOrder(components);
        foreach (var component in components)
        {
            // Checked for each component in turn, since an earlier callback may have hidden or
            // destroyed its object.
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

        // A second pass, so that components find the rest of the batch created when they become
        // active.
        foreach (var component in components)
            Notify(component);
    }

    /// <summary>Stable, and free when no class in the list asks for an order.</summary>
    static void SortByOrder(List<Component> components)
    {
        // With orders 0, 5, -1, 0, the -1 moves past 5 and 0, and the last 0 only past 5, giving
        // -1, 0, 0, 5.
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

    void Notify(Component component)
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

        // Disabling only the component leaves its sequences running; hiding its object stops them.
        if (!component.Object.active)
            Sequences.StopAll(component);
    }

    void EnterFrames(Component component)
    {
        // A component that has started isn't queued again when it is reactivated.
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
}
