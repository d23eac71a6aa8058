/*
 * Leads the player through three highlighted controls, with CurrentStep as the state.
 * ApplyCurrentStepState clears the old highlight and lights the control of the current step; that
 * control's click method does the real action and sets the next step. The info step hands over to
 * another popup, and ShowOffer picks the tour up again afterwards. Each way out goes through
 * OnClickCloseButton, which reports the tour as complete.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The tour after the first welcome pack: the cards tab, the info button and the first set. It releases the offer's action.</summary>
public sealed partial class CollectionTutorialCanvas : CollectionPanel
{
    const float FooterDelaySeconds = 0.25f;
    const float ScrollDelaySeconds = 0.5f;
    const float ScrollSeconds = 2.5f;

    public TutorialStep CurrentStep { get; private set; }

    static CollectionMainCanvas? Album => TheCreated<CollectionMainCanvas>();

    /// <summary>The popup queue calls this again after the info screen, which brings up the last step.</summary>
    public override void ShowOffer()
    {
        // The base method returns at once for an active panel, so the step has to be applied here.
        if (Object.ActiveSelf)
            ApplyCurrentStepState();
        else
            base.ShowOffer();
    }

    public void AdvanceToStep(TutorialStep step)
    {
        CurrentStep = step;
        ApplyCurrentStepState();
    }

    public void OnClickFooterItemButton()
    {
        HideHighlight();
        MainPageFooterUIController.Instance?.OnClickCollectionButton();
        // The list exists once the album face has been built. Without it there is nothing to
        // scroll, and the next step's Highlight decides whether the tour can go on.
        if (Album?.List is not { } list)
        {
            AdvanceToStep(TutorialStep.InfoButtonHighlight);
            return;
        }

        // The tab may have just opened, so the content is laid out first; the scroll needs its
        // real height.
        Layout.Now(list.Content);
        list.PositionY = 0;
        // The list runs from position 0 to 1, where a new season's album also starts. The next
        // step comes after 0.5 + 2.5 = 3 s, with no highlight meanwhile.
        list.ScrollTo(Vector2.UnitY, ScrollSeconds).With(Ease.InOutSine).After(ScrollDelaySeconds)
            .OnComplete(() => AdvanceToStep(TutorialStep.InfoButtonHighlight));
    }

    public void OnClickInfoButton()
    {
        // The step is set without applying it, since the info screen is about to cover the album.
        // ShowOffer applies it when the queue comes back.
        CurrentStep = TutorialStep.SetButtonHighlight;
        HideHighlight();
        CollectionUIManager.Instance?.ShowInfoCanvas();
    }

    public void OnClickSetButton()
    {
        // A season without sets opens no detail, but the tour still ends below.
        if (AlbumState.Season?.allSets.FirstOrDefault() is { } set)
            CollectionEventTypes.SET_DETAIL_OPENED.Raise(set);

        OnClickCloseButton();
    }

    public override void OnClickCloseButton()
    {
        // This also runs when a step's control is missing, so the offer's action isn't left held.
        CollectionUIManager.Instance?.CompleteTutorial();
        base.OnClickCloseButton();
    }

    protected override void OnShown() => ApplyCurrentStepState();

    protected override void WhenInactive()
    {
        // The panel is reused, so a later showing has to begin at the first step.
        CurrentStep = TutorialStep.FooterItemHighlight;
        base.WhenInactive();
    }

    void ApplyCurrentStepState()
    {
        HideHighlight();
        // The short wait applies to the first step alone, and is dropped if the panel is hidden
        // meanwhile.
        if (CurrentStep == TutorialStep.FooterItemHighlight)
            Tweens.Later(this, FooterDelaySeconds, HighlightFooterItem).Unscaled().UntilHidden();
        else if (CurrentStep == TutorialStep.InfoButtonHighlight)
            Highlight(Album?.InfoButton, Texts.Get("Collection_TutorialInfo"), OnClickInfoButton);
        else
            Highlight(Album?.Sets?.Items.FirstOrDefault(), Texts.Get("Collection_TutorialSet"), OnClickSetButton);
    }

    void HighlightFooterItem() =>
        Highlight(MainPageFooterUIController.Instance?.ItemOf(MainPageStates.Trophies), Texts.Get("Collection_TutorialTab"), OnClickFooterItemButton);

    /// <summary>A step whose control isn't on screen ends the tour, which would otherwise block the game.</summary>
    void Highlight(Component? control, Phrase text, Action clicked)
    {
        // Both a missing control and one on an inactive object fail this test.
        if (control is { Object.IsActive: true })
            ShowHighlight(control, text, clicked);
        else
            OnClickCloseButton();
    }

    public enum TutorialStep { FooterItemHighlight, InfoButtonHighlight, SetButtonHighlight }
}
