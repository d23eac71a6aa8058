/*
 * Checks what the window shows while art is still being painted by workers or the game logic is
 * late. Scenes are drawn into a MemorySurface, where Draw tells whether the frame was shown and
 * NeedsDrawing whether another must follow. SlowArt holds its painting back until a test opens the
 * gate, and Slow makes each frame of the logic late. Tests that await workers redraw in a loop
 * with a time limit, since the painted art arrives in some later frame.
 */
using SkiaSharp;

namespace Engine.Tests.Window;

public sealed class SkippedArtTests
{
    [Fact]
    public void The_window_redraws_until_translucent_art_is_painted_and_then_keeps_it_through_a_change_of_size()
    {
        // Declared before the game and so disposed after it, as a worker may still be waiting on
        // the gate.
        using var mayPaint = new ManualResetEventSlim();
        using var surface = new MemorySurface(100, 100);
        Picture picture = null!;
        using var game = Stage.Play(_ =>
        {
            picture = Picture.Add(Canvas.Add("page"), new SlowArt(mayPaint));
            picture.Object.Transform.PlaceAt(0, 0, 400, 400);
            picture.Color = SKColors.White.WithAlpha(128);
        });

        // Translucent art does not hold the frame back: the pixel stays black and the runtime asks
        // for another drawing.
        Assert.Equal((false, true), Draw());
        PaintAndRedraw();

        // The gate closes before the size changes. Otherwise a worker could finish at once, and
        // the state in which the old image stands in for the new one could not be seen.
        mayPaint.Reset();
        picture.Object.Transform.Scale = new Vector3(2);
        Assert.Equal((true, true), Draw());
        PaintAndRedraw();

        mayPaint.Reset();
        Assert.Equal((true, true), Draw(scale: 0.75f));
        PaintAndRedraw(scale: 0.75f);

        (bool IsShown, bool NeedsDrawing) Draw(float scale = 1)
        {
            game.Runtime.Draw(surface.Begin(default), scale, window: null, surface);
            // Begin clears the surface to black, so red above zero means that the art is there,
            // even half transparent.
            return (surface.At(50, 50).Red > 0, game.Runtime.NeedsDrawing);
        }

        void PaintAndRedraw(float scale = 1)
        {
            mayPaint.Set();
            Assert.True(SpinWait.SpinUntil(() => Draw(scale) == (true, false), TimeSpan.FromSeconds(20)));
        }
    }

    [Fact]
    public void A_frame_that_lacks_opaque_art_is_not_shown_and_does_not_wait_for_it()
    {
        using var mayPaint = new ManualResetEventSlim();
        using var surface = new MemorySurface(100, 100);
        using var game = Stage.Play(_ => Picture.Add(Canvas.Add("page"), new SlowArt(mayPaint)).Object.Transform.PlaceAt(0, 0, 400, 400));

        // Opaque art that is missing keeps the whole frame from being shown. The gate is still
        // closed, so a Draw that painted the art itself would hang here for ten seconds.
        Assert.False(Draw());
        Assert.True(game.Runtime.NeedsDrawing);

        mayPaint.Set();
        Assert.True(SpinWait.SpinUntil(Draw, TimeSpan.FromSeconds(20)));
        Assert.Equal(SKColors.Red, surface.At(50, 50));

        bool Draw() => game.Runtime.Draw(surface.Begin(default), 1, window: null, surface);
    }

    [Theory]
    [InlineData(true, false, true)]
    [InlineData(false, true, true)]
    public void Without_a_GPU_a_late_frame_leaves_its_drawing_to_the_next_one(bool isDrawnByProcessor, params bool[] areShown)
    {
        using var surface = new MemorySurface(100, 100) { DrawnByProcessor = isDrawnByProcessor };
        using var game = Stage.Play(static scene => scene.Add<Slow>());
        // The first picture gives later frames something to leave on the window, so its result is
        // not compared. After it a surface drawn by the processor skips one late frame and shows
        // the next, while one with a GPU shows both.
        Draw();

        Assert.Equal(areShown, (bool[])[Draw(), Draw()]);

        bool Draw()
        {
            // The logic must run before the drawing, as its 20 ms are what makes the frame late.
            game.Frame();
            return game.Runtime.Draw(surface.Begin(default), 1, window: null, surface);
        }
    }

    [Fact]
    public void A_frame_with_slow_logic_leaves_small_art_to_the_workers()
    {
        using var surface = new MemorySurface(100, 100);
        using var game = Stage.Play(static scene => scene.Add<Slow>());
        // Zero stands for not yet painted, as thread ids start at 1.
        var painter = 0;
        // Runs before the picture is added, so that the frame has used up its time when the new
        // art is first met.
        game.Frame();
        Picture.Add(Canvas.Add("page"), new SmallArt(() => painter = Environment.CurrentManagedThreadId));

        Assert.False(game.Runtime.Draw(surface.Begin(default), 1, window: null, surface));

        Assert.True(SpinWait.SpinUntil(() => painter != 0, TimeSpan.FromSeconds(20)));
        Assert.NotEqual(Environment.CurrentManagedThreadId, painter);
    }

