/*
 * Builds star outlines as SVG path text around the origin.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Contours that the profile's pictures share.</summary>
static class ProfilePainting
{
    public static string Star(int points, float outer, float inner) => "M" + string.Join(" L", Enumerable.Range(0, 2 * points).Select(corner =>
    {
        // Even corners are tips, starting straight up; with 5 points, corner 1 is an inner one at
        // 36 degrees.
        var (angle, radius) = (MathF.PI * corner / points, corner % 2 == 0 ? outer : inner);
        // Path data needs decimal points whatever the culture.
        return FormattableString.Invariant($"{radius * MathF.Sin(angle):F2} {-radius * MathF.Cos(angle):F2}");
    })) + " Z";
}
