namespace UiKit;

/// <summary>The sky of the home page, with pale rays from behind the castle.</summary>
public sealed record SkyArt(SceneryColors Colors) : Art, IExtendsPastScreen
{
    const float Width = 1080;

    /// <summary>The hills cover everything below.</summary>
    const float Height = 1160;

    public override SKSize Size => new(Width, Height);

    public override float Detail => 0.5f;

    public bool IsOpaque => true;

    public Art Around(SKSize window) => new LandscapeArt(window, Colors);

    public override void Paint(SKCanvas canvas) => Paint(canvas, Shape.Box(0, 0, Width, Height));

    /// <param name="page">The origin is the home page's upper left corner.</param>
    internal void Paint(SKCanvas canvas, Shape page)
    {
        var haze = SKColor.Parse("#FFF6D0");
        var sun = SKColor.Parse("#FFFBE0").Fade(0.95f);
        canvas.Fill(page, Brush.Down((Colors.Sky.Top, 0), (Colors.Sky.Middle, 0.55f), (Colors.Sky.Bottom, 1)).Between(0, 1100));
        canvas.Fill(page, Brush.Around(540, 640, 640, (sun, 0), (haze.Fade(0.35f), 0.45f), (haze.Fade(0), 1)));

        using var middle = canvas.Moved(540, 600);
        using var ray = Contour.Of("M0 0 L-70 -900 H70 Z");
        var light = Brush.Around(0, 0, 760, (SKColors.White.Fade(0.3f), 0), (SKColors.White.Fade(0), 1));
        for (var i = 0; i < 16; i++)
        {
            canvas.RotateDegrees(22.5f);
            canvas.Fill(ray, light);
        }
    }
}
