/*
 * Draws the tour's highlight: a spotlight over one control, a speech bubble and a pointing hand.
 * ShowHighlight moves these shared parts to the next control and HideHighlight puts them away.
 */
namespace Quenmarsh.Collection;

partial class CollectionTutorialCanvas
{
    const float LightMargin = 14;
    const float HandLength = 150;
    const float HandGap = 70;

    Spotlight spotlight;
    SpeechBubble bubble;
    Picture hand;

    /// <summary>The lit area, which takes the tap in place of the control under it.</summary>
    public Button Target { get; private set; }

    protected override void BuildLook()
    {
        // This area covers the whole screen and catches taps beside the lit opening, which has its
        // own area and button.
        Object.Add<TouchArea>();
        spotlight = Kit.Spotlight(this);
        spotlight.Opening.Add<TouchArea>();
        Target = spotlight.Opening.Add<Button>().SoundsLikeButton();
        bubble = Kit.Tooltip(this, textSize: 42);
        hand = Kit.Picture(this, new IconArt(Icon.PointingFinger, HandLength));
    }

    void ShowHighlight(Component control, Phrase text, Action clicked)
    {
        var area = control.ScreenArea();
        spotlight.ShowAt(control, LightMargin);
        // Assigning replaces the previous step's action, so a tap runs the current one.
        Target.Clicked = clicked;
        bubble.Text = text;
        bubble.PointAt(spotlight.Opening);
        hand.Object.SetActive(true);

        // The hand points at the control from the side that has room.
        var isOnLeft = area.MidX > Screen.Width / 2;
        // On a screen 1080 wide, a control from 800 to 900 has its middle at 850, past 540, so the
        // hand goes left of it, to 800 - 70 = 730.
        hand.Object.Transform.Position = new Vector3(isOnLeft ? area.Left - HandGap : area.Right + HandGap, area.MidY, 0);
        hand.Object.Transform.Angles = new Vector3(0, 0, isOnLeft ? -90 : 90);
        // Breathing changes the scale, so each showing starts again from full size.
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
