namespace Engine;

/// <summary>
/// A piece of the look, described by its values, that can paint itself at any scale.
/// Two equal pieces look alike, so the description is also the key of the picture kept for it.
/// </summary>
public abstract record Art
{
    /// <summary>What the piece measures in a layout.</summary>
    public abstract SKSize Size { get; }

    /// <summary>How far it is drawn, shadows and glow included, seen from its upper left corner.</summary>
    public virtual SKRect Bounds => SKRect.Create(Size);

    /// <summary>
    /// What is stretched when the piece is drawn at another size than its own. Bars and chips that change their width
    /// name a narrow strip here, so that one short picture serves every width.
    /// </summary>
    public virtual SKRect Middle => SKRect.Create(Size);

    /// <summary>How finely the kept picture is painted: 1 is sharp, soft lights and shades do with less.</summary>
    public virtual float Detail => 1;

    /// <summary>Draws the piece with its upper left corner at the canvas's origin.</summary>
    public abstract void Paint(SKCanvas canvas);

    /// <summary>The size with a margin round it and, for what falls downwards, some more below.</summary>
    protected SKRect Grown(float margin, float below = 0) =>
        new(-margin, -margin, Size.Width + margin, Size.Height + margin + below);
}
