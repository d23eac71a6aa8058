using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The tile of a cosmetic: rose when free, green with a border when chosen, purple when locked.</summary>
public sealed record ProfileTileArt(float Width, float Height, bool IsChosen = false, bool IsLocked = false) : Art
{
    public override SKSize Size => new(Width, Height);
    public override SKRect Bounds => Grown(5, below: 4);

    public override void Paint(SKCanvas canvas)
    {
        using (canvas.Within(Shape.Box(0, 0, Width, Height + 6, 34)))
            canvas.Draw(new TileArt(Width, Height, SKColor.Parse(IsLocked ? "#9C7BD2" : IsChosen ? "#C9F2B0" : "#FFE6E4")), 0, 0);

        if (IsChosen)
            canvas.Outline(Shape.Box(0, 0, Width, Height + 3, 34), 8, Brush.Down(Palette.Green, Palette.Green.Dark(0.2f)));
    }
}
