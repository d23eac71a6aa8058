namespace Cabinet;

partial class SpeechBubble
{
    const float Widest = 560;
    const float TextSize = 32;

    Picture bubble;
    Label label;

    protected override void BuildLook()
    {
        bubble = Object.Add<Picture>(picture => picture.CatchesTouches = false);
        label = Kit.Sentence(Object, size: TextSize, color: SKColors.White);
        label.Margins = new Vector4(32, 22, 32, 22);
        Fit();
    }

    void Fit()
    {
        var width = MathF.Min(Widest, label.PreferredSize.X);
        Object.Transform.Size = new Vector2(width, label.PreferredHeight(width));
        bubble.Art = new TooltipArt(Object.Transform.Width, Object.Transform.Height, width / 2);
    }
}
