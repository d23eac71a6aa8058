/*
 * Checks the order and timing of component callbacks by comparing a log of lines such as
 * "a:created". Put makes an object with a Probe that writes to the test's shared log, and a
 * probe's On table adds a reaction to one of its events, which lets a test change the scene in the
 * middle of a callback. Many tests clear the log after the setup, so that their expectations start
 * at the action under test.
 */
namespace Engine.Tests.Running;

public sealed class LifecycleTests
{
    readonly List<string> log = [];

    /// <summary>
    /// Name and Log are set inside the callback of Add, because in a running game the component is
    /// created during Add and its first line would otherwise miss them.
    /// </summary>
    T Put<T>(string name, SceneObject? parent = null, Action<T>? setUp = null) where T : Probe, new() =>
        new SceneObject(name, parent).Add<T>(probe =>
        {
            probe.Name = name;
            probe.Log = log;
            setUp?.Invoke(probe);
        });

    /// <summary>
    /// Each case is a different first use. For "activation" neither branch below runs, so SetActive
    /// alone has to trigger the build.
    /// </summary>
    [Theory]
    [InlineData("instance")]
    [InlineData("search")]
    [InlineData("activation")]
    public void Lazy_component_is_built_once_on_first_use_and_not_by_polling(string use)
    {
        var builds = 0;
        SceneObject panel = null!;
        using var game = Stage.Play(scene =>
        {
            // The builder runs again on Reload, so panel then refers to the object in the new
            // scene.
            panel = scene.AddObject("panel");
            panel.SetActive(false);
            panel.AddChild("content").AddLazy<Probe>(probe => (probe.Name, probe.Log, builds) = ("lazy", log, builds + 1));
        });
        Scenes.Reload();
        game.Frame();
        // These two lookups must find nothing and build nothing, while The and All below build the
        // component even though it is hidden.
        Assert.Null(TheCreated<Probe>());
        Assert.Null(Scenes.Find<Probe>(hidden: false));
        Assert.Equal(0, builds);

        if (use == "instance")
            Assert.Same(panel, The<Probe>()!.Object.Parent);
        else if (use == "search")
            Assert.Single(Scenes.All<Probe>());

        // Building is not creating: a component built below a hidden panel gets its created
        // callback only when the panel is shown.
        Assert.Empty(log);
        panel.SetActive(true);
        Assert.Equal(["lazy:created", "lazy:active"], log);
        Assert.Equal(1, builds);
    }

    [Fact]
    public void Everything_is_created_before_the_first_part_is_active_and_parents_come_first()
    {
        using var game = Stage.Play(_ =>
        {
            var parent = Put<FrameProbe>("parent");
            Put<FrameProbe>("child", parent);
            Put<FrameProbe>("next");
        });
        game.Frame();

        // Each phase passes through all three objects before the next phase begins, so a component
        // may rely in its active callback on the others having been created.
        Assert.Equal("parent:created child:created next:created parent:active child:active next:active "
            + "parent:started child:started next:started parent:frame child:frame next:frame parent:late child:late next:late",
            string.Join(' ', log));
    }

    [Fact]
    public void Component_hidden_before_its_turn_is_created_but_never_active()
    {
        using var game = Stage.Play(_ =>
        {
            var a = Put<Probe>("a");
            var b = Put<Probe>("b");
            // Runs between b's created and active callbacks. As b was never active, it gets no
            // inactive line either.
            a.On["active"] = () => b.Object.SetActive(false);
        });
        game.Frame(3);

        Assert.Equal(["a:created", "b:created", "a:active", "a:started"], log);
    }

    [Fact]
    public void Inactive_component_is_created_on_activation_and_started_before_its_first_frame()
    {
        Probe hidden = null!;
        using var game = Stage.Play(_ =>
        {
            hidden = Put<FrameProbe>("hidden");
            hidden.Object.SetActive(false);
        });
        game.Frame();
        Assert.Empty(log);

        hidden.Object.SetActive(true);
        // The second call changes nothing and must not repeat the callbacks.
        hidden.Object.SetActive(true);
        Assert.Equal(["hidden:created", "hidden:active"], log);

        game.Frame();
        // Hiding and showing again brings inactive and active, but neither created nor started a
        // second time.
        hidden.Object.SetActive(false);
        hidden.Object.SetActive(true);
        game.Frame();
        Assert.Equal("hidden:created hidden:active hidden:started hidden:frame hidden:late hidden:inactive hidden:active hidden:frame hidden:late",
            string.Join(' ', log));
    }

