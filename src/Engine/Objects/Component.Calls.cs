namespace Engine;

/// <summary>The layer's way to the callbacks, which only the classes themselves may see.</summary>
partial class Component
{
    internal static readonly Action<Component> Created = static told => told.WhenCreated();
    internal static readonly Action<Component> BecameActive = static told => told.WhenActive();
    internal static readonly Action<Component> Started = static told => told.WhenStarted();
    internal static readonly Action<Component> Frame = static told => told.EachFrame();
    internal static readonly Action<Component> LateFrame = static told => told.LateInFrame();
    internal static readonly Action<Component> Step = static told => told.EachStep();
    internal static readonly Action<Component> Undo = static told => told.RunUndoings();
    internal static readonly Action<Component> BecameInactive = static told => told.WhenInactive();
    internal static readonly Action<Component> Destroyed = static told => told.WhenDestroyed();
    internal static readonly Action<Component> Quitting = static told => told.WhenQuitting();

    internal void Build() => BuildLook();

    internal void Take(Component original) => CopyFrom(original);

    internal void NotifyPaused(bool paused) => WhenPaused(paused);

    internal void NotifyFocused(bool focused) => WhenFocused(focused);

    internal void NotifySceneLoaded(Scene scene) => WhenSceneLoaded(scene);

    void RunUndoings()
    {
        var due = cleanups;
        cleanups = null;
        due?.Invoke();
    }
}
