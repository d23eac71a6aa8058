using System.Diagnostics;

namespace Engine;

/// <summary>The drawing context of a visual: canvas, size and colour.</summary>
public sealed class Pen
{
    const float MinVisibleScale = 0.05f;

    /// <summary>Art that reaches no further into view, such as the next page of a carousel, is neither waited for nor uploaded.</summary>
    const float EdgePixels = 2;

    readonly SKPaint paint = new() { IsAntialias = true };
    readonly ArtCache cache;
    float previousPixelScale;

    internal Pen(ArtCache cache) => this.cache = cache;

    public SKCanvas Canvas { get; internal set; } = null!;

    /// <summary>Size of the visual's rectangle.</summary>
    public SKSize Size { get; internal set; }

    /// <summary>The visual's colour, with the transparency of its groups in it. A visual may change it for a part of its drawing.</summary>
    public SKColor Color { get; set; } = SKColors.White;

    /// <summary>If set, art is drawn as a silhouette in this colour.</summary>
    public SKColor? Silhouette { get; set; }

    /// <summary>Pixels per screen unit.</summary>
    public float PixelScale
    {
        get;
        internal set
        {
            if (value != field)
                (previousPixelScale, field) = (field, value);
        }
    } = 1;

    /// <summary>Snaps unrotated, unscaled pictures to whole pixels, which is sharper and faster.</summary>
    internal bool SnapsToPixels { get; set; } = true;

    internal bool IsHighlighted { get; set; }

    internal PenPass Pass { get; set; }

    /// <summary>What <see cref="PenPass.Prepare"/> may still spend on uploads in this frame.</summary>
    internal TimeSpan UploadTimeLeft { get; set; }

    /// <summary>The window's surface; null for a picture that must be complete, such as a screenshot.</summary>
    internal WindowSurface? Window { get; set; }

    /// <summary>True while drawing into a layer that is partly transparent.</summary>
    internal bool IsInFadingLayer { get; set; }

    /// <summary>Set when visible art is still being painted; the frame must be drawn again.</summary>
    internal bool HasSkippedArt { get; set; }

    /// <summary>Draws art from the cache.</summary>
    public void Draw(Art art, float x = 0, float y = 0) => Draw(art, SKRect.Create(x, y, art.Size.Width, art.Size.Height));

    /// <summary>Draws art into a rectangle: nine-patch art keeps its edges, other art is scaled.</summary>
    public void Draw(Art art, SKRect into)
    {
        if ((Color.Alpha == 0 && Pass == PenPass.Draw) || into.Width <= 0 || into.Height <= 0)
            return;

        paint.Color = SKColors.White.WithAlpha(Color.Alpha);
        paint.ColorFilter = Silhouette is { } flat ? Tints.Flat(flat) : Tints.For(Color) ?? (IsHighlighted ? Tints.Highlight : null);
        var size = art.Size;
        var isStretched = into.Size != size && art.Middle.Size != size;
        var stretch = isStretched ? 1 : Math.Max(into.Width / size.Width, into.Height / size.Height);
        var drawnScale = stretch * CanvasScale();
        if (Pass != PenPass.Draw)
        {
            // A waiting page may be at the small start of its animation.
            Prefetch(art, Pass == PenPass.Prepare ? Math.Max(stretch, drawnScale) : drawnScale, into);
            return;
        }

        if (PictureOf(art, PixelScale * DetailFor(art, drawnScale), into) is not { } picture)
            return;

        Canvas.Save();
        Canvas.Translate(into.Left, into.Top);
        if (SnapsToPixels)
            SnapToPixel();

        if (isStretched)
        {
            picture.Draw(Canvas, into.Size, paint);
        }
        else
        {
            if (into.Size != size)
                Canvas.Scale(into.Width / size.Width, into.Height / size.Height);

            picture.Draw(Canvas, paint);
        }

        Canvas.Restore();
    }

    /// <summary>The window doesn't wait for art that is out of sight or translucent: it gets another size of it, or null.</summary>
    ArtPicture? PictureOf(Art art, float scale, SKRect into)
    {
        if (Window is null)
            return cache.Get(art, scale);

        if (!cache.IsReady(art, scale))
        {
            var isSeen = IsInSight(art, into);
            if (!IsWellInSight(art, into) || Color.Alpha < byte.MaxValue || IsInFadingLayer)
            {
                cache.PaintSoon(art, scale);
                HasSkippedArt |= isSeen;
                if (!isSeen || ReadyScaleOf(art) is not { } other)
                    return null;

                scale = other;
            }
        }

        var picture = cache.Get(art, scale);
        if (!picture.IsUploaded && !IsWellInSight(art, into))
            return null;

        picture.UploadTo(Window);
        return picture;
    }

