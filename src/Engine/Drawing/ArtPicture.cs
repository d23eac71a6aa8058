namespace Engine;

/// <summary>Art rasterised at one scale.</summary>
public sealed partial class ArtPicture : IDisposable
{
    /// <summary>Smaller pictures hide too little to be worth finding their opaque area.</summary>
    const float LeastCoverArea = Screen.Width * Screen.Height / 8;

    /// <summary>In pixels. A screen 608 pixels wide may come out at 608.0001.</summary>
    const float Tolerance = 0.01f;

    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    readonly Art art;
    readonly float scale;
    readonly SKRect area;
    readonly SKSizeI size;

    /// <summary>Null once strips have replaced it.</summary>
    SKImage? image;

    /// <summary>
    /// The picture covers whole pixels, so that it stays sharp when pixel-aligned. Large art, such as a sky, is stretched to the outer
    /// edges of these, or a seam would show where it meets other art. Low-detail art would fade out there.
    /// </summary>
    public ArtPicture(Art art, float scale)
    {
        scale *= art.Detail;
        this.art = art;
        this.scale = scale;
        var bounds = art.Bounds;
        var painted = SKRectI.Ceiling(
            new(bounds.Left * scale + Tolerance, bounds.Top * scale + Tolerance, bounds.Right * scale - Tolerance, bounds.Bottom * scale - Tolerance), outwards: true);
        var isLarge = bounds.Width * bounds.Height >= LeastCoverArea;
        var isStretched = art.Detail < 1 || isLarge;

        // Filtering against a transparent rim smooths the edges of a turned picture, which the GPU then needn't do.
        var pixels = isStretched ? painted : SKRectI.Inflate(painted, 1, 1);
        pixels.Size = new(AvoidPowerOfTwo(pixels.Width), AvoidPowerOfTwo(pixels.Height));
        area = art.Detail < 1 ? bounds : InUnits(pixels);
        image = Paint(art, pixels.Size, isStretched ? bounds : area, clip: isStretched ? bounds : InUnits(painted));
        size = image.Info.Size;
        if (isLarge)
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

    /// <summary>A software driver compiles further shaders for textures whose sides are powers of two.</summary>
    static int AvoidPowerOfTwo(int length) => length < 3 ? 3 : int.IsPow2(length) ? length + 1 : length;

    static SKImage Paint(Art art, SKSizeI pixels, SKRect area, SKRect clip)
    {
        var info = new SKImageInfo(pixels.Width, pixels.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        surface.Canvas.Scale(pixels.Width / area.Width, pixels.Height / area.Height);
        surface.Canvas.Translate(-area.Left, -area.Top);
        surface.Canvas.ClipRect(clip);
        art.Paint(surface.Canvas);
        return surface.Snapshot();
    }

    SKRect InUnits(SKRectI pixels) => new(pixels.Left / scale, pixels.Top / scale, pixels.Right / scale, pixels.Bottom / scale);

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
