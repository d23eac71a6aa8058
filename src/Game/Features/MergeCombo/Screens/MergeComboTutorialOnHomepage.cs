/*
 * Shows a card with a hint and a pointing finger over the home page. Play is a coroutine that
 * switches the object on, waits and switches it off again. Switching it on leads to WhenActive,
 * which starts the finger's bobbing and pops the card that BuildLook made.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Points at the combo rush's bar on the home page, until the player taps it or does something else.</summary>
public sealed class MergeComboTutorialOnHomepage : Component
{
    const float BobDistance = 40;
    const float BobSeconds = 0.75f;

    static readonly Vector2 handPlace = new(600, 330);

    Picture hand = null!;
    SceneObject card = null!;

    /// <summary>Shows it while the bar waits for its first tap.</summary>
    public static IEnumerator<Wait> Play()
    {
        if (!MergeComboBarInMenuCanvas.IsTutorialOpen || !HomeTurn.IsOnMainPage)
            yield break;

        var tutorial = The<MergeComboTutorialOnHomepage>()!.Object;
        tutorial.SetActive(true);
        // Three things end the wait: the bar's tutorial closes, the player leaves the main page,
        // or another screen shows. A missing UIShowController counts as no screen.
        yield return Wait.Until(static () => !MergeComboBarInMenuCanvas.IsTutorialOpen || !HomeTurn.IsOnMainPage || UIShowController.Instance is { IsShowingUI: true });
        tutorial.SetActive(false);
    }

    protected override void BuildLook()
    {
        Object.Add<Canvas>(static canvas => (canvas.OverridesOrder, canvas.Order) = (true, CanvasLayers.Tutorial));
        var sheet = Kit.Picture(this, new SheetArt(860, 250)).CentredAt(540, 560);
        sheet.CatchesTouches = true;
        card = sheet;
        Kit.Picture(card, new ThunderCloudArt(240)).CentredAt(140, 120);
        Kit.Sentence(card, Texts.Get("ComboRush_TutorialHint"), 42).At(280, 36, 540, 180);
        // The finger hangs on this object and not on the card, so the card's pop doesn't scale it.
        hand = Kit.Picture(this, new IconArt(Icon.PointingFinger, 170, 0.35f));
    }

    protected override void WhenActive()
    {
        // An earlier showing may have stopped the finger halfway, so it starts from its place
        // again.
        hand.CentredAt(handPlace.X, handPlace.Y);
        // SlideYTo counts upwards, unlike CentredAt, hence the minus: the finger moves from -330
        // to -370, which is 40 down, and back.
        hand.SlideYTo(-handPlace.Y - BobDistance, BobSeconds).With(Ease.InOutSine).Forever(toAndFro: true).UntilHidden();
        card.Pop();
    }
}
