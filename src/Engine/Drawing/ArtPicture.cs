namespace Engine;

/// <summary>Art rasterised at one scale.</summary>
public sealed partial class ArtPicture : IDisposable
{
    /// <summary>Smaller pictures hide too little to be worth finding their opaque area.</summary>
    const float LeastCoverArea = Screen.Width * Screen.Height / 8;

    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    readonly Art art;
    readonly float scale;
    readonly SKRect area;
    readonly SKSizeI size;

    /// <summary>Null once strips have replaced it.</summary>
    SKImage? image;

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
        size = image.Info.Size;
        if (area.Width * area.Height >= LeastCoverArea)
            OpaqueArea = AreaOf(OpaquePixels.Find(image));
    }

    public long Bytes => 4L * size.Width * size.Height;

    /// <summary>A rectangle of a large picture through which nothing shows, in the art's units; otherwise empty.</summary>
    internal SKRect OpaqueArea { get; }

    /// <summary>Draws with the upper left corner at the canvas's origin.</summary>
    public void Draw(SKCanvas canvas, SKPaint? paint = null)
    {
        if (image is null)
            DrawStrips(canvas, paint);
        else
            canvas.DrawImage(image, area, smooth, paint);
    }

    /// <summary>Draws at another size by stretching <see cref="Art.Middle"/>.</summary>
    public void Draw(SKCanvas canvas, SKSize stretched, SKPaint? paint = null)
    {
        canvas.Save();
        canvas.Scale(1 / scale);
        var growth = stretched - art.Size;
        var place = new SKRect(area.Left * scale, area.Top * scale, (area.Right + growth.Width) * scale, (area.Bottom + growth.Height) * scale);
        canvas.DrawImageNinePatch(image, MiddlePixels(), place, SKFilterMode.Linear, paint);
        canvas.Restore();
    }

    public void Dispose()
    {
        image?.Dispose();
        DropStrips();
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

    SKRect AreaOf(SKRectI pixels)
    {
        var (across, down) = (area.Width / size.Width, area.Height / size.Height);
        return new(area.Left + pixels.Left * across, area.Top + pixels.Top * down, area.Left + pixels.Right * across, area.Top + pixels.Bottom * down);
    }

    SKRectI MiddlePixels()
    {
        var middle = art.Middle;
        middle.Offset(-area.Left, -area.Top);
        var pixels = SKRectI.Round(new(middle.Left * scale, middle.Top * scale, middle.Right * scale, middle.Bottom * scale));
        return SKRectI.Create(pixels.Left, pixels.Top, Math.Max(1, pixels.Width), Math.Max(1, pixels.Height));
    }
}
