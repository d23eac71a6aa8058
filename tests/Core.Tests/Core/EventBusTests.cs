/*
 * Checks the event bus of a scene: who is called, in what order, and when a subscription ends.
 * Each test starts a small headless game through Play, takes the bus from
 * GameEventManager.Instance and compares the strings that the listeners leave in the calls list.
 * The first tests subscribe directly on the bus; the later ones go through a component's Listen,
 * which ties the subscription to the component being active.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Core;

public sealed class EventBusTests
{
    readonly List<string> calls = [];

    static HeadlessGame Play() =>
        Stage.Play(static scene => scene.Add<GameEventManager>());

    /// <summary>
    /// A null payload is formatted as nothing, so a raise without one leaves a bare "A".
    /// </summary>
    void A(object? parameter) => calls.Add($"A{parameter}");

    void B(object? parameter) => calls.Add($"B{parameter}");

    void C(object? parameter) => calls.Add($"C{parameter}");

    [Fact]
    public void A_raise_ignores_subscription_changes_made_during_it()
    {
        using var game = Play();
        var bus = GameEventManager.Instance!;
        // Drops B, which is still due in the running raise, and adds C, which must wait for the
        // next one.
        void Changing(object? parameter)
        {
            A(parameter);
            bus.UnSubscribe(EventTypes.DEAL, B);
            bus.Subscribe(EventTypes.DEAL, C);
        }

        bus.Subscribe(EventTypes.DEAL, Changing);
        bus.Subscribe(EventTypes.DEAL, B);
        bus.Raise(1, EventTypes.DEAL);
        // B is called although it was removed a moment before, and C is not, so the raise works
        // through the listeners it had at its start.
        Assert.Equal(["A1", "B1"], calls);

        calls.Clear();
        bus.Raise(null, EventTypes.DEAL);
        Assert.Equal(["A", "C"], calls);
    }

    [Fact]
    public void Unsubscribing_removes_every_subscription_of_a_listener()
    {
        using var game = Play();
        var bus = GameEventManager.Instance!;
        bus.Subscribe(EventTypes.MERGE, A);
        bus.Subscribe(EventTypes.MERGE, B);
        bus.Subscribe(EventTypes.MERGE, A);
        bus.Raise(null, EventTypes.MERGE);
        Assert.Equal(["A", "B", "A"], calls);

        calls.Clear();
        // A was subscribed twice, and this one call takes out both entries.
        bus.UnSubscribe(EventTypes.MERGE, A);
        bus.Raise(null, EventTypes.MERGE);
        Assert.Equal(["B"], calls);
    }

    [Fact]
    public void A_failing_listener_ends_the_raise_and_reaches_the_raiser()
    {
        using var game = Play();
        var bus = GameEventManager.Instance!;
        static void Fail(object? parameter) => throw new InvalidOperationException("no");
        bus.Subscribe(EventTypes.MERGE, A);
        bus.Subscribe(EventTypes.MERGE, Fail);
        bus.Subscribe(EventTypes.MERGE, B);

        Assert.Throws<InvalidOperationException>(() => bus.Raise(null, EventTypes.MERGE));
        // The exception passes straight through Raise, so B, which is behind the failing listener,
        // is not reached. The bus stays usable: the next raise adds A and B to the list.
        Assert.Equal(["A"], calls);
        bus.UnSubscribe(EventTypes.MERGE, Fail);
        bus.Raise(null, EventTypes.MERGE);
        Assert.Equal(["A", "A", "B"], calls);
    }

    [Fact]
    public void A_component_listens_only_while_it_is_active()
    {
        using var game = Play();
        // The callback is set inside Add because WhenActive hands its current value to Listen; set
        // any later, the empty default would be the one registered.
        var listener = new SceneObject("Listener").Add<Listener>(listener => listener.Callback = A);
        GameEventManager.Instance!.Raise(1, EventTypes.MERGE);
        listener.Object.SetActive(false);
        GameEventManager.Instance.Raise(2, EventTypes.MERGE);
        listener.Object.SetActive(true);
        GameEventManager.Instance.Raise(3, EventTypes.MERGE);
        listener.Object.Destroy();
        GameEventManager.Instance.Raise(4, EventTypes.MERGE);
        Assert.Equal(["A1", "A3"], calls);
    }

    [Fact]
    public void A_scene_reload_drops_all_listeners()
    {
        using var game = Play();
        var old = GameEventManager.Instance!;
        old.Subscribe(EventTypes.MERGE, A);
        Scenes.Reload();
        game.Frame();

        Assert.NotSame(old, GameEventManager.Instance);
        // The replaced bus is raised too, to show that it has let go of its listeners and not just
        // been swapped.
        old.Raise(null, EventTypes.MERGE);
        GameEventManager.Instance!.Raise(null, EventTypes.MERGE);
        Assert.Empty(calls);
    }

    [Fact]
    public void A_typed_listener_skips_and_logs_a_wrong_payload()
    {
        using var game = Play();
        using var errors = new LoggedErrors();
        var owner = new SceneObject("Listener").Add<Listener>();
        owner.Listen<int>(EventTypes.DEAL, count => calls.Add($"typed{count}"));
        owner.Listen(EventTypes.DEAL, () => calls.Add("plain"));

        // The typed listener takes only the int. The string and the missing payload each log an
        // error instead of throwing, so the plain listener behind it still runs, three times in
        // all. The raise with 4 finds the owner inactive and reaches neither.
        EventTypes.DEAL.Raise(3);
        EventTypes.DEAL.Raise("three");
        EventTypes.DEAL.Raise();
        owner.Object.SetActive(false);
        EventTypes.DEAL.Raise(4);

        Assert.Equal(["typed3", "plain", "plain", "plain"], calls);
        Assert.Equal(["Listener expected Int32 with DEAL, but got String", "Listener expected Int32 with DEAL, but got no payload"], errors);
    }

    [Fact]
    public void Listening_without_a_bus_is_logged()
    {
        using var game = Stage.Play();
        var lines = new List<LogLine>();
        Log.Written += lines.Add;
        new SceneObject("Listener").Add<Listener>();
        // Removed ahead of the assertion, so that a failing test leaves no handler behind.
        Log.Written -= lines.Add;

        Assert.Equal([new(LogLevel.Warning, "Listener can't listen to MERGE: the scene has no bus for EventTypes")], lines);
    }

    sealed class Listener : Component
    {
        public Action<object?> Callback { get; set; } = static _ => { };

        protected override void WhenActive() => this.Listen(EventTypes.MERGE, Callback);
    }
}
