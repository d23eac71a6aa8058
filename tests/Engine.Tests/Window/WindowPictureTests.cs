/*
 * Checks by pixels what a window shows beside the screen when its shape is not the screen's: the
 * backdrop, the mirrored scenery of a page with WideScenery, or a picture that reaches beyond the
 * edge. Each test builds a page in Stage.Play, runs a frame, draws into a bitmap through
 * DrawWindow or a WindowPicture, and compares colours at chosen points. Halves gives the two sides
 * of the screen their own colours, which tells a mirrored picture from a repeated one; MeasuredArt
 * records the scale it is painted at.
 */
using UiKit;
using SkiaSharp;

namespace Engine.Tests.Window;

public class WindowPictureTests
{
    /// <summary>Beside the screen a window shows the backdrop, so a popup has to darken that as well.</summary>
    [Theory]
    [InlineData(700, 400)]
    [InlineData(200, 600)]
    public void A_popup_darkens_the_whole_window_without_a_seam(int width, int height)
    {
        PopupSheet popup = null!;
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("Page").Object;
            Picture.Add(page, new BackdropArt(Screen.Width, Screen.Height));
            popup = UiKit.Kit.Popup(page, "HELLO");
            popup.Object.SetActive(false);
        });

        var window = new SKSizeI(width, height);
        // The first window is too wide and has space at the left, the second is too tall and has
        // it above. At 700 x 400 a 9:16 screen is 225 pixels wide, so its left edge is tested, at
        // an eighth of the height.
        var edge = ScreenPlace.In(window) switch
        {
            { Left: > 0 } place => new SKPointI(place.Left, height / 8),
            var place => new SKPointI(width / 8, place.Top),
        };
        // Three pixels to either side keep clear of a pixel that both areas may share at the edge.
        var (beside, inside) = (edge - new SKPointI(3, 3), edge + new SKPointI(3, 3));
        var picture = new WindowPicture();

        game.Frame();
        var bright = Draw();
        popup.Object.SetActive(true);
        game.Advance(1);
        var dark = Draw();

        Assert.True(Light(dark, beside) < Light(bright, beside) / 2);
        // Being darker is not enough: a seam would show if the two sides of the edge differed, so
        // their light may be at most 12 apart on a scale that ends at 765.
        Assert.InRange(Light(dark, beside), Light(dark, inside) - 12, Light(dark, inside) + 12);

        SKBitmap Draw()
        {
            var bitmap = new SKBitmap(width, height);
            using var canvas = new SKCanvas(bitmap);
            picture.Fit(window, 0);
            picture.Draw(canvas, surface: null, game.Runtime, 1);
            return bitmap;
        }
    }

    [Fact]
    public void The_scene_of_a_page_goes_on_to_the_sides_mirrored_and_without_a_seam_but_its_lists_do_not()
    {
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("Page").Object;
            page.Add<WideScenery>();
            Picture.Add(page, new Halves(SKColors.Red, SKColors.Blue, Screen.Height));
            var list = page.AddChild("List");
            list.Transform.Size = new Vector2(Screen.Width, 400);
            list.Add<Mask>();
            Picture.Add(list, new Halves(SKColors.Lime, SKColors.Lime, 400));
        });

        game.Frame();
        using var image = game.DrawWindow(new(540, 320));
        using var picture = SKBitmap.FromImage(image);
        // Mirrored at the edge 180, x = 178 shows what lies at 181, which is red, and x = 4 shows
        // what lies at 355, which is blue. A picture that merely went on would have red at 4.
        Assert.Equal([SKColors.Blue, SKColors.Red, SKColors.Red, SKColors.Blue, SKColors.Blue, SKColors.Red], Row(40));
        // Row 160 crosses the list: its lime fills the screen, but the sides still show the
        // scenery of the page.
        Assert.Equal([SKColors.Blue, SKColors.Red, SKColors.Lime, SKColors.Lime, SKColors.Blue, SKColors.Red], Row(160));

        // The screen lies from 180 to 360.
        SKColor[] Row(int y) => [.. new[] { 4, 178, 181, 358, 361, 536 }.Select(x => picture.GetPixel(x, y))];
    }

    /// <summary>9:16 of these heights are no whole pixels, and the pictures begin between two pixels.</summary>
    [Theory]
    [InlineData(600, 331, 1)]
    [InlineData(601, 337, 0.5f)]
    public void The_scene_beside_a_page_is_its_mirror_image_to_the_pixel(int width, int height, float alpha)
    {
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("Page").Object;
            page.Add<WideScenery>();
            page.Add<Group>(group => (group.Alpha, group.FadesWhole) = (alpha, true));
            Picture.Add(page, new Halves(SKColors.Red, SKColors.Blue, Screen.Height));
            Picture.Add(page, new Halves(SKColors.Lime, SKColors.Yellow, 401)).Object.Transform.AnchoredPosition = new(0, 123);
        });

        game.Frame();
        using var image = game.DrawWindow(new(width, height));
        using var picture = SKBitmap.FromImage(image);
        var place = ScreenPlace.In(new(width, height));
        // The right edge is rounded from the exact width, since at a height of 331 the screen is
        // about 186.2 pixels wide.
        var (left, right) = (place.Left, (int)MathF.Round(place.Left + Screen.Width * place.Scale));
        for (var y = 0; y < height; y++)
        {
            // Ninety columns from each edge stay inside their own half of the screen, which is
            // about 93 pixels wide.
            for (var x = 0; x < 90; x++)
            {
                Near(picture.GetPixel(left + x, y), picture.GetPixel(left - 1 - x, y));
                Near(picture.GetPixel(right - 1 - x, y), picture.GetPixel(right + x, y));
            }
        }

        // The three channels together may differ by 3, so a rounding difference passes but a pixel
        // of another colour does not.
        static void Near(SKColor one, SKColor other) =>
            Assert.True(Math.Abs(one.Red - other.Red) + Math.Abs(one.Green - other.Green) + Math.Abs(one.Blue - other.Blue) <= 3, $"{other} beside {one}");
    }

    [Fact]
    public void The_bar_at_the_top_of_a_page_goes_on_above_it_without_a_seam()
    {
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("Page").Object;
            page.Add<WideScenery>();
            Picture.Add(page, new Halves(SKColors.Red, SKColors.Red, 140)).Object.Transform.PlaceAt(0, 0, Screen.Width, 140);
        });

        game.Frame();
        // At a width of 350 the screen is about 622 pixels high, so some 79 rows of this window
        // lie outside it.
        using var image = game.DrawWindow(new(350, 701));
        using var picture = SKBitmap.FromImage(image);
        Assert.All(Enumerable.Range(20, 80), y => Assert.Equal(SKColors.Red, picture.GetPixel(100, y)));
    }

    [Fact]
    public void Only_a_picture_that_stands_on_the_screen_and_outside_of_lists_is_drawn_whole_where_it_reaches_beyond_the_edge()
    {
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("Page").Object;
            // Six units make one pixel in this window. The first block reaches 100 of its 300
            // units beyond the left edge and covers about the rows 17 to 66, the second reaches
            // 200 beyond and covers 100 to 149, and the one in the list covers 183 to 233. The
            // rows 40, 120 and 200 below meet one block each.
            Add(page, -100, 100);
            Add(page, -200, 600);
            var list = page.AddChild("List");
            list.Transform.PlaceAt(0, 1100, Screen.Width, 300);
            list.Add<Mask>();
            Add(list, -100, 0);
        });

        game.Frame();
        using var image = game.DrawWindow(new(540, 320));
        using var picture = SKBitmap.FromImage(image);

        // The screen begins at 180.
        Assert.Equal([SKColors.Red, SKColors.Black, SKColors.Black], new[] { 40, 120, 200 }.Select(y => picture.GetPixel(176, y)));
        Assert.Equal([SKColors.Red, SKColors.Red, SKColors.Red], new[] { 40, 120, 200 }.Select(y => picture.GetPixel(184, y)));

        static void Add(SceneObject parent, float left, float top) =>
            Picture.Add(parent, new Block(SKColors.Red, 300, 300)).Object.Transform.PlaceAt(left, top, 300, 300);
    }

    /// <summary>The button is drawn last, but only it is brighter under the mouse.</summary>
    [Fact]
    public void The_scenery_beside_a_page_stays_as_bright_while_the_mouse_rests_on_a_button()
    {
        var grey = new SKColor(100, 100, 100);
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("Page").Object;
            page.Add<WideScenery>();
            Picture.Add(page, new Halves(grey, grey, Screen.Height));
            Picture.Add(page, new Halves(grey, grey, 100)).Object.Add<Button>();
        });

        game.Runtime.HandleInput(new InputEvent(InputKind.Move, Screen.Size / 2));
        game.Frame();
        // If no button were hovered, the colours below would match without testing anything.
        Assert.NotNull(Pointer.Hovered);
        using var image = game.DrawWindow(new(540, 320));
        using var picture = SKBitmap.FromImage(image);
        Assert.Equal([grey, grey], [picture.GetPixel(100, 40), picture.GetPixel(440, 40)]);
    }

    /// <summary>The window shows the same picture, from art with fewer pixels.</summary>
    [Fact]
    public void A_lower_render_scale_paints_art_with_fewer_pixels()
    {
        var scales = new List<float>();
        using var game = Stage.Play(_ => Picture.Add(Canvas.Add("Page").Object, new MeasuredArt(scales)));
        var picture = new WindowPicture();
        using var bitmap = new SKBitmap(540, 960);
        using var canvas = new SKCanvas(bitmap);

        game.Frame();
        Draw();
        Screen.RenderScale = 0.5f;
        Draw();
        // The screen is 1080 units wide, so 540 pixels paint at 0.5, and half the render scale at
        // 0.25. The second entry also shows that the change had the art painted anew.
        Assert.Equal([0.5f, 0.25f], scales.Select(static scale => MathF.Round(scale, 2)));
        Assert.Equal([SKColors.Red, SKColors.Red], [bitmap.GetPixel(2, 2), bitmap.GetPixel(537, 957)]);

        void Draw()
        {
            picture.Fit(new(540, 960), 0);
            picture.Draw(canvas, surface: null, game.Runtime, 1);
        }
    }

    /// <summary>
    /// Sum of the three channels, from 0 for black to 765 for white; the pattern just gives the
    /// pixel a name.
    /// </summary>
    static int Light(SKBitmap picture, SKPointI at) => picture.GetPixel(at.X, at.Y) is var color ? color.Red + color.Green + color.Blue : 0;

    sealed record Halves(SKColor Left, SKColor Right, float Height) : Art
    {
        public override SKSize Size => new(Screen.Width, Height);

        public override void Paint(SKCanvas canvas)
        {
            canvas.Clear(Left);
            using var paint = new SKPaint { Color = Right };
            canvas.DrawRect(Screen.Width / 2, 0, Screen.Width / 2, Height, paint);
        }
    }

    /// <param name="Scales">Of each painting.</param>
    sealed record MeasuredArt(List<float> Scales) : Art
    {
        public override SKSize Size => new(Screen.Width, Screen.Height);

        public override void Paint(SKCanvas canvas)
        {
            // The matrix at the time of painting holds the pixels per unit, which is the number
            // the render scale has to change.
            Scales.Add(canvas.TotalMatrix.ScaleX);
            canvas.Clear(SKColors.Red);
        }
    }
}
