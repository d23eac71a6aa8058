/*
 * Holds back the callbacks of attached components until the outermost build closes. Attach opens a
 * nested build around set-up and Build, so a lone call releases its component at once, while one
 * inside a larger build waits. EndBuilding then hands the whole batch to CreateAndActivate. Place
 * only links objects into the tree; after moving an existing one, the caller runs Refresh.
 */
namespace Engine;

/// <summary>Creation of objects and components. No callback runs until everything built together is complete.</summary>
partial class World
{
    readonly List<Component> building = [];
    int openBuilds;

    public void BeginBuilding() => openBuilds++;

    public void EndBuilding(params ReadOnlySpan<SceneObject> tops)
    {
        openBuilds--;
        if (openBuilds > 0 || building.Count == 0)
            return;

        var built = Rent();
        // Puts parents before children, whatever the order of attaching. Components outside the
        // given tops follow in the order they were attached.
        if (building.Count > 1)
        {
            foreach (var top in tops)
                CollectBuilding(top, built);
        }

        foreach (var component in building)
            MarkBuilt(component, built);

        // Emptied before the callbacks, because one that attaches a component comes back here and
        // fills the list again.
        building.Clear();
        CreateAndActivate(built);
        Return(built);
    }

    public void Attach(SceneObject owner, Component component, Action<Component>? setUp)
    {
        component.Object = owner;
        component.kind = ComponentKind.Of(component.GetType());
        owner.components.Add(component);
        if (owner.dying)
        {
            component.state = ComponentState.Destroyed;
        }
        else
        {
            building.Add(component);
            Instances.Add(component);
        }

        BeginBuilding();
        try
        {
            setUp?.Invoke(component);
            component.Build();
        }
        catch (Exception error)
        {
            // A component that fails here stays attached and queued, so it still gets its
            // callbacks.
            Log.Error($"{component.GetType().Name} of {owner.Path} couldn't be built", error);
        }
        finally
        {
            EndBuilding(owner);
        }
    }

    /// <param name="scene">The scene for an object without parent; by default the current one.</param>
    public void Place(SceneObject placed, SceneObject? parent, Scene? scene = null)
    {
        var isNew = placed.parent is null && placed.scene is null;
        if (!isNew)
        {
            // Siblings is found through the old parent or scene, so this must come before both are
            // overwritten.
            placed.Siblings.Remove(placed);
            LayoutChanged(placed.parent);
        }

        placed.parent = parent;
        placed.scene = parent is null ? scene ?? CurrentScene : null;
        if (parent is { dying: true })
        {
            placed.dying = true;
            placed.IsDestroyed = true;
            return;
        }

        placed.Siblings.Add(placed);
        // A new object has no components to notify, so the flag is set directly.
        if (isNew)
            placed.active = ShouldBeActive(placed);

        LayoutChanged(parent);
    }

    static void CollectBuilding(SceneObject top, List<Component> found)
    {
        foreach (var component in top.components)
            MarkBuilt(component, found);

        foreach (var child in top.children)
            CollectBuilding(child, found);
    }

    static void MarkBuilt(Component component, List<Component> found)
    {
        if (component.state != ComponentState.Building)
            return;

        component.state = ComponentState.Built;
        found.Add(component);
    }
}
