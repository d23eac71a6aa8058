/*
 * Checks how a ScrollView shares touches with the buttons in it and how it moves by drag, fling,
 * wheel and code. PlayList starts a game with one list, and AddList can also nest a second list in
 * a row. The rows log their clicks and state changes to the shared log. Content of 1000 in a
 * window of 500 can move by 500, so PositionY runs from 1 at the top to 0 at the bottom, and a
 * drag loses its first 25 before it moves anything.
 */
namespace Engine.Tests.Interface;

public sealed class ScrollViewTests : WithoutErrors
{
    readonly List<string> log = [];
    ScrollView view = null!;
    SceneObject page = null!;

    /// <summary>A window of 400 × 500 in the middle of the screen, on ten buttons of 100.</summary>
    HeadlessGame PlayList(Action<ScrollView>? setUp = null) => Stage.Play(_ =>
    {
        page = Canvas.Add("page");
        view = AddList(page, setUp);
    });

    /// <summary>
    /// The set-up callback is handed over when the view is added, before there are any rows. Row 2
    /// ends up in the middle of the window, as its middle is 250 from the top.
    /// </summary>
    ScrollView AddList(SceneObject parent, Action<ScrollView>? setUp = null)
    {
        var window = parent.AddChild("list");
        window.Transform.Size = new Vector2(400, 500);
        var list = window.Add(setUp);
        list.Content.Add<VerticalLayout>();
        for (var i = 0; i < 10; i++)
        {
            var row = list.Content.AddChild($"row {i}");
            row.Transform.Size = new Vector2(400, 100);
            row.Add<TouchArea>();
            row.Add<Button>(button =>
            {
                button.Clicked += () => log.Add(row.Name);
                button.StateChanged += state => log.Add(state.ToString());
            });
        }

        return list;
    }

    [Fact]
    public void A_drag_on_a_button_scrolls_the_list_and_is_no_click()
    {
        using var game = PlayList();
        var row = view.Content.Children[2];
        // A movement of 10 is too short for a drag, so the list stays where it is and the button
        // is clicked.
        game.Drag(row, new Vector2(0, 10));
        Assert.Equal(["Pressed", "Normal", "row 2"], log);
        Assert.Equal(1, view.PositionY);

        log.Clear();
        game.Press(row);
        game.MoveTo(new Vector2(540, 1060));
        game.MoveTo(new Vector2(540, 1135));
        Assert.Equal(["Pressed", "Normal"], log);
        // The finger has moved 175, of which 150 count: 1 - 150 / 500 = 0.7. The button went back
        // to normal when the drag began, so the release adds nothing to the log.
        Assert.Equal(0.7f, view.PositionY, 0.001f);

        game.Release();
        Assert.Equal(["Pressed", "Normal"], log);
    }

    /// <summary>Nobody tells the game then that the button is released.</summary>
    [Fact]
    public void A_list_that_is_minimised_during_a_drag_no_longer_follows_the_mouse()
    {
        using var game = PlayList();
        game.Press(view.Content.Children[2]);
        game.MoveTo(new Vector2(540, 1135));
        game.Minimise(seconds: 1);
        game.Advance(3);
        // Read after three seconds, so that any remaining motion isn't mistaken for following the
        // mouse.
        var place = view.PositionY;
        game.MoveTo(new Vector2(540, 1300));
        Assert.Equal(place, view.PositionY);
    }

    [Fact]
    public void A_tap_is_heard_with_the_press_but_in_a_list_only_with_the_click()
    {
        using var game = PlayList();
        var free = page.AddChild("free").Add<Button>();
        free.Object.Add<TouchArea>();
        // Puts the button above the list, whose upper edge is 250 from the middle.
        free.Object.Transform.AnchoredPosition = new Vector2(0, 500);
        free.Heard = () => log.Add("heard");
        game.Press(free);
        Assert.Equal(["heard"], log);
        game.Release();
        Assert.Equal(["heard"], log);

        var row = view.Content.Children[2];
        row.Get<Button>()!.Heard = () => log.Add("heard in list");
        log.Clear();
        game.Tap(row);
        // Only the last two entries count, as the row logs its states as well. In a list the press
        // may still become a drag, so the sound waits until the click is certain.
        Assert.Equal(["heard in list", "row 2"], log[^2..]);

        log.Clear();
        game.Drag(row, new Vector2(0, 200));
        Assert.DoesNotContain("heard in list", log);
    }

    [Fact]
    public void Forwarded_drag_cancels_the_click_only_if_a_list_takes_it()
    {
        using var game = PlayList();
        var row = view.Content.Children[2];
        row.Add<DragForwarder>().List = view;
        game.Drag(row, new Vector2(0, 40), 0.1f);
        Assert.True(view.PositionY < 1);

        view.Enabled = false;
        view.PositionY = 1;
        game.Drag(row, new Vector2(0, 40), 0.1f);
        Assert.Equal(1, view.PositionY);
        // The log still holds both drags. A single click in it shows that the first drag, which
        // the list took, cancelled the click, and that the second, with the list disabled, didn't.
        Assert.Equal("row 2", Assert.Single(log, line => line.StartsWith("row", StringComparison.Ordinal)));
    }

    /// <summary>
    /// Sits on a row and hands each stage of a drag to the list. The list decides there whether it
    /// takes the drag.
    /// </summary>
    sealed class DragForwarder : Component, IPointerDrag
    {
        public ScrollView List = null!;

        public void DragMayBegin(PointerEvent pointer) => List.DragMayBegin(pointer);

        public void DragBegan(PointerEvent pointer) => List.DragBegan(pointer);

