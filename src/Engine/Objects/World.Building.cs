namespace Engine;

/// <summary>Objects and components come into being. None of them hears anything before all that is built together stands.</summary>
partial class World
{
    readonly Stack<Component?> builders = new();
    readonly List<Component> unborn = [];

    public Component? CurrentBuilder => builders.TryPeek(out var builder) ? builder : null;

    public void BeginBuilding(Component? builder) => builders.Push(builder);

    public void EndBuilding(params ReadOnlySpan<SceneObject> tops)
    {
        builders.Pop();
        if (builders.Count > 0 || unborn.Count == 0)
            return;

        var newborn = Rent();
        if (unborn.Count > 1)
        {
            foreach (var top in tops)
                CollectUnborn(top, newborn);
        }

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
        component.kind = ComponentKind.Of(component.GetType());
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

    /// <param name="scene">Where an object without parent goes, if not to the scene being built or played.</param>
    public void Place(SceneObject placed, SceneObject? parent, Scene? scene = null)
    {
        var isNew = placed.parent is null && placed.scene is null;
        if (!isNew)
        {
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
}
