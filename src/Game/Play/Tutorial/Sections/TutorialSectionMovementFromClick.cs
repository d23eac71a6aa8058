/*
 * Turns the canvas group off, shows the hint half a second later and moves on when coins are
 * lifted from the slot at SlotIndex; lifts from other slots are ignored.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Asks the player to lift the coins of one slot.</summary>
public sealed class TutorialSectionMovementFromClick : TutorialSectionBase
{
    const float ActivationDelay = 0.5f;

    bool wasPlayed;

    public int SlotIndex { get; init; }

    public override void OnEnter()
    {
        Listen(EventTypes.PICK_UP_COINS, OnPickedUp);
        Hud?.ChangeInteractableGamePlayCanvasGroup(false);
        // wasPlayed outlives the step, so only the first entry into this object can raise
        // TUTORIAL_STARTED.
        var isFirst = !wasPlayed;
        wasPlayed = true;
        After(ActivationDelay, () =>
        {
            Show(TutorialHint.AtSlot(Texts.Get("Tutorial_TapToSelect"), SlotIndex));
            if (isFirst)
                EventTypes.TUTORIAL_STARTED.Raise();
        });
    }

    void OnPickedUp(object? parameter)
    {
        if (parameter is PickUpCoinsEventParameters picked && picked.SlotIndex == SlotIndex)
            Next();
    }
}
