namespace Quenmarsh.Vellacor.Endless;

/// <summary>Dims the home page except for the combo rush's bar, and asks for the first tap on it.</summary>
public sealed class MergeComboTutorialOnHomepage : Component
{
    const float BobDistance = 40;
    const float BobSeconds = 0.75f;
    const float SpotlightMargin = 24;

    static readonly Vector2 handPlace = new(600, 330);

    Spotlight spotlight = null!;
    Picture hand = null!;
    SceneObject card = null!;

    /// <summary>After a challenge, the calendar can lie over the home page and its bar.</summary>
    static bool IsHomeTabOpen => HomeTurn.IsOnMainPage && TheCreated<MainPageFooterUIController>() is not { SelectedItem.State: not MainPageStates.MainMenu };

    /// <summary>Shows it while the bar waits for its first tap.</summary>
    public static IEnumerator<Wait> Play()
    {
        if (!MergeComboBarInMenuCanvas.IsTutorialOpen || !IsHomeTabOpen)
            yield break;

        var tutorial = The<MergeComboTutorialOnHomepage>()!.Object;
        tutorial.SetActive(true);
        yield return Wait.Until(static () => !MergeComboBarInMenuCanvas.IsTutorialOpen || HomeTurn.IsOpen<MergeComboRewardsCanvas>() || !IsHomeTabOpen);
        tutorial.SetActive(false);
    }

    protected override void BuildLook()
    {
        Object.Add<Canvas>(static canvas => (canvas.OverridesOrder, canvas.Order) = (true, CanvasLayers.Tutorial));
        spotlight = Kit.Spotlight(this);
        card = Kit.Picture(this, new SheetArt(860, 250)).CentredAt(540, 560);
        Kit.Picture(card, new ThunderCloudArt(240)).CentredAt(140, 120);
        Kit.Sentence(card, Texts.Get("ComboRush_TutorialHint"), 42).At(280, 36, 540, 180);
        hand = Kit.Picture(this, new IconArt(Icon.PointingFinger, 170, 0.35f));
    }

    protected override void WhenActive()
    {
        spotlight.ShowAt(MergeComboBarInMenuCanvas.Instance!, SpotlightMargin);
        hand.CentredAt(handPlace.X, handPlace.Y);
        hand.SlideYTo(-handPlace.Y - BobDistance, BobSeconds).With(Ease.InOutSine).Forever(toAndFro: true).UntilHidden();
        card.Pop();
    }
}