    [Fact]
    public void Closing_a_panel_opens_the_next_synchronously_and_hiding_a_parent_keeps_own_flags()
    {
        using var game = Stage.Play(_ =>
        {
            var parent = Put<Probe>("parent");
            var first = Put<Probe>("first", parent);
            var second = Put<Probe>("second", parent);
            second.Object.SetActive(false);
            first.On["inactive"] = () => second.Object.SetActive(true);
            // Reports from inside the callback: the object's own flag is still set, while IsActive
            // is already false for it and its parent.
            second.On["inactive"] = () => second.Say($"sees {second.Object.ActiveSelf} {second.Object.IsActive} {parent.Object.IsActive} {second.Object.Scene.IsLoaded}");
        });
        log.Clear();

        Scenes.FindObject("first")!.SetActive(false);
        Assert.Equal(["first:inactive", "second:created", "second:active"], log);

        Scenes.FindObject("parent")!.SetActive(false);
        var hidden = Scenes.FindObject("second")!;
        Assert.True(hidden.ActiveSelf);
        Assert.False(hidden.IsActive);
        Assert.Equal("second:sees True False False True", log[^1]);

        // The panel is shown again so that the unloading has something active to deactivate. This
        // time the scene already counts as not loaded, which gives the fourth False.
        hidden.Parent!.SetActive(true);
        Scenes.Reload();
        game.Frame();
        Assert.Contains("second:sees True False False False", log);
    }

    [Fact]
    public void Reparenting_activates_or_deactivates_with_the_new_parent()
    {
        using var game = Stage.Play(_ =>
        {
            var shown = Put<Probe>("shown");
            Put<Probe>("child", Put<Probe>("hidden"));
            Put<Probe>("grandchild", Scenes.FindObject("child"));
            // Hidden while the scene is still being built, so child and grandchild have had no
            // callback until the move under "shown", which creates both before it activates
            // either.
            Scenes.FindObject("hidden")!.SetActive(false);
        });
        log.Clear();

        Scenes.FindObject("child")!.SetParent(Scenes.FindObject("shown"));
        Assert.Equal(["child:created", "grandchild:created", "child:active", "grandchild:active"], log);
        Scenes.FindObject("child")!.SetParent(Scenes.FindObject("hidden"));
        Assert.Equal(["child:inactive", "grandchild:inactive"], log.Skip(4));
    }

    [Fact]
    public void Destroyed_component_is_missing_at_once_and_notified_at_the_end_of_the_frame()
    {
        using var game = Stage.Play(_ => Put<Probe>("it"));
        var probe = The<Probe>()!;
        log.Clear();

        probe.Object.Destroy();
        Assert.False(probe.Exists());
        Assert.Null(The<Probe>());
        Assert.Null(Scenes.FindObject("it"));
        Assert.Equal(["it:inactive"], log);

        // Calls on an object that is already destroyed have to pass without an exception and leave
        // the log with nothing but the destroyed notice that was due at the end of the frame.
        probe.Object.SetActive(false);
        probe.Object.AddChild("late").Add<Probe>();
        probe.Object.Destroy();
        probe.Object.SetParent(new SceneObject("home"));
        probe.Object.Survive();
        probe.Object.SetAsFirstSibling();
        probe.Enabled = false;
        Layout.Now(probe);
        game.Frame(2);
        Assert.Equal(["it:inactive", "it:destroyed"], log);
    }

    [Fact]
    public void An_instance_is_the_created_one_else_a_hidden_one_else_none()
    {
        using var game = Stage.Play(_ => Put<Probe>("panel").Object.SetActive(false));
        var panel = The<Probe>()!;
        // Marks the log ahead of the activation, which shows that being found by The did not
        // create the hidden component.
        panel.Log.Add("kept");
        Assert.Null(TheCreated<Probe>());

        panel.Object.SetActive(true);
        Assert.Equal(["kept", "panel:created", "panel:active"], log);
        Assert.Same(panel, TheCreated<Probe>());

        panel.Object.DestroyNow();
        Assert.Null(The<Probe>());
    }

    [Fact]
    public void Single_keeping_the_latest_destroys_the_first()
    {
        using var game = Stage.Play(_ => Put<Latest>("first"));
        log.Clear();
        Put<Latest>("second");
        // The first one is gone, destroyed notice included, before the second is created, and
        // without waiting for the end of a frame as Destroy does.
        Assert.Equal(["first:inactive", "first:destroyed", "second:created", "second:active"], log);
        Assert.Same(Scenes.FindObject("second")!.Get<Latest>(), The<Latest>());
    }

