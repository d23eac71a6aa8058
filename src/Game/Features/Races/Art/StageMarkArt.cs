/*
 * Paints a stage's disc in layers: a glow if it is current, a lowered dark copy as its edge, the
 * rim, the tinted face and a check mark if it is done. State picks radius, tint and extras, while
 * Color shows for the current stage alone.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

public enum StageMark { Ahead, Current, Done }

/// <summary>The disc of one stage on the way of a staged race. Its number is a label.</summary>
public sealed record StageMarkArt(StageMark State, SKColor Color) : Art
{
    const float Radius = 62;
    const float SmallRadius = 50;

    /// <summary>
    /// The larger radius counts in each state, so a small disc stays centred with 12 free on each
    /// side.
    /// </summary>
    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override SKRect Bounds => Grown(56);

    public override void Paint(SKCanvas canvas)
    {
        var isCurrent = State == StageMark.Current;
        var (radius, tint) = (isCurrent ? Radius : SmallRadius, State switch
        {
            StageMark.Current => Color,
            StageMark.Done => Palette.Green,
            _ => Palette.Disabled,
        });
        if (isCurrent)
            canvas.DrawCentred(new GlowArt(110, Palette.Gold), Radius, Radius);

        var disc = Shape.Disc(Radius, Radius, radius);
        canvas.Fill(disc.Lower(6), tint.Dark(0.5f));
        canvas.Fill(disc, isCurrent ? Brush.Metal(Palette.Gold) : SKColors.White);
        canvas.Fill(disc.Inset(9), Brush.Down(tint.Light(0.25f), tint, tint.Dark(0.15f)));
        if (State == StageMark.Done)
            canvas.DrawCentred(new GlyphArt(Glyph.Check, 62, SKColors.White, 20), Radius, Radius);
    }
}
