namespace Engine;

/// <summary>
/// Remembers whose size, order, number or activity changed, and lets the layouts concerned look again: late in the frame,
/// or on demand. Where nothing changed, nothing runs.
/// </summary>
sealed class LayoutSettler
{
    /// <summary>Layouts that resize each other agree within a few rounds; a pair that never does goes on in the next frame.</summary>
    const int MostRounds = 20;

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

    /// <summary>What changed while it was hidden is settled now that it shows.</summary>
    public void Shown(SceneObject shown)
    {
        if (shown.isLayoutMarked)
            marked.Add(shown);
        else if (shown.hasPendingResize)
            Mark(shown);
    }

    /// <summary>Settles everything that shows.</summary>
    public void Settle() => Settle(null);

    /// <summary>Settles everything that shows, and the hidden panel or page that a thing belongs to.</summary>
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
        for (var round = 0; round < MostRounds && marked.Count > 0; round++)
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
                TellSize(thing);
        }

        changed.Clear();
        spareLists.Push(changed);
    }

    /// <summary>They stay marked until they are shown.</summary>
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

    /// <summary>The highest layout that the thing's size matters to, or the thing itself.</summary>
    static SceneObject TopOf(SceneObject thing)
    {
        while (thing.TakesPartInLayout && thing.parent is { } parent && parent.Get<Layout>() is { Enabled: true })
            thing = parent;

        return thing;
    }

    /// <summary>All widths are settled before the first height: the height of a text follows from its width.</summary>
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

    void TellSize(SceneObject thing)
    {
        var size = thing.Transform.Size;
        var isNew = thing.settledSize != size;
        thing.settledSize = size;
        thing.hasPendingResize |= isNew;
        if (thing.hasPendingResize && thing.active)
            TellComponents(thing);

        // Things that span their parent, or keep their proportions inside it, have another size as well.
        for (var i = 0; isNew && i < thing.children.Count; i++)
        {
            var child = thing.children[i];
            if (!child.Transform.IsStretched && child.Get<AspectFitter>() is null)
                continue;

            if (child.Get<LayoutPart>() is not null)
                Mark(child);

            TellSize(child);
        }
    }

    static void TellComponents(SceneObject thing)
    {
        thing.hasPendingResize = false;
        for (var i = 0; i < thing.components.Count; i++)
        {
            if (thing.components[i] is IResized && thing.components[i].state.HasFlag(ComponentState.Active))
                World.Guard(thing.components[i], static told => ((IResized)told).Resized());
        }
    }
}
