/*
 * Draws a stitched leather cover with a page set 26 inside it, finished either as map paper or as
 * shaded velvet.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>A page of the album in its leather cover: map paper for cards, velvet for coins.</summary>
sealed record AlbumSheetArt(float Width, float Height, bool IsVelvet = false) : Art
{
    const float Rim = 26;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(16, below: 44);

    public override void Paint(SKCanvas canvas)
    {
        var cover = Shape.Box(0, 0, Width, Height, 60);
        var page = cover.Inset(Rim);
        canvas.StitchedCover(cover, Bookbinding.Leather);
        // This copy of the page lies 6 lower, so that only a strip along the foot stays visible
        // once the page is painted.
        canvas.Fill(page.Lower(6), Palette.Track);
        if (!IsVelvet)
        {
            canvas.MapPaper(page);
            return;
        }

        canvas.Fill(page, Brush.Down(Palette.LightVelvet.Light(0.08f), Palette.LightVelvet, Palette.Velvet));
        canvas.InnerShadow(page, 8, 10, Palette.Dimming.Fade(0.6f));
    }
}
