using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The green arrow beside a racer who gains places.</summary>
public sealed record ClimbArrowArt : Art
{
    public override SKSize Size => new(88, 88);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(44, 44);
        canvas.FillContour("M0 -38 L34 2 H15 V36 H-15 V2 H-34 Z", Brush.Down(SKColor.Parse("#B8F08A"), Palette.Green), Palette.Green.Dark(0.6f));
    }
}
