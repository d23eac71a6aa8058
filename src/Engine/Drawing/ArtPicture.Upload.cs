namespace Engine;

/// <summary>Moves the pixels to where the window draws from. A large picture goes in strips, which can be spread over frames.</summary>
partial class ArtPicture
{
    const int StripBytes = 512 << 10;

    List<Strip>? strips;

    internal bool IsUploaded { get; private set; }

    /// <summary>A nine-patch is drawn from one image.</summary>
    bool NeedsStrips => Bytes > 2 * StripBytes && art.Middle.Size == art.Size;

    /// <summary>Uploads the picture or its next strip. If the surface takes no images, the picture stays as it is.</summary>
    internal void UploadStep(WindowSurface surface)
    {
        if (NeedsStrips)
        {
            UploadStrip(surface);
            return;
        }

        IsUploaded = true;
        if (surface.Upload(image!) is not { } texture)
            return;

        image!.Dispose();
        image = texture;
    }

    void UploadStrip(WindowSurface surface)
    {
        strips ??= [];
        var rows = Math.Max(1, StripBytes / (4 * size.Width));
        var shown = new SKRectI(0, strips.Count * rows, size.Width, Math.Min(size.Height, (strips.Count + 1) * rows));

        // One more row on each side, so that filtering leaves no seam.
        var held = new SKRectI(0, Math.Max(0, shown.Top - 1), size.Width, Math.Min(size.Height, shown.Bottom + 1));
        if (UploadPart(surface, held) is not { } texture)
        {
            DropStrips();
            IsUploaded = true;
            return;
        }

        strips.Add(new Strip(texture, SKRect.Create(0, shown.Top - held.Top, shown.Width, shown.Height), AreaOf(shown)));
        if (shown.Bottom < size.Height)
            return;

        image!.Dispose();
        (image, IsUploaded) = (null, true);
    }

    SKImage? UploadPart(WindowSurface surface, SKRectI part)
    {
        using var whole = image!.PeekPixels();
        using var pixels = whole.ExtractSubset(part);
        using var borrowed = SKImage.FromPixels(pixels);
        return surface.Upload(borrowed);
    }

    /// <summary>Smoothed edges would show between the strips.</summary>
    void DrawStrips(SKCanvas canvas, SKPaint? paint)
    {
        var wasSmooth = paint?.IsAntialias ?? false;
        paint?.IsAntialias = false;
        foreach (var (texture, source, place) in strips!)
            canvas.DrawImage(texture, source, place, smooth, paint);

        paint?.IsAntialias = wasSmooth;
    }

    void DropStrips()
    {
        strips?.ForEach(static strip => strip.Texture.Dispose());
        strips = null;
    }

    readonly record struct Strip(SKImage Texture, SKRect Source, SKRect Place);
}
