/*
 * Stacks two texts in a column and fits the panel's height to them; placing the panel and its
 * arrow is left to the base class. The Setup overloads end in one that shows the panel, fills in
 * the texts and then sets the width, which starts the layout.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>An info tooltip with a text and an optional highlighted second text.</summary>
public sealed class InfoPanelText : InfoPanelBase
{
    const float Padding = 32;

    SceneObject column = null!;
    Label mainText = null!;
    Label highlighted = null!;

    /// <summary>Keeps the target of an earlier setup, if there was one.</summary>
    public void Setup(Phrase text, ArrowPosition position, float width = MinPanelSize, bool highlightedTextActive = false, Phrase highlightedText = default) =>
        Setup(text, position, null, Vector2.Zero, width, highlightedTextActive, highlightedText);

    public void Setup(
        Phrase text, ArrowPosition position, IPlaced target, float distance = DefaultDistance,
        float width = MinPanelSize, bool highlightedTextActive = false, Phrase highlightedText = default) =>
        Setup(text, position, target, OffsetFor(position, distance), width, highlightedTextActive, highlightedText);

    public void Setup(
        Phrase text, ArrowPosition position, IPlaced? target, Vector2 distanceOffset,
        float width = MinPanelSize, bool highlightedTextActive = false, Phrase highlightedText = default)
    {
        // A null target leaves the earlier target and offset in force.
        Show(position, target, distanceOffset);
        SetText(text);
        SetHighlightedText(highlightedTextActive, highlightedText);
        // Comes last because it calls UpdateLayout, which measures the column with the new texts.
        SetWidth(width);
    }

    /// <summary>
    /// Changes the text alone; the height follows at the next UpdateLayout.
    /// </summary>
    public void SetText(Phrase text) => mainText.Text = text;

    public void SetHighlightedText(bool active, Phrase text)
    {
        highlighted.Object.SetActive(active);
        highlighted.Text = text;
    }

    public void SetTextColor(SKColor color) => mainText.Color = color;

    public void SetInfoSprites(Art? panelBackgroundSprite, Art? arrowSprite, SKColor? textColor = null)
    {
        SetPanelBackgroundSprite(panelBackgroundSprite);
        SetArrowSprite(arrowSprite);
        SetTextColor(textColor ?? mainText.Color);
    }

    /// <summary>The panel grows with a long text.</summary>
    protected override void UpdateLayout()
    {
        // Applies the base class's minimum early, so that the text wraps at the final width: a 280
        // wide panel leaves 280 - 64 = 216.
        column.Transform.Width = Math.Max(Object.Transform.Width, MinPanelSize) - 2 * Padding;
        Layout.Now(column);
        // Must be set before the base call, which places the panel and arrow from its size.
        Object.Transform.Height = Layout.PreferredSize(column).Y + 2 * Padding;
        base.UpdateLayout();
    }

    protected override void BuildLook()
    {
        base.BuildLook();
        column = Kit.Column(this, spacing: 12);
        // The column must keep the width that UpdateLayout gives it, or the texts wouldn't wrap to
        // the panel.
        column.Get<ContentFitter>()!.Width = false;
        mainText = Kit.Sentence(column, size: 40, color: SKColors.White);
        highlighted = Kit.Sentence(column, size: 36, color: Palette.Gold);
    }
}
