/*
 * Teaches lifting and dropping as one step, with CoinsPickedUp telling which half is due.
 * PointAtSlot turns that state into the hint and the particles: slot 0 before the lift, slot 1
 * after it. A drop on slot 1 from a different slot ends the step, while other drops and cancels go
 * through RestartMove to the first half.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Asks for a whole move: lift from the first slot, drop on the second.</summary>
public sealed class TutorialSectionMovementTutorial2 : TutorialSectionBase
{
    const float FirstActivationDelay = 0.25f;
    const float ActivationDelay = 1;
    const int SelectSlotIndex = 0;
    const int MoveSlotIndex = 1;

    bool wasPlayed;
    /// <summary>
    /// A cancel noted for the next OnExecute; a drop that arrives before then clears it.
    /// </summary>
    bool isPutBack;

    /// <summary>The hand points at the second slot now.</summary>
    public bool CoinsPickedUp { get; private set; }

    public override void OnEnter()
    {
        Listen(EventTypes.PICK_UP_COINS, OnPickedUp);
        Listen(EventTypes.DROP_COINS, OnDropped);
        // A cancel matters only after a lift from slot 0; before that, the hint already asks for
        // the lift.
        Listen(EventTypes.CANCEL_HOLD, _ => isPutBack = CoinsPickedUp);
        Hud?.ChangeInteractableGamePlayCanvasGroup(false);

        // The player may have lifted the coins before the hint appeared.
        CoinsPickedUp = GlobalVariables.HoldedSlotBase is { SlotIndex: SelectSlotIndex };
        isPutBack = false;

        var isFirst = !wasPlayed;
        wasPlayed = true;
        // PointAtSlot reads CoinsPickedUp when the delay ends, so coins lifted in the meantime
        // still get the hint for slot 1.
        After(isFirst ? FirstActivationDelay : ActivationDelay, () =>
        {
            PointAtSlot();
            if (isFirst)
                EventTypes.TUTORIAL_STARTED.Raise();
        });
    }

    /// <summary>A successful drop also raises CANCEL_HOLD, so a real cancel is only certain one frame later.</summary>
    public override void OnExecute()
    {
        if (isPutBack)
            RestartMove();
    }

    public override void OnExit()
    {
        isPutBack = false;
        // The base class removes the hint but knows nothing of the particles, so both slots are
        // switched off here.
        Highlight(SelectSlotIndex, false);
        Highlight(MoveSlotIndex, false);
        base.OnExit();
    }

    static void Highlight(int slot, bool isOn)
    {
        if (Slots?.SlotSystems.ElementAtOrDefault(slot)?.SlotOpened is not { } opened)
            return;

        if (isOn)
            opened.PlayMergeableParticle();
        else
            opened.StopMergeableParticle();
    }

    void OnPickedUp(object? parameter)
    {
        if (parameter is not PickUpCoinsEventParameters { SlotIndex: SelectSlotIndex })
            return;

        CoinsPickedUp = true;
        PointAtSlot();
    }

    void OnDropped(object? parameter)
    {
        isPutBack = false;
        if (parameter is DropCoinsEventParameters { SlotIndex: MoveSlotIndex, ToDifferentSlot: true })
            Next();
        else
            RestartMove();
    }

    void RestartMove()
    {
        isPutBack = false;
        // Coins lifted from another slot never set the flag, so the hint still points at slot 0
        // and needs no redraw.
        if (!CoinsPickedUp)
            return;

        CoinsPickedUp = false;
        PointAtSlot();
    }

    void PointAtSlot()
    {
        var slot = CoinsPickedUp ? MoveSlotIndex : SelectSlotIndex;
        Highlight(SelectSlotIndex, !CoinsPickedUp);
        Highlight(MoveSlotIndex, CoinsPickedUp);
        // The lit area covers the opened slots in both halves; what changes with the state is the
        // slot passed to AtSlot.
        Show(TutorialHint.AtSlot(CollectText(1), slot) with { Around = TutorialHint.OpenedSlots });
    }
}
