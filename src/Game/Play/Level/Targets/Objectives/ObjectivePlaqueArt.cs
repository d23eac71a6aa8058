/*
 * Paints a framed plate from back to front: shadow, dark lower edge, frame, cream plate, inner
 * shadow. Each layer covers part of the one before, so their order matters.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A cream plate in a coloured frame.</summary>
sealed record ObjectivePlaqueArt(SKColor Frame, float PlateWidth = ObjectivePlaqueArt.Width) : Art
{
    public const float Width = 744;
    public const float Height = 132;

    public override SKSize Size => new(PlateWidth, Height);

    /// <summary>
    /// Larger than Size, because the shadow and the lowered edge reach outside the plate.
    /// </summary>
    public override SKRect Bounds => Grown(28, below: 14);

    public static SKColor FrameOf(DDA_LevelDifficultyType type) => type == DDA_LevelDifficultyType.Normal ? Palette.Gold : type.Color();

    public override void Paint(SKCanvas canvas)
    {
        var frame = Shape.Box(0, 0, PlateWidth, Height, 44);
        canvas.Shadow(frame, 12, 9, 0.42f);
        // Only the 7 units below the frame stay visible, as a thick edge.
        canvas.Fill(frame.Lower(7), Frame.Dark(0.36f));
        canvas.Fill(frame, Brush.Down(Frame.Light(0.55f), Frame, Frame.Dark(0.1f)));
        canvas.Fill(frame.Inset(7), Brush.Down(SKColors.White, Palette.Cream, Palette.DeepCream));
        canvas.InnerShadow(frame.Inset(7), 3, 3, Frame.Dark(0.2f).Fade(0.45f));
    }
}
