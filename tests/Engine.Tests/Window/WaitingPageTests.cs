/*
 * Checks how Screen.ShowWhenPainted brings in a page whose art is slow to paint. The constructor
 * draws the blue home page and then adds a green page with art that blocks on mayPaint, so each
 * test starts with the page waiting. A test decides through mayPaint when the painting may end,
 * and reads the page's tween in slid, the callback in isCovering and the pixels in window.
 */
using SkiaSharp;

namespace Engine.Tests.Window;

public sealed class WaitingPageTests : IDisposable
{
    readonly ManualResetEventSlim mayPaint = new();
    readonly MemorySurface window = new(108, 192);
    readonly HeadlessGame game = Stage.Play(static _ => Picture.Add(Canvas.Add("Home").Object, new Block(SKColors.Blue, 1080, 1920)));
    readonly SceneObject page;
    float slid;
    bool isCovering;

    public WaitingPageTests()
    {
        // The home page is drawn first, so the window has blue to show while the new page waits.
        DrawFrame();
        page = Canvas.Add("Page", order: 1).Object;
        Picture.Add(page, new Block(SKColors.Green, 1080, 1920));
        Picture.Add(page, new SlowArt(mayPaint));
        Tweens.Value(page, 0, 1, 1, share => slid = share);
        Screen.ShowWhenPainted(page, () => isCovering = true);
    }

    public void Dispose()
    {
        // Releases a painting that still waits before the game and the window are disposed.
        mayPaint.Set();
        game.Dispose();
        window.Dispose();
    }

    [Fact]
    public void A_page_enters_whole_once_its_art_is_painted_and_the_rest_keeps_moving()
    {
        var moved = 0f;
        Tweens.Value(null, 0, 1, 1, share => moved = share);
        for (var i = 0; i < 10; i++)
            DrawFrame();

        // The tween bound to the page is held at 0, whereas the one without an owner has to move.
        Assert.Equal((SKColors.Blue, SKColors.Blue, 0, false), (window.At(5, 5), window.At(54, 96), slid, isCovering));
        Assert.True(moved > 0 && game.Runtime.NeedsDrawing);

        mayPaint.Set();
        Assert.True(SpinWait.SpinUntil(() => Draw().At(5, 5) == SKColors.Green, TimeSpan.FromSeconds(20)));
        Assert.Equal(SKColors.Red, window.At(54, 96));
        DrawFrame();
        Assert.True(slid > 0 && !isCovering, "It still fades in over the rest.");
        game.Advance(0.3f);
        Assert.True(isCovering);
    }

    [Fact]
    public void A_page_stops_waiting_if_the_window_is_not_drawn()
    {
        // Nothing is drawn here and mayPaint stays unset, so passing time alone has to end the
        // wait.
        game.Advance(2.5f);
        Assert.True(slid > 0 && isCovering);
    }

    [Fact]
    public void A_page_that_is_closed_while_it_waits_covers_nothing()
    {
        DrawFrame();
        page.SetActive(false);
        game.Advance(2.5f);
        Assert.False(isCovering);
    }

    void DrawFrame()
    {
        game.Frame();
        Draw();
    }

    MemorySurface Draw()
    {
        game.Runtime.Draw(window.Begin(default), 0.1f, window: null, window);
        return window;
    }

    sealed record SlowArt(ManualResetEventSlim MayPaint) : Art
    {
        public override SKSize Size => new(200, 200);

        public override void Paint(SKCanvas canvas)
        {
            MayPaint.Wait(TimeSpan.FromSeconds(20));
            canvas.Clear(SKColors.Red);
        }
    }
}
