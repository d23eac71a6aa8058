using SkiaSharp;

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
        card = Kit.Picture(this, SheetArt.OfAnySize).At(200, 190, 800, 250).Object;
        card.Transform.Pivot = new Vector2(0.5f);
        card.CentredAt(600, 315);
        ProfileAvatarViewer.Add(card, 150, isPlayer: true).CentredAt(125, 120);
        Kit.Sentence(card, Texts.Get("UserProfile_TutorialHint"), 40).At(230, 30, 530, 180);
    }

    protected override void WhenActive()
    {
        spotlight.ShowAt(SKRect.Inflate(HomePageProfileButton.Instance!.ScreenArea(), SpotlightMargin, SpotlightMargin));
        hand.CentredAt(handPlace.X, handPlace.Y);
        hand.SlideYTo(-handPlace.Y - BobDistance, BobSeconds).With(Ease.InOutSine).Forever(toAndFro: true).UntilHidden();
        card.Pop();
    }
}
