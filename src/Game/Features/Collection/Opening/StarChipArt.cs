using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The mark of a duplicate card, with room for its number of stars on the left.</summary>
public sealed record StarChipArt : Art
{
    public override SKSize Size => new(160, 60);

    public override SKRect Bounds => Grown(16, below: 8);

    public override void Paint(SKCanvas canvas)
    {
        var chip = Shape.Pill(0, 0, Size.Width, Size.Height);
        canvas.Shadow(chip, 7, 5, 0.45f);
        canvas.Fill(chip.Inset(-4), SKColors.White);
        canvas.Fill(chip, Brush.Down(Palette.Blue.Light(0.2f), Palette.Blue, Palette.Blue.Dark(0.12f)));
        canvas.Star(124, 29, 26);
    }
}
