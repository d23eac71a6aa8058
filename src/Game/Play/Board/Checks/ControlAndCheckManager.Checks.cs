namespace Quenmarsh.Vellacor.Endless;

/// <summary>The checks that run after every board change.</summary>
partial class ControlAndCheckManager
{
    /// <summary>The board can fill up without an event, so the deal button is also polled.</summary>
    const float DealButtonPollSeconds = 5;

    const float NearlyFullPercent = 90;

    static readonly EventTypes[] boardChanges =
    [
        EventTypes.DEAL, EventTypes.MERGE, EventTypes.TRANSFER_COMPLETE, EventTypes.SHUFFLE_COMPLETE, EventTypes.EXTRA_VUDO_ADDED,
        EventTypes.SLOT_OPENED, EventTypes.RENT_SLOT_OPENED, EventTypes.RENT_SLOT_THROWN, EventTypes.RENT_SLOT_CLOSED,
        EventTypes.TUTORIAL_STATE_CHANGED, EventTypes.LEVEL_INITIALIZATION_COMPLETE, EventTypes.TABLE_CHANGED,
        EventTypes.BOMB_EXPLODED, EventTypes.LOCK_OPENED, EventTypes.CHECKPOINT_LEVEL_STARTED,
    ];

    Tween? dealButtonPoll;

    static GamePlayUIController? Hud => GamePlayUIController.Instance;

    /// <summary>False at home and in challenges, which have rules of their own.</summary>
    static bool IsOnTable => GameStateManager.Instance?.GetCurrentGameState() is not (null or GameStates.CHALLENGE_MODE or GameStates.MAIN_MENU);

    /// <summary>Moves this component's MERGE listener to the end of the list.</summary>
    public void ReSubscribe()
    {
        GameEventManager.Instance?.UnSubscribe(EventTypes.MERGE, RunChecks);
        GameEventManager.Instance?.Subscribe(EventTypes.MERGE, RunChecks);
    }

    public void HandleDealButton()
    {
        CanDeal = ControlCanDeal();
        Hud?.ChangeDealButtonInteractable(CanDeal);
    }

    public void HandleMergeButtons() => Hud?.ChangeInteractableMergeButton(CanMerge);

    /// <summary>True if a slot has room, the tutorial allows a deal and the table's last target is not yet reached.</summary>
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

    /// <summary>Raises OPENED_SLOTS_FULLNESS.</summary>
    public void HandleShuffleButton()
    {
        if (IsOnTable)
            GetSlotPlacePointsFillPercentage(NearlyFullPercent, null, raiseEvent: true);
    }

    /// <summary>True if the opened slots are filled to the threshold. False if there are no opened slots.</summary>
    /// <param name="threshold">Percentage of filled places.</param>
    /// <param name="slotController">Null uses the active table.</param>
    /// <param name="raiseEvent">Also raises OPENED_SLOTS_FULLNESS.</param>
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

    /// <summary>Raises EMPTY_SLOT_COUNT.</summary>
    public void CheckEmptySlotCountOpenedAndRentable()
    {
        if (!IsOnTable || Slots is not { } slots)
            return;

        var opened = slots.SlotSystems.Count(IsEmptyOpenedSlot);
        var rented = slots.SlotSystems.Count(static slot =>
            slot is { SlotType: SlotType.SlotRentable, CurrentActiveSlot: SlotRentable { RentableState: RentableSlotState.Opened } points } && points.IsEmptyAllSlots());
        EventTypes.EMPTY_SLOT_COUNT.Raise(new EmptySlotCountEventParameters(opened, rented));
    }

    /// <summary>Runs every check after a booster has changed the board.</summary>
    public void RecheckBoard()
    {
        Slots?.ReSetAllSlotsIsMergeable();
        Slots?.HasAnyMergeableSlotSystems();
        RunChecks(null);
    }

