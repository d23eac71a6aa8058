/*
 * Checks how places in the world map to the screen and back, what is drawn over what, and which
 * object or button a point hits. Under the default camera, one unit of Z is 130 pixels down the
 * screen and one unit of height 30 pixels up, and most expected positions follow from these two.
 * Camera.ToScreen, Tap and Picking count y from the bottom, while ColorAt and the layout's numbers
 * count from the top, hence the many `1920 -`.
 */
using SkiaSharp;

namespace Engine.Tests.Space;

public sealed class WorldTests
{
    /// <summary>
    /// Read afresh at each use, so the scene must have added a camera first.
    /// </summary>
    static Camera Camera => Camera.Main!;

    [Fact]
    public void The_default_camera_matches_the_board_layout()
    {
        using var game = Stage.Play(scene => scene.Add<Camera>());

        // Second slot of the third row: its middle, its last coin, the same coin lifted by one unit.
        var slot = BoardPlan.Slot(1, 2);
        var coin = slot + BoardPlan.Place(9);
        Assert.Equal(0.2f, (BoardPlan.Place(9) - BoardPlan.Place(8)).Z, 5);
        // Columns lie 202 apart from a left edge at 47, and 89 is half a slot's width. Down the
        // screen, 263 is the first row's top, 830 is two rows, and 197.5 is half a slot's height.
        AssertNear(new Vector2(47 + 202 + 89, 1920 - (263 + 830 + 197.5f)), Camera.ToScreen(slot));
        AssertNear(new Vector2(47 + 202 + 89, 1920 - (263 + 830 + 86 + 9 * 26)), Camera.ToScreen(coin));
        AssertNear(new Vector2(0, 30), Camera.ToScreen(coin + Vector3.UnitY) - Camera.ToScreen(coin));

        // And back again, also with another view.
        Camera.Object.Transform.Position = new Vector3(1, 2, 3);
        Camera.Object.Transform.Angles = new Vector3(-10, 20, 5);
        Camera.Zoom = 1.5f;
        // A screen point stands for a whole line of sight, so the height is needed to pick one
        // place on it.
        var there = Camera.ToWorld(Camera.ToScreen(coin with { Y = 0.5f }), height: 0.5f);
        Assert.True(Vector3.Distance(there, coin with { Y = 0.5f }) < 0.001f, $"{there}");
    }

    [Fact]
    public void Objects_are_sorted_by_depth_and_height()
    {
        WorldPicture far = null!, near = null!;
        using var game = Stage.Play(scene =>
        {
            scene.Add<Camera>();
            near = WorldPicture.Add(null, new Block(SKColors.Red, 20, 20), new Vector3(0, 0, 0.05f));
            far = WorldPicture.Add(null, new Block(SKColors.Blue, 20, 20));
            Picture.Add(Canvas.Add("backdrop", order: -1), new Block(SKColors.Gray, 1080, 1920));
            Picture.Add(Canvas.Add("buttons"), new Block(SKColors.Lime, 8, 8)).Object.Transform.PlaceAt(531, 950, 8, 8);
        });

        // The near block lies 6.5 pixels lower and covers the far one where they overlap. The
        // canvas of order -1 stays behind both, the buttons' canvas in front.
        Assert.Equal(SKColors.Red, game.ColorAt(545, 960));
        Assert.Equal(SKColors.Lime, game.ColorAt(535, 954));
        Assert.Equal(SKColors.Gray, game.ColorAt(545, 940));

        // Raising the far block by 0.2 lifts it 6 pixels and puts it on top, although the other is
        // still nearer; the order set next outweighs both.
        far.Object.Transform.LocalPosition = new Vector3(0, 0.2f, 0);
        Assert.Equal(SKColors.Blue, game.ColorAt(545, 960));

        near.Order = 1;
        Assert.Equal(SKColors.Red, game.ColorAt(545, 960));

        near.Enabled = false;
        far.Offset = new Vector2(100, 50);
        Assert.Equal(SKColors.Gray, game.ColorAt(545, 960));
        // The offset counts up the screen: from a centre at 540, 954 the block moves to 640, 904.
        Assert.Equal(SKColors.Blue, game.ColorAt(645, 904));
    }

