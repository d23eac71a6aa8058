using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>A small piece that a picture repeats hundreds of times: painted once, then copied. The origin is its middle.</summary>
sealed class Stamp : IDisposable
{
    /// <summary>Sharp enough for pieces that are drawn turned, in a large window.</summary>
    const float Sharpness = 2;

    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    readonly SKImage picture;
    readonly SKRect area;

    public Stamp(float width, float height, Action<SKCanvas> paint)
    {
        area = SKRect.Create(-width / 2, -height / 2, width, height);
        using var surface = SKSurface.Create(new SKImageInfo((int)(Sharpness * width), (int)(Sharpness * height)));
        using (surface.Canvas.Moved(Sharpness * width / 2, Sharpness * height / 2, Sharpness))
            paint(surface.Canvas);

        picture = surface.Snapshot();
    }

    public void Draw(SKCanvas canvas) => canvas.DrawImage(picture, area, smooth);

    public void Dispose() => picture.Dispose();
}
