namespace UiKit;

/// <summary>
/// A round window in a coloured frame, with a place behind it and a hero who may reach out of it. Features derive their own; both are
/// painted around the window's centre.
/// </summary>
/// <param name="Color">The feature's colour.</param>
public abstract record RoundWindowArt(SKColor Color) : Art
{
    /// <summary>The radius of the glass in the coordinates of <see cref="PaintPlace"/> and <see cref="PaintHero"/>.</summary>
    public const float GlassRadius = 172;

    const float FrameWidth = 14;

    /// <summary>How far the hero may reach over the frame.</summary>
    const float Reach = 60;

    /// <summary>The radius on the page.</summary>
    public float Radius { get; init; } = GlassRadius + FrameWidth;

    public sealed override SKSize Size => new(2 * Radius, 2 * Radius);

    public sealed override SKRect Bounds => Grown(Reach);

    public sealed override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Radius, Radius, Radius / (GlassRadius + FrameWidth));
        var glass = Shape.Disc(0, 0, GlassRadius);
        var frame = glass.Inset(-FrameWidth);
        canvas.Shadow(glass, 12, 12, 0.45f);
        canvas.Fill(frame.Lower(7), Color.Dark(0.6f));
        canvas.Fill(frame, Brush.Metal(Color));
        canvas.Fill(glass.Inset(-5), SKColors.White);
        using (canvas.Within(glass))
            PaintPlace(canvas);

        canvas.InnerShadow(glass, 10, 8, Palette.Shadow.Fade(0.35f));
        PaintHero(canvas);
    }

    /// <summary>Clipped to the glass. By default, light in the feature's colour.</summary>
    protected virtual void PaintPlace(SKCanvas canvas)
    {
        canvas.Fill(Shape.Disc(0, 0, GlassRadius + 4), Brush.Down(Color.Light(0.15f), Color.Light(0.45f), Color.Light(0.75f)));
        canvas.DrawCentred(new RaysArt(1.3f * GlassRadius, SKColors.White, 0.55f, Count: 12), 0, 0);
    }

    protected abstract void PaintHero(SKCanvas canvas);
}
