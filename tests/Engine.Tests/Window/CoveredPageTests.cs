/*
 * Checks that a page hides what lies below it exactly where nothing could show through, and that
 * this leaves the picture unchanged. A Probe in the home page notes the clip it is drawn with,
 * while striped pictures on a second canvas cover it. Each test draws into a MemorySurface until
 * the art is painted, then reads the probe's clip.
 */
using SkiaSharp;

namespace Engine.Tests.Window;

public sealed class CoveredPageTests
{
    const float Scale = 0.5f;

    /// <summary>The first picture knows no covers yet and has no strips, so it is what the window must show too.</summary>
    [Theory]
    [InlineData(0, 1, 1, false, 0)]
    [InlineData(400, 1, 1, false, 200)]
    [InlineData(0, 0.5f, 1, false, 540)]
    [InlineData(0, 1, 0.5f, false, 540)]
    [InlineData(0, 1, 0.5f, true, 540)]
    public void A_page_hides_only_what_cannot_show_through_it(float left, float size, float alpha, bool fadesWhole, int visibleWidth)
    {
        // At Scale a page moved by 400 uncovers 400 × 0.5 = 200 pixels. A page of half size leaves
        // an area around it whose bounds still span all 540, as does a translucent one.
        using var window = new MemorySurface(540, 960);
        Probe below = null!;
        using var game = Stage.Play(_ =>
        {
            below = AddHome();
            var page = Canvas.Add("Page", order: 1).Object.AddChild("Body");
            page.Add<Group>(group => (group.Alpha, group.FadesWhole) = (alpha, fadesWhole));
            (page.Transform.AnchoredPosition, page.Transform.Scale) = (new(left, 0), new(size));
            Picture.Add(page, new Stripes(SKColors.Green));
            Picture.Add(page, new Stripes(SKColors.Red));
        });
        game.Runtime.Draw(window.Begin(default), Scale);
        // Copied now, since the next Begin clears the same surface.
        var expected = window.Bytes();

        Assert.True(SpinWait.SpinUntil(() => Draw() && !game.Runtime.NeedsDrawing, TimeSpan.FromSeconds(20)));
        // One more picture after all has settled, so that the clip and the pixels compared below
        // come from the final state.
        Draw();

        Assert.Equal(visibleWidth, below.Visible.Width);
        // Blending in another order may round differently, so a channel may be off by 2.
        Assert.InRange(expected.Zip(window.Bytes(), static (one, other) => Math.Abs(one - other)).Max(), 0, 2);

        bool Draw() => game.Runtime.Draw(window.Begin(default), Scale, window: null, window);
    }

    [Fact]
    public void A_page_hides_what_is_below_from_its_first_frame()
    {
        using var window = new MemorySurface(540, 960);
        Probe below = null!;
        using var game = Stage.Play(_ => below = AddHome());
        game.Runtime.Draw(window.Begin(default), Scale, window: null, window);

        var page = Canvas.Add("Page", order: 1).Object;
        Picture.Add(page, new Stripes(SKColors.Green));
        Screen.ShowWhenPainted(page);
        // Pixel row 9 is y = 18 at half scale, inside the coloured band from 12 to 24. The wait
        // stops at the first frame that shows the page, so the clip checked next belongs to that
        // frame.
        Assert.True(SpinWait.SpinUntil(() => game.Runtime.Draw(window.Begin(default), Scale, window: null, window) && window.At(5, 9) == SKColors.Green,
            TimeSpan.FromSeconds(20)));

        Assert.Equal(0, below.Visible.Width);
    }

    static Probe AddHome()
    {
        var home = Canvas.Add("Home").Object;
        Picture.Add(home, new Stripes(SKColors.Blue));
        return home.AddChild("Probe").Add<Probe>();
    }

    sealed class Probe : Visual
    {
        public SKRectI Visible { get; private set; }

        protected override void Draw(Pen pen) => Visible = pen.Canvas.DeviceClipBounds;
    }

    sealed record Stripes(SKColor Color) : Art
    {
        public override SKSize Size => new(Screen.Width, Screen.Height);

        public override void Paint(SKCanvas canvas)
        {
            using var paint = new SKPaint { Color = SKColors.White };
            canvas.Clear(Color);
            for (var y = 0; y < Screen.Height; y += 24)
                canvas.DrawRect(0, y, Screen.Width, 12, paint);
        }
    }
}