    [Fact]
    public void A_world_button_follows_its_parent_and_takes_taps()
    {
        Button buy = null!;
        SceneObject slot = null!;
        var taps = 0;
        using var game = Stage.Play(scene =>
        {
            scene.Add<Camera>();
            slot = scene.AddObject("slot");
            var price = Canvas.AddInWorld("price", slot, new Vector3(0, 0, 1));
            var picture = Picture.Add(price, new Block(SKColors.Lime, 100, 40));
            picture.Object.Transform.LocalPosition = new Vector3(50, 0, 0);
            buy = picture.Object.Add<Button>();
            buy.Clicked += () => taps++;
            WorldPicture.Add(slot, new Block(SKColors.Blue, 30, 30), new Vector3(0, 0, 1.1f));
        });

        slot.Transform.Position = Camera.Ground(300, 500);
        // The canvas hangs 130 pixels below the slot, at 630, and the picture covers x 300 to 400
        // and y 610 to 650. So 398, 648 is just inside its corner and 402 just outside; the blue
        // block is a little nearer and covers the left end.
        Assert.Equal(SKColors.Lime, game.ColorAt(398, 648));
        Assert.Equal(SKColors.Blue, game.ColorAt(302, 642));
        Assert.Equal(SKColors.Black, game.ColorAt(402, 630));

        game.Tap(new Vector2(398, 1920 - 648));
        game.Tap(new Vector2(402, 1920 - 630));
        Assert.Equal(1, taps);

        // Half as large with its slot.
        slot.Transform.Scale = new Vector3(0.5f);
        // Distance and size halve together: 65 pixels down, 25 across and 50 wide, so the tap at
        // 352 misses.
        AssertNear(new Vector2(325, 1920 - 565), buy.OnScreen());
        game.Tap(buy);
        game.Tap(new Vector2(352, 1920 - 565));
        Assert.Equal(2, taps);
    }

    [Fact]
    public void Picking_finds_the_nearest_object_in_a_layer()
    {
        SceneObject Slot(string name, int column, string layer)
        {
            var slot = new SceneObject(name) { Layer = layer };
            slot.Transform.Position = BoardPlan.Slot(column, 0);
            slot.Add<Collider>(collider => collider.Size = BoardPlan.SlotArea);
            return slot;
        }

        SceneObject open = null!, above = null!;
        using var game = Stage.Play(scene =>
        {
            scene.Add<Camera>();
            open = Slot("open", 0, "open");
            Slot("closed", 1, "closed");
            above = Slot("above", 0, "open");
            above.Transform.Position += new Vector3(0, 0.5f, 0);
        });

        // A slot measures 178 × 395 from (47, 263); the other one hovers 15 higher.
        var inBoth = new Vector2(48, 1920 - 600);
        // The point is 600 from the top. The open slot spans 263 to 658 and the raised one 248 to
        // 643, so both contain it and the upper one wins; 657, tested next, lies in the open slot
        // alone.
        Assert.Same(above, Picking.At(inBoth, "open"));
        Assert.Same(open, Picking.At(new Vector2(224, 1920 - 657), "open"));
        Assert.Null(Picking.At(new Vector2(226, 1920 - 600), "open"));
        // The closed slot stands one column further right, so its layer has nothing here.
        Assert.Null(Picking.At(inBoth, "closed"));

        above.Get<Collider>()!.Enabled = false;
        Assert.Same(open, Picking.At(inBoth, "open"));
        open.SetActive(false);
        Assert.Null(Picking.At(inBoth, "open"));
    }

    [Fact]
    public void Drawing_a_full_board_allocates_nothing()
    {
        using var game = Stage.Play(scene =>
        {
            scene.Add<Camera>();
            // Fills 15 slots with ten coins each: `i % 5` is the column, `i / 50` the row and `i /
            // 5 % 10` the place within the slot.
            for (var i = 0; i < 150; i++)
                WorldPicture.Add(null, new Block(i % 2 == 0 ? SKColors.Red : SKColors.Blue, 20, 20), BoardPlan.Slot(i % 5, i / 50) + BoardPlan.Place(i / 5 % 10));
        });

        using var surface = SKSurface.Create(new SKImageInfo(1080, 1920));
        var canvas = surface.Canvas;
        // Two draws come first, so that one-time allocations are over when the third is measured.
        game.Runtime.Draw(canvas, 1);
        game.Runtime.Draw(canvas, 1);
        Assert.Equal(0, Memory.AllocatedBy(() => game.Runtime.Draw(canvas, 1)));
    }

    static void AssertNear(Vector2 expected, Vector2 found) =>
        Assert.True(Vector2.Distance(expected, found) < 0.01f, $"{found} instead of {expected}");
}
