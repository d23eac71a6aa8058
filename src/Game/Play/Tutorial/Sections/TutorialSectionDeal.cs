/*
 * Turns the canvas group off and the deal button on, and points at the button after a delay. The
 * start of the deal takes the hint away and disables the button; the DEAL event ends the step.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Asks the player to deal.</summary>
public sealed class TutorialSectionDeal : TutorialSectionBase
{
    public override void OnEnter()
    {
        Listen(EventTypes.DEAL_START_EVENT, OnDealBegins);
        Listen(EventTypes.DEAL, _ => Next());
        Hud?.ChangeInteractableGamePlayCanvasGroup(false);
        var isNewer = Controller.IsNewer;
        var text = isNewer ? Texts.Get("Tutorial_Variant2_DealFormat", Texts.Get("Gameplay_Deal")) : Texts.Get("Tutorial_TapToDeal");
        if (Hud?.DealButton is not { } button)
            return;

        After(isNewer ? 0.7f : 1, () => Show(TutorialHint.AtButton(text, button)));
        button.ChangeInteractableForTutorial(true);
    }

    void OnDealBegins(object? parameter)
    {
        // A deal can start before the delay is over, and the hint must not appear after it.
        CancelDelayedCalls();
        HideHint();
        Hud?.DealButton.ChangeInteractableForTutorial(false);
    }
}
