/*
 * Paints a metal disc with a thick lower edge, a sunken middle and the rank number on top, with
 * dimensions mostly proportional to Length.
 */
namespace UiKit;

/// <summary>The medal of the first three ranks: gold, silver, copper.</summary>
public sealed record MedalArt(int Rank, float Length) : Art
{
    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(1, below: 0.06f * Length);

    /// <summary>
    /// Any rank other than 1 or 2 gets copper, but the number painted is still the actual rank.
    /// </summary>
    SKColor Metal => Rank switch { 1 => Palette.Gold, 2 => Palette.Silver, _ => Palette.Copper };

    public override void Paint(SKCanvas canvas)
    {
        var medal = Shape.Disc(Length / 2, Length / 2, Length / 2);
        // This darker copy shows below the medal as its edge. Bounds adds the same 0.06 of Length
        // below, so the two must change together.
        canvas.Fill(medal.Lower(0.06f * Length), Metal.Dark(0.55f));
        canvas.Fill(medal, Brush.Down(Metal.Light(0.5f), Metal, Metal.Dark(0.18f)));
        canvas.Fill(medal.Inset(0.13f * Length), Brush.Down(Metal.Dark(0.16f), Metal.Light(0.15f)));
        canvas.Outline(medal.Inset(0.03f * Length), 2.5f, Brush.Down(SKColors.White.Fade(0.9f), SKColors.White.Fade(0)));

        var number = new TextStyle("display", 0.52f * Length, SKColors.White) { Outline = Metal.Dark(0.62f), OutlineWidth = 3, Depth = 2 };
        TextPainter.Draw(canvas, Rank.ToString(CultureInfo.InvariantCulture), Length / 2, Length / 2, number);
    }
}
