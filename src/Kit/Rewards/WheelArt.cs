/*
 * Paints a wheel around the origin in units where its radius is 100, scaled to Radius. The gold
 * disc comes first and stays visible as a rim outside the sectors, which end at 86. Shading,
 * lamps, hub and pointer follow in that order, each over what is already there.
 */
namespace UiKit;

/// <summary>The spin wheel as an icon.</summary>
public sealed record WheelArt(float Radius) : Art
{
    static readonly SKColor[] sectors =
    [
        Palette.Red, Palette.Cream, Palette.Blue, Palette.Gold, Palette.Green, Palette.Cream, Palette.Purple, Palette.Orange,
    ];

    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override SKRect Bounds => Grown(0.34f * Radius);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Radius, Radius, Radius / 100);
        canvas.Shadow(Shape.Disc(0, 0, 100), 8, 8, 0.35f);
        canvas.Fill(Shape.Disc(0, 0, 100), Brush.Down(SKColor.Parse("#FFE98A"), Palette.Gold, SKColor.Parse("#D9820F")));
        // Eight colors at 45 degrees close the circle; another number of colors needs a new angle
        // and a new sector contour.
        for (var i = 0; i < sectors.Length; i++)
            PaintSector(canvas, sectors[i], 45 * i);

        canvas.Fill(Shape.Disc(0, 0, 86), Brush.Around(0, -30, 110, (SKColors.White.Fade(0.25f), 0), (SKColors.Black.Fade(0.14f), 1)));
        PaintLamps(canvas);
        PaintHub(canvas);
        PaintPointer(canvas);
    }

    static void PaintSector(SKCanvas canvas, SKColor color, float turn)
    {
        using var place = canvas.Moved(0, 0, turn: turn);
        // The wedge spans 22.5 degrees to either side of straight up: 86 times the sine is 32.9
        // and 86 times the cosine about 79.5.
        using var sector = Contour.Of("M0 0 L-32.9 -79.5 A86 86 0 0 1 32.9 -79.5 Z");
        canvas.Fill(sector, color);
        canvas.Outline(sector, 3, SKColors.White.Fade(0.7f));
    }

    static void PaintLamps(SKCanvas canvas)
    {
        // Lamps sit every 22.5 degrees, at the borders and middles of the sectors. Radius 93 is
        // halfway across the rim from 86 to 100.
        for (var i = 0; i < 16; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 8);
            canvas.Fill(Shape.Disc(93 * cos, 93 * sin, 3.5f), SKColors.White);
        }
    }

    static void PaintHub(SKCanvas canvas)
    {
        canvas.Fill(Shape.Disc(0, 3, 24), Palette.Shadow.Fade(0.35f));
        canvas.Fill(Shape.Disc(0, 0, 23), Brush.Down(SKColors.White, SKColor.Parse("#FFD9A0")));
        canvas.Fill(Shape.Disc(0, 0, 12), Palette.Red);
    }

    static void PaintPointer(SKCanvas canvas)
    {
        // The tip at -72 reaches into the top sector and the base at -112 stands outside the
        // wheel, which is why Bounds extends past the rim.
        using var pointer = Contour.Of("M-17 -112 H17 L0 -72 Z");
        canvas.Outline(pointer, 10, SKColors.White);
        canvas.Fill(pointer, Palette.Red);
        canvas.Outline(pointer, 4, Palette.Red);
    }
}
