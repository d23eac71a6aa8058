namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// A slot that is offered for rent, or rented and then played like an opened one. When its time is up, its coins are thrown
/// into opened slots as room allows, and once it is empty it closes.
/// </summary>
public sealed partial class SlotRentable : VudoSlot, IMonetizationUITrackable
{
    const string MonetizationLocationValue = "rent_slot";
    const float ThrowSeconds = 1;

    public RentableSlotState RentableState;

    float closeTimer = GlobalVariables.RentSlotCloseTimerInitialValue;
    bool waitingForClose;

    public string MonetizationLocation => MonetizationLocationValue;

    /// <summary>Rents the slot for an ad. It stays hidden, as the lid offers the rent booster instead.</summary>
    public SlotRentableBuyButton BuyButton => field ??= BoosterButtonBase.AddHiddenAdButton<SlotRentableBuyButton>(Object, button =>
        button.OnRewardedCompletedEvent = OnRewardCompleteEventHandler);

    /// <summary>Rented, with time left.</summary>
    public bool IsCountingDown => IsRented && !waitingForClose;

    bool IsRented => RentableState == RentableSlotState.Opened;

    static SlotController? Table => TableManager.CurrentSlots;

    /// <summary>The rent pauses between levels and while a page or a panel lies over the board.</summary>
    static bool CanPlayerUseIt => GamePlayUIController.IsPlaying && !InputManager.IsBoardCovered;

    public RentableSlotState GetRentableSlotState() => RentableState;

    public bool CheckRentableSlotState(RentableSlotState state) => RentableState == state;

    public void ChangeState(RentableSlotState state, bool resetCloseTimer)
    {
        (RentableState, waitingForClose) = (state, false);
        if (resetCloseTimer)
            ResetCloseTimer();

        ShowState();
        BindRentAction(Object.IsActive && !IsRented);
    }

    public void ChangeStateToOpened() => ChangeState(RentableSlotState.Opened, resetCloseTimer: true);

    /// <summary>Seconds left; 0 while the slot waits to be emptied.</summary>
    public float GetCloseTimer() => closeTimer;

    public bool IsCountDownUnder0() => closeTimer <= 0;

    public void SetCloseTimer(float value, float clampFromFloor)
    {
        closeTimer = Math.Clamp(float.IsNaN(value) ? 0 : value, clampFromFloor, GlobalVariables.RentSlotCloseTimerInitialValue);
        ShowTimer();
    }

    public void ResetCloseTimer() => SetCloseTimer(GlobalVariables.RentSlotCloseTimerInitialValue, 0);

    /// <summary>Starts the rent, if the slot is still on offer.</summary>
    public void OnRewardCompleteEventHandler(RentButtonType rentButtonType, bool rvAdWatched)
    {
        if (IsRented || !Object.IsActive)
            return;

        DestroyAllAttachedCoins();
        GetAttachedSlotSystem()!.ChangeSlotType(SlotType.SlotRentable, playOpenSequence: true, calledFromLoad: false);
        CloseTutorialHand();
        ChangeStateToOpened();
        OnSlotSave();
        EventTypes.RENT_SLOT_OPENED.Raise(new RentSlotOpenedEventParameters(SlotIndex, rvAdWatched, RentButtonType.None));
        AudioEnum.SlotOpened.Raise();
        VibrationController.SelectionHaptic();
        EventTypes.SLOTCONTROLLER_RESUBSCRIBE.Raise();
    }

    /// <summary>Throws the top bundle into an opened slot, if one can take all of it.</summary>
    public void ThrowOutIfPossibleAndSet()
    {
        if (Table?.OnThrowOutCoinsFromRentSlotIfPossible() is not { } destination)
            return;

        ControlAndCheckManager.Instance?.WaitForEndingVudoThrowing(this, destination, ThrowSeconds);
        EventTypes.RENT_SLOT_THROWN.Raise(new RentSlotThrowVudoEventParameters(SlotIndex));
    }

    /// <summary>Unlike an opened slot, it also reacts during a deal.</summary>
    public override void ClickOnSlot()
    {
        if (isMerging || !InGameElementBehaviorLookup.IsSlotInteractionAllowed(this))
            return;

        if (IsRented)
            HandleTap();
        else if (GlobalVariables.HoldedSlotBase is not null)
            RefuseDrop();
        else if (ArmedBoosterController.Armed is null)
            RentBoosterButton.OnClick();
    }

    public override void PlayOpenSequence() => decorator.OnPlayOpenSequence();

    protected override void WhenActive()
    {
        base.WhenActive();
        BindRentAction(!IsRented);
    }

    protected override void WhenInactive()
    {
        base.WhenInactive();
        BindRentAction(false);
        CloseTutorialHand();
    }

    protected override void EachFrame()
    {
        if (!IsRented || !CanPlayerUseIt)
            return;

        if (!waitingForClose)
            CountDown();

        if (waitingForClose && !IsBusy())
            EmptyOrClose();
    }

    /// <summary>Hidden coins are passed over here, and locks and keys end the bundle.</summary>
    protected override InGameElementVudoBundleRule BundleRuleOf(VudoUsageType type)
    {
        if (InGameElementBehaviorLookup.TryGet(type, out var behavior))
            return behavior.Slot.RentableSlotVudoBundleRule;

        return type is VudoUsageType.LockedVudo or VudoUsageType.KeyVudo ? InGameElementVudoBundleRule.StopSearch : base.BundleRuleOf(type);
    }

    /// <summary>The rent booster opens only a slot that is on offer.</summary>
    void BindRentAction(bool isOffered)
    {
        if (RentBoosterController.Instance is not { } rent)
            return;

        if (isOffered)
            rent.OpenRentAction = OnRewardCompleteEventHandler;
        else if (rent.OpenRentAction?.Target == this)
            rent.OpenRentAction = null;
    }

    void RefuseDrop()
    {
        ControlAndCheckManager.PutBackHeldCoins();
        VibrationController.SelectionHaptic();
        EventTypes.DROP_COINS.Raise(new DropCoinsEventParameters(SlotIndex, ToDifferentSlot: false));
    }

    void CountDown()
    {
        SetCloseTimer(closeTimer - Time.Delta, 0);
        waitingForClose = IsCountDownUnder0();
        GlobalVariables.CurrentLevelData.Slots[SlotIndex].RentRemainingTimeToClose = closeTimer;
    }

    /// <summary>The slot isn't clickable while coins fly to it.</summary>
    bool IsBusy() => isMerging || !IsClickable || HammerController.Instance is { IsSwinging: true };

    void EmptyOrClose()
    {
        if (IsEmptyAllSlots())
            Close();
        else if (ControlAndCheckManager.Instance is { IsShuffling: false, IsDealing: false })
            ThrowOutIfPossibleAndSet();
    }

    void Close()
    {
        var slotSystem = GetAttachedSlotSystem()!;
        StopMergeableParticle();
        Table?.SetRentedSlot(null);
        ChangeState(RentableSlotState.Buy, resetCloseTimer: true);
        slotSystem.ChangeSlotType(SlotType.SlotInactive, playOpenSequence: true, calledFromLoad: false);
        Table?.OnShowAvailableRentableSlot();
        slotSystem.SetSlotValuesToCurrentLevelData();
        EventTypes.RENT_SLOT_CLOSED.Raise(new RentSlotClosedEventParameters(SlotIndex));
    }
}
