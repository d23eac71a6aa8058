namespace Engine;

/// <summary>
/// A GPU compiles a shader for each new way of drawing, which can take several frames' time. These steps draw something invisible in
/// each of the ways that pages use, so that this happens in calm frames and not while a page opens.
/// </summary>
static class ShaderWarmUp
{
    const float Length = 16;
    const float Radius = 4;
    const byte Half = 128;

    static readonly SKRect area = SKRect.Create(Length, Length);

    /// <summary>One step for each frame. The usual ways come first.</summary>
    public static Queue<Step> CreateSteps() => new(
    [
        .. PictureSteps(Tint.None, isClipped: false),
        .. PictureSteps(Tint.Colored, isClipped: false),
        .. PictureSteps(Tint.Silhouette, isClipped: false),
        .. PictureSteps(Tint.None, isClipped: true),
        .. Enum.GetValues<Shape>().Select(static shape => new Step(IsInLayer: false, pen => DrawShape(pen.Canvas, shape))),
    ]);

    static IEnumerable<Step> PictureSteps(Tint tint, bool isClipped) =>
        from isInLayer in (bool[])[false, true]
        from placing in Enum.GetValues<Placing>()
        from alpha in (byte[])[byte.MaxValue, Half]
        where !isClipped || !isInLayer
        select new Step(isInLayer, pen => DrawPicture(pen, placing, tint, alpha, isClipped));

    static void DrawPicture(Pen pen, Placing placing, Tint tint, byte alpha, bool isClipped)
    {
        if (isClipped)
            ClipRounded(pen.Canvas, SKClipOperation.Intersect);

        if (placing == Placing.Scaled)
            pen.Canvas.Scale(1.1f);

        pen.Color = (tint == Tint.Colored ? SKColors.Gray : SKColors.White).WithAlpha(alpha);
        pen.Silhouette = tint == Tint.Silhouette ? SKColors.Gray : null;
        pen.Draw(new BlankArt(), placing == Placing.Stretched ? SKRect.Create(2 * Length, Length) : area);
        pen.Silhouette = null;
    }

    /// <summary>Skia drops a shape that is wholly transparent.</summary>
    static void DrawShape(SKCanvas canvas, Shape shape)
    {
        using var faint = new SKPaint { IsAntialias = true, Color = SKColors.Black.WithAlpha(1), IsStroke = shape == Shape.Outline, StrokeWidth = 4 };
        if (shape == Shape.BoxWithHole)
            ClipRounded(canvas, SKClipOperation.Difference);

        if (shape == Shape.Outline)
            canvas.DrawRoundRect(SKRect.Create(4 * Length, 4 * Length), Length, Length, faint);
        else
            canvas.DrawRect(SKRect.Create(2 * Length, 2 * Length), faint);
    }

    static void ClipRounded(SKCanvas canvas, SKClipOperation operation)
    {
        using var rounded = new SKRoundRect(area, Radius);
        canvas.ClipRoundRect(rounded, operation, antialias: true);
    }

    public readonly record struct Step(bool IsInLayer, Action<Pen> Draw);

    enum Placing { Aligned, Scaled, Stretched }

    enum Tint { None, Colored, Silhouette }

    enum Shape { Box, BoxWithHole, Outline }

    sealed record BlankArt : Art
    {
        public override SKSize Size => area.Size;

        public override SKRect Middle => SKRect.Inflate(area, -Radius, -Radius);

        public override void Paint(SKCanvas canvas) { }
    }
}
