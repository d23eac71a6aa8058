/*
 * Checks where layout components put their children, when a layout runs again and what a frame
 * costs. Scenes are built from Block, an object with a given starting size, and Places turns the
 * resulting rectangles into one string, so that a wrong place shows up as a difference in text.
 * Rooms feeds builders and expected strings to a single theory; the other tests change a running
 * scene and let Layout.Now or game.Frame apply the change before they read sizes. Text and
 * Resizable are helper components that count measurements and record resizes.
 */
namespace Engine.Tests.Interface;

public sealed class LayoutTests : WithoutErrors
{
    /// <summary>
    /// The size is only a starting value: a layout on the parent may overwrite it. The optional
    /// callback adds a LayoutElement, so without it the block makes no requests of its own.
    /// </summary>
    static SceneObject Block(SceneObject parent, float width, float height, Action<LayoutElement>? asks = null)
    {
        var block = parent.AddChild("block");
        block.Transform.Size = new Vector2(width, height);
        if (asks is not null)
            block.Add(asks);

        return block;
    }

    /// <summary>The children's rectangles: x and y of the upper left corner, width × height.</summary>
    static string Places(SceneObject parent)
    {
        // Transforms count y upwards from the lower corner, so the height is added to reach the
        // upper left corner, from which the results are measured.
        var corner = parent.Transform.Corner + new Vector2(0, parent.Transform.Height);
        return string.Join(" ", parent.Children.Where(child => child.ActiveSelf).Select(child =>
        {
            var at = child.Transform;
            // The child's lower left corner relative to the parent's upper left one. With a parent
            // of 300 × 200 whose corner is (-150, -100), a child of 100 × 50 at (-45, 0) with
            // corner (-50, -25) gives (55, -125). Negating y and taking off the height turns that
            // into "55,75,100x50".
            var place = new Vector2(at.LocalPosition.X, at.LocalPosition.Y) + at.Corner - corner;
            return $"{place.X:0.#},{-place.Y - at.Height:0.#},{at.Width:0.#}x{at.Height:0.#}";
        }));
    }

    [Fact]
    public void A_destroyed_row_is_out_of_the_layout_at_once_and_a_hidden_one_too()
    {
        using var game = Stage.Play(_ => { });
        var list = new SceneObject("list");
        list.Add<VerticalLayout>();
        list.Add<ContentFitter>(fitter => fitter.Height = true);
        var rows = Enumerable.Range(0, 3).Select(_ => Block(list, 50, 100)).ToList();
        Layout.Now();
        Assert.Equal(300, list.Transform.Height);

        // Three rows of 100 make 300. The destroyed row must not count in the very next layout,
        // even though no frame has passed in between.
        rows[0].Destroy();
        Layout.Now();
        Assert.Equal(200, list.Transform.Height);

        // An inactive list isn't laid out until it is shown or asked.
        list.SetActive(false);
        rows[1].SetActive(false);
        game.Frame();
        Assert.Equal(200, list.Transform.Height);
        // Asking for a layout from a child reaches the inactive list above it. Rows 0 and 1 are
        // out by now, so only 100 of height remains.
        Layout.Now(rows[2]);
        Assert.Equal(100, list.Transform.Height);
        // The row comes back while the list is still hidden. The list has to catch up once it is
        // shown, although nothing changes in it after that.
        rows[1].SetActive(true);
        game.Frame();
        list.SetActive(true);
        game.Frame();
        Assert.Equal(200, list.Transform.Height);
        Assert.Equal("0,0,50x100 0,100,50x100", Places(list));
    }

