using static Quenmarsh.Vellacor.Endless.EventTypesChallengeMode;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The two goals: clearing the table, and merging the target coin.</summary>
partial class ChallengeModeGamePlayManager
{
    /// <summary>Their coins are gone, and their lids are about to close.</summary>
    readonly List<SlotSystem> clearingSlots = [];

    /// <summary>Set as soon as the goal is reached; the completion follows after its animation.</summary>
    bool isWon;

    /// <summary>True while a key or a bomb flies, whose landing changes the board.</summary>
    public bool IsElementInFlight => Slots?.Object.GetInChildren<ThrownElement>() is not null;

    /// <summary>True if no move, merge, clear, key or bomb is under way.</summary>
    public bool IsBoardSettled =>
        !IsClearingSlots && TransferController.Instance is not { IsTransferring: true } && !IsElementInFlight
        && Slots?.SlotSystems.Exists(static slot => slot.SlotOpened.isMerging) == false;

    public bool IsClearingSlots => clearingSlots.Count > 0;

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

    void Win()
    {
        isWon = true;
        StopPlay();
        ShowQuitAndRetry(false);
    }

    /// <summary>A slot whose coins are still landing reports itself again when they have.</summary>
    void OnMergeableSlot(MergeableSlotEventParameters full)
    {
        if (GameStateManager.IsInChallenge && IsRunning && currentChallengeLevel is { ClearTable: true }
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
        var isTableClear = !isWon && ControlAndCheckManager.Instance?.GetSlotPlacePointsFillPercentage(float.Epsilon, slots, raiseEvent: true) == false;
        if (isTableClear)
            Win();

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
        if (!IsRunning || currentChallengeLevel is not { TargetFeatureActive: true, TargetList: [var target, ..] }
            || coin is not { MemberOfSlotPlacePoint: not null } || coin.vudoIndex + 1 != target.targetNumberValue)
        {
            return;
        }

        Win();
        coin.RemoveFromSlot(setParentNull: false);
        coin.DrawOrder = BoardOrder.NewCoin;
        coin.Object.SetParent(Slots!.Object);
        Tweens.Later(coin, GlobalVariables.TargetUIImageMovementDuration, () => MergeController.Instance?.SendChallengeVudoToTarget(coin));
    }
}
