namespace Engine;

/// <summary>Art rasterised at one scale.</summary>
public sealed class ArtPicture : IDisposable
{
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    readonly Art art;
    readonly float scale;
    readonly SKRect area;
    SKImage image;

    /// <summary>
    /// The picture covers whole pixels, so that it stays sharp when pixel-aligned. Low-detail art is stretched to the
    /// edges instead, or it would fade out there.
    /// </summary>
    public ArtPicture(Art art, float scale)
    {
        scale *= art.Detail;
        this.art = art;
        this.scale = scale;
        var bounds = art.Bounds;
        var pixels = SKRectI.Ceiling(new(bounds.Left * scale, bounds.Top * scale, bounds.Right * scale, bounds.Bottom * scale), outwards: true);
        area = art.Detail < 1 ? bounds : new(pixels.Left / scale, pixels.Top / scale, pixels.Right / scale, pixels.Bottom / scale);
        image = Paint(art, pixels.Size, area);
    }

    public long Bytes => image.Info.BytesSize64;

    internal bool IsUploaded { get; private set; }

    /// <summary>Draws with the upper left corner at the canvas's origin.</summary>
    public void Draw(SKCanvas canvas, SKPaint? paint = null) => canvas.DrawImage(image, area, smooth, paint);

    /// <summary>Draws at another size by stretching <see cref="Art.Middle"/>.</summary>
    public void Draw(SKCanvas canvas, SKSize size, SKPaint? paint = null)
    {
        canvas.Save();
        canvas.Scale(1 / scale);
        var growth = size - art.Size;
        var place = new SKRect(area.Left * scale, area.Top * scale, (area.Right + growth.Width) * scale, (area.Bottom + growth.Height) * scale);
        canvas.DrawImageNinePatch(image, MiddlePixels(), place, SKFilterMode.Linear, paint);
        canvas.Restore();
    }

    public void Dispose() => image.Dispose();

    /// <summary>Moves the pixels to where the surface draws from, so that they aren't kept twice.</summary>
    internal void UploadTo(WindowSurface surface)
    {
        if (IsUploaded)
            return;

        IsUploaded = true;
        if (surface.Upload(image) is not { } texture)
            return;

        image.Dispose();
        image = texture;
    }

    static SKImage Paint(Art art, SKSizeI pixels, SKRect area)
    {
        var info = new SKImageInfo(Math.Max(1, pixels.Width), Math.Max(1, pixels.Height), SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        surface.Canvas.Scale(pixels.Width / area.Width, pixels.Height / area.Height);
        surface.Canvas.Translate(-area.Left, -area.Top);
        art.Paint(surface.Canvas);
        return surface.Snapshot();
    }

    SKRectI MiddlePixels()
    {
        var middle = art.Middle;
        middle.Offset(-area.Left, -area.Top);
        var pixels = SKRectI.Round(new(middle.Left * scale, middle.Top * scale, middle.Right * scale, middle.Bottom * scale));
        return SKRectI.Create(pixels.Left, pixels.Top, Math.Max(1, pixels.Width), Math.Max(1, pixels.Height));
    }
}