    /// <summary>
    /// Each entry has a name, a builder and the expected result of Places. The builder gets a room
    /// of 300 × 200 and returns the object whose children are compared, which needn't be the room
    /// itself.
    /// </summary>
    public static TheoryData<string, Func<SceneObject, SceneObject>, string> Rooms => new()
    {
        {
            "in the middle, overlapping",
            room =>
            {
                // Two blocks of 100 that overlap by 10 take 190, so the first starts at (300 -
                // 190) / 2 = 55 and the second 90 further on. Vertically, (200 - 50) / 2 = 75.
                room.Add<HorizontalLayout>(row => (row.Spacing, row.Align) = (-10, Align.Middle));
                return Fill(room, 2);
            },
            "55,75,100x50 145,75,100x50"
        },
        {
            "padding and reversed order",
            room =>
            {
                // Places keeps the order of the children, so the first rectangle is the lower one
                // here: the second child sits at the padding of 20, the first at 20 + 50 + 5 = 75.
                room.Add<VerticalLayout>(column => (column.Padding, column.Spacing, column.IsReversed) = (new Edges(10, 20, 0, 0), 5, true));
                return Fill(room, 2);
            },
            "10,75,100x50 10,20,100x50"
        },
        {
            "flexible ones share the rest",
            room =>
            {
                // The preferred widths 60, 0 and 60 leave 180 of the 300. That is shared 1 : 2
                // between the flexible ones, which gives 0 + 60 and 60 + 120. Heights fill the
                // 200.
                room.Add<HorizontalLayout>(row => row.Heights = Sizing.Fill);
                Block(room, 60, 10);
                Block(room, 0, 10, asks => asks.FlexibleWidth = 1);
                Block(room, 0, 10, asks => (asks.PreferredWidth, asks.FlexibleWidth) = (60, 2));
                return room;
            },
            "0,0,60x200 60,0,60x200 120,0,180x200"
        },
        {
            "contents give way where there isn't room for all",
            room =>
            {
                // The three would like 300, 100 and 100 but have only 300. The width asked for
                // through a LayoutElement is kept, and the texts share the remaining 200 as 3 : 1,
                // hence 150 and 50.
                room.Add<HorizontalLayout>(row => row.Widths = Sizing.Preferred);
                Block(room, 0, 10).Add<Text>(text => text.Letters = 30);
                Block(room, 0, 10, asks => asks.PreferredWidth = 100);
                Block(room, 0, 10).Add<Text>(text => text.Letters = 10);
                return room;
            },
            "0,0,150x10 150,0,100x10 250,0,50x10"
        },
        {
            "one that ignores the layout",
            room =>
            {
                room.Add<VerticalLayout>();
                // Filling the room must survive the layout, and the next block must start at the
                // top as if this one weren't there.
                Block(room, 300, 200, asks => asks.IgnoresLayout = true).Transform.Fill();
                Block(room, 30, 40);
                return room;
            },
            "0,0,300x200 0,0,30x40"
        },
        {
            "a grid, its last row in the middle",
            room =>
            {
                // Three cells take 3 × 90 + 2 × 10 = 290, so a row starts at 5 and a fourth cell
                // wouldn't fit. The two left over take 190 and start at 55, one cell and one gap
                // further down.
                room.Add<GridLayout>(grid => (grid.CellSize, grid.Spacing, grid.Align, grid.AlignsLastRow) = (new Vector2(90, 40), new Vector2(10), Align.Top, true));
                return Fill(room, 5);
            },
            "5,0,90x40 105,0,90x40 205,0,90x40 55,50,90x40 155,50,90x40"
        },
        {
            "a text wraps to the width that the column gives it, and the column grows with it",
            room =>
            {
                var column = Block(room, 0, 0);
                // An inset of 50 on each side leaves the column 200 wide. At that width 20 letters
                // fit in a line, so 50 letters need three lines of 20, and the row becomes 60
                // high. This works only if widths are settled before heights are measured.
                column.Transform.Fill(50);
                column.Add<VerticalLayout>(layout => layout.Widths = Sizing.Fill);
                var row = column.AddChild("row");
                row.Add<HorizontalLayout>(layout => (layout.Widths, layout.Heights) = (Sizing.Fill, Sizing.Preferred));
                row.Add<ContentFitter>(fitter => fitter.Height = true);
                row.AddChild("text").Add<Text>(text => text.Letters = 50);
                Block(column, 10, 10);
                return column;
            },
            "0,0,200x60 0,60,200x10"
        },
        {
            "as large as fits, with its proportions",
            room =>
            {
                // With a ratio of 1, the largest square inside 300 × 200 has sides of 200 and is
                // centred at x = 50. The smallest one around it has sides of 300 and sticks out by
                // 50 at the top, hence the negative y.
                Block(room, 0, 0).Add<AspectFitter>(fitter => (fitter.Ratio, fitter.Fit) = (1, AspectFit.InsideParent));
                Block(room, 0, 0).Add<AspectFitter>(fitter => (fitter.Ratio, fitter.Fit) = (1, AspectFit.AroundParent));
                return room;
            },
            "50,0,200x200 0,-50,300x300"
        },
    };

    /// <summary>
    /// Returns the room so that a builder can end with this call.
    /// </summary>
    static SceneObject Fill(SceneObject room, int count)
    {
        for (var i = 0; i < count; i++)
            Block(room, 100, 50);

        return room;
    }

    [Theory]
    [MemberData(nameof(Rooms))]
    public void Layouts_arrange_children_in_300_by_200(string _, Func<SceneObject, SceneObject> build, string places)
    {
        SceneObject looked = null!;
        using var game = Stage.Play(_ =>
        {
            var room = new SceneObject("room");
            room.Transform.Size = new Vector2(300, 200);
            looked = build(room);
        });

        // No further frame is run, so the rectangles have to be settled by the time Stage.Play
        // returns.
        Assert.Equal(places, Places(looked));
    }

