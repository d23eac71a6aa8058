/*
 * Fills a pale rounded plate, then strokes its border and both diagonals over it in magenta with
 * the same paint.
 */
namespace Engine;

/// <summary>A conspicuous placeholder for a missing or broken picture.</summary>
public sealed record MissingArt(float Width = 100, float Height = 100) : Art
{
    public override SKSize Size => new(Width, Height);

    public override void Paint(SKCanvas canvas)
    {
        var plate = SKRect.Create(Size);
        // Leaves room for the outer half of the stroke, 3 of its 6 units: at size 100 the plate
        // spans 4 to 96 and the border 1 to 99.
        plate.Inflate(-4, -4);
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(0xF0, 0xE4, 0xF4) };
        canvas.DrawRoundRect(plate, 12, 12, paint);

        (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, 6, new SKColor(0xD0, 0x20, 0xB0));
        canvas.DrawRoundRect(plate, 12, 12, paint);
        canvas.DrawLine(plate.Left, plate.Top, plate.Right, plate.Bottom, paint);
        canvas.DrawLine(plate.Right, plate.Top, plate.Left, plate.Bottom, paint);
    }
}
