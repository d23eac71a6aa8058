/*
 * Ends the tutorial by switching normal play on and, if the shown count was zero on entry, keeps
 * listening in order to guide the player to a further slot. Two paths lead to
 * ShowOpenSlotTutorial: a level-up panel closed after the target coin was reached, or nearly full
 * slots with no merge possible. That hint turns the canvas group off until the slot at SlotIndex
 * opens. For a newer controller, nearly full slots can also bring the rent offer, whose hint goes
 * away with a later touch or deal.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The last section: the tutorial is over. In the same session it still shows one hint, to open a locked slot or to rent one.
/// </summary>
public sealed class TutorialSectionComplete : TutorialSectionBase
{
    const float FullnessActivationDelay = 1;
    const float PanelClosedActivationDelay = 1.5f;
    const float MinRentHintSeconds = 1;
    const float NearlyFullPercent = 80;
    const int RentSlotIndex = 9;
    const int None = -1;

    /// <summary>
    /// Copied from TracksFullness on a first completion only, and cleared once the fullness path
    /// has scheduled its hint.
    /// </summary>
    bool tracksFullness;
    bool sendCompleteEvent;
    bool wasRentShown;
    double rentHintUntil;

    /// <summary>The slot that the player should open.</summary>
    public int SlotIndex { get; init; } = None;

    /// <summary>The coin number that triggers the open-slot hint.</summary>
    public int TargetVudoIndex { get; init; } = None;

    /// <summary>Also show the hint earlier, when the slots are nearly full.</summary>
    public bool TracksFullness { get; init; }

    public bool ForceSlotOpen { get; init; }

    public bool TargetVudoReached { get; private set; }

    /// <summary>True while only the slot to open can be touched.</summary>
    public bool IsOpenSlotForced { get; private set; }

    /// <summary>
    /// A missing slot counts as opened, so with the default SlotIndex of -1 this is true.
    /// </summary>
    public bool HasTargetSlotOpened => Slots?.SlotSystems.ElementAtOrDefault(SlotIndex) is null or { SlotType: SlotType.SlotOpened };

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    public override void OnEnter()
    {
        // Must be read before SetTutorialShownCount(1) below, which ends the zero count that marks
        // a first completion.
        var isFirstCompletion = Controller.GetTutorialShownCount() == 0;
        if (isFirstCompletion)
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
        // Never cleared again, so entering this same object a second time raises
        // TUTORIAL_COMPLETED again even though the count is no longer zero.
        sendCompleteEvent |= isFirstCompletion;
        if (sendCompleteEvent)
            EventTypes.TUTORIAL_COMPLETED.Raise();
    }

    /// <summary>Turns slot 9 into the rent offer, as variant 2 requires.</summary>
    /// <returns>False if the table has no such slot; the caller tries again later.</returns>
    public bool TryReconcileRentSlot(bool showTutorial)
    {
        wasRentShown = true;
        // Change writes to both lists, so each needs at least 10 entries for index 9 to exist.
        if (Slots is not { } slots || slots.SlotSystems.Count <= RentSlotIndex || Level.Slots.Count <= RentSlotIndex)
            return false;

        var slot = slots.SlotSystems[RentSlotIndex];
        // A slot already rented, or a slot 9 already in use, leaves nothing to convert and counts
        // as done.
        if (slots.GetRentedSlot() is not null || slot.SlotType != SlotType.SlotInactive)
            return true;

        Change(slots, RentSlotIndex, SlotType.SlotRentable);
        slots.SetRentedSlot(slot.SlotRentable);
        slot.SlotRentable.ChangeState(RentableSlotState.Buy, resetCloseTimer: true);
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

        slots.SetRentedSlot(null);
        // Runs from the first slot of the second row up to slot 9, or to the end of the shorter
        // list. The first becomes locked and the others inactive, which is the type that
        // TryReconcileRentSlot looks for at slot 9.
        for (var i = BoardPlan.Columns; i <= RentSlotIndex && i < slots.SlotSystems.Count && i < Level.Slots.Count; i++)
            Change(slots, i, i == BoardPlan.Columns ? SlotType.SlotLocked : SlotType.SlotInactive);
    }

    static void Change(SlotController slots, int index, SlotType type)
    {
        // The level data and the slot on the table must keep the same type, so both are set here.
        // CurrentActiveSlot is read after the change, so the save goes to the slot that is active
        // under the new type.
        Level.Slots[index].slotType = type;
        slots.SlotSystems[index].ChangeSlotType(type, playOpenSequence: true, calledFromLoad: false);
        slots.SlotSystems[index].CurrentActiveSlot?.OnSlotSave();
    }

    void OnTargetReached(object? parameter)
    {
        // The event only prompts the test; the number comes from the level. The checks against
        // None keep an unconfigured section from matching.
        if (SlotIndex != None && TargetVudoIndex != None && Level.LastOpenedVudoNumber == TargetVudoIndex)
            TargetVudoReached = true;
    }

    void OnLevelUpPanelClosed(object? parameter)
    {
        if (TargetVudoReached)
            After(PanelClosedActivationDelay, ShowOpenSlotTutorial);
    }

    void OnFullness(object? parameter)
    {
        if (parameter is not OpenedSlotsFullnessEventParameters { FullnessPercentage: >= NearlyFullPercent })
            return;

        if (Controller.IsNewer && !wasRentShown)
            TryReconcileRentSlot(showTutorial: true);

        // Goes on only while the target coin is still ahead: with TargetVudoIndex 5, a last opened
        // number of 4 schedules the hint, while 5 leaves it to the level-up path. A missing
        // manager also stops here.
        if (!tracksFullness || ControlAndCheckManager.Instance is not { CanMerge: false } || Level.LastOpenedVudoNumber >= TargetVudoIndex)
            return;

        TargetVudoReached = true;
        tracksFullness = false;
        After(FullnessActivationDelay, ShowOpenSlotTutorial);
    }

    void ShowOpenSlotTutorial()
    {
        // TargetVudoReached stays set, so each later closing of the panel schedules this call
        // again; once the slot is no longer locked, it ends here.
        if (Slots is not { } slots || slots.SlotSystems.ElementAtOrDefault(SlotIndex) is not { SlotType: SlotType.SlotLocked })
            return;

        Show(TutorialHint.AtSlot(Texts.Get("Tutorial_TapToUnlockNewSlot"), SlotIndex));
        slots.OnDiscountAndIndicateGivenFirstLockedSlot(SlotIndex);
        IsOpenSlotForced = true;
        Hud?.ChangeInteractableGamePlayCanvasGroup(false);
        ControlAndCheckManager.PutBackHeldCoins();
    }

    void OnSlotOpened(object? parameter)
    {
        // Only the opening that the hint asked for may turn the canvas group back on. Slots opened
        // before the hint, or other slots, are ignored.
        if (!IsOpenSlotForced || parameter is not SlotOpenedEventParameters opened || opened.SlotIndex != SlotIndex)
            return;

        IsOpenSlotForced = false;
        HideHint();
        Hud?.ChangeInteractableGamePlayCanvasGroup(true);
    }

    void ShowRentSlotTutorial(SlotSystem slot)
    {
        slot.SlotRentable.CloseTutorialHand();
        Controller.IsRentTutorialActive = true;
        rentHintUntil = Time.Now + MinRentHintSeconds;
        Show(new TutorialHint("") { Hand = slot.OnScreen() });
        Listen(EventTypes.TOUCH_SCREEN_EVENT, DismissRentSlotTutorial);
        Listen(EventTypes.DEAL_START_EVENT, DismissRentSlotTutorial);
    }

    void DismissRentSlotTutorial(object? parameter)
    {
        // The hint stays for at least a second: shown at 20.0, it survives a touch at 20.4 and
        // goes with one at 21.0. The listeners remain until the section exits, so the flag keeps
        // later touches from hiding some other hint.
        if (!Controller.IsRentTutorialActive || Time.Now < rentHintUntil)
            return;

        Controller.IsRentTutorialActive = false;
        HideHint();
    }
}
