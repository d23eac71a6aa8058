namespace Engine;

/// <summary>Decides which picture stands for a piece of art, and what happens while that is still being painted.</summary>
partial class Pen
{
    /// <summary>Art that reaches no further into view, such as the next page of a carousel, is neither waited for nor uploaded.</summary>
    const float EdgePixels = 2;

    /// <summary>True while drawing into a layer that is partly transparent.</summary>
    internal bool IsInFadingLayer { get; set; }

    /// <summary>Set when visible art was left out or drawn from another size; the frame must be drawn again.</summary>
    internal bool HasSkippedArt { get; set; }

    /// <summary>Set when opaque art was left out; the frame must not be shown.</summary>
    internal bool HasGap { get; set; }

    /// <summary>Set by a picture with an opaque area: the pixels that it hides, if any.</summary>
    internal SKRectI? Cover { get; set; }

    /// <summary>What <see cref="PenPass.Prepare"/> may still spend on laying out texts in this frame.</summary>
    internal TimeSpan LayoutTimeLeft { get; set; }

    /// <summary>True for a picture that must be complete, such as a screenshot.</summary>
    internal bool IsStill => supply.Window is null;

    /// <summary>For art that may be outdated by the next frame, such as a running count: a worker would never deliver it in time.</summary>
    internal bool PaintsAtOnce { get; set; }

    /// <summary>Frees the pictures of art that won't be drawn again, as far as they were made for the canvas's present scale.</summary>
    internal void Forget(Art art)
    {
        var drawnScale = CanvasScale();
        cache.Remove(art, ArtScale);
        cache.Remove(art, ArtScale * Detail(drawnScale));
        cache.Remove(art, ArtScale * ExactDetail(drawnScale));
    }

    ArtPicture? PictureOf(Art art, float scale, SKRect into)
    {
        if (IsStill)
            return cache.Get(art, scale);

        if (supply.Find(art, scale) is { } ready)
            return ready;

        if (Pass == PenPass.Survey)
            return null;

        if (!IsWellInSight(art, into))
        {
            cache.PaintSoon(art, scale);
            return null;
        }

        if (PaintsAtOnce)
            return supply.GetAtOnce(art, scale);

        if (supply.Get(art, scale, paintsSmall: true) is { } made)
            return made;

        var other = OtherSizeOf(art);
        HasSkippedArt = true;
        HasGap |= other is null && Color.Alpha == byte.MaxValue && !IsInFadingLayer;
        return other;
    }

    /// <summary>The art at another scale, so that it doesn't blink when it grows or the window is resized.</summary>
    ArtPicture? OtherSizeOf(Art art)
    {
        foreach (var artScale in (ReadOnlySpan<float>)[ArtScale, previousArtScale])
        {
            foreach (var detail in (ReadOnlySpan<float>)[1, 2, 0.5f, 4, 0.25f])
            {
                if (supply.Find(art, artScale * detail) is { } picture)
                    return picture;
            }
        }

        return null;
    }

    /// <summary>Art that is still invisible or tiny is about to appear, so it is prefetched at full size.</summary>
    void Prefetch(Art art, float drawnScale, SKRect into)
    {
        var scale = ArtScale * (drawnScale > (Color.Alpha > 0 ? MinVisibleScale : 1) ? DetailFor(art, drawnScale) : 1);
        if (Pass == PenPass.Prefetch)
            cache.PaintSoon(art, scale, isUrgent: IsStill);
        else if (CanvasScale() <= MinVisibleScale || !Canvas.QuickReject(PaintedArea(art, into)))
            HasSkippedArt |= supply.Get(art, scale, paintsSmall: false) is null;
    }

    void NoteCover(SKRect opaque)
    {
        const float Tolerance = 0.01f;
        Cover = SKRectI.Empty;
        var isTranslucent = Color.Alpha < byte.MaxValue || Silhouette?.Alpha < byte.MaxValue;
        if (Pass != PenPass.Survey || isTranslucent || !IsUpright(Canvas.TotalMatrix) || !Canvas.IsClipRect)
            return;

        var hidden = SKRect.Inflate(Canvas.TotalMatrix.MapRect(opaque), Tolerance, Tolerance);
        Cover = SKRectI.Intersect(SKRectI.Floor(hidden, inwards: true), Canvas.DeviceClipBounds);
    }

    /// <summary>Thin art keeps half of its size, so that it isn't taken for a sliver.</summary>
    bool IsWellInSight(Art art, SKRect into)
    {
        var area = PaintedArea(art, into);
        var inset = Math.Min(EdgePixels / PixelScale, Math.Min(area.Width, area.Height) / 4);
        return !Canvas.QuickReject(SKRect.Inflate(area, -inset, -inset));
    }

    /// <summary>The rectangle with the art's shadows and glow, also if it is scaled up.</summary>
    internal static SKRect PaintedArea(Art art, SKRect into)
    {
        var (bounds, size) = (art.Bounds, art.Size);
        if (into.Size == size)
            return SKRect.Create(into.Left + bounds.Left, into.Top + bounds.Top, bounds.Width, bounds.Height);

        var overhang = Math.Max(Math.Max(-bounds.Left, bounds.Right - size.Width), Math.Max(-bounds.Top, bounds.Bottom - size.Height));
        var stretch = Math.Max(into.Width / size.Width, into.Height / size.Height);
        var margin = Math.Max(0, overhang) * Math.Max(1, stretch);
        return SKRect.Inflate(into, margin, margin);
    }
}
