/*
 * Paints the parts of a stage path: a round marker for each stage and the bar between two of them.
 * StageDiscState picks the marker's colour and whether it shows a tick or its number, while the
 * bar gets its colours from the caller.
 */
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>The disc of a stage: gold for the current one, green with a tick once it is won, grey before.</summary>
public sealed record StageDiscArt(int Number, StageDiscState State, float Radius) : Art
{
    static readonly SKColor locked = SKColor.Parse("#7C98A0");

    public override SKSize Size => new(2 * Radius, 2 * Radius);

    public override SKRect Bounds => Grown(24, below: 10);

    public override void Paint(SKCanvas canvas)
    {
        // A state without an arm of its own gets the grey of a locked stage.
        var color = State switch { StageDiscState.Done => Palette.Green, StageDiscState.Current => Palette.Gold, _ => locked };
        canvas.Shadow(Shape.Disc(Radius, Radius, Radius), 6, 6, 0.4f);
        canvas.Fill(Shape.Disc(Radius, Radius, Radius), SKColors.White);
        // The white disc beneath is 5 larger in radius and stays visible as a rim.
        canvas.Fill(Shape.Disc(Radius, Radius, Radius - 5), Brush.Metal(color));
        if (State == StageDiscState.Done)
            canvas.DrawCentred(new GlyphArt(Glyph.Check, 1.25f * Radius, SKColors.White, 20), Radius, Radius);
        else
            TextPainter.Draw(canvas, $"{Number}", Radius, Radius, ButtonArt.Text(1.15f * Radius, color));
    }
}

public enum StageDiscState { Locked, Current, Done }

/// <summary>The bar that joins two stages.</summary>
public sealed record StageRailArt(float Width, float Height, SKColor Color, SKColor? Fill = null) : Art
{
    public override SKSize Size => new(Width, Height);

    public override void Paint(SKCanvas canvas)
    {
        var rail = Shape.Pill(0, 0, Width, Height);
        canvas.Fill(rail, Color);
        // The inset is taken from each side, so at a height of 50 the inner bar is 26 high.
        // Without a Fill the rail stays plain.
        if (Fill is { } fill)
            canvas.Fill(rail.Inset(0.24f * Height), fill);
    }
}
