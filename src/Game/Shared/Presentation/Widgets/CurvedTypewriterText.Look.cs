/*
 * Uses the label already on the object, or adds one that doesn't wrap, and has PoseOf place its
 * letters.
 */
namespace Scripts.Utility;

partial class CurvedTypewriterText
{
    /// <summary>The text on the same object.</summary>
    public Label TextComponent { get; private set; }

    protected override void BuildLook()
    {
        TextComponent = Object.Get<Label>() ?? Object.Add<Label>(label => (label.Style, label.Wraps) = (ButtonArt.Text(110, Palette.Orange), false));
        TextComponent.Pose = PoseOf;
    }
}