    [Fact]
    public void Reload_unloads_the_old_scene_first_and_notifies_survivors()
    {
        using var game = Stage.Play(_ =>
        {
            var bus = Put<Probe>("bus");
            var popup = Put<Probe>("popup");
            // Runs while the scene unloads. The bus was built first and is destroyed first, so its
            // FrameProbe can no longer be found here.
            popup.On["inactive"] = () => popup.Say(The<FrameProbe>() is null ? "no bus" : "raised");
            bus.Object.Add<FrameProbe>();
            var survivor = Put<Survivor>("survivor");
            // Each reload builds another survivor, which Single turns away in favour of the one
            // kept, before it is ever created.
            survivor.On["created"] = survivor.Object.Survive;
        });

        // The second pass shows that the survivor is kept again and the new scene unloads just
        // like the first.
        for (var i = 0; i < 2; i++)
        {
            log.Clear();
            Scenes.Reload();
            // Reload only asks for the change; the unloading and building happen in the next
            // frame.
            Assert.Empty(log);
            game.Frame();
            Assert.DoesNotContain("popup:raised", log);
            Assert.Contains("popup:no bus", log);
            Assert.DoesNotContain("survivor:created", log);
            Assert.Equal(1, log.Count(line => line == "survivor:loaded"));
            Assert.True(log.IndexOf("bus:destroyed") < log.IndexOf("popup:inactive"));
            Assert.True(log.IndexOf("popup:destroyed") < log.IndexOf("popup:created"));
            Assert.Equal("popup:started", log[^1]);
            Assert.Single(Scenes.All<Survivor>());
        }
    }

    [Fact]
    public void Quit_reaches_all_components_before_any_is_deactivated()
    {
        // Without using, because Dispose is the action under test and its callbacks are read
        // afterwards.
        var game = Stage.Play(_ =>
        {
            Put<FrameProbe>("a");
            Put<Probe>("b");
        });
        game.Frame();
        log.Clear();
        game.Dispose();
        Assert.Equal(["a:quit", "b:quit", "a:inactive", "a:destroyed", "b:inactive", "b:destroyed"], log);
    }

    [Fact]
    public void Fixed_steps_run_at_their_own_rate_and_stop_with_game_time()
    {
        using var game = Stage.Play(scene => scene.Add<StepCounter>());
        game.Advance(2);
        // Fifty steps a second make 100 in two seconds; the range leaves room for a last step that
        // falls on the boundary.
        Assert.InRange(The<StepCounter>()!.Steps, 99, 100);

        Time.Scale = 0;
        game.Advance(2);
        Assert.InRange(The<StepCounter>()!.Steps, 99, 100);
    }

    sealed class StepCounter : Component
    {
        public int Steps;

        protected override void EachStep() => Steps++;
    }

    [Fact]
    public void A_popup_due_to_close_waits_while_the_window_is_minimised()
    {
        Probe popup = null!, next = null!;
        using var game = Stage.Play(_ =>
        {
            popup = Put<Probe>("popup");
            next = Put<Probe>("next");
            next.Object.SetActive(false);
            popup.On["inactive"] = () => next.Object.SetActive(true);
        });
        Tweens.Later(popup, 0.1f, () => popup.Object.SetActive(false));
        log.Clear();

        var before = Time.Real;
        game.Minimise(3600);
        // Real time counts the whole hour, but the delayed call must not: it is still pending
        // after another 0.08 seconds and fires once two more frames carry it past 0.1.
        Assert.Equal(3600, Time.Real - before, 0.001);
        Assert.Equal(["popup:unfocused", "popup:paused", "popup:resumed", "popup:focused"], log);

        game.Advance(0.08f);
        Assert.False(next.Object.IsActive);
        game.Frame(2);
        Assert.True(next.Object.IsActive);
    }

    [Fact]
    public void A_failing_callback_stops_neither_the_others_nor_the_frame()
    {
        using var game = Stage.Play(_ =>
        {
            Put<FrameProbe>("bad").On["frame"] = () => throw new InvalidOperationException("no");
            Put<FrameProbe>("good");
        });
        var errors = new List<LogLine>();
        Log.Written += errors.Add;
        game.Frame();
        // Log.Written is static, so a handler left behind would go on collecting lines. Removal
        // works with a second errors.Add because delegates with the same target and method are
        // equal.
        Log.Written -= errors.Add;

        Assert.Contains("good:frame", log);
        Assert.Contains("bad", Assert.Single(errors).Text);
    }

    [Single]
    sealed class Survivor : Probe;

    [Single(keepsLatest: true)]
    sealed class Latest : Probe;
}
