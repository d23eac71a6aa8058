using SkiaSharp;

namespace Engine.Tests.Window;

public sealed class SkippedArtTests
{
    [Fact]
    public void The_window_redraws_until_translucent_art_is_painted_and_then_keeps_it_through_a_change_of_size()
    {
        using var mayPaint = new ManualResetEventSlim();
        using var surface = new BitmapSurface();
        Picture picture = null!;
        using var game = Stage.Play(_ =>
        {
            picture = Picture.Add(Canvas.Add("page"), new SlowArt(mayPaint));
            picture.Object.Transform.PlaceAt(0, 0, 100, 100);
            picture.Color = SKColors.White.WithAlpha(128);
        });

        Assert.Equal((false, true), Draw());
        PaintAndRedraw();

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
            return (surface.Pixels.GetPixel(50, 50).Red > 0, game.Runtime.NeedsDrawing);
        }

        void PaintAndRedraw(float scale = 1)
        {
            mayPaint.Set();
            Assert.True(SpinWait.SpinUntil(() => Draw(scale) == (true, false), TimeSpan.FromSeconds(20)));
        }
    }

    sealed record SlowArt(ManualResetEventSlim MayPaint) : Art
    {
        public override SKSize Size => new(100, 100);

        public override void Paint(SKCanvas canvas)
        {
            MayPaint.Wait(TimeSpan.FromSeconds(10));
            canvas.Clear(SKColors.Red);
        }
    }

    sealed class BitmapSurface : WindowSurface
    {
        readonly SKCanvas canvas;

        public BitmapSurface() => canvas = new SKCanvas(Pixels);

        public SKBitmap Pixels { get; } = new(100, 100);

        public override string Name => "Bitmap";

        public override SKCanvas Begin(SKSizeI pixels)
        {
            canvas.Clear(SKColors.Black);
            return canvas;
        }

        public override void Show() { }

        public override bool Follow(int refreshes) => false;

        /// <summary>A copy, so that drawing from the replaced image would fail.</summary>
        public override SKImage Upload(SKImage image) => SKImage.FromPixelCopy(image.PeekPixels());

        public override void Dispose()
        {
            canvas.Dispose();
            Pixels.Dispose();
        }
    }
}
