namespace Engine;

/// <summary>A component that is only built when it is first asked for or its object first becomes active.</summary>
sealed class LazyComponent(SceneObject owner, Type type, Action build)
{
    public SceneObject Owner { get; } = owner;

    public ComponentKind Kind { get; } = ComponentKind.Of(type);

    public bool Is<T>() => type.IsAssignableTo(typeof(T));

    /// <summary>Builds it now. Returns false if its scene is unloading, when nothing is built any more.</summary>
    public bool TryBuild()
    {
        if (Owner.dying || !Owner.Scene.IsLoaded)
            return false;

        var world = Owner.World;
        world.Instances.Remove(this);
        Owner.lazy = null;
        world.BeginBuilding();
        try
        {
            build();
        }
        finally
        {
            world.EndBuilding(Owner);
        }

        return true;
    }
}
