namespace Engine;

/// <summary>Loading and unloading of scenes, at the end of a frame.</summary>
sealed partial class World
{
    int? requested;

    public Scene? Current { get; private set; }

    public Scene Survivors { get; }

    /// <summary>Where new root objects go: the scene being built or played.</summary>
    Scene CurrentScene => Current ?? Survivors;

    public void RequestLoad(int index) => requested = index;

    public void LoadRequested()
    {
        if (requested is not { } index)
            return;

        requested = null;
        Load(index);
    }

    public void Load(int index)
    {
        UnloadCurrent();
        var recipe = Runtime.Definition.Scenes[index];
        var scene = new Scene(recipe, index);
        Current = scene;

        BeginBuilding();
        try
        {
            recipe.Build(scene);
        }
        finally
        {
            EndBuilding([.. scene.roots]);
        }

        NotifyIn([Survivors], survivor => survivor.NotifySceneLoaded(scene), ComponentState.Created);
    }

    public void UnloadCurrent()
    {
        if (Current is not { } ending)
            return;

        ending.IsLoaded = false;
        var components = Rent();
        foreach (var root in ending.roots)
        {
            SetFlags(root, false);
            Collect(root, components);
        }

        // Roots are destroyed one by one. The buses come first, so no events are raised for the rest.
        while (ending.roots.Count > 0)
            Destroy(ending.roots[0], atOnce: true);

        // A callback may have moved an object to the surviving scene.
        foreach (var component in components)
            Notify(component);

        Return(components);
        Current = null;
    }

    public void KeepAcrossLoads(SceneObject kept)
    {
        if (kept.dying || kept.Scene == Survivors)
            return;

        Place(kept, null, Survivors);
        Refresh(kept);
    }

    /// <summary>Everything that was created, survivors first.</summary>
    public void NotifyAll(Action<Component> callback, bool activeOnly) =>
        NotifyIn([Survivors, Current], callback, activeOnly ? ComponentState.Active : ComponentState.Created);

    void NotifyIn(ReadOnlySpan<Scene?> scenes, Action<Component> callback, ComponentState needed)
    {
        var components = Rent();
        foreach (var scene in scenes)
        {
            foreach (var root in scene?.roots ?? [])
                Collect(root, components);
        }

        SortByOrder(components);
        foreach (var component in components)
        {
            if (component.state.HasFlag(needed) && !component.state.HasFlag(ComponentState.Destroyed))
                Guard(component, callback);
        }

        Return(components);
    }

    public void EndAll()
    {
        UnloadCurrent();
        while (Survivors.roots.Count > 0)
            Destroy(Survivors.roots[0], atOnce: true);
    }
}
