/*
 * Paints single plants from discs and ovals at a given spot, each with a soft shadow beneath it.
 * Trees and bushes set up a scaled canvas and hand their balls of foliage to PaintLeaves, which
 * shades them as one crown; flowers turn the canvas instead. Nothing is kept between calls, so
 * callers decide the overlap by their order.
 */
namespace UiKit;

/// <summary>Trees, bushes and flowers.</summary>
public static class Greenery
{
    static readonly SKColor shadow = SKColor.Parse("#1F5A2C");

    public static void PaintTree(SKCanvas canvas, float x, float y, float height, SceneryColors.Ramp? leaves = null)
    {
        // The tree is drawn about 100 units high with its foot at the origin, so a height of 150
        // gives a scale of 1.5.
        using var place = canvas.Moved(x, y, height / 100);
        canvas.Fill(Shape.Oval(5, 2, 36, 9), shadow.Fade(0.35f), blur: 4);
        canvas.Line(0, 0, 0, -34, 12, SKColor.Parse("#8A5A33"));
        PaintLeaves(canvas, [new(-20, -42, 24), new(20, -42, 24), new(0, -66, 27)], 2, leaves ?? SceneryColors.Day.Leaves);
    }

    public static void PaintBush(SKCanvas canvas, float x, float y, float scale, SceneryColors.Ramp? leaves = null)
    {
        using var place = canvas.Moved(x, y, scale);
        canvas.Fill(Shape.Oval(0, 40, 130, 22), shadow.Fade(0.3f), blur: 8);
        PaintLeaves(canvas, [new(-70, 6, 46), new(-14, -22, 62), new(58, 0, 52)], 3, leaves ?? SceneryColors.Day.Leaves);
    }

    public static void PaintFlower(SKCanvas canvas, float x, float y, SKColor color)
    {
        using var place = canvas.Moved(x, y);
        canvas.Fill(Shape.Oval(0, 12, 14, 4.5f), shadow.Fade(0.3f), blur: 3);
        // Each petal is drawn at the top of a canvas turned by 72 degrees more, and five turns
        // make 360. The shadow must come before, or it would turn too.
        for (var petal = 0; petal < 5; petal++)
        {
            canvas.Fill(Shape.Disc(0, -9.4f, 6.5f), color.Light(0.25f));
            canvas.RotateDegrees(72);
        }

        canvas.Fill(Shape.Disc(0, 0, 5.5f), SKColors.White);
    }

    /// <summary>A round shadow on the grass, lit from the upper left.</summary>
    public static void ShadeGrass(SKCanvas canvas, float x, float foot, float radius) =>
        canvas.Fill(Shape.Oval(x + 0.14f * radius, foot + 0.04f * radius, 1.22f * radius, 0.33f * radius), shadow.Fade(0.35f), blur: 9);

    static void PaintLeaves(SKCanvas canvas, ReadOnlySpan<Ball> balls, float outline, SceneryColors.Ramp leaves)
    {
        (SKColor, float)[] foliage = [(leaves.Top, 0), (leaves.Middle, 0.6f), (leaves.Bottom, 1)];
        // All dark discs come before any bright one, so the outline shows only around the whole
        // crown and not where balls overlap.
        foreach (var ball in balls)
            canvas.Fill(Shape.Disc(ball.X, ball.Y, ball.Radius + outline), leaves.Bottom.Dark(0.22f));

        foreach (var ball in balls)
        {
            // The light's centre sits up and to the left of the ball's, which makes the foliage
            // look lit from there.
            var light = Brush.Around(ball.X - 0.3f * ball.Radius, ball.Y - 0.38f * ball.Radius, 1.28f * ball.Radius, foliage);
            canvas.Fill(Shape.Disc(ball.X, ball.Y, ball.Radius), light);
        }
    }

    readonly record struct Ball(float X, float Y, float Radius);
}
