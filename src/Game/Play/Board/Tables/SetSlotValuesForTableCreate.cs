namespace Quenmarsh.Vellacor.Endless;

/// <summary>Gives the slots of a new table the kinds, prices and elements that the level has saved for them. The coins come later.</summary>
public static class SetSlotValuesForTableCreate
{
    const int LastSlotOfSecondRow = 9;
    const float MinRentSeconds = 5;

    public static void SetSlotValuesFromSlots(SlotController slotController) =>
        SetSlotValues(slotController, GlobalVariables.CurrentLevelData.Slots.Count, isRestart: false);

    /// <summary>After a restart, which has already put the saved slots back to the last checkpoint.</summary>
    public static void SetSlotValuesFromSlotInitialSlotDatasForCheckpoint(SlotController slotController) =>
        SetSlotValues(slotController, GlobalVariables.CurrentLevelData.SlotInitialDatasForCheckpoint.Count, isRestart: true);

    /// <summary>For a table change during play: nothing is rented and no tutorial runs.</summary>
    public static void SetNewTableAllValuesToSlotSystem(SlotController slotController)
    {
        foreach (var (i, (slot, saved)) in slotController.SlotSystems.Zip(GlobalVariables.CurrentLevelData.Slots).Index())
        {
            SetSlot(slot, i, saved, saved.slotType);
            slot.SlotRentable.ChangeState(RentableSlotState.Buy, resetCloseTimer: true);
            if (slot.SlotType == SlotType.SlotRentable)
                slotController.SetRentedSlot(slot.SlotRentable);
        }
    }

    /// <summary>Challenge levels have no slot elements.</summary>
    public static void SetSlotValuesForChallengeLevel(ChallengeLevelTablePropertiesScriptable selectedLevel, SlotController slotController)
    {
        foreach (var (i, (slot, initial)) in slotController.SlotSystems.Zip(selectedLevel.SlotInitialValues).Index())
            SetSlot(slot, i, new SlotVirtual { SlotCurrentPrice = initial.SlotOpenPrice }, initial.slotType);
    }

    static void SetSlotValues(SlotController slotController, int count, bool isRestart)
    {
        foreach (var (i, slot) in slotController.SlotSystems.Take(count).Index())
        {
            var saved = GlobalVariables.CurrentLevelData.GetSlot(i);
            SetSlot(slot, i, saved, KindOf(i, saved));
            SetRent(slotController, slot, saved, isRestart);
        }
    }

    static void SetSlot(SlotSystem slot, int position, SlotVirtual saved, SlotType type)
    {
        foreach (var kind in (ReadOnlySpan<SlotBase>)[slot.SlotOpened, slot.SlotRentable, slot.SlotLocked, slot.SlotInactive, slot.SlotCompleted])
            kind.SetSlotSystemIndex(position);

        slot.SlotOpened.SetIsClickable(false);
        slot.SetSlotCurrentPrice(saved.SlotCurrentPrice);
        slot.SetElements(saved);
        if (saved.SlotWoodList is { Count: > 0 })
            slot.SlotOpened.Planks.CreateWoodSlots(saved.SlotWoodList);

        slot.ChangeSlotType(type, playOpenSequence: false, calledFromLoad: true);
    }

    static void SetRent(SlotController slotController, SlotSystem slot, SlotVirtual saved, bool isRestart)
    {
        slot.SlotRentable.ChangeState(saved.rentableSlotState, resetCloseTimer: isRestart);
        if (slot.SlotType != SlotType.SlotRentable)
            return;

        // A checkpoint may hold coins of a rent that has ended since. The shortest rent gets them out from under the lid.
        if (saved is { rentableSlotState: RentableSlotState.Buy, PlacedVudoIndexes.Count: > 0 })
        {
            slot.SlotRentable.ChangeStateToOpened();
            (saved.rentableSlotState, saved.RentRemainingTimeToClose) = (RentableSlotState.Opened, 0);
        }

        slotController.SetRentedSlot(slot.SlotRentable);
        slot.SlotRentable.SetCloseTimer(saved.RentRemainingTimeToClose, MinRentSeconds);
    }

    /// <summary>The tutorial keeps the second row for later; its last slot is the first one for rent.</summary>
    static SlotType KindOf(int position, SlotVirtual saved)
    {
        if (TutorialController.Instance is not { IsNewer: true } tutorial)
            return saved.slotType;

        var kind = !tutorial.IsTutorialCompleted && position is >= BoardPlan.Columns and <= LastSlotOfSecondRow ? SlotType.SlotInactive : saved.slotType;
        if (position == LastSlotOfSecondRow && kind == SlotType.SlotInactive && GetSetPlayerDataValues.GetCheckPointRealStage() >= 2
            && !GlobalVariables.CurrentLevelData.Slots.Exists(static other => other.slotType == SlotType.SlotRentable))
        {
            kind = saved.slotType = SlotType.SlotRentable;
        }

        return kind;
    }
}
