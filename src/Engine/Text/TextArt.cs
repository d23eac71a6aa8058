namespace Engine;

/// <summary>A text, or one coat of one of its letters, as cacheable art.</summary>
/// <param name="Letter">Null for the whole text.</param>
sealed record TextArt(TextLayout Text, SKColor Color, Letter? Letter = null, TextCoats Coats = TextCoats.All) : Art
{
    public override SKSize Size => new(Text.Width, Text.Height);

    public override SKRect Bounds => Letter is { } letter ? Text.WithCoats(letter.Bounds) : Text.Bounds;

    public override void Paint(SKCanvas canvas) => Text.Draw(canvas, Color, Coats, Letter?.Index);
}
