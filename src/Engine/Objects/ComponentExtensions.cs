namespace Engine;

public static class ComponentExtensions
{
    /// <summary>False for null and for a destroyed component, which a field may still reference.</summary>
    public static bool Exists([NotNullWhen(true)] this Component? component) =>
        component is not null && !component.state.HasFlag(ComponentState.Destroyed);

    public static bool Exists([NotNullWhen(true)] this SceneObject? sceneObject) =>
        sceneObject is { IsDestroyed: false };

    /// <summary>Ends every sequence of this component; their clean-up runs inside the call.</summary>
    public static void StopSequences(this Component component) => component.Object.World.Sequences.StopAll(component);

    /// <summary>Starts a sequence of another component.</summary>
    public static Sequence Run(this Component component, IEnumerator<Wait> steps) => component.Object.World.Sequences.Start(component, steps);

    /// <summary>Runs a clean-up right before the component's <c>WhenInactive</c>, or at once if it isn't active.</summary>
    public static void OnceInactive(this Component component, Action undo)
    {
        if (component.state.HasFlag(ComponentState.Active))
            component.cleanups += undo;
        else
            undo();
    }

    /// <summary>Removes this component from its object.</summary>
    public static void Remove(this Component component) => component.Object.World.Remove(component);
}
