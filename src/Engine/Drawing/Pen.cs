namespace Engine;

/// <summary>The drawing context of a visual: canvas, size and colour.</summary>
public sealed partial class Pen
{
    const float MinVisibleScale = 0.05f;
    const float Epsilon = 1e-4f;

    readonly SKPaint paint = new();
    readonly ArtCache cache;
    readonly PictureSupply supply;
    float previousArtScale;

    internal Pen(ArtCache cache, PictureSupply supply) => (this.cache, this.supply) = (cache, supply);

    public SKCanvas Canvas { get; internal set; } = null!;

    /// <summary>Size of the visual's rectangle.</summary>
    public SKSize Size { get; internal set; }

    /// <summary>The visual's colour, with the transparency of its groups in it. A visual may change it for a part of its drawing.</summary>
    public SKColor Color { get; set; } = SKColors.White;

    /// <summary>If set, art is drawn as a silhouette in this colour.</summary>
    public SKColor? Silhouette { get; set; }

    /// <summary>Pixels per screen unit.</summary>
    public float PixelScale { get; internal set; } = 1;

    /// <summary>Pixels per screen unit in the pictures of art of usual detail, which a lower <see cref="Screen.RenderScale"/> makes smaller.</summary>
    internal float ArtScale
    {
        get;
        set
        {
            if (value != field)
                (previousArtScale, field) = (field, value);
        }
    } = 1;

    /// <summary>Snaps unrotated, unscaled pictures to whole pixels, which is sharper and faster.</summary>
    internal bool SnapsToPixels { get; set; } = true;

    internal bool IsHighlighted { get; set; }

    internal PenPass Pass { get; set; }

    /// <summary>Counts the frames; one frame may walk through the scene several times.</summary>
    internal long Frame { get; set; }

    /// <summary>Draws art from the cache.</summary>
    public void Draw(Art art, float x = 0, float y = 0) => Draw(art, SKRect.Create(x, y, art.Size.Width, art.Size.Height));

    /// <summary>Draws art into a rectangle: nine-patch art keeps its edges, other art is scaled.</summary>
    public void Draw(Art art, SKRect into) => Draw(art, into, isExact: false);

    /// <summary>For art that an animation is about to reveal: an entering page waits for it too.</summary>
    public void Expect(Art art)
    {
        if (Pass != PenPass.Draw)
            Draw(art);
    }

    /// <summary>Draws from a picture of exactly the size on the screen. Each size is painted again, so this is for art that stands still.</summary>
    internal void DrawSharp(Art art) => Draw(art, SKRect.Create(art.Size), isExact: true);

    void Draw(Art art, SKRect into, bool isExact)
    {
        if ((Color.Alpha == 0 && Pass == PenPass.Draw) || into.Width <= 0 || into.Height <= 0)
            return;

        var size = art.Size;
        var isStretched = into.Size != size && art.Middle.Size != size;
        var stretch = isStretched ? 1 : Math.Max(into.Width / size.Width, into.Height / size.Height);
        var drawnScale = stretch * CanvasScale();
        if (Pass is PenPass.Prefetch or PenPass.Prepare)
        {
            // A waiting page may be at the small start of its animation.
            Prefetch(art, Pass == PenPass.Prepare ? Math.Max(stretch, drawnScale) : drawnScale, into);
            return;
        }

        var detail = isExact && drawnScale > MinVisibleScale ? ExactDetail(drawnScale) : DetailFor(art, drawnScale);
        if (PictureOf(art, ArtScale * detail, into) is not { } picture)
            return;

        Canvas.Save();
        Canvas.Translate(into.Left, into.Top);
        if (SnapsToPixels)
            SnapToPixel(PixelScale * (isExact ? detail : 1));

        if (isStretched)
            DrawStretched(picture, into.Size);
        else
            DrawScaled(picture, into.Width / size.Width, into.Height / size.Height);

        Canvas.Restore();
    }

    void DrawStretched(ArtPicture picture, SKSize size)
    {
        if (Pass == PenPass.Draw)
            picture.Draw(Canvas, size, TintedPaint());
    }

    void DrawScaled(ArtPicture picture, float across, float down)
    {
        if (across != 1 || down != 1)
            Canvas.Scale(across, down);

        if (!picture.OpaqueArea.IsEmpty)
            NoteCover(picture.OpaqueArea);

        if (Pass == PenPass.Draw)
            picture.Draw(Canvas, TintedPaint());
    }

    SKPaint TintedPaint()
    {
        paint.Color = SKColors.White.WithAlpha(Color.Alpha);
        paint.ColorFilter = Silhouette is { } flat ? Tints.Flat(flat) : Tints.For(Color) ?? (IsHighlighted ? Tints.Highlight : null);
        return paint;
    }

    /// <summary>Prefers a cached full-size picture to painting smaller ones during a scale animation.</summary>
    float DetailFor(Art art, float drawnScale) => Detail(drawnScale) is >= 1 and var detail ? detail : cache.Has(art, ArtScale) ? 1 : Detail(drawnScale);

    void SnapToPixel(float scale)
    {
        var matrix = Canvas.TotalMatrix;
        if (IsUpright(matrix) && MathF.Abs(MathF.Abs(matrix.ScaleX) - scale) + MathF.Abs(matrix.ScaleY - scale) < 4 * Epsilon)
            Canvas.SetMatrix(SKMatrix.CreateScaleTranslation(MathF.CopySign(scale, matrix.ScaleX), scale, MathF.Round(matrix.TransX), MathF.Round(matrix.TransY)));
    }

    internal static bool IsUpright(in SKMatrix matrix) => MathF.Abs(matrix.SkewX) + MathF.Abs(matrix.SkewY) < Epsilon;

    /// <summary>The combined scale of the parents.</summary>
    float CanvasScale()
    {
        var matrix = Canvas.TotalMatrix;
        var area = MathF.Abs(matrix.ScaleX * matrix.ScaleY - matrix.SkewX * matrix.SkewY);
        return MathF.Sqrt(area) / PixelScale;
    }

    static float ExactDetail(float stretch) => MathF.Round(stretch, 4);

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
