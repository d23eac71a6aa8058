namespace UiKit;

/// <summary>The track of a toggle, with its check mark or cross.</summary>
public sealed record ToggleArt(bool On) : Art
{
    const float Width = 132;
    const float Height = 68;

    /// <summary>The knob's centre, from the left edge.</summary>
    public float KnobX => On ? Width - Height / 2 : Height / 2;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(0, below: 3);

    public override void Paint(SKCanvas canvas)
    {
        var color = On ? Palette.Green : SKColor.Parse("#C9AE98");
        var track = Shape.Pill(0, 0, Width, Height);
        canvas.Fill(track.Lower(3), SKColors.White.Fade(0.7f));
        canvas.Fill(track, Brush.Down(color.Dark(0.22f), color));
        canvas.InnerShadow(track, 6, 5, Palette.Shadow.Fade(0.4f));

        var sign = new GlyphArt(On ? Glyph.Check : Glyph.Close, 34, SKColors.White.Fade(0.95f), 17);
        canvas.DrawCentred(sign, On ? 36 : Width - 36, Height / 2);
    }
}
