/*
 * Covers the home page with a spotlight on the profile button, a moving hand and a hint card.
 * BuildLook creates them once, and WhenActive places and animates them anew whenever the layer is
 * switched on.
 */
using Quenmarsh.Tooltip;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Dims the home page except for the profile button, and points at it.</summary>
public sealed class UserProfileTutorialLayer : Component
{
    const float BobDistance = 50;
    const float BobSeconds = 0.5f;
    const float SpotlightMargin = 16;

    static readonly Vector2 handPlace = new(84, 230);

    Spotlight spotlight = null!;
    Picture hand = null!;
    SceneObject card = null!;

    protected override void BuildLook()
    {
        Object.Add<Canvas>(static canvas => (canvas.OverridesOrder, canvas.Order) = (true, CanvasLayers.Tutorial));
        spotlight = Kit.Spotlight(this);
        hand = Kit.Picture(this, new IconArt(Icon.PointingFinger, 170, 0.35f));
        card = Kit.Picture(this, new SheetArt(820, 320)).CentredAt(610, 350);
        ProfileAvatarViewer.Add(card, 180, isPlayer: true).CentredAt(150, 160);
        Kit.Sentence(card, Texts.Get("UserProfile_TutorialHint"), 42).At(270, 40, 510, 240);
    }

    protected override void WhenActive()
    {
        TooltipEventTypes.ALL_TOOLTIP_CLOSED.Raise();
        // The profile button must exist by the time the layer is activated.
        spotlight.ShowAt(HomePageProfileButton.Instance!, SpotlightMargin);
        // The endless slide leaves the hand anywhere along its path, so it goes back to its start
        // first.
        hand.CentredAt(handPlace.X, handPlace.Y);
        // The slide takes the vertical place with its sign reversed: from 230 the target is -230 -
        // 50 = -280, a bob of 50.
        hand.SlideYTo(-handPlace.Y - BobDistance, BobSeconds).With(Ease.InOutSine).Forever(toAndFro: true).UntilHidden();
        card.Pop();
    }
}