    protected override void WhenActive()
    {
        ListenForStuckReports();
        this.Listen(EventTypes.LOCK_OPENED, OnLockOpened);
        this.Listen(EventTypesChallengeMode.CHALLENGE_LEVEL_OPENED, OnChallengeLevelOpened);
        this.Listen(boardChanges, RunChecks);
        this.Listen(Enum.GetValues<GameEventManagerHack.GameHackEventTypes>(), RunChecks);
        this.Listen(EventTypes.HAS_MERGEABLE_SLOT, OnHasMergeableSlot);
        this.Listen(EventTypes.CANCEL_HOLD, OnCancelHold);
        this.Listen(EventTypes.MONEY_AMOUNT_CHANGED, OnMoneyAmountChanged);
        this.Listen(EventTypes.NMMConditionsWhileCheckpointCheck, OnNMMConditionsWhileCheckpointCheck);
        this.Listen(EventTypes.CHECK_INGAME_ELEMENTCOUNT, CheckIngameElementCount);
        this.Listen(EventTypesBooster.BOOSTER_SHUFFLE_ENDED, RecheckBoard);
        this.Listen(EventTypesBooster.BOOSTER_HAMMER_HIT_ENDED, RecheckBoard);
        dealButtonPoll = Tweens.Every(this, DealButtonPollSeconds, HandleDealButton);
    }

    protected override void WhenInactive() => dealButtonPoll?.Kill();

    /// <summary>Subscribed before the checks, which may report the board as stuck again.</summary>
    void ListenForStuckReports()
    {
        this.Listen(
            [EventTypes.MERGE, EventTypes.TRANSFER_COMPLETE, EventTypes.SLOT_OPENED],
            static () => NoMoreMovesController.Instance?.OnNormalBoardActionCompleted());
        this.Listen(EventTypes.DEAL, static payload =>
        {
            if (payload is DealEventParameters { SpawnableVudoCount: >= 1 })
                NoMoreMovesController.Instance?.OnNormalBoardActionCompleted();
        });
        this.Listen(EventTypes.SHUFFLE_COMPLETE, static () => NoMoreMovesController.Instance?.ObserveStuckRecovery("Shuffle"));
        this.Listen(EventTypes.RENT_SLOT_OPENED, static () => NoMoreMovesController.Instance?.OnRentSlotOpened());
        this.Listen(EventTypesBooster.BOOSTER_HAMMER_HIT_ENDED, static () => NoMoreMovesController.Instance?.ObserveStuckRecovery("Hammer"));
    }

    static bool IsEmptyOpenedSlot(SlotSystem slot) =>
        slot is { SlotType: SlotType.SlotOpened, CurrentActiveSlot: IPointsInSlot points } && points.IsEmptyAllSlots();

    void RunChecks(object? parameter)
    {
        HandleDealButton();
        HandleMergeButtons();
        HandleRentableSlot();
        HandleShuffleButton();
        CheckEmptySlotCountOpenedAndRentable();
    }

    void OnHasMergeableSlot(object? parameter)
    {
        var couldMerge = CanMerge;
        CanMerge = parameter is HasMergeableSlotParemeters { IsMergeable: true } && GamePlayUIController.IsMergeAllowedByTutorial;
        HandleShuffleButton();

        // The other checks of the same event ran before this one. A merge is free, so nothing may point at help that costs something.
        if (CanMerge && !couldMerge)
            HandleRentableSlot();
    }

    static void OnLockOpened() => TableManager.Instance?.challengeLevelTable?.slotController.RefreshMergeableSlots();

    void OnChallengeLevelOpened()
    {
        CanMerge = false;
        HandleMergeButtons();
    }

    static void OnCancelHold(object? parameter)
    {
        if (GlobalVariables.HoldedSlotBase is { } held && held.Exists())
            (held as IVudoTransfer)?.ResetLastBundleCoinsPositions((parameter as CancelHoldEventParameters)?.DurationTime ?? 0);

        GlobalVariables.HoldedSlotBase = null;
    }
}
