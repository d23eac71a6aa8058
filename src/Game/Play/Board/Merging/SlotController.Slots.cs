namespace Quenmarsh.Vellacor.Endless;

/// <summary>Slot prices, the next slot for sale and the slot for rent.</summary>
partial class SlotController
{
    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    /// <summary>A slot costs less while there are as many coin values as slots.</summary>
    static bool HasFewerValuesThanSlots => GameDataContainer.Instance.GetNotClosedOpenedCoinsCount() < GetSetPlayerDataValues.GetOpenedSlotCount();

    public void SetClosedSlotPriceAfterVudoOpened() => SetClosedSlotPrice(GetFirstLockedSlot());

    public void FetchAndSetClosedSlotPriceAfterSlotOpened()
    {
        SetClosedSlotPrice(GetFirstInactiveSlot());
        GetFirstLockedSlot()?.CurrentActiveSlot?.OnSlotSave();
        GetFirstInactiveSlot()?.CurrentActiveSlot?.OnSlotSave();
    }

    public void DiscountingSlotPrice() => SlotPriceManipulation.DiscountingSlotPrice(this);

    public void AdaptiveSetFirstLockedSlotPrice(float giveableMoneyAmount) => SlotPriceManipulation.AdaptiveSetFirstLockedSlotPrice(this, giveableMoneyAmount);

    /// <summary>Makes the first locked slot affordable and points at it.</summary>
    public void OnDiscountAndIndicateGivenFirstLockedSlot(int slotIndex)
    {
        if (GetFirstLockedSlot() is not { } slot || SlotSystems.IndexOf(slot) != slotIndex)
            return;

        if (Level.CurrentMoneyAmount < slot.GetSlotCurrentPrice())
            slot.DecreaseSlotPriceToCurrentMoneyAmount();

        slot.SlotLocked.OnFetchAndCheckOpenableSlot();
        if (TutorialController.Instance is { ActiveSection: TutorialSectionComplete } && !slot.SlotLocked.IsTutorialHandShown)
            slot.SlotLocked.TutorialHandActivation(true, 0);
    }

    /// <summary>After a table, the first locked slot of the next one costs a little less than the player has.</summary>
    public static void FirstLockedSlotAfterTableEnd()
    {
        if (TableManager.CurrentSlots?.GetFirstLockedSlot() is not { } slot)
            return;

        var price = SlotPriceManipulation.PriceFor(Level.CurrentMoneyAmount);
        slot.SetSlotCurrentPrice(price);
        slot.SlotOpened.OnSlotSave();
        Level.SetSlotOpenPrice(slot.SlotLocked.SlotIndex, price);
        Level.SetSlotCurrentPrice(slot.SlotLocked.SlotIndex, price);
    }

    /// <summary>The first inactive slot that may be rented.</summary>
    public SlotSystem? GetAvailableRentableSlot() => RentableSlotSystems.Find(static slot => slot.SlotType == SlotType.SlotInactive);

    /// <summary>Offers a slot for rent, if there is one and none is offered yet. The newer tutorial keeps it for later.</summary>
    public void OnShowAvailableRentableSlot()
    {
        var isTutorialDone = TutorialController.Instance is not { IsNewer: true } tutorial
            || (GetSetPlayerDataValues.GetCheckPointRealStage() >= 2 && tutorial.GetTutorialShownCount() >= 1);
        if (!isTutorialDone || rentedSlot is not null || GetAvailableRentableSlot() is not { } slot)
            return;

        slot.SlotRentable.ChangeState(RentableSlotState.Buy, resetCloseTimer: true);
        slot.ChangeSlotType(SlotType.SlotRentable, playOpenSequence: true, calledFromLoad: false);
        rentedSlot = slot.SlotRentable;
        rentedSlot.OnSlotSave();
        EventTypes.RENT_SLOT_AVAILABLE.Raise(new RentSlotAvailableEventParameters(rentedSlot.SlotIndex));
    }

    /// <summary>The slot after a bought one is the next to be locked. The table's last slot is never for sale.</summary>
    public void HandleNextSlotAfterPurchase(SlotSystem clickedSlotSystem)
    {
        var place = SlotSystems.IndexOf(clickedSlotSystem) + 1;
        if (place == 0 || place >= SlotSystems.Count - 1)
            return;

        var next = SlotSystems[place];
        if (next.SlotType == SlotType.SlotRentable)
        {
            if (next.SlotRentable.RentableState == RentableSlotState.Opened)
                next.SlotRentable.ThrowOutIfPossibleAndSet();

            StartSequence(LockRentedSlot(next, Level, GlobalVariables.GameData));
            return;
        }

        if (GetFirstInactiveSlot() is { } inactive && !IsGivenSlotLastSlotOnSystem(inactive))
            inactive.ChangeSlotType(SlotType.SlotLocked, playOpenSequence: true, calledFromLoad: false);

        next.CurrentActiveSlot?.OnSlotSave();
    }

