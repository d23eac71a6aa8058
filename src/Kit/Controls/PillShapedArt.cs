namespace UiKit;

/// <summary>
/// A piece with round ends that comes in every width. It is painted once, as a disc cut in the middle,
/// and only the cut is stretched when it is drawn wider.
/// </summary>
public abstract record PillShapedArt(float Height) : Art
{
    const float Cut = 2;

    public sealed override SKSize Size => new(Height + Cut, Height);

    public sealed override SKRect Middle => SKRect.Create(Height / 2, 0, Cut, Height);

    protected Shape Pill => Shape.Pill(0, 0, Size.Width, Size.Height);
}
