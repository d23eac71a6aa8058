/*
 * Draws a ticket with a half-size crown tipped over its upper left; the places are shares of
 * Length, so the sign scales as a whole.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The season pass's sign: a ticket with a crown.</summary>
public sealed record CrownedTicketArt(float Length) : Art
{
    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.12f * Length);

    public override void Paint(SKCanvas canvas)
    {
        canvas.DrawTurned(new IconArt(Icon.Ticket, Length), 0.5f * Length, 0.48f * Length, -14);
        canvas.DrawTurned(new IconArt(Icon.Crown, 0.5f * Length), 0.34f * Length, 0.1f * Length, -10);
    }
}
