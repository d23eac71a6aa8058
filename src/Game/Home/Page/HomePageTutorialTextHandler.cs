/*
 * Shows one centred, wrapping heading whose text and position the tutorial sets from outside.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The description text of a tutorial overlay on the home page.</summary>
public sealed class HomePageTutorialTextHandler : Component
{
    const float Width = 860;

    /// <summary>
    /// Created in BuildLook, so SetText and SetPosition need the look to exist.
    /// </summary>
    Label description = null!;

    public void SetText(Phrase descriptionText) => description.Text = descriptionText;

    public void SetPosition(Vector2 anchoredPosition) => description.Object.Transform.AnchoredPosition = anchoredPosition;

    protected override void BuildLook()
    {
        description = Kit.Heading(this, size: 48);
        description.Wraps = true;
        description.Object.Transform.SetAnchor(0.5f, 0.5f);
        // Fixes the width at which lines wrap; the height is left at zero.
        description.Object.Transform.Size = new Vector2(Width, 0);
    }
}
