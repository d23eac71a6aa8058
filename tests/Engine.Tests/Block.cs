/*
 * Fills its whole size with one colour, so tests can tell from a single pixel what was drawn
 * there.
 */
using SkiaSharp;

namespace Engine.Tests;

/// <summary>A rectangle of one colour.</summary>
sealed record Block(SKColor Color, float Width = 100, float Height = 50) : Art
{
    public override SKSize Size => new(Width, Height);

    public override void Paint(SKCanvas canvas) => canvas.DrawRect(SKRect.Create(Size), new SKPaint { Color = Color });
}
