/*
 * Draws one piece of art around its object's position; a new art asks for a redraw, and Draw
 * places it by the pen's size.
 */
namespace Engine;

/// <summary>Art in the world, centred on its object's position.</summary>
public sealed class WorldPicture : WorldVisual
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
            Redraw();
        }
    }

    public override Vector2 PreferredSize => art is null ? Vector2.Zero : new Vector2(art.Size.Width, art.Size.Height);

    /// <summary>Creates an object that shows the art.</summary>
    public static WorldPicture Add(SceneObject? parent, Art art, Vector3 place = default, string name = "Picture")
    {
        var at = new SceneObject(name, parent);
        at.Transform.LocalPosition = place;
        return at.Add<WorldPicture>(picture => picture.Art = art);
    }

    protected override void Draw(Pen pen)
    {
        if (art is null)
            return;

        var size = art.Size;
        // Offset points up but is subtracted, since the pen's y grows downwards. A pen 100 wide
        // and art 40 wide give a left edge of 30.
        pen.Draw(art, (pen.Size.Width - size.Width) / 2 + Offset.X, (pen.Size.Height - size.Height) / 2 - Offset.Y);
    }

    /// <summary>
    /// Art must be set, because its size is passed on.
    /// </summary>
    internal override void Replace() => Art = new MissingArt(art!.Size.Width, art.Size.Height);
}