    /// <summary>Lets the coins of the rented slot move to an opened one, before its time is up.</summary>
    /// <returns>The target slot; null if no slot can take them.</returns>
    public SlotOpened? OnThrowOutCoinsFromRentSlotIfPossible()
    {
        if (rentedSlot?.GetLastFullSlotPlacePoint()?.attachedVudo is not { } top || !InGameElementBehaviorLookup.IsSlotInteractionAllowed(rentedSlot)
            || rentedSlot.GetLastOrderVudoBundle() is not { Count: > 0 } bundle || !InGameElementBehaviorLookup.IsVudoInteractionAllowed(bundle[0]))
            return null;

        var takesAnyValue = InGameElementBehaviorLookup.TryGet(top.vudoUsageType, out var behavior) && behavior.Movement.AcceptsAnyVudoIndex;
        var candidates = GetAllOpenedSlots().ConvertAll(static slot => slot.SlotOpened).FindAll(slot => CanTake(slot, bundle));
        return candidates.Find(slot => HasLikeCoins(slot) && ThrowOutCoinsFromRentSlot(slot))
            ?? candidates.Find(slot => slot.IsEmptyAllSlots() && ThrowOutCoinsFromRentSlot(slot));

        bool HasLikeCoins(SlotOpened slot) =>
            slot.GetLastFullSlotPlacePoint()?.attachedVudo is { } coin && (takesAnyValue || coin.vudoIndex == top.vudoIndex);
    }

    bool ThrowOutCoinsFromRentSlot(SlotOpened to)
    {
        // Checked silently first: a refused throw is tried again every frame.
        if (TransferController.Instance is not { } transfers || !transfers.CheckTransfer(rentedSlot!, to, reportFailure: false))
            return false;

        if (GlobalVariables.HoldedSlotBase == rentedSlot || GlobalVariables.HoldedSlotBase == to)
            ControlAndCheckManager.PutBackHeldCoins();

        if (!transfers.CheckAndStartTransfer(rentedSlot!, to))
            return false;

        ControlAndCheckManager.Instance?.IsVudoThrowing = true;
        return true;
    }

    static bool CanTake(SlotOpened slot, List<VudoBase> bundle) =>
        InGameElementBehaviorLookup.CanEnterShutteredSlot(slot.GetAttachedSlotSystem(), bundle[0].vudoUsageType)
        && InGameElementBehaviorLookup.CanEnterColoredSlot(slot, bundle[0].vudoIndex, bundle[0].vudoUsageType)
        && InGameElementBehaviorLookup.IsSlotInteractionAllowed(slot)
        && slot.GetEmptySlotPlacePointCount() >= bundle.Count;

    void SetClosedSlotPrice(SlotSystem? next)
    {
        if (HasFewerValuesThanSlots)
            next?.SetNormalPriceToClosedSlot();
        else if (ControlAndCheckManager.Instance?.DiscountCondition() == true)
            DiscountingSlotPrice();
    }

    /// <summary>Turns the rentable slot into the next locked slot and offers another for rent, to which a running rent moves.</summary>
    IEnumerator<Wait> LockRentedSlot(SlotSystem slot, LevelValuesVirtual level, GameData save)
    {
        yield return Wait.NextFrame;
        while (slot.SlotRentable.isMerging || HammerController.Instance is { IsSwinging: true })
            yield return Wait.NextFrame;

        if (TableManager.CurrentSlots != this || GlobalVariables.CurrentLevelData != level || GlobalVariables.GameData != save)
            yield break;

        TransferController.Instance?.FinishTransfers();
        ControlAndCheckManager.PutBackHeldCoins();
        var rent = slot.CaptureRecord();
        var restore = new BoardRestore();
        restore.RemoveCoins(slot.SlotRentable, firstPlace: 0);
        slot.SlotRentable.ChangeState(RentableSlotState.Buy, resetCloseTimer: true);
        slot.ChangeSlotType(SlotType.SlotLocked, playOpenSequence: false, calledFromLoad: false);
        slot.SlotLocked.DelaySale();
        if (rentedSlot == slot.SlotRentable)
            rentedSlot = null;

        OnShowAvailableRentableSlot();
        if (rent is { slotType: SlotType.SlotRentable, rentableSlotState: RentableSlotState.Opened } && rentedSlot is { } successor)
        {
            successor.ChangeStateToOpened();
            successor.SetCloseTimer(rent.RentRemainingTimeToClose, 0);
            restore.AddCoins(successor, rent);
            successor.OnSlotSave();
            EventTypes.SLOTCONTROLLER_RESUBSCRIBE.Raise();
            ControlAndCheckManager.Instance?.RecheckBoard();
        }

        slot.CurrentActiveSlot?.OnSlotSave();
    }
}
