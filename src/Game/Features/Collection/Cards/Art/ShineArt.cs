/*
 * Paints a broad and a narrow slanted white band on a grid 100 high; CollectionCardItem slides the
 * result across gold cards behind a mask.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>A slanted streak of light that crosses gold cards.</summary>
sealed record ShineArt(float Height) : Art
{
    /// <summary>
    /// The bands end at x 68 of the grid, so a width of 70 holds both.
    /// </summary>
    public override SKSize Size => new(0.7f * Height, Height);

    public override float Detail => 0.5f;

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(0, 0, Height / 100);
        canvas.FillContour("M42 0 h16 L16 100 H0 Z M63 0 h5 L26 100 h-5 Z", SKColors.White, blur: 1);
    }
}
