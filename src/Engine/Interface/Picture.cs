namespace Engine;

/// <summary>Shows a piece of the look in its object's rectangle, or a part of it.</summary>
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

    /// <summary>As large as the rectangle allows without distorting it, in the middle.</summary>
    public bool KeepsAspect { get; set => Show(ref field, value); }

    /// <summary>Shows the piece in this one colour, for shadows and flashes; none = as it is painted.</summary>
    public SKColor? Silhouette { get; set => Show(ref field, value); }

    /// <summary>From where the picture fills up, when only a part of it shows.</summary>
    public FillFrom FillFrom { get; set => Show(ref field, value); }

    /// <summary>How much of it shows, from 0 to 1.</summary>
    public float FillAmount { get; set => Show(ref field, Math.Clamp(value, 0, 1)); } = 1;

    /// <summary>Where a round filling begins, in degrees clockwise from the top.</summary>
    public float FillAngle { get; set => Show(ref field, value); }

    /// <summary>The piece's size. One with a stretchable middle suits any width or height, and has no wish about it.</summary>
    public override Vector2 PreferredSize => Art is null ? Vector2.Zero : new Vector2(
        Art.Middle.Width < Art.Size.Width ? 0 : Art.Size.Width,
        Art.Middle.Height < Art.Size.Height ? 0 : Art.Size.Height);

    protected internal override IExtendsPastScreen? ScreenSurround => Art as IExtendsPastScreen;

    /// <summary>An object for one picture, as large as the piece.</summary>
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

    protected override void CopyFrom(Component original)
    {
        base.CopyFrom(original);
        var other = (Picture)original;
        (Art, KeepsAspect, Silhouette) = (other.Art, other.KeepsAspect, other.Silhouette);
        (FillFrom, FillAmount, FillAngle) = (other.FillFrom, other.FillAmount, other.FillAngle);
    }

    internal override void Replace() => Art = new MissingArt(Art!.Size.Width, Art.Size.Height);

    SKRect Place(SKSize room)
    {
        var whole = SKRect.Create(room);
        return KeepsAspect && Art!.Size is { Width: > 0, Height: > 0 } size ? whole.AspectFit(size) : whole;
    }
}
