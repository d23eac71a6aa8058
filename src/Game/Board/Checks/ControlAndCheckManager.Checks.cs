namespace Quenmarsh.Vellacor.Endless;

/// <summary>What is looked at after every change of the board.</summary>
partial class ControlAndCheckManager
{
    /// <summary>The board can fill up without an event, so the deal button is looked at now and then.</summary>
    const float BetweenLooks = 5;

    const float NearlyFull = 90;

    static readonly EventTypes[] boardChanges =
    [
        EventTypes.DEAL, EventTypes.MERGE, EventTypes.TRANSFER_COMPLETE, EventTypes.SHUFFLE_COMPLETE, EventTypes.EXTRA_VUDO_ADDED,
        EventTypes.SLOT_OPENED, EventTypes.RENT_SLOT_OPENED, EventTypes.RENT_SLOT_THROWN, EventTypes.RENT_SLOT_CLOSED,
        EventTypes.TUTORIAL_STATE_CHANGED, EventTypes.LEVEL_INITIALIZATION_COMPLETE, EventTypes.TABLE_CHANGED,
    ];

    Tween? looking;

    static GamePlayUIController? Hud => GamePlayUIController.Instance;

    /// <summary>False at home and in challenges, which have rules of their own.</summary>
    static bool IsOnTable => GameStateManager.Instance?.GetCurrentGameState() is not (null or GameStates.CHALLENGE_MODE or GameStates.MAIN_MENU);

    /// <summary>Lets the look after a merge come after everyone else's.</summary>
    public void ReSubscribe()
    {
        GameEventManager.Instance?.UnSubscribe(EventTypes.MERGE, LookAround);
        GameEventManager.Instance?.Subscribe(EventTypes.MERGE, LookAround);
    }

    public void HandleDealButton()
    {
        CanDeal = ControlCanDeal();
        Hud?.ChangeDealButtonInteractable(CanDeal);
    }

    public void HandleMergeButtons() => Hud?.ChangeInteractableMergeButton(CanMerge);

    /// <summary>May the player deal now? No more once the table's last target is open.</summary>
    public bool ControlCanDeal()
    {
        if (!IsOnTable || Slots is not { IsRevealingGlassHiddenCoins: false } slots)
            return false;

        var hasRoom = DealController.HasAvailableSlotForDeal(slots);
        if (!hasRoom)
            EventTypes.SLOTS_ARE_FULL.Raise();

        return hasRoom
            && TutorialController.Instance?.IsCurrentStateValid(
                typeof(TutorialSectionComplete), typeof(TutorialSectionDeal), typeof(TutorialSectionDealComplete)) != false
            && Level.LastOpenedVudoNumber != Level.TargetList[^1].targetNumberValue;
    }

    /// <summary>Tells everyone how full the board is.</summary>
    public void HandleShuffleButton()
    {
        if (IsOnTable)
            GetSlotPlacePointsFillPercentage(NearlyFull, null, raiseEvent: true);
    }

    /// <summary>Are the opened slots as full as that? Without a place nobody can tell, so the answer is no.</summary>
    /// <param name="threshold">Coins for a hundred places.</param>
    /// <param name="slotController">Null: that of the table in play.</param>
    /// <param name="raiseEvent">Tell everyone how full they are.</param>
    public bool GetSlotPlacePointsFillPercentage(float threshold, SlotController? slotController, bool raiseEvent)
    {
        if ((slotController ?? Slots) is not { } slots)
            return false;

        var filled = 0;
        var emptyPlaces = new List<int>(slots.SlotSystems.Count);
        foreach (var slot in slots.SlotSystems)
        {
            var points = slot.SlotType == SlotType.SlotOpened ? slot.CurrentActiveSlot as IPointsInSlot : null;
            filled += points?.GetFullSlotPlacePointsCount() ?? 0;
            emptyPlaces.Add(points?.GetEmptySlotPlacePointCount() ?? 0);
        }

        var fullness = filled * 100 / (float)(filled + emptyPlaces.Sum());
        if (raiseEvent)
            EventTypes.OPENED_SLOTS_FULLNESS.Raise(new OpenedSlotsFullnessEventParameters(fullness, emptyPlaces));

        return fullness >= threshold;
    }

    /// <summary>Tells everyone how many slots are wholly empty.</summary>
    public void CheckEmptySlotCountOpenedAndRentable()
    {
        if (!IsOnTable || Slots is not { } slots)
            return;

        var opened = slots.SlotSystems.Count(static slot => slot is { SlotType: SlotType.SlotOpened, CurrentActiveSlot: IPointsInSlot points } && points.IsEmptyAllSlots());
        var rented = slots.SlotSystems.Count(static slot =>
            slot is { SlotType: SlotType.SlotRentable, CurrentActiveSlot: SlotRentable { RentableState: RentableSlotState.Opened } points } && points.IsEmptyAllSlots());
        EventTypes.EMPTY_SLOT_COUNT.Raise(new EmptySlotCountEventParameters(opened, rented));
    }

    protected override void WhenActive()
    {
        this.Listen(boardChanges, LookAround);
        this.Listen(EventTypes.HAS_MERGEABLE_SLOT, OnHasMergeableSlot);
        this.Listen(EventTypes.CANCEL_HOLD, OnCancelHold);
        this.Listen(EventTypes.MONEY_AMOUNT_CHANGED, OnMoneyAmountChanged);
        this.Listen(EventTypes.NMMConditionsWhileCheckpointCheck, OnNMMConditionsWhileCheckpointCheck);
        this.Listen(EventTypes.CHECK_INGAME_ELEMENTCOUNT, CheckIngameElementCount);
        this.Listen(EventTypesBooster.BOOSTER_SHUFFLE_ENDED, OnBoosterEnded);
        this.Listen(EventTypesBooster.BOOSTER_HAMMER_HIT_ENDED, OnBoosterEnded);
        looking = Tweens.Every(this, BetweenLooks, HandleDealButton);
    }

    protected override void WhenInactive() => looking?.Kill();

    void LookAround(object? parameter)
    {
        HandleDealButton();
        HandleMergeButtons();
        HandleRentableSlot();
        HandleShuffleButton();
        CheckEmptySlotCountOpenedAndRentable();
    }

    void OnHasMergeableSlot(object? parameter)
    {
        CanMerge = parameter is HasMergeableSlotParemeters { IsMergeable: true } && GamePlayUIController.IsMergeAllowedByTutorial;
        HandleShuffleButton();
    }

    void OnBoosterEnded(object? parameter)
    {
        Slots?.ReSetAllSlotsIsMergeable();
        Slots?.HasAnyMergeableSlotSystems();
        LookAround(null);
    }

    static void OnCancelHold(object? parameter)
    {
        if (GlobalVariables.HoldedSlotBase is { } held && held.Exists())
            (held as IVudoTransfer)?.ResetLastBundleCoinsPositions((parameter as CancelHoldEventParameters)?.DurationTime ?? 0);

        GlobalVariables.HoldedSlotBase = null;
    }
}
