namespace Engine;

public static class ComponentExtensions
{
    /// <summary>A field may still hold a destroyed component or object: this tells whether it is there.</summary>
    public static bool Exists([NotNullWhen(true)] this Component? component) =>
        component is not null && !component.state.HasFlag(ComponentState.Destroyed);

    public static bool Exists([NotNullWhen(true)] this SceneObject? sceneObject) =>
        sceneObject is { IsDestroyed: false };

    /// <summary>Ends every sequence of this component; their clean-up runs inside the call.</summary>
    public static void StopSequences(this Component component) => component.Object.World.Sequences.StopAll(component);

    /// <summary>Starts a sequence of another component.</summary>
    public static Sequence Run(this Component component, IEnumerator<Wait> steps) => component.Object.World.Sequences.Start(component, steps);

    /// <summary>Undoes something that holds only while the component is active: right before its <c>WhenInactive</c>, or now if it isn't active.</summary>
    public static void OnceInactive(this Component component, Action undo)
    {
        if (component.state.HasFlag(ComponentState.Active))
            component.cleanups += undo;
        else
            undo();
    }

    /// <summary>Takes this component off its object.</summary>
    public static void Remove(this Component component) => component.Object.World.Remove(component);
}
