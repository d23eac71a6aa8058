/*
 * Holds a rectangle with its corner radii as an immutable value. The factories choose the radii,
 * Inset and Lower return changed copies, and ToRoundRect hands the result to Skia.
 */
namespace UiKit;

/// <summary>A rounded rectangle, including pills, ovals and discs.</summary>
public readonly record struct Shape(SKRect Rect, float RadiusX, float RadiusY)
{
    public float Top => Rect.Top;
    public float Bottom => Rect.Bottom;
    public float Width => Rect.Width;
    public float Height => Rect.Height;

    public static Shape Box(float x, float y, float width, float height, float radius = 0)
    {
        // Caps the radius at half the shorter side so that corners can't overlap: a 100 by 40 box
        // asked for 30 gets 20.
        var round = MathF.Min(radius, MathF.Min(width, height) / 2);
        return new(SKRect.Create(x, y, width, height), round, round);
    }

    public static Shape Pill(float x, float y, float width, float height) => Box(x, y, width, height, height / 2);

    public static Shape Disc(float x, float y, float radius) => Oval(x, y, radius, radius);

    /// <summary>
    /// Radii equal to half the sides leave no straight edges.
    /// </summary>
    public static Shape Oval(float x, float y, float radiusX, float radiusY) =>
        new(new SKRect(x - radiusX, y - radiusY, x + radiusX, y + radiusY), radiusX, radiusY);

    /// <summary>This shape, smaller on every side; a negative amount widens it.</summary>
    public Shape Inset(float amount) =>
        new(SKRect.Inflate(Rect, -amount, -amount), MathF.Max(0, RadiusX - amount), MathF.Max(0, RadiusY - amount));

    /// <summary>
    /// Moves top and bottom alike, so the size and radii stay.
    /// </summary>
    public Shape Lower(float distance) => this with { Rect = new(Rect.Left, Rect.Top + distance, Rect.Right, Rect.Bottom + distance) };

    internal SKRoundRect ToRoundRect() => new(Rect, RadiusX, RadiusY);
}
