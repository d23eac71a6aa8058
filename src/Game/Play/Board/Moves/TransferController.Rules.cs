/*
 * Decides whether coins may go from one slot to another and gives the feedback when they may not.
 * A tapped move enters through IsAllowed, which leaves a free move to the booster's own check and
 * passes others to CheckTransfer; board checks call CheckTransfer silently. Validate compares the
 * top bundles and returns the first rule that decides, and Report turns that result into a haptic
 * and TRANSFER_FAIL. No coin is moved here.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Move validation and refusal feedback.</summary>
partial class TransferController
{
    enum MoveResult
    {
        Allowed,

        /// <summary>Refused without TRANSFER_FAIL.</summary>
        Ignored,

        /// <summary>
        /// Raises TRANSFER_FAIL without a haptic.
        /// </summary>
        Refused,

        /// <summary>Refused because every place is taken.</summary>
        Full,

        /// <summary>Refused because the values differ; plays the strong haptic.</summary>
        ValueMismatch,
    }

    /// <summary>Checks a move without feedback.</summary>
    public bool CanTransferForBoardCheck(SlotBase source, SlotBase target) =>
        source.GetIsClickable() && target.GetIsClickable()
        && target is IPointsInSlot points && points.GetAvailableSlotPlacePoint(false) is not null
        && CheckTransfer(source, target, reportFailure: false);

    /// <summary>True if the source's top bundle, or a part of it, may move to the target.</summary>
    /// <param name="reportFailure">False gives no feedback and also applies the target's shutter and colour rules.</param>
    public bool CheckTransfer(SlotBase source, SlotBase target, bool reportFailure)
    {
        var moved = (source as IVudoTransfer)?.GetLastOrderVudoBundle();
        // An empty source must stop here, since Validate allows a target without a top bundle
        // before it looks at the moved coins.
        if (!reportFailure && (moved is not { Count: > 0 } || !CanEnter(source, target)))
            return false;

        var result = Validate(moved, target);
        if (reportFailure)
            Report(result, source, target);

        return result == MoveResult.Allowed;
    }

    /// <summary>Validates a tapped move and raises TRANSFER_FAIL where it applies.</summary>
    bool IsAllowed(SlotBase source, SlotBase target)
    {
        // A slot closed to interaction fails without TRANSFER_FAIL. CheckTransfer has already
        // reported its own refusals, so nothing is raised again below.
        if (!InGameElementBehaviorLookup.IsSlotInteractionAllowed(source) || !InGameElementBehaviorLookup.IsSlotInteractionAllowed(target)
            || !(IsFreeMove(source) ? FreeMoveBoosterController.CanTransfer(source, target) : CheckTransfer(source, target, reportFailure: true)))
        {
            return false;
        }

        // CheckTransfer skips the entry rules when it reports, and the free move's check is a
        // separate one, so both paths meet them here.
        if (CanEnter(source, target))
            return true;

        target.GetAttachedSlotSystem()?.PlayColoredSlotWrongMoveFeedback();
        Report(MoveResult.Refused, source, target);
        return false;
    }

    /// <summary>Coins thrown out of the rented slot are never a free move, as the player doesn't hold them.</summary>
    static bool IsFreeMove(SlotBase source) => GlobalVariables.IsFreeMoveActive && GlobalVariables.HoldedSlotBase == source;

    /// <summary>Applies the shutter and coloured-slot entry rules.</summary>
    static bool CanEnter(SlotBase source, SlotBase target)
    {
        // A held run goes before the top bundle, so a free move is judged by the coins in hand.
        // With no coin at all, the rules get None and -1.
        var first = (FreeMoveBoosterController.HeldRunOf(source) ?? (source as IVudoTransfer)?.GetLastOrderVudoBundle())?.FirstOrDefault();
        var type = first?.vudoUsageType ?? VudoUsageType.None;
        return InGameElementBehaviorLookup.CanEnterShutteredSlot(target.GetAttachedSlotSystem(), type)
            && InGameElementBehaviorLookup.CanEnterColoredSlot(target, first?.vudoIndex ?? -1, type);
    }

    static MoveResult Validate(List<VudoBase>? moved, SlotBase target)
    {
        if (target.GetAreHiddenCoinsConverting())
            return MoveResult.Ignored;

        var first = moved?.FirstOrDefault();
        var there = (target as IVudoTransfer)?.GetLastOrderVudoBundle();
        var top = there?.FirstOrDefault();
        if (IsBlocked(first) || IsBlocked(top))
            return MoveResult.Refused;

        if (target is IVudoTransfer && there is null)
            return MoveResult.Allowed;

        if (first is null)
            return MoveResult.Refused;

        // A target that has no places to count passes as unlimited. Full is decided before the
        // values, so a full slot of another value gives the light haptic, not the strong one.
        var room = (target as IPointsInSlot)?.GetEmptySlotPlacePointCount() ?? int.MaxValue;
        return room == 0 ? MoveResult.Full : ValidateKinds(first, moved!.Count, top, room);
    }

    static bool IsBlocked(VudoBase? coin) => coin is not null && !InGameElementBehaviorLookup.IsVudoInteractionAllowed(coin);

    /// <summary>
    /// The top is null here only if the target is no IVudoTransfer or returned an empty bundle;
    /// Validate has allowed a missing bundle before.
    /// </summary>
    static MoveResult ValidateKinds(VudoBase moved, int count, VudoBase? top, int room)
    {
        var rule = InGameElementBehaviorLookup.TryGet(moved.vudoUsageType, out var behavior)
            ? behavior.Movement.TransferRule
            : InGameElementTransferRule.Default;

        // The order matters: a coin of type InGameVudo is matched by value alone, whatever its
        // rule, and may split to fit. The iced and tied rules go before the type checks for
        // bombed, locked and key coins.
        return (rule, moved.vudoUsageType) switch
        {
            (InGameElementTransferRule.StandardVudo, _) or (_, VudoUsageType.InGameVudo) => Matches(moved, top),
            (InGameElementTransferRule.IcedVudo, _) => ValidateIced(moved, count, top, room),
            (InGameElementTransferRule.StickedVudo, _) => ValidateSticked(moved, count, top, room),
            (_, VudoUsageType.BombedVudo) => ValidateBombed(moved, count, top, room),
            (_, VudoUsageType.LockedVudo or VudoUsageType.KeyVudo) => MoveResult.Ignored,
            _ => MoveResult.Allowed,
        };
    }

    static MoveResult Matches(VudoBase moved, VudoBase? top) =>
        top is null || AcceptsAnyVudoIndex(top) || top.vudoIndex == moved.vudoIndex ? MoveResult.Allowed : MoveResult.ValueMismatch;

    /// <summary>An ice block never splits. On a rainbow coin the block must fill the slot.</summary>
    static MoveResult ValidateIced(VudoBase moved, int count, VudoBase? top, int room)
    {
        if (top is null)
            return MoveResult.Allowed;

        if (AcceptsAnyVudoIndex(top))
            return count >= room ? MoveResult.Allowed : MoveResult.Ignored;

        // Room is tested first, so a block of 4 over 2 free places is Refused even if the values
        // differ too.
        return room >= count ? Matches(moved, top) : MoveResult.Refused;
    }

    /// <summary>A tied group never splits.</summary>
    static MoveResult ValidateSticked(VudoBase moved, int count, VudoBase? top, int room)
    {
        if (top is null)
            return MoveResult.Allowed;

        if (AcceptsAnyVudoIndex(top))
            return room >= count ? MoveResult.Allowed : MoveResult.Ignored;

        // Placed before the room test so that a wrong value on ice gives ValueMismatch and its
        // haptic even when room is short.
        if (top.vudoUsageType == VudoUsageType.IcedVudo && top.vudoIndex != moved.vudoIndex)
            return MoveResult.ValueMismatch;

        return room >= count ? Matches(moved, top) : MoveResult.Refused;
    }

    /// <summary>A bombed group never splits.</summary>
    static MoveResult ValidateBombed(VudoBase moved, int count, VudoBase? top, int room)
    {
        if (top is not null && AcceptsAnyVudoIndex(top))
            return MoveResult.Allowed;

        var result = Matches(moved, top);
        // Here the value goes before the room: 5 bombed coins over 3 free places are Refused if
        // the values match, and a ValueMismatch if not.
        return result == MoveResult.Allowed && room < count ? MoveResult.Refused : result;
    }

    /// <summary>
    /// A kind that the lookup doesn't know needs an equal value.
    /// </summary>
    static bool AcceptsAnyVudoIndex(VudoBase top) =>
        InGameElementBehaviorLookup.TryGet(top.vudoUsageType, out var behavior) && behavior.Movement.AcceptsAnyVudoIndex;

    static void Report(MoveResult result, SlotBase source, SlotBase target)
    {
        if (result is MoveResult.Allowed or MoveResult.Ignored)
            return;

        if (result == MoveResult.Full)
            VibrationController.SelectionHaptic();
        else if (result == MoveResult.ValueMismatch)
            VibrationController.RigidImpactHaptic();

        EventTypes.TRANSFER_FAIL.Raise(new TransferFailedEventParameters(source.SlotIndex, target.SlotIndex));
    }

    /// <summary>Plays the refusal on the target slot and counts the wrong move.</summary>
    static void TransferFailed(SlotBase target)
    {
        // CheckAndStartTransfer calls this for each refusal, also for Ignored ones, so the wrong
        // moves counted can outnumber the TRANSFER_FAIL events.
        TableManager.ShownSlots?.PlayWrongMoveAnimation(target);
        AudioEnum.WrongMove.Raise();
        GlobalVariables.GameData.Player.VudoWrongMoved++;
        GlobalVariables.GameData.Player.VudoWrongMovedEveryMerge++;
    }
}
