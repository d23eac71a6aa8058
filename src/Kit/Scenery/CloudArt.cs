/*
 * Paints a translucent cloud as one path joined from four circles and a pill, designed 236 by 130
 * units and scaled to Width.
 */
namespace UiKit;

/// <summary>A small summer cloud.</summary>
public sealed record CloudArt(float Width) : Art
{
    public override SKSize Size => new(Width, 130 / 236f * Width);

    public override void Paint(SKCanvas canvas)
    {
        // Puts the design's leftmost point, -112, and its highest, -30 - 58 = -88, on the art's
        // edges.
        using var place = canvas.Moved(112 / 236f * Width, 88 / 236f * Width, Width / 236);
        using var cloud = Outline();
        canvas.Fill(cloud, Brush.Down(SKColors.White.Fade(0.82f), SKColor.Parse("#DDF1F4").Fade(0.7f)));
    }

    static SKPath Outline()
    {
        // Winding keeps overlaps filled where even-odd would cut holes.
        using var puffs = new SKPathBuilder { FillType = SKPathFillType.Winding };
        using var foot = Shape.Pill(-112, -8, 236, 48).ToRoundRect();
        puffs.AddCircle(-70, 0, 42);
        puffs.AddCircle(-20, -30, 58);
        puffs.AddCircle(46, -14, 48);
        puffs.AddCircle(92, 8, 32);
        puffs.AddRoundRect(foot);
        return puffs.Detach();
    }
}
