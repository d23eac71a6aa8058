using SkiaSharp;

namespace Quenmarsh.Collection;

partial class CollectionTutorialCanvas
{
    const float LightMargin = 14;
    const float HandLength = 150;

    Spotlight spotlight;
    SpeechBubble bubble;
    Picture hand;

    /// <summary>The lit area, which takes the tap in place of the control under it.</summary>
    public Button Target { get; private set; }

    protected override void BuildLook()
    {
        Object.Add<TouchArea>();
        spotlight = Kit.Spotlight(this);
        spotlight.Opening.Add<TouchArea>();
        Target = spotlight.Opening.Add<Button>();
        bubble = Kit.Tooltip(this, textSize: 42);
        hand = Kit.Picture(this, new IconArt(Icon.PointingFinger, HandLength));
    }

    void ShowHighlight(Component control, Phrase text, Action clicked)
    {
        var area = control.ScreenArea();
        spotlight.ShowAt(SKRect.Inflate(area, LightMargin, LightMargin));
        Target.Clicked = () =>
        {
            Kit.SoundPlayer(this, "button");
            clicked();
        };
        bubble.Text = text;
        bubble.PointAt(spotlight.Opening);
        hand.Object.SetActive(true);
        hand.Object.Transform.Position = new Vector3(area.MidX + 0.3f * HandLength, area.MidY - 0.35f * HandLength, 0);
        hand.SetScale(1);
        hand.Breathe(0.85f);
    }

    void HideHighlight()
    {
        spotlight.Hide();
        bubble.Hide();
        hand.Object.SetActive(false);
    }
}
