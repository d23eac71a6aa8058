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

    /// <summary>Draws the piece with its upper left corner at the canvas's origin.</summary>
    public abstract void Paint(SKCanvas canvas);
}
