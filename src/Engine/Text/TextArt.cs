namespace Engine;

/// <summary>A text as a piece of the look, so that its picture can be kept while it swells or turns.</summary>
sealed record TextArt(TextLayout Text, SKColor Color) : Art
{
    public override SKSize Size => new(Text.Width, Text.Height);

    public override SKRect Bounds => Text.Bounds;

    public override void Paint(SKCanvas canvas) => Text.Draw(canvas, Color);
}
