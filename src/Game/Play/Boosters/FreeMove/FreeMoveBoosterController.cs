/*
 * Arms the free move, lifts a run of coins and moves it to another slot. PickUp stores the tapped
 * coin in GlobalVariables and makes the slot hold the run; CanTransfer and StartTransfer then work
 * on the target slot. The run itself is not stored here: HeldRunOf finds it again from those
 * shared fields, so they must stay valid until the move is over. EndFreeMove disarms and takes one
 * booster from the stock, while a cancel takes none.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The free move booster: lifts any run of equal coins and drops it on any slot with room. It is spent by the move.</summary>
public sealed class FreeMoveBoosterController : ArmedBoosterController
{
    /// <summary>
    /// Marks the held value and order as unset; 0 would not do, as it is a valid place in a slot.
    /// </summary>
    const int NoCoin = -1;
    const float PutBackSeconds = 0.25f;

    public static FreeMoveBoosterController? Instance => The<FreeMoveBoosterController>();

    public override BoosterTypes BoosterType => BoosterTypes.FREE_MOVE;

    /// <summary>The lifted run if the free move holds coins of this slot; otherwise null.</summary>
    public static List<VudoBase>? HeldRunOf(SlotBase slot) =>
        GlobalVariables.IsFreeMoveActive && GlobalVariables.HoldedSlotBase == slot && slot is VudoSlot holder
            ? GetVudoBundleByGivenVudoIndex(GlobalVariables.HoldedVudoUsageType, GlobalVariables.HoldedVudoIndex, holder)
            : null;

    /// <summary>The unbroken run of equal playable coins around the tapped one, lowest first. Null for an empty slot.</summary>
    public static List<VudoBase>? GetVudoBundleByGivenVudoIndex(VudoUsageType kind, int vudoIndex, VudoSlot slot)
    {
        if (slot.GetLastFullSlotPlacePoint() is null)
            return null;

        // The tapped coin is found through HoldedVudoOrder, not through an argument, so that field
        // has to be set before the call.
        var tapped = slot.GetSpesificSlotPlacePointByGivenIndex(GlobalVariables.HoldedVudoOrder)?.attachedVudo;
        var run = new List<VudoBase>();
        // Goes from the top down and restarts at each break until the run holds the tapped coin.
        // With values 2, 2, 5, 2 from the lowest up and the second one tapped, the top 2 is
        // collected, dropped at the 5, and the two lowest are returned. Empty places don't break a
        // run.
        for (var i = slot.slots.Count - 1; i >= InGameElementBehaviorLookup.GetFirstPlayableVudoOrder(slot); i--)
        {
            if (slot.slots[i].attachedVudo is not { } coin)
                continue;

            if (Matches(coin))
                run.Insert(0, coin);
            else if (run.Contains(tapped!))
                break;
            else
                run.Clear();
        }

        // Can be empty, for instance for a locked coin, which Matches rejects; CanMoveHeldRun
        // therefore checks the count.
        return run;

        // Equal kind and value are not enough in a challenge, where the guiid must also be the
        // held one, nor for shuttered coins, which must share guiid and shutter state with the
        // tapped coin.
        bool Matches(VudoBase coin) =>
            coin.vudoUsageType == kind && coin.vudoIndex == vudoIndex && !StopsFreeMoveBundleSearch(kind)
            && (!GameStateManager.IsInChallenge || coin.guiid == GlobalVariables.HoldedVudoGuiId)
            && (kind != VudoUsageType.ShutteredVudo || (coin.guiid == tapped?.guiid && coin.shutterState == tapped?.shutterState));
    }

    /// <summary>
    /// Locked and key coins stop the search whatever the lookup holds; a kind without an entry
    /// there doesn't.
    /// </summary>
    public static bool StopsFreeMoveBundleSearch(VudoUsageType kind) =>
        kind is VudoUsageType.LockedVudo or VudoUsageType.KeyVudo
        || (InGameElementBehaviorLookup.TryGet(kind, out var behavior) && behavior.Booster.StopsFreeMoveBundleSearch);

    /// <summary>
    /// Not a silent query: a full target is refused with a haptic tick. CanTarget tests a target
    /// without it.
    /// </summary>
    public static bool CanTransfer(SlotBase from, SlotBase to)
    {
        if (!CanMoveHeldRun(from, to))
            return false;

        if (to is not IPointsInSlot points || !points.IsFullAllSlots())
            return true;

        VibrationController.SelectionHaptic();
        return false;
    }

    /// <summary>Moves as much of the held run as fits and closes the gap it leaves.</summary>
    public static bool StartTransfer(SlotBase from, SlotBase to)
    {
        // A run that isn't null proves that the source is a VudoSlot, which the cast below relies
        // on. The source closes its gap only after a successful transfer.
        if (HeldRunOf(from) is not { } run || to is not IPointsInSlot points
            || TransferController.Instance?.Transfer(run, points.GetEmptySlotPlacePoints(run.Count, reverse: false), from, to) != true)
        {
            return false;
        }

        ((VudoSlot)from).SlideAllCoinsToBack();
        return true;
    }

    public static void FreeMoveWarning() => Refuse(EventTypesBooster.BOOSTER_FREE_MOVE_WRONG_CLICK);

    /// <summary>Lifts the run of the coin under the pointer.</summary>
    public static void RaiseClickedBundleCoinsPositions(VudoSlot slot)
    {
        if (!Pointer.IsOverInterface)
            PickUp(slot, CoinAt(slot, Pointer.Place));
    }

    /// <summary>Lifts the top run.</summary>
    public static void RaiseLastBundleCoinsPositions(VudoSlot slot)
    {
        // The pattern needs at least one coin, so a slot without a bundle is ignored with no
        // warning.
        if (slot.GetLastOrderVudoBundle() is [var lowest, ..])
            PickUp(slot, lowest);
    }

    public void StartFreeMove()
    {
        if (Stock <= 0)
            return;

        SetArmed(true);
        EventTypesBooster.BOOSTER_FREE_MOVE_STARTED.Raise();
    }

    public void EndFreeMove()
    {
        // Disarming and charging come first, so listeners of the ended event see the final state.
        SetArmed(false);
        ChangeAmount(-1);
        EventTypesBooster.BOOSTER_FREE_MOVE_ENDED.Raise();
        ReportUse();
    }

    /// <summary>With coins lifted, the slots that can take them; before that, the slots with a coin to lift.</summary>
    public override bool CanTarget(VudoSlot slot) => GlobalVariables.HoldedSlotBase is { } held
        ? held != slot && !slot.IsFullAllSlots() && CanMoveHeldRun(held, slot)
        : InGameElementBehaviorLookup.CanUseFreeMoveOnSlot(slot) && slot.GetAllAttachedCoins().Exists(CanLift);

    public override void Apply(VudoSlot slot) => RaiseClickedBundleCoinsPositions(slot);

    public override void Cancel()
    {
        // Disarm does the work as a listener of this event, so a cancel raised elsewhere takes the
        // same path.
        if (GlobalVariables.IsFreeMoveActive)
            EventTypesBooster.BOOSTER_FREE_MOVE_CANCEL.Raise();
    }

    protected override void WhenActive()
    {
        base.WhenActive();
        this.Listen([EventTypes.LEVEL_INITIALIZATION_COMPLETE, EventTypes.LEVEL_COMPLETE], Cancel);
        this.Listen(EventTypesBooster.BOOSTER_FREE_MOVE_CANCEL, Disarm);
    }

    static void Disarm()
    {
        // Raised while the held fields still name the lifted coins; SetArmed clears the index and
        // the order.
        EventTypes.CANCEL_HOLD.Raise(new CancelHoldEventParameters(PutBackSeconds));
        SetArmed(false);
        EventTypesBooster.BOOSTER_FREE_MOVE_CANCELED.Raise();
    }

    /// <summary>
    /// Arming clears the held index and order too, so nothing is left from an earlier pick-up. The
    /// held slot, kind and guiid are not touched.
    /// </summary>
    internal static void SetArmed(bool isArmed) =>
        (GlobalVariables.IsFreeMoveActive, GlobalVariables.HoldedVudoIndex, GlobalVariables.HoldedVudoOrder) = (isArmed, NoCoin, NoCoin);

    static bool CanLift(VudoBase coin) => InGameElementBehaviorLookup.CanUseFreeMoveOnVudo(coin) && !StopsFreeMoveBundleSearch(coin.vudoUsageType);

    /// <summary>
    /// The run must not be empty, because WouldSplitGroup reads its first coin.
    /// </summary>
    static bool CanMoveHeldRun(SlotBase from, SlotBase to) =>
        InGameElementBehaviorLookup.CanUseFreeMoveBetweenSlots(from, to, GlobalVariables.HoldedVudoIndex, GlobalVariables.HoldedVudoUsageType)
        && HeldRunOf(from) is { Count: > 0 } run && run.TrueForAll(InGameElementBehaviorLookup.CanUseFreeMoveOnVudo) && !WouldSplitGroup(run, to);

    /// <summary>Coins that share ice, a rope or a bomb move together or not at all.</summary>
    static bool WouldSplitGroup(List<VudoBase> run, SlotBase to) =>
        (run[0].Attachment is not null || NeedsFullSpaceInChallenge(run[0].vudoUsageType))
        && to is IPointsInSlot points && points.GetEmptySlotPlacePointCount() < run.Count;

    /// <summary>
    /// In a challenge, such a run of 3 is refused by a slot with 2 free places, where an ordinary
    /// run may move in part.
    /// </summary>
    static bool NeedsFullSpaceInChallenge(VudoUsageType kind) => GameStateManager.IsInChallenge
        && InGameElementBehaviorLookup.TryGet(kind, out var behavior) && behavior.Booster.RequiresFullDestinationSpaceForChallengeFreeMove;

    static void PickUp(VudoSlot slot, VudoBase? coin)
    {
        // The coin is null if the tap missed every coin's outline.
        if (coin is null || !InGameElementBehaviorLookup.CanUseFreeMoveOnSlot(slot) || !CanLift(coin))
        {
            FreeMoveWarning();
            return;
        }

        // These fields come before the search for the run, which reads the order and, in a
        // challenge, the guiid.
        GlobalVariables.HoldedVudoIndex = coin.vudoIndex;
        GlobalVariables.HoldedVudoOrder = slot.GetIndexOfSlotPlacePoint(coin.MemberOfSlotPlacePoint!);
        GlobalVariables.HoldedVudoUsageType = coin.vudoUsageType;
        GlobalVariables.HoldedVudoGuiId = coin.guiid;
        slot.Hold(GetVudoBundleByGivenVudoIndex(coin.vudoUsageType, coin.vudoIndex, slot)!);
    }

    /// <summary>The frontmost coin whose outline contains a screen point.</summary>
    static VudoBase? CoinAt(VudoSlot slot, Vector2 point)
    {
        const float HalfEdge = 5.5f;
        var radii = new Vector2(CoinHull.Diameter / 2, CoinHull.Lean * CoinHull.Diameter / 2 + HalfEdge);
        // Dividing the offset by the radii turns the ellipse into a unit circle, so a length of at
        // most 1 is a hit. Its middle lies 5.5 along y from the place. Where outlines overlap, the
        // highest index wins.
        return slot.slots.FindLast(place =>
            place.attachedVudo is not null && ((point - place.OnScreen() - new Vector2(0, HalfEdge)) / radii).LengthSquared() <= 1)?.attachedVudo;
    }
}
