namespace UiKit;

/// <summary>
/// Texts. Each fills its parent, shrinks down to 70 % where there isn't room enough, and stands in the middle;
/// <see cref="Placing.At(Label, float, float, float)"/> puts it round a point.
/// </summary>
partial class Kit
{
    const float LeastShare = 0.7f;

    /// <summary>Large white letters with the outline of what they lie on.</summary>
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

    /// <summary>Amounts and times: white, with a shadow or, if it is told what it lies on, an outline.</summary>
    public static Label Number(SceneObject parent, Phrase text = default, float size = 36, SKColor? on = null)
    {
        var plain = new TextStyle("display", size, SKColors.White);
        return Line(parent, text, on is { } below
            ? plain with { Outline = below, OutlineWidth = MathF.Max(3, 0.09f * size), Depth = 0.06f * size }
            : plain with { Shadow = Palette.Shadow.Fade(0.35f) });
    }

    /// <summary>Ink on cream; long ones go on in the next line.</summary>
    public static Label Sentence(SceneObject parent, Phrase text = default, float size = 38, SKColor? color = null)
    {
        var label = Line(parent, text, new("text", size, color ?? Palette.Ink));
        label.Wraps = true;
        return label;
    }

    /// <summary>Small, for what is less important.</summary>
    public static Label Caption(SceneObject parent, Phrase text = default, float size = 30, SKColor? color = null) =>
        Sentence(parent, text, size, color ?? Palette.SoftInk);

    /// <summary>A player's name, shown as it was typed.</summary>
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
        return at.Add<Label>(label => (label.Text, label.Style, label.Wraps, label.SmallestSize) = (text, style, false, LeastShare * style.Size));
    }
}
