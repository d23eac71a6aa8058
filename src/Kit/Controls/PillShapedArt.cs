namespace UiKit;

/// <summary>Art with round ends and any width. It is cached as a disc, and only its middle is stretched.</summary>
public abstract record PillShapedArt(float Height) : Art
{
    const float Cut = 2;

    public sealed override SKSize Size => new(Height + Cut, Height);

    public sealed override SKRect Middle => SKRect.Create(Height / 2, 0, Cut, Height);

    protected Shape Pill => Shape.Pill(0, 0, Size.Width, Size.Height);
}
