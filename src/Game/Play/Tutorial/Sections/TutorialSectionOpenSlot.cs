/*
 * Turns the canvas group off, points at the slot at SlotIndex after three seconds and moves on
 * when that slot opens.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Asks the player to open a locked slot.</summary>
public sealed class TutorialSectionOpenSlot : TutorialSectionBase
{
    const float ActivationDelay = 3;

    public int SlotIndex { get; init; } = BoardPlan.Columns;

    /// <summary>Lowers the price to what the player can pay.</summary>
    public bool DiscountSlot { get; init; } = true;

    public override void OnEnter()
    {
        Listen(EventTypes.SLOT_OPENED, OnSlotOpened);
        Hud?.ChangeInteractableGamePlayCanvasGroup(false);
        // A slot that is missing or already open would leave the step waiting, so it is skipped.
        // Null Slots ends here too, which is why Slots needs no check below.
        if (Slots?.SlotSystems.ElementAtOrDefault(SlotIndex) is null or { SlotType: SlotType.SlotOpened })
        {
            Next();
            return;
        }

        After(ActivationDelay, () => Show(TutorialHint.AtSlot(Texts.Get("Tutorial_TapToUnlockNewSlot"), SlotIndex)));
        // Applied on entry, ahead of the delayed hint.
        if (DiscountSlot)
            Slots.OnDiscountAndIndicateGivenFirstLockedSlot(SlotIndex);

        ControlAndCheckManager.PutBackHeldCoins();
    }

    void OnSlotOpened(object? parameter)
    {
        if (parameter is SlotOpenedEventParameters opened && opened.SlotIndex == SlotIndex)
            Next();
    }
}
