/*
 * Turns the protected callbacks into static delegates that take the component as argument, so that
 * a runner such as PhaseList.Run can pass one delegate for many components without a closure for
 * each. Callbacks with an argument of their own get an internal method instead.
 */
namespace Engine;

/// <summary>Gives the engine access to the protected callbacks.</summary>
partial class Component
{
    internal static readonly Action<Component> Created = static target => target.WhenCreated();
    internal static readonly Action<Component> BecameActive = static target => target.WhenActive();
    internal static readonly Action<Component> Started = static target => target.WhenStarted();
    internal static readonly Action<Component> Frame = static target =>
    {
        if (target.kind.IsScenery)
            target.MoveScenery();
        else
            target.EachFrame();
    };
    internal static readonly Action<Component> LateFrame = static target => target.LateInFrame();
    internal static readonly Action<Component> Step = static target => target.EachStep();
    internal static readonly Action<Component> Undo = static target => target.RunCleanups();
    internal static readonly Action<Component> BecameInactive = static target => target.WhenInactive();
    internal static readonly Action<Component> Destroyed = static target => target.WhenDestroyed();
    internal static readonly Action<Component> Quitting = static target => target.WhenQuitting();

    internal void Build() => BuildLook();

    internal void NotifyPaused(bool paused) => WhenPaused(paused);

    internal void NotifyFocused(bool focused) => WhenFocused(focused);

    internal void NotifySceneLoaded(Scene scene) => WhenSceneLoaded(scene);

    void MoveScenery()
    {
        var screen = Object.World.Runtime.Screen;
        // Set only while this EachFrame runs. The finally clears it even after an exception, or it
        // would stay set for the components that follow.
        screen.IsMovingScenery = true;
        try
        {
            EachFrame();
        }
        finally
        {
            screen.IsMovingScenery = false;
        }
    }

    void RunCleanups()
    {
        var due = cleanups;
        // Emptied before the call, so the same list can't run again even if a clean-up throws, and
        // one added meanwhile goes into a fresh list.
        cleanups = null;
        due?.Invoke();
    }
}
