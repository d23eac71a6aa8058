namespace Quenmarsh.Vellacor.Endless;

partial class BoosterAdvice
{
    /// <summary>From the middle of the button to that of the hand, whose finger points up and to the left.</summary>
    static readonly Vector2 handOffset = new(44, -52);

    SpeechBubble bubble;
    Picture hand;

    protected override void BuildLook()
    {
        bubble = Kit.Tooltip(Object, textSize: 42);
        hand = Kit.Picture(Object, new IconArt(Icon.PointingFinger, 130, 0.35f));
        hand.Object.Add<TutorialHandParent3D>();
        hand.Object.SetActive(false);
    }

    void ShowAt(BoosterButtonBase button, Phrase sentence)
    {
        bubble.Text = sentence;
        bubble.PointAt(button);

        // The slot for rent may have a hand of its own.
        hand.Object.SetActive(button.BoosterType != BoosterTypes.RENT || TableManager.CurrentSlots?.GetRentedSlot() is not { IsHandShown: true });
        hand.Object.Transform.Position = new Vector3(button.MiddleOnScreen() + handOffset, 0);
    }

    void Hide()
    {
        bubble.Hide();
        hand.Object.SetActive(false);
    }
}
