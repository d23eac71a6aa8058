/*
 * Paints a star-shaped seal with a shadow, a white outline and a gradient, all sized from Radius
 * except the outline and shadow.
 */
namespace UiKit;

/// <summary>A starburst badge for offers.</summary>
public sealed record BurstArt(float Radius, SKColor Color) : Art
{
    const int Points = 12;

    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override SKRect Bounds => Grown(20, below: 6);

    public TextStyle Text => new("display", 0.62f * Radius, SKColors.White) { Outline = Color.Dark(0.5f), OutlineWidth = 3, Depth = 2 };

    public override void Paint(SKCanvas canvas)
    {
        // Corner works around the origin, so the canvas moves to the badge's centre first.
        using var place = canvas.Moved(Radius, Radius);
        using var seal = Outline();
        canvas.Shadow(seal, 6, 6, 0.4f);
        canvas.Outline(seal, 9, SKColors.White);
        canvas.Fill(seal, Brush.Down(Color.Light(0.15f), Color, Color.Dark(0.18f)));
    }

    SKPath Outline()
    {
        using var outline = new SKPathBuilder();
        outline.AddPoly([.. Enumerable.Range(0, 2 * Points).Select(Corner)], close: true);
        return outline.Detach();
    }

    SKPoint Corner(int index)
    {
        // Corners are 15 degrees apart, and odd ones lie further in. With a radius of 100, index 1
        // is at about (83, 22).
        var (sin, cos) = MathF.SinCos(index * MathF.PI / Points);
        var radius = index % 2 == 0 ? Radius : 0.86f * Radius;
        return new(radius * cos, radius * sin);
    }
}
