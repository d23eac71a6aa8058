using Quenmarsh.Calendar;
using static Quenmarsh.Vellacor.Endless.EventTypesChallengeMode;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The two goals: clearing the table, and merging the target coin.</summary>
partial class ChallengeModeGamePlayManager
{
    /// <summary>Their coins are gone, and their lids are about to close.</summary>
    readonly List<SlotSystem> clearingSlots = [];

    /// <summary>Set as soon as the goal is certain; the completion follows after its animation.</summary>
    bool isWon;

    /// <summary>The last slot has been cleared, and the completion follows.</summary>
    bool isTableCleared;

    /// <summary>Only the first target coin flies to its target.</summary>
    bool isTargetSent;

    /// <summary>True while a key or a bomb flies, whose landing changes the board.</summary>
    public bool IsElementInFlight => Slots?.Object.GetInChildren<ThrownElement>() is not null;

    /// <summary>True if no move, merge, clear, key or bomb is under way.</summary>
    public bool IsBoardSettled =>
        Slots is not null && !IsClearingSlots && !IsMerging && !IsElementInFlight && TransferController.Instance is not { IsTransferring: true };

    public bool IsMerging => MergingSlots.Any();

    /// <summary>True if MERGE can be pressed. In levels without the button, full slots clear by themselves.</summary>
    public bool CanMerge => currentChallengeLevel is { MergeFeatureActive: true } && Slots?.HasAnyMergeableSlotsWithoutEvents() == true;

    /// <summary>True if some coins can move, merge or clear, also after the level has failed.</summary>
    public bool HasPlayableMove => Slots is { } slots && NoMoreMovesController.HasPlayableMove(slots);

    public bool IsClearingSlots => clearingSlots.Count > 0;

    static IEnumerable<SlotOpened> MergingSlots => Slots?.SlotSystems.Select(static slot => slot.SlotOpened).Where(static slot => slot.isMerging) ?? [];

    /// <summary>The value whose coin wins the level; null if the table has to be cleared.</summary>
    int? TargetVudoIndex => currentChallengeLevel is { TargetFeatureActive: true, TargetList: [var target, ..] } ? target.targetNumberValue - 1 : null;

    public bool IsClearing(SlotSystem slot) => clearingSlots.Contains(slot);

    public void OnTargetCoinArrived()
    {
        var targets = TargetController.Instance;
        targets?.GetAttachedChallengeLevelTargetSystem()?.GetFirstTarget().SetIsTargetReached(true);
        targets?.GetAttachedChallengeTargetUISystem()?.SetTargetValues(calledFromLoad: false, delayTime: 0);
        CompleteLevel();
    }

    /// <summary>Full slots and target coins are ignored while the level isn't running, so they are looked for when it goes on.</summary>
    void CatchUpWithBoard()
    {
        if (Slots is not { } slots)
            return;

        slots.RefreshMergeableSlots();
        foreach (var slot in slots.GetAllOpenedSlots())
            DeliverIfTarget(slot.SlotOpened.GetLastFullSlotPlacePoint()?.attachedVudo);
    }

    /// <summary>Records the win before its animation, during which the program may be closed.</summary>
    void Win()
    {
        if (isWon)
            return;

        isWon = true;
        StopPlay();
        ShowQuitAndRetry(false);
        CurrentRecord?.MarkCompleted();
        ChallengeSaveLoadController.Instance?.SaveAndBackUp();
        CalendarManager.Instance?.RecordWin(lastCLevelLevelOrderID);
    }

    /// <summary>The merge that makes the target coin has won the level already.</summary>
    void OnMergeStarted()
    {
        if (IsRunning && TargetVudoIndex is { } target && MergingSlots.Any(slot => slot.slots[0].attachedVudo?.vudoIndex + 1 == target))
            Win();
    }

    void OnMoveStarted()
    {
        if (IsRunning)
            StartSequence(WinByLastMove());
    }

    /// <summary>
    /// Without a clock, the move that clears the table has won the level when it starts: the program may be closed before it lands.
    /// </summary>
    IEnumerator<Wait> WinByLastMove()
    {
        // The event comes before the coins are given their new places.
        yield return Wait.NextFrame;
        if (!IsRunning || currentChallengeLevel is not { ClearTable: true, TimeCounter: false } || !WillBeClear([.. Slots!.GetAllOpenedSlots()]))
            yield break;

        ChallengeModeMoveController.Instance?.CountRunningMoves();
        Win();
    }

