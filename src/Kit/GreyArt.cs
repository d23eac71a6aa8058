namespace UiKit;

/// <summary>Another picture in greyscale, for the hero of a locked button.</summary>
public sealed record GreyArt(Art Original) : Art
{
    static readonly float[] withoutColor =
    [
        0.21f, 0.5f, 0.1f, 0, 0.16f, 0.21f, 0.5f, 0.1f, 0, 0.15f, 0.21f, 0.5f, 0.1f, 0, 0.17f, 0, 0, 0, 0.85f, 0,
    ];

    public override SKSize Size => Original.Size;

    public override SKRect Bounds => Original.Bounds;

    /// <summary>The picture itself, or in grey on the disabled colour.</summary>
    public static Art On(SKColor below, Art picture) => below == Palette.Disabled ? new GreyArt(picture) : picture;

    public override void Paint(SKCanvas canvas)
    {
        using var filter = SKColorFilter.CreateColorMatrix(withoutColor);
        using var grey = new SKPaint { ColorFilter = filter };
        canvas.SaveLayer(grey);
        Original.Paint(canvas);
        canvas.Restore();
    }
}
