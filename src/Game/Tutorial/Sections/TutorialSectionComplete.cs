/*
 * Frees the table, sets the game to PLAYING and, if the tutorial's shown count was still 0 on
 * entry, listens for the moments of two later hints. The hint to open a slot follows the target
 * coin once the level-up panel closes, or a nearly full board with nothing to merge; both ways set
 * TargetVudoReached and meet in ShowOpenSlotTutorial, which locks play until that slot opens. The
 * hint to rent a slot comes from OnFullness in the newer tutorial. TutorialController also calls
 * TryReconcileRentSlot, without the hint, after a change of variant.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The last one: from here on the player is free. The run in which he finished the tutorial still brings one hint each: to open
/// a locked slot, or to rent one when the board gets full.
/// </summary>
public sealed class TutorialSectionComplete : TutorialSectionBase
{
    const float FullnessActivationDelay = 1;
    const float PanelClosedActivationDelay = 1.5f;
    const float RentHintAtLeast = 1;
    const float NearlyFull = 80;
    /// <summary>
    /// Counted from 0, so the board and the level data both need at least ten slots before this one
    /// can be rented.
    /// </summary>
    const int RentSlotIndex = 9;
    const int None = -1;

    /// <summary>
    /// Working copy of TracksFullness: set only in the run that finishes the tutorial, and cleared
    /// once the full board has triggered the hint.
    /// </summary>
    bool tracksFullness;
    bool sendCompleteEvent;
    bool wasRentShown;
    double rentHintUntil;

    /// <summary>The slot that the player should open.</summary>
    public int SlotIndex { get; init; } = None;

    /// <summary>The coin that tells him to.</summary>
    public int TargetVudoIndex { get; init; } = None;

    /// <summary>He is told to earlier when his slots get full.</summary>
    public bool TracksFullness { get; init; }

    public bool ForceSlotOpen { get; init; }

    public bool TargetVudoReached { get; private set; }

    /// <summary>Nothing else can be touched until it is open.</summary>
    public bool IsOpenSlotForced { get; private set; }

    /// <summary>
    /// True as well when there is no such slot, which includes the default index of -1, so nobody
    /// waits for a slot that can't open.
    /// </summary>
    public bool HasTargetSlotOpened => Slots?.SlotSystems.ElementAtOrDefault(SlotIndex) is null or { SlotType: SlotType.SlotOpened };

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    public override void OnEnter()
    {
        // Has to be read before SetTutorialShownCount below makes it 1; otherwise neither the
        // listeners nor the completion event would come.
        var isNews = Controller.GetTutorialShownCount() == 0;
        if (isNews)
        {
            tracksFullness = TracksFullness;
            Listen(EventTypes.TARGET_REACHED, OnTargetReached);
            Listen(EventTypes.SLOT_OPENED, OnSlotOpened);
            Listen(EventTypes.OPENED_SLOTS_FULLNESS, OnFullness);
            Listen(EventTypes.LEVELUP_PANEL_CLOSED, OnLevelUpPanelClosed);
            if (Controller.IsNewer)
                CloseOtherSlots();
        }

        Controller.SetTutorialShownCount(1);
        Hud?.ChangeInteractableGamePlayCanvasGroup(true);
        GameStateManager.Instance?.ChangeState(GameStates.PLAYING);
        // Once set it stays set, so entering this same object again raises TUTORIAL_COMPLETED
        // again, although the count is 1 by then.
        sendCompleteEvent |= isNews;
        if (sendCompleteEvent)
            EventTypes.TUTORIAL_COMPLETED.Raise();
    }

    /// <summary>Makes the slot for rent what the newer tutorial wants it to be.</summary>
    /// <returns>False while there is no such slot, so that it can be tried again.</returns>
    public bool TryReconcileRentSlot(bool showTutorial)
    {
        // Set before the checks, so OnFullness makes one attempt whatever comes of it. A direct
        // caller isn't bound by this and may try again after false.
        wasRentShown = true;
        if (Slots is not { } slots || slots.SlotSystems.Count <= RentSlotIndex || Level.Slots.Count <= RentSlotIndex)
            return false;

        var slot = slots.SlotSystems[RentSlotIndex];
        // Nothing to do counts as success: renting isn't possible, a slot is rented already, or
        // this one is in use.
        if (!SlotRentable.CanBeRented || slots.GetRentedSlot() is not null || slot.SlotType != SlotType.SlotInactive)
            return true;

        Change(slots, RentSlotIndex, SlotType.SlotRentable);
        slots.SetRentedSlot(slot.SlotRentable);
        slot.SlotRentable.ChangeState(RentableSlotState.Buy, resetCloseTimer: true);
        // Change has saved the slot already, but before its state became Buy, so it is saved once
        // more.
        slot.SlotRentable.OnSlotSave();
        if (showTutorial)
            ShowRentSlotTutorial(slot);

        return true;
    }

    /// <summary>The tutorial kept the second row out of play.</summary>
    static void CloseOtherSlots()
    {
        if (Slots is not { } slots)
            return;

        // With five columns, slot 5 would become locked and 6 to 9 inactive. The end is inclusive
        // because TryReconcileRentSlot accepts the slot for rent just while it is inactive. Both
        // lists limit the loop, as Change writes to both.
        for (var i = BoardPlan.Columns; i <= RentSlotIndex && i < slots.SlotSystems.Count && i < Level.Slots.Count; i++)
            Change(slots, i, i == BoardPlan.Columns ? SlotType.SlotLocked : SlotType.SlotInactive);
    }

    /// <summary>
    /// Keeps the level data and the slot on the board in step; changing one alone would leave them
    /// in disagreement.
    /// </summary>
    static void Change(SlotController slots, int index, SlotType type)
    {
        Level.Slots[index].slotType = type;
        slots.SlotSystems[index].ChangeSlotType(type, playOpenSequence: true, calledFromLoad: false);
        slots.SlotSystems[index].CurrentActiveSlot?.OnSlotSave();
    }

    void OnTargetReached(object? parameter)
    {
        if (SlotIndex != None && TargetVudoIndex != None && Level.LastOpenedVudoNumber == TargetVudoIndex)
            TargetVudoReached = true;
    }

    void OnLevelUpPanelClosed(object? parameter)
    {
        // TargetVudoReached isn't reset, so later closings come here too; ShowOpenSlotTutorial
        // then stops at a slot that is no longer locked.
        if (TargetVudoReached)
            After(PanelClosedActivationDelay, ShowOpenSlotTutorial);
    }

    void OnFullness(object? parameter)
    {
        if (parameter is not OpenedSlotsFullnessEventParameters { FullnessPercentage: >= NearlyFull })
            return;

        if (Controller.IsNewer && !wasRentShown)
            TryReconcileRentSlot(showTutorial: true);

        // The early hint is for a player who can't merge and is still below the target coin. When
        // this returns, tracksFullness stays set, so a later fullness event can still bring the
        // hint.
        if (!tracksFullness || ControlAndCheckManager.Instance is not { CanMerge: false } || Level.LastOpenedVudoNumber >= TargetVudoIndex)
            return;

        TargetVudoReached = true;
        tracksFullness = false;
        After(FullnessActivationDelay, ShowOpenSlotTutorial);
    }

    void ShowOpenSlotTutorial()
    {
        // Checked now because the call comes 1 or 1.5 seconds after its cause, and the slot may
        // have been opened meanwhile.
        if (Slots is not { } slots || slots.SlotSystems.ElementAtOrDefault(SlotIndex) is not { SlotType: SlotType.SlotLocked })
            return;

        Show(TutorialHint.AtSlot(Texts.Get("Tutorial_TapToUnlockNewSlot"), SlotIndex));
        slots.OnDiscountAndIndicateGivenFirstLockedSlot(SlotIndex);
        // From here the table stays locked until OnSlotOpened sees this very slot; the opening of
        // another one changes nothing.
        IsOpenSlotForced = true;
        Hud?.ChangeInteractableGamePlayCanvasGroup(false);
        ControlAndCheckManager.PutBackHeldCoins();
    }

    void OnSlotOpened(object? parameter)
    {
        if (!IsOpenSlotForced || parameter is not SlotOpenedEventParameters opened || opened.SlotIndex != SlotIndex)
            return;

        IsOpenSlotForced = false;
        ShowNothing();
        Hud?.ChangeInteractableGamePlayCanvasGroup(true);
    }

    void ShowRentSlotTutorial(SlotSystem slot)
    {
        Controller.IsRentTutorialActive = true;
        // Touches and deals within the first second don't dismiss the hint.
        rentHintUntil = Time.Now + RentHintAtLeast;
        Show(new TutorialHint("") { Hand = slot.OnScreen() });
        Listen(EventTypes.TOUCH_SCREEN_EVENT, DismissRentSlotTutorial);
        Listen(EventTypes.DEAL_START_EVENT, DismissRentSlotTutorial);
    }

    void DismissRentSlotTutorial(object? parameter)
    {
        // The listeners stay until the step ends, so later touches still arrive here and must not
        // clear a hint that belongs to something else.
        if (!Controller.IsRentTutorialActive || Time.Now < rentHintUntil)
            return;

        Controller.IsRentTutorialActive = false;
        ShowNothing();
    }
}
