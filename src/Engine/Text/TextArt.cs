namespace Engine;

/// <summary>A text as cacheable art, used while it is scaled or rotated.</summary>
sealed record TextArt(TextLayout Text, SKColor Color) : Art
{
    public override SKSize Size => new(Text.Width, Text.Height);

    public override SKRect Bounds => Text.Bounds;

    public override void Paint(SKCanvas canvas) => Text.Draw(canvas, Color);
}
