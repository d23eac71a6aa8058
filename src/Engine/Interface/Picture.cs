namespace Engine;

/// <summary>Draws an <see cref="Art"/>, or part of it, in its object's rectangle.</summary>
public sealed partial class Picture : Visual
{
    public Art? Art
    {
        get;
        set
        {
            if (Equals(field, value))
                return;

            field = value;
            SizeChanged();
        }
    }

    /// <summary>Fits and centres the art without distorting it.</summary>
    public bool KeepsAspect { get; set => Show(ref field, value); }

    /// <summary>Draws the art in one flat colour, for shadows and flashes; null draws it normally.</summary>
    public SKColor? Silhouette { get; set => Show(ref field, value); }

    /// <summary>From where the picture fills up, when only a part of it shows.</summary>
    public FillFrom FillFrom { get; set => Show(ref field, value); }

    /// <summary>How much of it shows, from 0 to 1.</summary>
    public float FillAmount { get; set => Show(ref field, Math.Clamp(value, 0, 1)); } = 1;

    /// <summary>Where a round filling begins, in degrees clockwise from the top.</summary>
    public float FillAngle { get; set => Show(ref field, value); }

    /// <summary>The art's size; 0 on an axis along which it stretches.</summary>
    public override Vector2 PreferredSize => Art is null ? Vector2.Zero : new Vector2(
        Art.Middle.Width < Art.Size.Width ? 0 : Art.Size.Width,
        Art.Middle.Height < Art.Size.Height ? 0 : Art.Size.Height);

    protected internal override IExtendsPastScreen? ScreenSurround => Art as IExtendsPastScreen;

    /// <summary>Adds a child that shows the art at its own size.</summary>
    public static Picture Add(SceneObject parent, Art art, string name = "Picture")
    {
        var at = parent.AddChild(name);
        at.Transform.Size = new Vector2(art.Size.Width, art.Size.Height);
        return at.Add<Picture>(picture => picture.Art = art);
    }

    protected override void Draw(Pen pen)
    {
        if (Art is null || FillAmount <= 0)
            return;

        pen.Silhouette = Silhouette;
        if (FillAmount < 1)
        {
            pen.Canvas.Save();
            ClipToFilled(pen);
            pen.Draw(Art, Place(pen.Size));
            pen.Canvas.Restore();
        }
        else
        {
            pen.Draw(Art, Place(pen.Size));
        }

        pen.Silhouette = null;
    }

    /// <summary>The area with shadows and glow, in a rectangle of this size.</summary>
    internal SKRect PaintedArea(SKSize size) => Art is null ? SKRect.Create(size) : Pen.PaintedArea(Art, Place(size));

    internal override void Replace() => Art = new MissingArt(Art!.Size.Width, Art.Size.Height);

    SKRect Place(SKSize room)
    {
        var whole = SKRect.Create(room);
        return KeepsAspect && Art!.Size is { Width: > 0, Height: > 0 } size ? whole.AspectFit(size) : whole;
    }
}
