/*
 * Paints a ticket from one outline built at two insets: the full shape serves for shadow, lower
 * edge and face, and a smaller one for the seam. Optional rays go between face and seam.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>An admission ticket with a notch in each side.</summary>
public sealed record TicketArt(float Width, float Height, SKColor Color) : Art
{
    const float Corner = 26;

    /// <summary>Light rays from this height; none if 0.</summary>
    public float RaysAt { get; init; }

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(30, below: 12);

    public override void Paint(SKCanvas canvas)
    {
        // Both paths hold native memory, which is released when Paint returns.
        using var ticket = Outline(0);
        using var seam = Outline(9);
        canvas.Shadow(ticket, 10, 9, 0.45f);
        using (canvas.Moved(0, 7))
            canvas.Fill(ticket, Color.Dark(0.48f));

        canvas.Fill(ticket, Brush.Down(Color.Light(0.5f), Color, Color.Dark(0.1f)));
        if (RaysAt > 0)
        {
            // Starts 52 from the sides, past the deepest notch of 44, so no ray reaches a notch.
            using var inside = canvas.Within(Shape.Box(52, 24, Width - 104, Height - 48));
            canvas.DrawCentred(new RaysArt(0.73f * Width, SKColors.White, 0.4f, 22), Width / 2, RaysAt);
        }

        canvas.Outline(seam, 3, SKColors.White.Fade(0.6f));
    }

    SKPath Outline(float inset)
    {
        // A height of 186 gives a notch of 31.62; from about 259 on the cap of 44 holds. The notch
        // does not shrink with the inset, so the seam repeats the same curve further in.
        var notch = MathF.Min(44, 0.17f * Height);
        var (left, top, right, foot, middle) = (inset, inset, Width - inset, Height - inset, Height / 2);
        // Runs clockwise from the upper left corner. The arcs' sweep flag of 0 bends them into the
        // ticket; 1 would make them bulge out.
        return Contour.Of($"""
            M{left + Corner} {top} H{right - Corner} Q{right} {top} {right} {top + Corner} V{middle - notch} A{notch} {notch} 0 0 0 {right} {middle + notch}
            V{foot - Corner} Q{right} {foot} {right - Corner} {foot} H{left + Corner} Q{left} {foot} {left} {foot - Corner}
            V{middle + notch} A{notch} {notch} 0 0 0 {left} {middle - notch} V{top + Corner} Q{left} {top} {left + Corner} {top} Z
            """);
    }
}
