using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Turns a press on the board into a tap on the slot under it, in the same frame. A move is two taps; nothing is dragged.
/// Disabling the component disables board input.
/// </summary>
public sealed class InputManager : Component
{
    /// <summary>The steps of the tutorial in which the player may move coins.</summary>
    static readonly Type[] sectionsWithMoves =
    [
        typeof(TutorialSectionComplete), typeof(TutorialSectionMovementFromClick), typeof(TutorialSectionMovementToClick),
        typeof(TutorialSectionMovementTutorial2), typeof(TutorialSectionDealComplete), typeof(TutorialSectionMergeUntilL3),
        typeof(TutorialSectionMergeAfterDeal),
    ];

    static readonly Type[] sectionsWithNewSlots =
        [typeof(TutorialSectionComplete), typeof(TutorialSectionOpenSlot), typeof(TutorialSectionDealComplete)];

    public static InputManager? Instance => The<InputManager>();

    static TutorialController? Tutorial => TutorialController.Instance;

    /// <summary>True while a page or a panel lies over the table in play, so that no tap reaches it.</summary>
    public static bool IsBoardCovered => TableManager.CurrentSlots is { SlotSystems: [var slot, ..] } && Pointer.Find(slot.OnScreen()) is not null;

    public bool IsPointerOverUIObject() => Pointer.IsOverInterface;

    /// <summary>True while the tutorial requires opening a slot first.</summary>
    public bool UnClickableCondition() => Tutorial is
    {
        ActiveSection: TutorialSectionComplete { ForceSlotOpen: true, TargetVudoReached: true, HasTargetSlotOpened: false },
        IsTutorialCompleted: false,
    };

    protected override void EachFrame()
    {
        if (!Pointer.WasPressed)
            return;

        AdsController.Instance?.OnMouseButtonDown();
        if (!AcceptsInput())
            return;

        EventTypes.TOUCH_SCREEN_EVENT.Raise();

        // A slot that the coins in the air will fill can merge by the time the finger leaves the button.
        if (Pointer.Touched?.GetInParents<MergeButton>() is not null)
            TransferController.Instance?.FinishTransfers();

        if (Find<SlotOpened>() is { } opened)
            TapOpened(opened);
        else if (Find<SlotLocked>() is { } locked)
            TapLocked(locked);
        else if (Find<SlotRentable>() is { } rentable)
            TapRentable(rentable);
        else if (Find<SlotInactive>() is { } inactive)
            TapInactive(inactive);
        else
            TapTable();
    }

    public static bool AcceptsInput() =>
        GameStateManager.Instance?.GetCurrentGameState()
            is not (null or GameStates.LEVEL_COMPLETE or GameStates.LEVEL_FAIL or GameStates.TABLE_CHANGING)
        && (!GameStateManager.IsInChallenge || ChallengeModeGamePlayManager.Instance is { AcceptsMoves: true })
        && ControlAndCheckManager.Instance is not { IsShuffling: true };

    /// <summary>Each kind of slot lies in the layer of its name.</summary>
    static T? Find<T>() where T : SlotBase => Picking.At(Pointer.Place, typeof(T).Name)?.Get<T>();

    static bool Allows(Type[] sections) => Tutorial is not { } tutorial || tutorial.IsCurrentStateValid(sections);

    void TapOpened(SlotOpened slot)
    {
        if (IsPointerOverUIObject() || Tutorial is { IsOpenSlot6ForcedActive: true } || !Allows(sectionsWithMoves))
            return;

        var tapped = slot.GetClickedSlotIndex();
        var isExpected = Tutorial?.ActiveSection switch
        {
            TutorialSectionMovementFromClick lift => tapped == lift.SlotIndex,
            TutorialSectionMovementTutorial2 move => tapped == (move.CoinsPickedUp ? 1 : 0),
            TutorialSectionMovementToClick drop => tapped == drop.SlotIndex,
            _ => !UnClickableCondition(),
        };

        if (isExpected)
        {
            slot.ClickOnSlot();
            SlotCoverHint.ShowIfCovered(slot.GetAttachedSlotSystem());
        }
        else if (Tutorial is { ActiveSection: TutorialSectionMovementToClick } tutorial
            && (!tutorial.IsNewer || tutorial.IsTutorialCompleted))
        {
            EventTypes.DROP_COINS.Raise(new DropCoinsEventParameters(tapped, ToDifferentSlot: false));
            ControlAndCheckManager.PutBackHeldCoins();
        }
    }

    void TapLocked(SlotLocked slot)
    {
        if (!IsPointerOverUIObject() && Allows(sectionsWithNewSlots))
            slot.ClickOnSlot();
    }

    void TapRentable(SlotRentable slot)
    {
        if (!IsPointerOverUIObject() && Tutorial is not { IsOpenSlot6ForcedActive: true } && Allows(sectionsWithNewSlots) && !UnClickableCondition())
            slot.ClickOnSlot();
    }

    static void TapInactive(SlotInactive slot)
    {
        if (Allows(sectionsWithMoves))
            slot.ClickOnSlot();
    }

    void TapTable()
    {
        if (!IsPointerOverUIObject() && Tutorial is not { ActiveSection: TutorialSectionMovementToClick })
            ControlAndCheckManager.PutBackHeldCoins();
    }
}
