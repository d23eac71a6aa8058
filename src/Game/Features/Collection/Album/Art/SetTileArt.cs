/*
 * Draws an album tile in a fixed 314 by 308 space and lets the canvas do the scaling, so Size and
 * Bounds multiply by Scale while the coordinates in Paint do not. Paint goes from back to front:
 * shadow, lower edge, face, outline, the scene inside the window, and the set's icon on top.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>A set's tile in the album: its picture in its landscape. A claimed set has a gold frame.</summary>
sealed record SetTileArt(CollectionSetData Set, bool IsClaimed = false, float Scale = 1) : Art
{
    public const float Width = 314;
    public const float Height = 308;

    public SKColor FrameColor => IsClaimed ? SKColor.Parse("#F5AE1E") : Set.Color;

    public override SKSize Size => new(Scale * Width, Scale * Height);

    /// <summary>
    /// The margin leaves room for what is painted outside Size, such as the shadow and the lower
    /// edge.
    /// </summary>
    public override SKRect Bounds => Grown(32 * Scale);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(0, 0, Scale);
        var tile = Shape.Box(0, 0, Width, Height, 40);
        canvas.Shadow(tile, 14, 7, 0.35f);
        canvas.Fill(tile.Lower(9), FrameColor.Dark(0.45f));
        canvas.Fill(tile, IsClaimed ? Gilding.Gilt : Brush.Down(FrameColor.Light(0.35f), FrameColor, FrameColor.Dark(0.06f)));
        canvas.Outline(tile.Inset(2), 3, Brush.Down(SKColors.White.Fade(0.8f), SKColors.White.Fade(0.1f)));

        using var window = Contour.Of("M11 40 Q11 11 40 11 H274 Q303 11 303 40 V190 Q157 214 11 190 Z");
        canvas.Outline(window, 5, FrameColor.Dark(0.4f));
        // The clip ends with this block, so the icon painted afterwards is not cut off by the
        // window.
        using (canvas.Within(window))
        {
            var scene = new Diorama(canvas, Width, 210, Set.land, Set.hour, Set.setID);
            scene.PaintBack();
            scene.PaintFront();
        }

        canvas.CutOut(Set.setItemIcon, Width / 2, 80, 188);
    }
}
