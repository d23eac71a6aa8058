namespace Engine;

/// <summary>What a visual draws with: the canvas, its own size, and how visible it is.</summary>
public sealed class Pen
{
    const float Dot = 0.05f;

    readonly SKPaint paint = new() { IsAntialias = true };
    readonly ArtCache cache;

    internal Pen(ArtCache cache) => this.cache = cache;

    public SKCanvas Canvas { get; internal set; } = null!;

    /// <summary>Size of the visual's rectangle.</summary>
    public SKSize Size { get; internal set; }

    /// <summary>The visual's colour, with the transparency of its groups in it. A visual may change it for a part of its drawing.</summary>
    public SKColor Color { get; set; } = SKColors.White;

    /// <summary>What is drawn keeps its outline and transparency, but shows this colour alone.</summary>
    public SKColor? Silhouette { get; set; }

    /// <summary>Pixels for one unit of the screen: pictures made for it are sharp.</summary>
    public float PixelScale { get; internal set; } = 1;

    /// <summary>Pictures drawn upright and at their own size go to the nearest whole pixel, where they are sharp and quickly drawn.</summary>
    internal bool KeepsToPixels { get; set; } = true;

    internal bool IsHighlighted { get; set; }

    /// <summary>Pieces of the look aren't drawn yet, but their pictures are begun.</summary>
    internal bool LooksAhead { get; set; }

    /// <summary>Draws a piece of the look from its kept picture.</summary>
    public void Draw(Art art, float x = 0, float y = 0) => Draw(art, SKRect.Create(x, y, art.Size.Width, art.Size.Height));

    /// <summary>The same in a rectangle: a piece with a stretchable middle keeps its edges, others are scaled.</summary>
    public void Draw(Art art, SKRect into)
    {
        if ((Color.Alpha == 0 && !LooksAhead) || into.Width <= 0 || into.Height <= 0)
            return;

        paint.Color = SKColors.White.WithAlpha(Color.Alpha);
        paint.ColorFilter = Silhouette is { } flat ? Tints.Flat(flat) : Tints.For(Color) ?? (IsHighlighted ? Tints.Highlight : null);
        var size = art.Size;
        var isStretched = into.Size != size && art.Middle.Size != size;
        var stretch = isStretched ? 1 : Math.Max(into.Width / size.Width, into.Height / size.Height);
        var seenAt = stretch * CanvasScale();
        if (LooksAhead)
        {
            Begin(art, seenAt);
            return;
        }

        var picture = cache.Get(art, PixelScale * DetailFor(art, seenAt));

        Canvas.Save();
        Canvas.Translate(into.Left, into.Top);
        if (KeepsToPixels)
            GoToPixel();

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

    /// <summary>What is still invisible or no larger than a dot will soon be seen at its full size.</summary>
    void Begin(Art art, float seenAt) =>
        cache.PaintSoon(art, PixelScale * (Color.Alpha > 0 && seenAt > Dot ? DetailFor(art, seenAt) : 1));

    /// <summary>What grows or shrinks has its full picture already, and needs no small ones on the way.</summary>
    float DetailFor(Art art, float seenAt) => Detail(seenAt) is >= 1 and var detail ? detail : cache.Has(art, PixelScale) ? 1 : Detail(seenAt);

    void GoToPixel()
    {
        const float Same = 1e-4f;
        var matrix = Canvas.TotalMatrix;
        var isUpright = MathF.Abs(matrix.SkewX) + MathF.Abs(matrix.SkewY) < Same;
        if (isUpright && MathF.Abs(matrix.ScaleX - PixelScale) + MathF.Abs(matrix.ScaleY - PixelScale) < Same)
            Canvas.SetMatrix(SKMatrix.CreateScaleTranslation(PixelScale, PixelScale, MathF.Round(matrix.TransX), MathF.Round(matrix.TransY)));
    }

    /// <summary>How much the objects above stretch this one, in units.</summary>
    float CanvasScale()
    {
        var matrix = Canvas.TotalMatrix;
        var area = MathF.Abs(matrix.ScaleX * matrix.ScaleY - matrix.SkewX * matrix.SkewY);
        return MathF.Sqrt(area) / PixelScale;
    }

    /// <summary>Things that swell and shrink for a moment keep their picture; lasting changes get one of their own.</summary>
    static float Detail(float stretch) => stretch switch
    {
        < 0.3f => 0.25f,
        < 0.6f => 0.5f,
        <= 1.3f => 1,
        <= 2.2f => 2,
        _ => 4,
    };
}
