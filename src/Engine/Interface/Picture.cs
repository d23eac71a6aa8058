namespace Engine;

/// <summary>Shows a piece of the look in its object's rectangle.</summary>
public sealed class Picture : Visual
{
    Art? art;

    public Art? Art
    {
        get => art;
        set
        {
            if (Equals(art, value))
                return;

            art = value;
            SizeChanged();
        }
    }

    public override Vector2 PreferredSize => art is null ? Vector2.Zero : new Vector2(art.Size.Width, art.Size.Height);

    /// <summary>An object for one picture, as large as the piece.</summary>
    public static Picture Add(SceneObject parent, Art art, string name = "Picture")
    {
        var at = parent.AddChild(name);
        at.Transform.Size = new Vector2(art.Size.Width, art.Size.Height);
        return at.Add<Picture>(picture => picture.Art = art);
    }

    protected override void Draw(Pen pen)
    {
        if (art is not null)
            pen.Draw(art, SKRect.Create(pen.Size.Width, pen.Size.Height));
    }

    protected override void TakeOver(Component original)
    {
        base.TakeOver(original);
        Art = ((Picture)original).Art;
    }
}
