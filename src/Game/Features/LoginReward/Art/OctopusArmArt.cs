/*
 * Builds an arm from 161 overlapping discs along a path, each a little different in radius from
 * the last. Paint serves an arm that is art of its own and shifts screen coordinates into its
 * Area; PaintAt draws on any canvas in the coordinates of the path.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>A tapering arm with suckers on one side, in the place where it belongs on the screen.</summary>
/// <param name="Course">Its centre line as path data, in screen units.</param>
/// <param name="Side">On which side of the line the suckers are: 1 or -1.</param>
public sealed record OctopusArmArt(SKRect Area, string Course, float Thick, float Thin, int Side) : Art
{
    const int Steps = 160;
    const int StepsBetweenSuckers = 10;
    const int FirstSucker = 20;

    public override SKSize Size => Area.Size;

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(-Area.Left, -Area.Top);
        PaintAt(canvas, Course, Thick, Thin, Side);
    }

    /// <summary>
    /// The course must be one unbroken line, because SKPathMeasure measures only the first contour
    /// unless it is told to go on.
    /// </summary>
    public static void PaintAt(SKCanvas canvas, string course, float thick, float thin, int side)
    {
        using var line = Contour.Of(course);
        using var measure = new SKPathMeasure(line);
        var points = new (SKPoint At, SKPoint Along, float Radius)[Steps + 1];
        for (var i = 0; i <= Steps; i++)
        {
            measure.GetPositionAndTangent(measure.Length * i / Steps, out var at, out var along);
            // The radius runs evenly from thick to thin: for 54 and 17 it starts at 33.75, is
            // about 22.2 halfway and ends near 10.6.
            points[i] = (at, along, 0.625f * (thick + (thin - thick) * i / Steps));
        }

        // All outlines come before any fill; otherwise each disc's dark rim would cut across the
        // one before it.
        foreach (var (at, _, radius) in points)
            canvas.Fill(Shape.Disc(at.X, at.Y, 1.08f * radius + 5), SeaColors.Coral.Dark(0.58f));

        foreach (var (at, _, radius) in points)
            canvas.Fill(Shape.Disc(at.X, at.Y, radius), SeaColors.Coral);

        foreach (var (at, along, radius) in points)
            canvas.Fill(Shape.Disc(at.X + 0.42f * side * radius * along.Y, at.Y - 0.42f * side * radius * along.X, 0.36f * radius), SeaColors.Coral.Light(0.22f));

        for (var i = FirstSucker; i <= Steps; i += StepsBetweenSuckers)
        {
            var (at, along, radius) = points[i];
            // The tangent turned by a right angle points to the sucker side, and the highlight
            // above uses the opposite sign. On a line to the right with side 1, suckers lie below
            // it and the highlight above.
            var (x, y) = (at.X - 0.55f * side * radius * along.Y, at.Y + 0.55f * side * radius * along.X);
            canvas.Fill(Shape.Disc(x, y, 0.36f * radius), SeaColors.Coral.Dark(0.3f));
            canvas.Fill(Shape.Disc(x, y, 0.28f * radius), SKColor.Parse("#FFD8C4"));
        }
    }
}
