/*
 * Waits for the held coins to land on the slot at SlotIndex, coming from a different slot, and
 * then calls Next. Other drops go back to the lifting step through the controller.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Asks the player to drop the lifted coins on one slot. A drop elsewhere restarts the move.</summary>
public sealed class TutorialSectionMovementToClick : TutorialSectionBase
{
    const float ActivationDelay = 0.5f;

    public int SlotIndex { get; init; } = 1;

    public override void OnEnter()
    {
        // With nothing in hand there is no drop to wait for, so control goes back before a
        // listener or hint is set up.
        if (GlobalVariables.HoldedSlotBase is null)
        {
            Controller.ReturnToMovementFromClick();
            return;
        }

        Listen(EventTypes.DROP_COINS, OnDropped);
        Hud?.ChangeInteractableGamePlayCanvasGroup(false);
        After(ActivationDelay, () => Show(TutorialHint.AtSlot(Texts.Get("Tutorial_TapToMove"), SlotIndex)));
    }

    void OnDropped(object? parameter)
    {
        if (parameter is DropCoinsEventParameters { ToDifferentSlot: true } dropped && dropped.SlotIndex == SlotIndex)
            Next();
        else
            Controller.ReturnToMovementFromClick();
    }
}
