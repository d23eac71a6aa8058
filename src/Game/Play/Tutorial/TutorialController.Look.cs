namespace Quenmarsh.Vellacor.Endless;

partial class TutorialController
{
    /// <summary>The level's header with its goal, which a hint must not cover.</summary>
    const float HeaderHeight = 240;

    /// <summary>The finger's tip is at the upper edge of the picture.</summary>
    static readonly Vector2 handOffset = new(24, -96);

    Spotlight spotlight;
    SpeechBubble bubble;
    SceneObject hand;

    protected override void BuildLook()
    {
        spotlight = Kit.Spotlight(this);
        bubble = Kit.Tooltip(this, textSize: 46);
        bubble.TopMargin = HeaderHeight;
        hand = Object.AddChild("Hand");
        Kit.Picture(hand, new IconArt(Icon.PointingFinger, 170, 0.35f)).Object.Add<Tapping>();
        hand.SetActive(false);
    }

    /// <summary>Loops the hand's tap animation.</summary>
    sealed class Tapping : Component
    {
        protected override void WhenActive() => this.ScaleTo(0.85f, 0.5f).With(Ease.InOutSine).Forever(toAndFro: true).UntilHidden();
    }
}
