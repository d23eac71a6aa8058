/*
 * Turns a locked slot into an opened one, for free or for gold. OpenSlot records the current
 * table, level and save in an Opening and chooses the way; after steps that run other code,
 * IsOpeningContextCurrent compares that record with the present objects. Both ways end in
 * CompleteSlotOpening, which the paid one calls from the callback of SpendMoney.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Opens the slot. A listener may change the table or load another save midway; the opening
/// then stops.
/// </summary>
partial class SlotLocked
{
    const string PurchaseName = "slot_opened";
    const string MonetizationLocationValue = "locked_slot";

    bool isOpening;

    /// <param name="checkPointIsActive">Whether the player's level may make the slot free.</param>
    public void OpenSlot(bool checkPointIsActive)
    {
        // Code called during an opening may ask to open this slot again; the flag turns such a
        // nested call away.
        if (isOpening || !TryGetOpeningSlotController(out var slots))
            return;

        isOpening = true;
        try
        {
            var opening = new Opening(slots, GlobalVariables.CurrentLevelData, GlobalVariables.GameData);
            if (checkPointIsActive && IsFreeNow)
                OpenForFree(opening);
            else
                OpenForGold(opening, checkPointIsActive);
        }
        finally
        {
            // Reset even when a listener throws, or the slot could never be opened again.
            isOpening = false;
        }
    }

    /// <summary>The slot must be locked and belong to the table in play and to the level's saved slots.</summary>
    bool TryGetOpeningSlotController([NotNullWhen(true)] out SlotController? slots)
    {
        slots = TableManager.CurrentSlots;
        // IndexOf gives -1 for a system outside the table, which fails here. The place must also
        // have a saved entry: with 10 saved slots, 0 to 9 pass.
        return GlobalVariables.GameData?.Player is not null && GlobalVariables.CurrentLevelData?.Slots is { } saved
            && GetAttachedSlotSystem() is { SlotType: SlotType.SlotLocked } system && system.CurrentActiveSlot == this
            && slots?.SlotSystems.IndexOf(system) is >= 0 and var place && place < saved.Count;
    }

    bool IsOpeningContextCurrent(Opening opening) =>
        TryGetOpeningSlotController(out var slots) && opening == new Opening(slots, GlobalVariables.CurrentLevelData, GlobalVariables.GameData);

    void OpenForFree(Opening opening)
    {
        OfferRent(opening);
        // OfferRent calls into the table, so the context is checked again before the slot changes
        // its type.
        if (IsOpeningContextCurrent(opening))
            CompleteSlotOpening(opening.Slots, LockedOpenType.WithCheckpoint, playSound: true);
    }

    void OpenForGold(Opening opening, bool checkPointIsActive)
    {
        MonetizationUITracking.RaiseClick(PurchaseName, MonetizationLocationValue, MonetizationUIType.vudo);
        if (!IsOpeningContextCurrent(opening))
            return;

        // Too little gold raises the shop event and shakes the slot, before any rent is offered or
        // gold spent.
        if (!CheckHasAmountMoneyToOpenSlot())
        {
            EventTypes.NOT_ENOUGH_MONEY_TO_OPEN_NEW_SLOT.Raise(new OpenShopEParams(ShopOpenType.Coins, ShopOpenFrom.NotEnoughMoneyToOpenNewSlot));
            decorator.OnPlayNotEnoughMoneySequence();
            return;
        }

        // With true the sound comes from CompleteSlotOpening instead, so one opening doesn't play
        // both.
        if (!checkPointIsActive)
            AudioEnum.SlotPurchased.Raise();

        if (!IsOpeningContextCurrent(opening))
            return;

        OfferRent(opening);
        if (!IsOpeningContextCurrent(opening))
            return;

        // Read once before the payment, so that the amount charged, the tracked amount and the
        // reported type agree. With an unlock level of 12 and a player at level 7, the distance of
        // 5 gives WithBasePricePlus1, and 1200 gold if the slot has no price of its own.
        var price = SlotAdaptedPrice;
        var type = checkPointIsActive ? OpenTypeByLevel : LockedOpenType.WithBasePrice;
        MoneyManager.Instance?.SpendMoney(price, () =>
        {
            EventManager.Instance?.SendMoneyEvent(PurchaseName, ProcessType.Spent, price);
            CompleteSlotOpening(opening.Slots, type, playSound: checkPointIsActive);
            ShowPayment();
        });
    }

    static void OfferRent(Opening opening)
    {
        // While a slot is rented, no other is offered.
        if (opening.Slots.GetRentedSlot() is null)
            opening.Slots.OnShowAvailableRentableSlot();
    }

    void CompleteSlotOpening(SlotController slots, LockedOpenType lockedOpenType, bool playSound)
    {
        var slotSystem = GetAttachedSlotSystem()!;
        // The type changes before the events are raised, so their listeners find the slot already
        // open.
        slotSystem.ChangeSlotType(SlotType.SlotOpened, playOpenSequence: true, calledFromLoad: false);
        LeavingLid.TakeOff(slotSystem.SlotOpened, isUnlocked: lockedOpenType == LockedOpenType.WithCheckpoint);
        if (playSound)
            AudioEnum.SlotOpened.Raise();

        EventTypes.SLOTCONTROLLER_RESUBSCRIBE.Raise();
        slots.HandleNextSlotAfterPurchase(slotSystem);
        EventTypes.SLOT_OPENED.Raise(new SlotOpenedEventParameters(SlotIndex, lockedOpenType));
        // Comes last, so that the save action runs after the next slot and the listeners have been
        // dealt with.
        OnSlotSave();
    }

    /// <summary>The objects an opening started with, used to detect a change midway.</summary>
    readonly record struct Opening(SlotController Slots, LevelValuesVirtual Level, GameData Save);
}
