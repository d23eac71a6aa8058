/*
 * Puts a frame behind the input field, sized to the object, and derives both text styles from its
 * height: 88 gives a text size of 37.84.
 */
namespace UiKit;

/// <summary>A single-line text field.</summary>
public sealed class CandyField : InputField
{
    protected override void BuildLook()
    {
        var size = Object.Transform.Size;
        Object.Add<Picture>(picture => picture.Art = new FieldArt(size.X, size.Y));
        Margin = 26;
        base.BuildLook();

        var style = new TextStyle("text", 0.43f * size.Y, Palette.Ink);
        Label.Style = style;
        Hint.Style = style with { Color = Palette.SoftInk.Fade(0.75f) };
    }
}
