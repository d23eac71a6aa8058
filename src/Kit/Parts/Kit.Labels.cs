namespace UiKit;

/// <summary>
/// Labels. Each fills its parent, is centred, and shrinks down to 65 % to fit. <see cref="Placing.At(Label, float, float, float)"/>
/// positions one at a point.
/// </summary>
partial class Kit
{
    const float MinTextScale = 0.65f;

    /// <summary>Large white text, outlined in a shade of its background.</summary>
    public static Label Title(SceneObject parent, Phrase text = default, float size = 74, SKColor? on = null) =>
        Line(parent, text, ButtonArt.Text(size, on ?? Palette.Red));

    /// <summary>The heading of a section, on the backdrop or on a coloured card.</summary>
    public static Label Heading(SceneObject parent, Phrase text = default, float size = 52, SKColor? on = null) =>
        Line(parent, text, new("display", size, SKColors.White)
        {
            Outline = on?.Dark(0.6f) ?? Palette.OnBackdrop,
            OutlineWidth = 0.09f * size,
            Depth = 0.07f * size,
        });

    /// <summary>White text for amounts and times, with a shadow, or an outline if <paramref name="on"/> is given.</summary>
    public static Label Number(SceneObject parent, Phrase text = default, float size = 36, SKColor? on = null)
    {
        var plain = new TextStyle("display", size, SKColors.White);
        return Line(parent, text, on is { } below
            ? plain with { Outline = below, OutlineWidth = MathF.Max(3, 0.09f * size), Depth = 0.06f * size }
            : plain with { Shadow = Palette.Shadow.Fade(0.35f) });
    }

    /// <summary>Dark body text that wraps.</summary>
    public static Label Sentence(SceneObject parent, Phrase text = default, float size = 38, SKColor? color = null)
    {
        var label = Line(parent, text, new("text", size, color ?? Palette.Ink));
        label.Wraps = true;
        return label;
    }

    /// <summary>Small secondary text.</summary>
    public static Label Caption(SceneObject parent, Phrase text = default, float size = 30, SKColor? color = null) =>
        Sentence(parent, text, size, color ?? Palette.SoftInk);

    /// <summary>A player name. Tags in it are not interpreted.</summary>
    public static Label Name(SceneObject parent, string name = "", float size = 36, SKColor? color = null)
    {
        var label = Line(parent, name, new("name", size, color ?? Palette.Ink));
        (label.ReadsTags, label.IsCut, label.Align) = (false, true, TextAlign.Left);
        return label;
    }

    static Label Line(SceneObject parent, Phrase text, TextStyle style)
    {
        var at = parent.AddChild("Text");
        at.Transform.Fill();
        return at.Add<Label>(label => (label.Text, label.Style, label.Wraps, label.SmallestSize) = (text, style, false, MinTextScale * style.Size));
    }
}
