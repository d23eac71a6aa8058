/*
 * Checks which object a touch, a click or the Back button reaches, and what buttons and polling
 * code see of it. Put builds named buttons that write their name to the shared log when clicked,
 * and the tests compare that log with the expected order of events. Input comes either from
 * helpers such as game.Tap or as raw events through HandleInput, several of which can fall into
 * one frame. Watcher, Touched and Closing are components that log polling, pointer callbacks and
 * Back.
 */
namespace Engine.Tests.Interface;

public sealed class PointerTests : WithoutErrors
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so each starts with an empty
    /// log.
    /// </summary>
    readonly List<string> log = [];

    /// <summary>
    /// Positions are offsets from the middle of the parent. With the default values two buttons
    /// cover each other exactly.
    /// </summary>
    Button Put(string name, SceneObject parent, float x = 0, float y = 0, float width = 200, float height = 100)
    {
        var at = parent.AddChild(name);
        at.Transform.Size = new Vector2(width, height);
        at.Transform.AnchoredPosition = new Vector2(x, y);
        at.Add<TouchArea>();
        return at.Add<Button>(button => button.Clicked += () => log.Add(name));
    }

    /// <summary>
    /// Each change is applied to two buttons of equal size at the same place, "over" being the
    /// later sibling. The last value is the button that a tap on their common middle should click,
    /// or nothing.
    /// </summary>
    public static TheoryData<string, Action<Button, Button>, string> Coverings => new()
    {
        { "later siblings lie on top", (_, _) => { }, "over" },
        { "order among siblings", (under, _) => under.Object.SetAsLastSibling(), "under" },
        { "hidden", (_, over) => over.Object.SetActive(false), "under" },
        { "touches fall through", (_, over) => over.Object.Get<TouchArea>()!.CatchesTouches = false, "under" },
        { "touches fall through a group", (_, over) => over.Object.Add<Group>(group => group.CatchesTouches = false), "under" },
        { "undrawn canvas", (_, over) => over.Object.Add<Canvas>(canvas => canvas.IsDrawn = false), "under" },
        { "lifted by a canvas", (under, _) => under.Object.Add<Canvas>(canvas => (canvas.OverridesOrder, canvas.Order) = (true, 1)), "under" },
        { "moved aside", (_, over) => over.Object.Transform.AnchoredPosition = new Vector2(101, 0), "under" },
        { "turned by a quarter", (_, over) => (over.Object.Transform.Angles, over.Object.Transform.AnchoredPosition) = (new Vector3(0, 0, 90), new Vector2(51, 0)), "under" },
        { "shrunk to nothing", (_, over) => over.Object.Transform.Scale = Vector3.Zero, "under" },
        { "disabled, yet in the way", (_, over) => over.Interactable = false, "" },
    };

    [Theory]
    [MemberData(nameof(Coverings))]
    public void A_tap_hits_what_lies_on_top(string _, Action<Button, Button> change, string hit)
    {
        Button under = null!, over = null!;
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("page");
            under = Put("under", page);
            over = Put("over", page);
        });
        // Applied to the running game, with no frame asked for between the change and the tap.
        change(under, over);

        game.Tap(under);
        Assert.Equal(hit, string.Join(' ', log));
    }

    /// <summary>
    /// The first tap hides the upper button, which exposes the lower one. A second tap at once and
    /// at the same place must be swallowed; after 0.3 seconds, or 40 away, it counts as a new tap.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "over")]
    [InlineData(0.3f, 0, "over under")]
    [InlineData(0, 40, "over under")]
    public void Second_half_of_a_double_click_presses_nothing_else(float pause, float distance, string hit)
    {
        Button over = null!;
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("page");
            Put("under", page);
            over = Put("over", page);
            over.Clicked += () => over.Object.SetActive(false);
        });
        // Taken before the first tap, as the button is hidden afterwards.
        var place = over.Object.MiddleOnScreen();

        game.Tap(place);
        game.Advance(pause);
        game.Tap(place + new Vector2(distance, 0));
        Assert.Equal(hit, string.Join(' ', log));
    }

    [Fact]
    public void Two_buttons_side_by_side_can_be_tapped_as_quickly_as_one()
    {
        Button left = null!;
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("page");
            left = Put("left", page);
            Put("right", page, x: 200);
        });
        // The buttons are 200 wide and 200 apart, so they meet 100 to the right of the left one's
        // middle.
        var border = left.Object.MiddleOnScreen() + new Vector2(100, 0);

        // The taps follow each other without a pause and at most 16 apart, sometimes on the same
        // button and sometimes on the other. None of them may be taken for the second half of a
        // double click.
        foreach (var x in (float[])[-8, 8, 8, -8])
            game.Tap(border + new Vector2(x, 0));

        Assert.Equal("left right right left", string.Join(' ', log));
    }

    [Fact]
    public void Mask_clips_touches_like_drawing()
    {
        Button inside = null!;
        using var game = Stage.Play(_ =>
        {
            var window = Canvas.Add("page").Object.AddChild("window");
            window.Transform.Size = new Vector2(100, 100);
            window.Add<Mask>();
            // The button reaches from 0 to 200 to the right of the window's middle, but the window
            // ends at 50. Its own middle at 100 is therefore clipped, while the point at 40 is
            // visible and can be hit.
            inside = Put("inside", window, x: 100);
        });

        game.Tap(inside);
        Assert.Empty(log);

        game.Tap(new Vector2(Screen.Width / 2 + 40, Screen.Height / 2));
        Assert.Equal(["inside"], log);
    }

    [Fact]
    public void Only_a_release_on_the_same_button_clicks_and_its_state_follows()
    {
        Button first = null!, second = null!;
        Group group = null!;
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("page");
            group = page.Object.Add<Group>();
            first = Put("first", page);
            second = Put("second", page, y: 300);
            // Only the first button logs its states. The second one shows up in the log with
            // clicks alone.
            first.StateChanged += state => log.Add(state.ToString());
        });

        game.Press(first);
        // The middle of the second button, 300 above the screen's middle at 960. Releasing there
        // must click neither button.
        game.MoveTo(new Vector2(540, 1260));
        game.Release();
        Assert.Equal(["Pressed", "Normal"], log);

        log.Clear();
        // The group's switch disables the button and enables it again. The tap in between leaves
        // no trace, not even a "Pressed".
        group.Interactable = false;
        game.Tap(first);
        group.Interactable = true;
        Assert.Equal(["Disabled", "Normal"], log);

        log.Clear();
        game.Press(first);
        // Switching input off during a press brings the button back to normal without a click.
        // Taps are lost until it is switched on again, so only the last one is logged.
        Pointer.Enabled = false;
        game.Release();
        game.Tap(second);
        Pointer.Enabled = true;
        game.Tap(second);
        Assert.Equal(["Pressed", "Normal", "second"], log);
    }

    [Fact]
    public void Press_is_ignored_if_the_tween_it_completes_disables_input()
    {
        Button button = null!;
        using var game = Stage.Play(_ => button = Put("button", Canvas.Add("page")));
        // The tap ends the tween first, and its callback switches input off. The press that caused
        // this must then not reach the button.
        button.ScaleTo(1, 9).UntilTap().OnComplete(() => Pointer.Enabled = false);
        game.Tap(button);
        Assert.Equal(ControlState.Normal, button.State);
        Assert.Empty(log);
    }

    [Fact]
    public void Polling_sees_every_tap_and_whether_it_hit_the_interface()
    {
        using var game = Stage.Play(scene =>
        {
            var button = Put("button", Canvas.Add("page"));
            // The button disappears with its own click, yet polling must still report that this
            // press was covered.
            button.Clicked += () => button.Object.SetActive(false);
            scene.Add<Watcher>(watcher => watcher.Log = log);
        });

        // Within one slow frame: two clicks of a mouse with the way between them, and a finger that slips.
        foreach (var (kind, x) in new[]
        {
            (InputKind.Move, 540f), (InputKind.Press, 540), (InputKind.Release, 540),
            (InputKind.Move, 100), (InputKind.Press, 100), (InputKind.Release, 100),
            (InputKind.Press, 700), (InputKind.Release, 710),
        })
        {
            // Only queues up the input here; the frames below work through it.
            game.Runtime.HandleInput(new InputEvent(kind, new Vector2(x, 960)));
        }

        // Watcher adds at most one entry per call, so three presses need several frames to be
        // seen.
        game.Frame(5);
        // The click is logged before the poll of the same press. The slip of 10 on release doesn't
        // matter, as the place polled is that of the press.
        Assert.Equal(["button", "540 covered", "100 free", "700 free"], log);
        Assert.False(game.Runtime.Pointer.IsDown);
    }

    [Theory]
    [InlineData(20, "pressed clicked")]
    [InlineData(300, "pressed dragged 275 ended")]
    public void A_press_with_its_movement_and_release_in_one_slow_frame_is_a_tap_or_a_drag(float distance, string expected)
    {
        using var game = Stage.Play(_ =>
        {
            var area = Canvas.Add("page").Object.AddChild("area");
            area.Transform.Fill();
            area.Add<TouchArea>();
            area.Add<Touched>(touched => touched.Log = log);
        });

        foreach (var (kind, x) in new[] { (InputKind.Press, 400), (InputKind.Move, 400 + distance), (InputKind.Release, 400 + distance) })
            game.Runtime.HandleInput(new InputEvent(kind, new Vector2(x, 960)));

        game.Frame(3);
        Assert.Equal(expected, string.Join(' ', log));
    }

    [Fact]
    public void Back_button_closes_the_topmost_panel()
    {
        Closing low = null!, high = null!, unseen = null!;
        using var game = Stage.Play(_ =>
        {
            Closing Open(string name, int order) => Canvas.Add(name, order).Object.Add<Closing>(closing => (closing.Name, closing.Log) = (name, log));
            high = Open("high", 5);
            low = Open("low", 1);
            // Has the highest order but isn't drawn, so Back must pass it over.
            unseen = Open("unseen", 9);
            unseen.Object.Get<Canvas>()!.IsDrawn = false;
        });

        // One press more than there are visible panels. The third finds nothing to close and must
        // log nothing.
        for (var i = 0; i < 3; i++)
            game.Key(InputKey.Back);

        Assert.Equal(["high", "low"], log);
    }

    [Theory]
    [InlineData(0, "")]
    [InlineData(1, "button 0")]
    [InlineData(2, "")]
    public void Back_button_clicks_the_only_button_of_a_popup_and_never_reaches_the_page_below(int buttons, string expected)
    {
        using var game = Stage.Play(_ =>
        {
            Canvas.Add("page").Object.Add<Closing>(closing => (closing.Name, closing.Log) = ("page", log));
            var popup = Canvas.Add("popup", 1).Object;
            var dimming = popup.AddChild("Dimming");
            dimming.Transform.Fill();
            dimming.Add<TouchArea>();
            for (var i = 0; i < buttons; i++)
            {
                // Declared inside the loop so that each handler keeps its own name. The loop
                // variable is shared and would have moved on by the time of the click.
                var name = $"button {i}";
                popup.AddChild(name).Add<Button>(button => button.Clicked = () => log.Add(name));
            }
        });

        game.Key(InputKey.Back);

        Assert.Equal(expected, string.Join(", ", log));
    }

    sealed class Watcher : Component
    {
        public List<string> Log = [];

        protected override void EachFrame()
        {
            if (Pointer.WasPressed)
                Log.Add($"{Pointer.Place.X} {(Pointer.IsOverInterface ? "covered" : "free")}");
        }
    }

    sealed class Touched : Component, IPointerDown, IPointerClick, IPointerDrag
    {
        public List<string> Log = [];

        public void PointerDown(PointerEvent pointer) => Log.Add("pressed");

        public void PointerClick(PointerEvent pointer) => Log.Add("clicked");

        /// <summary>
        /// Without this, a release after a drag could still count as a click.
        /// </summary>
        public void DragBegan(PointerEvent pointer) => pointer.CancelClick();

        public void Dragged(PointerEvent pointer) => Log.Add($"dragged {pointer.Delta.X}");

        public void DragEnded(PointerEvent pointer) => Log.Add("ended");
    }

    sealed class Closing : Component, IBackPressed
    {
        public string Name = "";
        public List<string> Log = [];

        public bool BackPressed()
        {
            Log.Add(Name);
            // Hiding itself is what lets the next press of Back reach the panel below.
            Object.SetActive(false);
            return true;
        }
    }
}
