namespace Engine;

/// <summary>
/// Vector art described by its values, which can paint itself at any scale.
/// Equal records look the same, so the record is also the key of its cached picture.
/// </summary>
public abstract record Art
{
    /// <summary>The layout size.</summary>
    public abstract SKSize Size { get; }

    /// <summary>The painted area including shadows and glow, relative to the upper left corner.</summary>
    public virtual SKRect Bounds => SKRect.Create(Size);

    /// <summary>
    /// The area that stretches when the art is drawn at another size, as in a nine-patch.
    /// Bars and chips name a narrow strip, so that one short picture serves every width.
    /// </summary>
    public virtual SKRect Middle => SKRect.Create(Size);

    /// <summary>Resolution of the cached picture: 1 is sharp; soft glows and shadows need less.</summary>
    public virtual float Detail => 1;

    /// <summary>Paints with the upper left corner at the canvas's origin.</summary>
    public abstract void Paint(SKCanvas canvas);

    /// <summary>The size plus a margin, and extra room below for shadows.</summary>
    protected SKRect Grown(float margin, float below = 0) =>
        new(-margin, -margin, Size.Width + margin, Size.Height + margin + below);
}
