namespace Quenmarsh.Vellacor.Endless;

/// <summary>Which moves are allowed, and what the player hears of a refusal.</summary>
partial class TransferController
{
    enum Answer
    {
        Allowed,

        /// <summary>Refused without a word.</summary>
        Ignored,

        Refused,

        /// <summary>Refused because every place is taken.</summary>
        Full,

        /// <summary>The coins clash: the player feels it.</summary>
        Clash,
    }

    /// <summary>Would this move be possible now?</summary>
    public bool CanTransferForBoardCheck(SlotBase source, SlotBase target) =>
        source.GetIsClickable() && target.GetIsClickable()
        && target is IPointsInSlot points && points.GetAvailableSlotPlacePoint(false) is not null
        && CheckTransfer(source, target, reportFailure: false);

    /// <summary>May the source's top bundle, or a part of it, go to the target?</summary>
    /// <param name="reportFailure">False for a silent look at the board, which also asks whether the target lets such coins in.</param>
    public bool CheckTransfer(SlotBase source, SlotBase target, bool reportFailure)
    {
        var moved = (source as IVudoTransfer)?.GetLastOrderVudoBundle();
        if (!reportFailure && (moved is not { Count: > 0 } || !CanEnter(source, target)))
            return false;

        var answer = Judge(moved, target);
        if (reportFailure)
            Report(answer, source, target);

        return answer == Answer.Allowed;
    }

    /// <summary>The whole test for a tap, with everything a refusal says but the last word.</summary>
    bool IsAllowed(SlotBase source, SlotBase target)
    {
        if (!InGameElementBehaviorLookup.IsSlotInteractionAllowed(source) || !InGameElementBehaviorLookup.IsSlotInteractionAllowed(target)
            || !CheckTransfer(source, target, reportFailure: true))
        {
            return false;
        }

        if (CanEnter(source, target))
            return true;

        Report(Answer.Refused, source, target);
        return false;
    }

    /// <summary>Shutters and coloured slots choose their coins.</summary>
    static bool CanEnter(SlotBase source, SlotBase target)
    {
        var first = (source as IVudoTransfer)?.GetLastOrderVudoBundle()?.FirstOrDefault();
        var type = first?.vudoUsageType ?? VudoUsageType.None;
        return InGameElementBehaviorLookup.CanEnterShutteredSlot(target.GetAttachedSlotSystem(), type)
            && InGameElementBehaviorLookup.CanEnterColoredSlot(target, first?.vudoIndex ?? -1, type);
    }

    static Answer Judge(List<VudoBase>? moved, SlotBase target)
    {
        if (target.GetAreHiddenCoinsConverting())
            return Answer.Ignored;

        var first = moved?.FirstOrDefault();
        var there = (target as IVudoTransfer)?.GetLastOrderVudoBundle();
        var top = there?.FirstOrDefault();
        if (IsOutOfReach(first) || IsOutOfReach(top))
            return Answer.Refused;

        if (target is IVudoTransfer && there is null)
            return Answer.Allowed;

        if (first is null)
            return Answer.Refused;

        var room = (target as IPointsInSlot)?.GetEmptySlotPlacePointCount() ?? int.MaxValue;
        return room == 0 ? Answer.Full : JudgeKinds(first, moved!.Count, top, room);
    }

    static bool IsOutOfReach(VudoBase? coin) => coin is not null && !InGameElementBehaviorLookup.IsVudoInteractionAllowed(coin);

    static Answer JudgeKinds(VudoBase moved, int count, VudoBase? top, int room)
    {
        var rule = InGameElementBehaviorLookup.TryGet(moved.vudoUsageType, out var behavior)
            ? behavior.Movement.TransferRule
            : InGameElementTransferRule.Default;

        return (rule, moved.vudoUsageType) switch
        {
            (InGameElementTransferRule.StandardVudo, _) or (_, VudoUsageType.InGameVudo) => Matches(moved, top),
            (InGameElementTransferRule.IcedVudo, _) => JudgeIced(moved, count, top, room),
            (InGameElementTransferRule.StickedVudo, _) => JudgeSticked(moved, count, top, room),
            (_, VudoUsageType.BombedVudo) => JudgeBombed(moved, count, top, room),
            (_, VudoUsageType.LockedVudo or VudoUsageType.KeyVudo) => Answer.Ignored,
            _ => Answer.Allowed,
        };
    }

    static Answer Matches(VudoBase moved, VudoBase? top) =>
        top is null || AcceptsAnyVudoIndex(top) || top.vudoIndex == moved.vudoIndex ? Answer.Allowed : Answer.Clash;

    /// <summary>Coins in one block of ice never part. On a rainbow coin the block must fill the slot.</summary>
    static Answer JudgeIced(VudoBase moved, int count, VudoBase? top, int room)
    {
        if (top is null)
            return Answer.Allowed;

        if (AcceptsAnyVudoIndex(top))
            return count >= room ? Answer.Allowed : Answer.Ignored;

        return room >= count ? Matches(moved, top) : Answer.Refused;
    }

    /// <summary>Tied coins never part either.</summary>
    static Answer JudgeSticked(VudoBase moved, int count, VudoBase? top, int room)
    {
        if (top is null)
            return Answer.Allowed;

        if (AcceptsAnyVudoIndex(top))
            return room >= count ? Answer.Allowed : Answer.Ignored;

        if (top.vudoUsageType == VudoUsageType.IcedVudo && top.vudoIndex != moved.vudoIndex)
            return Answer.Clash;

        return room >= count ? Matches(moved, top) : Answer.Refused;
    }

    /// <summary>A bomb stays with all its coins.</summary>
    static Answer JudgeBombed(VudoBase moved, int count, VudoBase? top, int room)
    {
        if (top is not null && AcceptsAnyVudoIndex(top))
            return Answer.Allowed;

        var answer = Matches(moved, top);
        return answer == Answer.Allowed && room < count ? Answer.Refused : answer;
    }

    /// <summary>A rainbow coin does.</summary>
    static bool AcceptsAnyVudoIndex(VudoBase top) =>
        InGameElementBehaviorLookup.TryGet(top.vudoUsageType, out var behavior) && behavior.Movement.AcceptsAnyVudoIndex;

    static void Report(Answer answer, SlotBase source, SlotBase target)
    {
        if (answer is Answer.Allowed or Answer.Ignored)
            return;

        if (answer == Answer.Full)
            VibrationController.SelectionHaptic();
        else if (answer == Answer.Clash)
            VibrationController.RigidImpactHaptic();

        EventTypes.TRANSFER_FAIL.Raise(new TransferFailedEventParameters(source.SlotIndex, target.SlotIndex));
    }

    /// <summary>The refused slot shakes its head.</summary>
    static void TransferFailed(SlotBase target)
    {
        TableManager.CurrentSlots?.PlayWrongMoveAnimation(target);
        AudioEnum.WrongMove.Raise();
        GlobalVariables.GameData.Player.VudoWrongMoved++;
        GlobalVariables.GameData.Player.VudoWrongMovedEveryMerge++;
    }
}
