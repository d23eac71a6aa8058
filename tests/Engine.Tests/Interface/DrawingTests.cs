/*
 * Checks drawing by reading single pixels of what a windowless game draws. Each test places art of
 * known colours on canvases in Stage.Play, draws at a scale of its choice and looks at places
 * where a mistake would give another colour. Several small kinds of Art provoke one special case
 * each: reduced detail, an edge within a pixel, an exception while painting, and painting on
 * another thread. NeedsDrawing is read between draws and frames to see whether a change calls for
 * a new picture.
 */
using SkiaSharp;

namespace Engine.Tests.Interface;

public sealed class DrawingTests
{
    [Fact]
    public void Objects_are_placed_from_the_upper_left_and_later_siblings_draw_on_top()
    {
        Picture under = null!, over = null!;
        Canvas high = null!;
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("page");
            // Its order puts this canvas above the page although the page's pictures are added
            // later.
            high = Canvas.Add("high", order: 5);
            under = Picture.Add(page, new Block(SKColors.Red));
            under.Object.Transform.PlaceAt(200, 300, 100, 50);
            over = Picture.Add(page, new Block(SKColors.Blue));
            over.Object.Transform.PlaceAt(250, 300, 100, 50);
            Picture.Add(high, new Block(SKColors.Lime)).Object.Transform.PlaceAt(200, 340, 10, 10);
        });

        Assert.Equal(SKColors.Red, game.ColorAt(205, 305));
        // Red spans 200 to 300 and blue 250 to 350, so X 260 lies in both and shows the later
        // sibling.
        Assert.Equal(SKColors.Blue, game.ColorAt(260, 345));
        Assert.Equal(SKColors.Lime, game.ColorAt(205, 345));
        Assert.Equal(SKColors.Black, game.ColorAt(199, 305));
        // Reading a colour has drawn the current state, and nothing has changed since.
        Assert.False(game.Runtime.NeedsDrawing);

        over.Object.SetAsFirstSibling();
        high.IsDrawn = false;
        Assert.True(game.Runtime.NeedsDrawing);
        // The same place turns red once blue is the first sibling and so lies underneath.
        Assert.Equal(SKColors.Red, game.ColorAt(260, 345));

        // A quarter turn about its middle, and half faded.
        under.Object.Transform.Angles = new Vector3(0, 0, 90);
        under.Color = SKColors.White.WithAlpha(128);
        // Turned about (250, 325), the picture spans 225 to 275 across and 275 to 375 down. White
        // at alpha 128 over black gives about 128.
        Assert.InRange(game.ColorAt(250, 280).Red, 120, 135);
        // This place was red before the turn and is now outside.
        Assert.Equal(SKColors.Black, game.ColorAt(205, 325));
    }

    [Fact]
    public void Moving_an_invisible_object_needs_no_redraw()
    {
        Picture seen = null!;
        using var game = Stage.Play(_ =>
        {
            // Starts two endless tweens, so each picture would ask for a redraw in every frame if
            // it could be seen.
            Picture Turning(Canvas page)
            {
                var picture = Picture.Add(page, new Block(SKColors.Red));
                picture.TurnBy(new Vector3(0, 0, 360), 1).Forever();
                picture.FadeTo(0.5f, 1).Forever(toAndFro: true);
                return picture;
            }

            Turning(Canvas.Add("hidden")).Object.SetActive(false);
            Turning(Canvas.Add("undrawn")).Object.GetInParents<Canvas>()!.IsDrawn = false;
            seen = Turning(Canvas.Add("page"));
        });
        game.Draw(0.1f).Dispose();
        // The draw settles what was pending; only what moves in this frame can ask again.
        game.Frame();
        Assert.True(game.Runtime.NeedsDrawing);

        // Its closing tween is drawn.
        Tweens.KillOf(seen);
        // The object is switched off next, yet stays visible until this tween has ended.
        seen.Object.ClosingTween = seen.FadeTo(0, 0.2f);
        seen.Object.SetActive(false);
        game.Draw(0.1f).Dispose();
        game.Frame();
        Assert.True(game.Runtime.NeedsDrawing);

        game.Advance(0.2f);
        game.Draw(0.1f).Dispose();
        game.Frame(5);
        // The two unseen pictures are still turning, and neither may ask for drawing.
        Assert.False(game.Runtime.NeedsDrawing);
        Scenes.FindObject("undrawn")!.Get<Canvas>()!.IsDrawn = true;
        Assert.True(game.Runtime.NeedsDrawing);
    }

    sealed record Veil : Art
    {
        public override SKSize Size => new(1080, 1920);

        /// <summary>
        /// Painted with far fewer pixels than it covers, so it is enlarged on the screen and its
        /// borders could turn soft.
        /// </summary>
        public override float Detail => 0.125f;

        public override void Paint(SKCanvas canvas) => canvas.DrawRect(SKRect.Create(Size), new SKPaint { Color = SKColors.Red, IsAntialias = true });
    }

    [Fact]
    public void Edges_are_sharp_and_soft_art_covers_fully_at_any_window_size()
    {
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("page");
            Picture.Add(page, new Veil());
            Picture.Add(page, new Block(SKColors.Blue)).Object.Transform.PlaceAt(201, 300, 100, 50);
        });

        using var picture = game.Draw(0.3f);
        using var pixels = picture.PeekPixels();
        // The last pixel in the corner must be pure red, without the background shining in.
        Assert.Equal(SKColors.Red, pixels.GetPixelColor(pixels.Width - 1, pixels.Height - 1));
        // At 0.3 the blue block reaches from 60.3 to 90.3, so these columns cross both of its
        // edges. A blended edge pixel would be neither red nor blue.
        for (var x = 50; x < 100; x++)
            Assert.Contains(pixels.GetPixelColor(x, 95), (SKColor[])[SKColors.Red, SKColors.Blue]);
    }

    sealed record Sky : Art
    {
        public override SKSize Size => new(1080, 820);

        public override void Paint(SKCanvas canvas)
        {
            // Lime lies fully under blue and is seen only where blue covers a pixel in part, which
            // makes a soft edge noticeable.
            foreach (var color in new[] { SKColors.Lime, SKColors.Blue })
                canvas.DrawRect(SKRect.Create(Size), new SKPaint { Color = color, IsAntialias = true });
        }
    }

    /// <summary>At 0.405 pixels a unit, the sky is 332.1 pixels high.</summary>
    [Fact]
    public void A_sky_that_ends_within_a_pixel_meets_the_ground_without_a_seam()
    {
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("page");
            Picture.Add(page, new Block(SKColors.Red, 1080, 1920));
            Picture.Add(page, new Sky()).Object.Transform.PlaceAt(0, 0, 1080, 820);
        });

        using var picture = game.Draw(0.405f);
        using var pixels = picture.PeekPixels();
        // Rows 328 to 335 surround the edge at 332.1; a trace of lime or a mixture in any of them
        // is a seam.
        Assert.All(Enumerable.Range(328, 8), y => Assert.Contains(pixels.GetPixelColor(100, y), (SKColor[])[SKColors.Red, SKColors.Blue]));
    }

    sealed record Torn : Art
    {
        public override SKSize Size => new(100, 50);

        public override void Paint(SKCanvas canvas)
        {
            // Leaves the canvas shifted when it throws, so later pictures land in the wrong place
            // unless the drawing restores its state.
            canvas.Translate(500, 500);
            throw new InvalidDataException("torn");
        }
    }

    [Fact]
    public void Broken_art_is_logged_and_marked_while_the_rest_is_drawn()
    {
        var errors = new List<string>();
        Log.Written += OnLogLine;
        using var game = Stage.Play(_ =>
        {
            var page = Canvas.Add("page");
            Picture.Add(page, new Torn(), "torn piece").Object.Transform.PlaceAt(0, 0, 100, 50);
            // Each row's red value is its own number, so a missing or shifted row can be told from
            // its neighbours.
            for (byte row = 1; row < 30; row++)
                Picture.Add(page, new Block(new SKColor(row, 0, 0))).Object.Transform.PlaceAt(0, 50 * row, 100, 50);
        });

        using var picture = game.Draw();
        // Drawing twice shows that the error is logged once and not again with each picture.
        using var next = game.Draw();
        Log.Written -= OnLogLine;
        using var pixels = next.PeekPixels();
        Assert.Equal(new SKColor(0xD0, 0x20, 0xB0), pixels.GetPixelColor(50, 25));
        Assert.Equal(Enumerable.Range(1, 29), Enumerable.Range(1, 29).Select(row => (int)pixels.GetPixelColor(50, 50 * row + 25).Red));
        Assert.Contains("torn piece", Assert.Single(errors));

        void OnLogLine(LogLine line) => errors.Add(line.Text);
    }

    /// <summary>
    /// Notes the thread of every painting, so the list tells both how often and where the art was
    /// painted.
    /// </summary>
    sealed record Witness(List<int> Painters) : Art
    {
        public override SKSize Size => new(100, 50);

        public override void Paint(SKCanvas canvas) => Painters.Add(Environment.CurrentManagedThreadId);
    }

    [Fact]
    public void Prefetched_art_is_painted_once_on_a_worker()
    {
        var piece = new Witness([]);
        using var game = Stage.Play(_ => Canvas.Add("page"));
        Screen.PaintSoon(piece);
        game.Draw().Dispose();
        // Waits up to ten seconds for the worker, so that the art is ready before a page shows it.
        Assert.True(SpinWait.SpinUntil(() => piece.Painters.Count > 0, 10_000));

        Picture.Add(Canvas.Add("next page"), piece);
        game.Draw().Dispose();
        // A single entry means the second draw used the finished painting, and its thread is not
        // the one that runs the test.
        Assert.NotEqual(Environment.CurrentManagedThreadId, Assert.Single(piece.Painters));
    }
}
