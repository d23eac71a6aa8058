/*
 * Locks the table and points at one locked slot, discounted if wanted, until SLOT_OPENED reports
 * that slot and the tutorial moves on.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>A locked slot is to be opened.</summary>
public sealed class TutorialSectionOpenSlot : TutorialSectionBase
{
    const float ActivationDelay = 3;

    public int SlotIndex { get; init; } = BoardPlan.Columns;

    /// <summary>The player must be able to pay for it.</summary>
    public bool DiscountSlot { get; init; } = true;

    public override void OnEnter()
    {
        Listen(EventTypes.SLOT_OPENED, OnSlotOpened);
        Hud?.ChangeInteractableGamePlayCanvasGroup(false);
        // A missing slot counts as opened, since its event would never come and the table would
        // stay locked.
        if (Slots?.SlotSystems.ElementAtOrDefault(SlotIndex) is null or { SlotType: SlotType.SlotOpened })
        {
            Next();
            return;
        }

        // The hint waits three seconds, but the discount comes at once; if the step ends sooner,
        // OnExit drops the waiting hint.
        After(ActivationDelay, () => Show(TutorialHint.AtSlot(Texts.Get("Tutorial_TapToUnlockNewSlot"), SlotIndex)));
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