        public void Dragged(PointerEvent pointer) => List.Dragged(pointer);

        public void DragEnded(PointerEvent pointer) => List.DragEnded(pointer);
    }

    [Fact]
    public void Flung_list_coasts_overscrolls_and_stops_on_a_tap()
    {
        using var game = PlayList();
        var middle = new Vector2(540, 960);
        game.Drag(middle, middle + new Vector2(0, 150), 0.1f);
        var letGo = view.PositionY;
        game.Frame(5);
        // Five frames after the release the list has coasted by at least another 50.
        Assert.InRange(view.PositionY, 0, letGo - 0.1f);

        log.Clear();
        game.Tap(middle);
        // The tap stops the moving list and must not click the row that happens to be under the
        // finger.
        Assert.DoesNotContain(log, line => line.StartsWith("row", StringComparison.Ordinal));
        var stopped = view.PositionY;
        game.Advance(1);
        Assert.Equal(stopped, view.PositionY);

        game.Press(middle);
        game.MoveTo(middle + new Vector2(0, 900));
        // The finger's way would be worth 875 / 500 = 1.75, yet the list goes only 0.1 to 0.3
        // beyond its end. After the release it returns to 0.
        Assert.InRange(view.PositionY, -0.3f, -0.1f);
        game.Release();
        game.Advance(1);
        Assert.Equal(0, view.PositionY, 0.001f);

        game.Draw(0.1f).Dispose();
        game.Frame();
        // A list at rest must not keep asking for new pictures.
        Assert.False(game.Runtime.NeedsDrawing);
    }

    [Fact]
    public void Drags_go_to_the_list_that_scrolls_in_their_direction()
    {
        ScrollView inner = null!;
        using var game = PlayList();
        inner = AddList(view.Content.Children[0], list => (list.ScrollsX, list.ScrollsY) = (true, false));
        inner.Object.Transform.Size = new Vector2(300, 100);
        inner.Content.Transform.Width = 900;
        // The inner list is meant to scroll sideways over the width set by hand, so the layout
        // that AddList put on its content is taken away.
        inner.Content.Get<VerticalLayout>()!.Remove();
        game.Frame();

        game.Drag(inner, new Vector2(-200, 0), 1);
        // Of the 200 dragged, 175 count, over a range of 900 - 300 = 600, which gives about 0.29.
        // The outer list must not move.
        Assert.True(inner.PositionX > 0.2f);
        Assert.Equal(1, view.PositionY);

        game.Drag(inner, new Vector2(0, 100), 1);
        // The inner list doesn't scroll vertically, so the drag goes to the outer one: 75 / 500 =
        // 0.15 away from the top.
        Assert.True(view.PositionY < 0.9f);
    }

    [Fact]
    public void Scroll_positions_reveal_rows_and_axis_locks_hold()
    {
        var scrolled = 0;
        using var game = PlayList(list => list.Scrolled += () => scrolled++);
        view.PositionY = 0;
        Assert.Equal(500, view.Content.Transform.AnchoredPosition.Y);

        view.ScrollTo(view.PositionOf(view.Content.Children[4]), 0.5f);
        game.Advance(1);
        // The row is brought to the middle of the window. Its own middle is 450 from the top, so
        // the content moves by 450 - 250 = 200, and 1 - 200 / 500 = 0.6.
        Assert.Equal(0.6f, view.PositionY, 0.001f);
        game.Tap(new Vector2(540, 960));
        Assert.Contains("row 4", log);
        // Scrolled has to be raised throughout the half second of gliding, not just once at the
        // end.
        Assert.InRange(scrolled, 20, 40);

        game.Wheel(view, 1);
        game.Advance(1);
        // One step of the wheel moves the content by 160.
        Assert.Equal(0.6f + 160 / 500f, view.PositionY, 0.01f);

        view.ScrollTo(view.PositionOf(view.Content.Children[9]), 5);
        game.Press(new Vector2(540, 960));
        game.MoveTo(new Vector2(540, 930));
        // Touching the list ends the five-second scroll. The finger then rests for a second before
        // it lets go, so there is no speed left to coast with.
        var held = view.PositionY;
        game.Advance(1);
        game.Release();
        game.Advance(3);
        Assert.Equal(held, view.PositionY, 0.001f);
        view.PositionY = 0.6f + 160 / 500f;

        // The lock applies to drags from now on; the position was set just before it.
        view.ScrollsY = false;
        game.Drag(view, new Vector2(0, 200));
        Assert.Equal(0.6f + 160 / 500f, view.PositionY, 0.01f);
    }

    [Fact]
    public void Subclass_can_scale_the_drag_delta()
    {
        using var game = Stage.Play(_ =>
        {
            var window = Canvas.Add("page").Object.AddChild("list");
            window.Transform.Size = new Vector2(400, 500);
            view = window.Add<FastList>();
            view.Content.AddChild("long").Transform.Size = new Vector2(400, 2000);
            view.Content.Add<VerticalLayout>();
        });

        game.Drag(view, new Vector2(0, 125), 0.2f);
        // Of the 125 dragged, 100 count, and the subclass doubles them. Inertia is off, so no
        // coasting is added after the release.
        Assert.Equal(200, view.Content.Transform.AnchoredPosition.Y, 1f);
    }

    sealed class FastList : ScrollView
    {
        public FastList() => HasInertia = false;

        public override void Dragged(PointerEvent pointer)
        {
            // Has to happen before the base method reads the delta.
            pointer.Delta *= 2;
            base.Dragged(pointer);
        }
    }
}