    [Fact]
    public void Translucent_art_appears_also_if_the_game_logic_is_slow_in_every_frame()
    {
        using var surface = new MemorySurface(100, 100);
        using var game = Stage.Play(static scene =>
        {
            scene.Add<Slow>();
            var picture = Picture.Add(Canvas.Add("page"), new Block(SKColors.Red, 400, 400));
            picture.Object.Transform.PlaceAt(0, 0, 400, 400);
            picture.Color = SKColors.White.WithAlpha(128);
        });

        // Waiting for a frame with time to spare would never end here, since Slow delays each one.
        // The art has to appear regardless.
        Assert.True(SpinWait.SpinUntil(() => DrawFrame(game, surface) && surface.At(50, 50).Red > 0, TimeSpan.FromSeconds(5)));
    }

    [Fact]
    public void A_late_frame_keeps_all_art_that_is_on_the_screen()
    {
        using var surface = new MemorySurface(100, 100) { DrawnByProcessor = true };
        using var game = Stage.Play(static scene =>
        {
            scene.Add<Slow>();
            // Six blocks as large as the screen differ in shade, so each is art of its own and all
            // must be kept at once.
            for (byte shade = 0; shade < 6; shade++)
                Picture.Add(Canvas.Add("page"), new Block(new SKColor(shade, 0, 0), Screen.Width, Screen.Height));
        });
        var painter = game.Runtime.Part<ScenePainter>();
        Assert.True(SpinWait.SpinUntil(() => DrawFrame(game, surface) && !painter.IsPainting, TimeSpan.FromSeconds(20)));
        // All art is painted by now. If a late frame dropped an image, a later one would have to
        // paint it again and the count would rise.
        var painted = painter.PaintCount;

        for (var frame = 0; frame < 6; frame++)
            DrawFrame(game, surface);

        Assert.Equal(painted, painter.PaintCount);
    }

    [Fact]
    public void Without_a_GPU_large_art_that_changes_in_every_slow_frame_is_shown_now_and_then()
    {
        using var surface = new MemorySurface(100, 100) { DrawnByProcessor = true };
        Picture picture = null!;
        using var game = Stage.Play(scene =>
        {
            scene.Add<Slow>();
            picture = Picture.Add(Canvas.Add("page"), new Block(SKColors.Red, 400, 400));
        });
        DrawFrame(game, surface);
        var side = 400;

        Assert.True(SpinWait.SpinUntil(() =>
        {
            // A new width in each frame means that art painted for one frame is already out of
            // date in the next. Some frame must be shown within the time all the same.
            picture.Art = new Block(SKColors.Red, ++side, 400);
            return DrawFrame(game, surface);
        }, TimeSpan.FromSeconds(3)));
    }

    [Fact]
    public void Every_frame_is_shown_while_the_border_of_a_wide_window_is_dragged()
    {
        using var surface = new MemorySurface(1000, 480);
        using var game = Stage.Play(_ => Picture.Add(Canvas.Add("page"), new Ground(new(Screen.Width, Screen.Height))));
        Assert.True(SpinWait.SpinUntil(() => Draw(3000), TimeSpan.FromSeconds(20)));

        for (var width = 3100; width <= 4000; width += 100)
        {
            // No retry here, unlike before the loop: each new width must be shown at its first
            // drawing.
            Assert.True(Draw(width));
            // Each step adds 100 × 0.25 = 25 pixels on the right, and the pixel read lies 5 inside
            // the new edge. At 3100 that is 770, past the former edge at 750, so an old image left
            // as it was would not reach it.
            Assert.Equal(SKColors.Red, surface.At(width / 4 - 5, 50));
        }

        bool Draw(float width) => game.Runtime.Draw(surface.Begin(default), 0.25f, SKRect.Create(width, Screen.Height), surface);
    }

    static bool DrawFrame(HeadlessGame game, MemorySurface surface)
    {
        game.Frame();
        return game.Runtime.Draw(surface.Begin(default), 1, window: null, surface);
    }

    sealed record Ground(SKSize Area) : Art, IExtendsPastScreen
    {
        public override SKSize Size => Area;

        public bool IsOpaque => true;

        /// <summary>
        /// Gives art in the size of the window, so each width in the drag asks for different art.
        /// </summary>
        public Art Around(SKSize window) => new Ground(window);

        public override void Paint(SKCanvas canvas) => canvas.Clear(SKColors.Red);
    }

    sealed class Slow : Component
    {
        /// <summary>
        /// Longer than the 16.7 ms of a frame at 60 a second.
        /// </summary>
        protected override void EachFrame() => Thread.Sleep(20);
    }

    sealed record SmallArt(Action Painting) : Art
    {
        public override SKSize Size => new(50, 50);

        /// <summary>
        /// Draws nothing and only reports on which thread it was called.
        /// </summary>
        public override void Paint(SKCanvas canvas) => Painting();
    }

    sealed record SlowArt(ManualResetEventSlim MayPaint) : Art
    {
        public override SKSize Size => new(400, 400);

        public override void Paint(SKCanvas canvas)
        {
            // The limit frees the worker if a test ends without opening the gate.
            MayPaint.Wait(TimeSpan.FromSeconds(10));
            canvas.Clear(SKColors.Red);
        }
    }
}
