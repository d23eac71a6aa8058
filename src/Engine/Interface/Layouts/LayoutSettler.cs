namespace Engine;

/// <summary>
/// Tracks objects whose size, order, children or activity changed, and updates the affected layouts late in the frame or on demand.
/// </summary>
sealed class LayoutSettler
{
    /// <summary>Layouts that resize each other converge within a few rounds; any remainder continues in the next frame.</summary>
    const int MaxRounds = 20;

    readonly Stack<List<SceneObject>> spareLists = new();
    List<SceneObject> marked = [];
    int rounds;

    public void Mark(SceneObject changed)
    {
        if (changed.isLayoutMarked)
            return;

        changed.isLayoutMarked = true;
        marked.Add(changed);
    }

    /// <summary>Schedules the changes that were made while the object was inactive.</summary>
    public void Shown(SceneObject shown)
    {
        if (shown.isLayoutMarked)
            marked.Add(shown);
        else if (shown.hasPendingResize)
            Mark(shown);
    }

    /// <summary>Updates all active layouts.</summary>
    public void Settle() => Settle(null);

    /// <summary>Updates all active layouts and those of the inactive panel that contains the object.</summary>
    public void SettleWith(SceneObject thing)
    {
        var top = thing;
        while (top.parent is { active: false } above)
            top = above;

        if (top.active)
        {
            Settle(null);
            return;
        }

        CollectMarked(top);
        Settle(top);
    }

    void CollectMarked(SceneObject top)
    {
        if (top.isLayoutMarked)
            marked.Add(top);

        foreach (var child in top.children)
            CollectMarked(child);
    }

    void Settle(SceneObject? evenHidden)
    {
        for (var round = 0; round < MaxRounds && marked.Count > 0; round++)
            SettleMarked(evenHidden);
    }

    /// <summary>A callback may ask for layouts again, so each round has its own list.</summary>
    void SettleMarked(SceneObject? evenHidden)
    {
        var changed = marked;
        marked = spareLists.TryPop(out var spare) ? spare : [];
        var round = ++rounds;

        DropHidden(changed, evenHidden);
        foreach (var thing in changed)
            thing.isLayoutMarked = false;

        foreach (var thing in changed)
        {
            var top = TopOf(thing);
            if (thing.dying || top.layoutRound == round)
                continue;

            top.layoutRound = round;
            Arrange(top);
        }

        foreach (var thing in changed)
        {
            if (!thing.dying)
                NotifyResize(thing);
        }

        changed.Clear();
        spareLists.Push(changed);
    }

    /// <summary>Inactive objects stay marked until they are shown.</summary>
    static void DropHidden(List<SceneObject> changed, SceneObject? evenHidden)
    {
        var kept = 0;
        for (var i = 0; i < changed.Count; i++)
        {
            if (changed[i].active || changed[i].IsIn(evenHidden))
                changed[kept++] = changed[i];
        }

        changed.RemoveRange(kept, changed.Count - kept);
    }

    /// <summary>The topmost layout that depends on the object's size, or the object itself.</summary>
    static SceneObject TopOf(SceneObject thing)
    {
        while (thing.TakesPartInLayout && thing.parent is { } parent && parent.Get<Layout>() is { Enabled: true })
            thing = parent;

        return thing;
    }

    /// <summary>Widths come first, because a text's height depends on its width.</summary>
    static void Arrange(SceneObject top)
    {
        try
        {
            Arrange(top, 0);
            Arrange(top, 1);
        }
        catch (Exception error)
        {
            Log.Error($"{top.Path} couldn't be laid out", error);
        }
    }

    static void Arrange(SceneObject top, int axis)
    {
        var size = top.Transform.Size;
        var fitted = Layout.Fitted(top, axis);
        if (fitted != size[axis])
        {
            size[axis] = fitted;
            top.Transform.Size = size;
        }

        ArrangeBelow(top, axis);
    }

    static void ArrangeBelow(SceneObject at, int axis)
    {
        if (at.Get<Layout>() is not { Enabled: true } layout)
            return;

        layout.Arrange(axis);
        foreach (var child in at.children)
        {
            if (child.TakesPartInLayout)
                ArrangeBelow(child, axis);
        }
    }

    void NotifyResize(SceneObject thing)
    {
        var size = thing.Transform.Size;
        var isNew = thing.settledSize != size;
        thing.settledSize = size;
        thing.hasPendingResize |= isNew;
        if (thing.hasPendingResize && thing.active)
            NotifyComponents(thing);

        // Stretched and aspect-fitted children were resized too.
        for (var i = 0; isNew && i < thing.children.Count; i++)
        {
            var child = thing.children[i];
            if (!child.Transform.IsStretched && child.Get<AspectFitter>() is null)
                continue;

            if (child.Get<LayoutPart>() is not null)
                Mark(child);

            NotifyResize(child);
        }
    }

    static void NotifyComponents(SceneObject thing)
    {
        thing.hasPendingResize = false;
        for (var i = 0; i < thing.components.Count; i++)
        {
            if (thing.components[i] is IResized && thing.components[i].state.HasFlag(ComponentState.Active))
                World.Guard(thing.components[i], static target => ((IResized)target).Resized());
        }
    }
}