    bool IsInSight(Art art, SKRect into) => !Canvas.QuickReject(PaintedArea(art, into));

    /// <summary>Thin art keeps half of its size, so that it isn't taken for a sliver.</summary>
    bool IsWellInSight(Art art, SKRect into)
    {
        var area = PaintedArea(art, into);
        var inset = Math.Min(EdgePixels / PixelScale, Math.Min(area.Width, area.Height) / 4);
        return !Canvas.QuickReject(SKRect.Inflate(area, -inset, -inset));
    }

    /// <summary>A scale at which the art is painted already, so that it doesn't blink when it grows or the window is resized.</summary>
    float? ReadyScaleOf(Art art)
    {
        foreach (var pixelScale in (ReadOnlySpan<float>)[PixelScale, previousPixelScale])
        {
            foreach (var detail in (ReadOnlySpan<float>)[1, 2, 0.5f, 4, 0.25f])
            {
                if (cache.IsReady(art, pixelScale * detail))
                    return pixelScale * detail;
            }
        }

        return null;
    }

    /// <summary>The rectangle with the art's shadows and glow, also if it is scaled up.</summary>
    static SKRect PaintedArea(Art art, SKRect into)
    {
        var (bounds, size) = (art.Bounds, art.Size);
        if (into.Size == size)
            return SKRect.Create(into.Left + bounds.Left, into.Top + bounds.Top, bounds.Width, bounds.Height);

        var overhang = Math.Max(Math.Max(-bounds.Left, bounds.Right - size.Width), Math.Max(-bounds.Top, bounds.Bottom - size.Height));
        var stretch = Math.Max(into.Width / size.Width, into.Height / size.Height);
        var margin = Math.Max(0, overhang) * Math.Max(1, stretch);
        return SKRect.Inflate(into, margin, margin);
    }

    /// <summary>Art that is still invisible or tiny is about to appear, so it is prefetched at full size.</summary>
    void Prefetch(Art art, float drawnScale, SKRect into)
    {
        var scale = PixelScale * (drawnScale > (Color.Alpha > 0 ? MinVisibleScale : 1) ? DetailFor(art, drawnScale) : 1);
        if (Pass == PenPass.Prefetch)
            cache.PaintSoon(art, scale);
        else if (CanvasScale() <= MinVisibleScale || IsInSight(art, into))
            HasSkippedArt |= !Prepare(art, scale);
    }

    /// <summary>Takes the next step towards having the picture in the window. True if it is there.</summary>
    bool Prepare(Art art, float scale)
    {
        cache.PaintSoon(art, scale);
        if (!cache.IsReady(art, scale))
            return false;

        var picture = cache.Get(art, scale);
        if (picture.IsUploaded || UploadTimeLeft <= TimeSpan.Zero)
            return picture.IsUploaded;

        var start = Stopwatch.GetTimestamp();
        picture.UploadTo(Window!);
        UploadTimeLeft -= Stopwatch.GetElapsedTime(start);
        return true;
    }

    /// <summary>Prefers a cached full-size picture to painting smaller ones during a scale animation.</summary>
    float DetailFor(Art art, float drawnScale) => Detail(drawnScale) is >= 1 and var detail ? detail : cache.Has(art, PixelScale) ? 1 : Detail(drawnScale);

    void SnapToPixel()
    {
        const float Epsilon = 1e-4f;
        var matrix = Canvas.TotalMatrix;
        var isUpright = MathF.Abs(matrix.SkewX) + MathF.Abs(matrix.SkewY) < Epsilon;
        if (isUpright && MathF.Abs(matrix.ScaleX - PixelScale) + MathF.Abs(matrix.ScaleY - PixelScale) < Epsilon)
            Canvas.SetMatrix(SKMatrix.CreateScaleTranslation(PixelScale, PixelScale, MathF.Round(matrix.TransX), MathF.Round(matrix.TransY)));
    }

    /// <summary>The combined scale of the parents.</summary>
    float CanvasScale()
    {
        var matrix = Canvas.TotalMatrix;
        var area = MathF.Abs(matrix.ScaleX * matrix.ScaleY - matrix.SkewX * matrix.SkewY);
        return MathF.Sqrt(area) / PixelScale;
    }

    /// <summary>Coarse steps, so that brief scale animations reuse one picture.</summary>
    static float Detail(float stretch) => stretch switch
    {
        < 0.3f => 0.25f,
        < 0.6f => 0.5f,
        <= 1.3f => 1,
        <= 2.2f => 2,
        _ => 4,
    };
}