    [Fact]
    public void Stretched_child_is_notified_of_a_resize_and_laid_out_again()
    {
        var log = new List<string>();
        SceneObject panel = null!, inner = null!;
        using var game = Stage.Play(_ =>
        {
            panel = Block(Canvas.Add("page"), 400, 300);
            // The sheet has no layout of its own. A change of the panel's width has to pass
            // through it to reach the inner object.
            var sheet = Block(panel, 0, 0);
            sheet.Transform.Fill();
            inner = Block(sheet, 0, 0);
            inner.Transform.Fill(50);
            inner.Add<Resizable>(resizable => resizable.Log = log);
            inner.Add<HorizontalLayout>(row => row.Align = Align.Right);
            Block(inner, 100, 200);
        });

        panel.Transform.Width = 500;
        game.Frame();
        // The inset of 50 on each side turns 400 × 300 into 300 × 200, and the wider panel into
        // 400 × 200. One entry per size shows that there was no extra notification. Aligned to the
        // right, the block of 100 then starts at 300.
        Assert.Equal(["300x200", "400x200"], log);
        Assert.Equal("300,0,100x200", Places(inner));

        // Inactive objects are notified when they are shown.
        inner.Parent!.SetActive(false);
        panel.Transform.Width = 600;
        game.Frame();
        Assert.Equal(2, log.Count);
        inner.Parent.SetActive(true);
        game.Frame();
        Assert.Equal("500x200", log[^1]);
        Assert.Equal("400,0,100x200", Places(inner));
    }

    [Fact]
    public void A_steady_frame_lays_out_nothing_and_a_busy_one_allocates_nothing()
    {
        SceneObject list = null!;
        var texts = new List<Text>();
        using var game = Stage.Play(_ =>
        {
            list = Block(Canvas.Add("page"), 400, 300);
            list.Add<VerticalLayout>(column => column.Heights = Sizing.Preferred);
            list.Add<ContentFitter>(fitter => fitter.Height = true);
            for (var i = 0; i < 100; i++)
                texts.Add(Block(list, 400, 0).Add<Text>(text => text.Letters = 10));
        });
        game.Frame(3);

        // The count is compared across one unchanged frame, after three frames in which the scene
        // could settle.
        var measured = texts[0].Measured;
        game.Frame();
        Assert.Equal(measured, texts[0].Measured);

        // The first change triggers JIT compilation.
        foreach (var letters in new[] { 90, 10 })
        {
            texts[99].Letters = letters;
            game.Frame(30);
        }

        // Lives outside the measured action so that each run of it takes the next twenty texts
        // instead of changing the same ones again.
        var changed = 0;
        Assert.Equal(0, Memory.AllocatedBy(() =>
        {
            for (var end = changed + 20; changed < end; changed++)
            {
                texts[changed].Letters = 90;
                game.Frame();
            }
        }));
        // At a width of 400, 40 letters fit in a line, so 90 letters take three lines, or 60, and
        // 10 letters take 20. The sum expects 60 changed texts, which means three runs of the
        // action with twenty each.
        Assert.Equal(40 * 20 + 60 * 60, list.Transform.Height);
    }

    /// <summary>Letters of 10 × 20 that wrap at the present width.</summary>
    sealed class Text : Visual
    {
        /// <summary>
        /// Goes up with each read of PreferredSize, which lets a test notice a layout that leaves
        /// no other trace.
        /// </summary>
        public int Measured;

        public int Letters
        {
            get;
            set
            {
                field = value;
                // Reports the change even if the value is the same as before.
                SizeChanged();
            }
        }

        public override Vector2 PreferredSize
        {
            get
            {
                Measured++;
                // At least one letter per line, as a width below 10 would otherwise lead to a
                // division by zero.
                var inLine = Math.Max(1, (int)(Object.Transform.Width / 10));
                // The width is that of a single unwrapped line, while the height depends on the
                // present width. The integer division rounds up: 50 letters at 20 per line give 69
                // / 20 = 3 lines, and no letters give a height of 0.
                return new Vector2(Letters * 10, (Letters + inLine - 1) / inLine * 20);
            }
        }

        protected override void Draw(Pen pen) { }
    }

    sealed class Resizable : Component, IResized
    {
        /// <summary>
        /// Tests put their own list here, so that the entries can be read without the component.
        /// </summary>
        public List<string> Log = [];

        public void Resized() => Log.Add($"{Object.Transform.Width}x{Object.Transform.Height}");
    }
}