    /// <summary>A lock opens as soon as nothing covers its key. Other special coins may still change the board.</summary>
    static bool WillBeClear(SlotSystem[] slots)
    {
        var groups = Array.ConvertAll(slots, static slot => slot.SlotOpened.GetAllAttachedCoins());
        var coveredKeys = groups.Where(static coins => coins.Count > 1).SelectMany(static coins => coins)
            .Where(static coin => coin.vudoUsageType == VudoUsageType.KeyVudo).Select(static key => key.guiid).ToHashSet();
        return slots.Zip(groups).All(slot => slot.Second.Count == 0 || IsKey(slot.Second)
            || (slot.First.SlotOpened.WillMerge(withoutLocks: true) && slot.Second.TrueForAll(StaysMergeable)));

        static bool IsKey(List<VudoBase> coins) => coins is [{ vudoUsageType: VudoUsageType.KeyVudo }];

        bool StaysMergeable(VudoBase coin) =>
            coin.vudoUsageType is VudoUsageType.InGameVudo or VudoUsageType.StickedVudo
            || (coin.vudoUsageType == VudoUsageType.LockedVudo && !coveredKeys.Contains(coin.guiid));
    }

    /// <summary>A slot whose coins are still landing reports itself again when they have.</summary>
    void OnMergeableSlot(MergeableSlotEventParameters full)
    {
        if (GameStateManager.IsInChallenge && (IsRunning || (isWon && !isTableCleared)) && currentChallengeLevel is { ClearTable: true }
            && Slots is { } slots && slots.GetSlotSystemByGivenIndex(full.SlotIndex) is { } slot
            && TransferController.Instance?.IsMoving(slot.SlotOpened) != true)
        {
            slots.Run(Clear(slots, slot));
        }
    }

    IEnumerator<Wait> Clear(SlotController slots, SlotSystem slot)
    {
        clearingSlots.Add(slot);
        CHALLENGE_LEVEL_MERGE_STARTED.Raise();
        RemoveCoins(slot.SlotOpened);
        slots.ReSetAllSlotsIsMergeable();
        AudioEnum.ChallengeLevelMerge.Raise(new MergeButtonClickedEventParameters(0, ComboCount: 1, 0, 0, [slot]));

        // Any fullness above zero reaches this threshold.
        var isTableClear = !isTableCleared && ControlAndCheckManager.Instance?.GetSlotPlacePointsFillPercentage(float.Epsilon, slots, raiseEvent: true) == false;
        if (isTableClear)
        {
            isTableCleared = true;
            Win();
        }

        yield return 2 * Time.Delta * SlotPlan.Places;

        clearingSlots.Remove(slot);
        if (slot.SlotType == SlotType.SlotOpened)
            CloseSlot(slot);

        CHALLENGE_LEVEL_MERGE_ENDED.Raise();
        if (!isTableClear)
            yield break;

        slots.GetAllOpenedSlots().ForEach(CloseSlot);
        CompleteLevel();
    }

    static void RemoveCoins(SlotOpened slot)
    {
        slot.CancelHold();
        slot.SetIsClickable(false);
        slot.OnPlayDisappearParticle();
        foreach (var (order, coin) in slot.GetAllAttachedCoins().Index())
            coin.VudoSequenceForSlotComplete(order * Time.Delta, slot.GetAttachedSlotSystem()!.Object);
    }

    static void CloseSlot(SlotSystem slot) => slot.ChangeSlotType(SlotType.SlotCompleted, playOpenSequence: true, calledFromLoad: false);

    void DeliverIfTarget(VudoBase? coin)
    {
        if (isTargetSent || !(IsRunning || isWon) || coin is not { MemberOfSlotPlacePoint: not null } || coin.vudoIndex != TargetVudoIndex)
            return;

        isTargetSent = true;
        Win();
        coin.RemoveFromSlot(setParentNull: false);
        coin.DrawOrder = BoardOrder.NewCoin;
        coin.Object.SetParent(Slots!.Object);
        Tweens.Later(coin, GlobalVariables.TargetUIImageMovementDuration, () => MergeController.Instance?.SendChallengeVudoToTarget(coin));
    }
}
