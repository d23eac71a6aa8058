/*
 * Paints an empty card slot on a grid of 300 by 400 units, from back to front: paper, inner
 * shadow, stitching, compass with a question mark, name plate and unlit stars. A gold card differs
 * in its paper and line colours and gains a gilt outline.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The place of a card that is not found yet, pressed into the page.</summary>
public sealed record MissingCardArt(float Width, int Stars, bool IsGold) : CardShapedArt(Width)
{
    protected override void PaintOnGrid(SKCanvas canvas)
    {
        var hollow = Shape.Box(0, 0, 300, 400, 34);
        var paper = SKColor.Parse(IsGold ? "#F0C866" : "#DFC5A0");
        var line = SKColor.Parse(IsGold ? "#B97A14" : "#AE8860");
        // This copy lies 4 units lower and the hollow then covers the rest of it, so a pale lip
        // stays visible along the bottom edge.
        canvas.Fill(hollow.Lower(4), SKColors.White.Fade(0.8f));
        canvas.Fill(hollow, Brush.Down(paper, paper.Light(0.25f)));
        canvas.InnerShadow(hollow, 7, 7, Palette.OnMaple.Fade(0.5f));
        if (IsGold)
            canvas.Outline(hollow.Inset(4), 9, Gilding.Gilt);

        canvas.Dashes(hollow.Inset(20), 3.5f, line.Fade(0.6f));
        canvas.Compass(150, 182, 104, paper.Light(0.5f), line.Mix(paper, 0.5f));
        canvas.Fill(Shape.Disc(150, 182, 47), line.Mix(paper, 0.25f));
        TextPainter.Draw(canvas, "?", 150, 182, new("display", 72, paper.Light(0.75f)));
        // The plate is blank, with its middle at (150, 349). CollectionCardItem lays the name over
        // it as a label at (150, 351).
        canvas.Fill(Shape.Box(30, 322, 240, 54, 18), paper.Light(0.6f));
        foreach (var (x, y, turn) in StarPlaces(Stars))
            canvas.EmptyStar(x, y, 27, turn, paper.Light(0.55f), line);
    }
}
