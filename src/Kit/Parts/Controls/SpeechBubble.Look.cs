/*
 * Builds the bubble with its label and fits its size to the text or to custom content. Fit runs
 * after a text or language change and at the start of StandAt, which then replaces the centred
 * arrow with one aimed at the target.
 */
namespace UiKit;

partial class SpeechBubble
{
    /// <summary>Maximum line width, as a multiple of the text size.</summary>
    const float MaxLineWidth = 17.5f;

    Picture bubble;
    Label label;
    SceneObject? content;

    /// <summary>A column for custom content instead of a text.</summary>
    public SceneObject Content
    {
        // The first read creates the column, and from then on Fit measures it instead of the
        // label.
        get
        {
            if (content is null)
            {
                content = Kit.Column(Object, spacing: 8);
                content.Get<VerticalLayout>()!.Padding = new Edges(26, 22, 26, 22);
            }

            return content;
        }
    }

    protected override void BuildLook()
    {
        bubble = Object.Add<Picture>(picture => picture.CatchesTouches = false);
        label = Kit.Sentence(Object, size: TextSize, color: SKColors.White);
        label.Margins = new Vector4(32, 22, 32, 22);
        Fit();
    }

    Vector2 TextSizeNeeded
    {
        get
        {
            // At a text size of 32 lines end at 560: a text that prefers 900 wraps there, and the
            // height is measured for that width.
            var width = MathF.Min(MaxLineWidth * TextSize, label.PreferredSize.X);
            return new Vector2(width, label.PreferredHeight(width));
        }
    }

    void Fit()
    {
        // Set before the art, which reads the new width and height.
        Object.Transform.Size = content is null ? TextSizeNeeded : Layout.PreferredSize(content);
        bubble.Art = new TooltipArt(Object.Transform.Width, Object.Transform.Height, Object.Transform.Width / 2);
    }
}
