/*
 * Turns the engine's callbacks on one component into static events that code without a component
 * can subscribe to. The handlers live in a part of the current runtime, so subscriptions belong to
 * one run. The same component drives MainThreadDispatcher: it empties the queue on creation and
 * runs the waiting actions each frame.
 */
namespace VrelStudios;

/// <summary>Passes the application's lifecycle events to the publisher's packages and drains the main-thread queue.</summary>
public sealed class VrelApplicationHandle : Component
{
    public static event Action<bool>? OnAppPause { add => Events.Pause += value; remove => Events.Pause -= value; }

    public static event Action<bool>? OnAppFocus { add => Events.Focus += value; remove => Events.Focus -= value; }

    public static event Action? OnAppEnable { add => Events.Enable += value; remove => Events.Enable -= value; }

    public static event Action? OnAppDisable { add => Events.Disable += value; remove => Events.Disable -= value; }

    public static event Action? OnAppQuit { add => Events.Quit += value; remove => Events.Quit -= value; }

    /// <summary>A window that never had the focus counts as focused.</summary>
    public static bool IsFocused => Events.IsFocused;

    static Handlers Events => Runtime.Current.Part<Handlers>();

    protected override void WhenCreated()
    {
        Object.Survive();
        // The queue is static and outlives a run, so actions left from an earlier run would
        // otherwise execute in this one.
        MainThreadDispatcher.Clear();
    }

    protected override void WhenActive() => Events.Enable?.Invoke();

    protected override void WhenInactive() => Events.Disable?.Invoke();

    protected override void WhenPaused(bool paused) => Events.Pause?.Invoke(paused);

    protected override void WhenQuitting() => Events.Quit?.Invoke();

    protected override void EachFrame() => MainThreadDispatcher.RunQueued();

    protected override void WhenFocused(bool focused)
    {
        // Set before the event is raised, so a handler that reads IsFocused sees the new value.
        Events.IsFocused = focused;
        Events.Focus?.Invoke(focused);
    }

    sealed class Handlers
    {
        public Action<bool>? Pause;
        public Action<bool>? Focus;
        public Action? Enable;
        public Action? Disable;
        public Action? Quit;
        public bool IsFocused = true;
    }
}
