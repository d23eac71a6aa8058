namespace Quenmarsh.Vellacor.Endless;

/// <summary>The merge: ten coins of one value become two of the next.</summary>
partial class VudoSlot
{
    /// <summary>The coins gather in this time, and a little more for each of them.</summary>
    const float GatherSeconds = 0.25f;

    const float GatherSecondsPerCoin = 1 / 60f;

    /// <summary>Extra scale of the coins at the end of the gathering.</summary>
    const float ExtraScale = 0.12f;

    /// <summary>What a merge leaves, of the next value.</summary>
    const int CoinsAfterMerge = 2;

    /// <summary>From this value on, a level can end with a new coin.</summary>
    const int FirstCheckpointVudoIndex = 4;

    static bool MayShowNewValue => TutorialController.Instance is not { IsTutorialCompleted: false, IsNewer: true };

    /// <summary>Does nothing while the slot merges already.</summary>
    public void Merge(bool isCombo)
    {
        if (isMerging)
            return;

        // Coins may still be on their way here.
        TransferController.Instance?.FinishTransfersTo(this);
        StartSequence(GameStateManager.IsInChallenge ? MergeSequenceForChallenge() : MergeSequence(isCombo ? 1 : 0));
        StopMergeableParticle();
    }

    IEnumerator<Wait> MergeSequence(int isCombo)
    {
        isMerging = true;
        try
        {
            AnnounceMerge();
            var merged = slots[0].attachedVudo!.vudoIndex;
            yield return Gather();
            RemoveMergedCoins();

            var made = FindNewValue(merged + 1);
            if (made.HasOpened && MayShowNewValue)
                TargetUIControllerObjective.NotifyDirectDeliveryPending(made.vudoIndex + 1);

            SpawnCoinsAfterMerge(made.vudoIndex, CoinsAfterMerge);
            var isTargetReached = made.HasOpened && GetSetPlayerDataValues.CheckUITargetReached();
            var isShown = made.HasOpened && TryShowNewValue(isTargetReached);
            MergeController.Instance?.SendProgressBadges(this);

            isMerging = false;
            EventTypes.MERGE_ENDED.Raise();
            yield return Wait.NextFrame;

            OnSlotSave();
            EventTypes.MERGE.Raise(new MergeEventParameters(merged, isCombo, SlotIndex, isTargetReached, isShown));
        }
        finally
        {
            isMerging = false;
        }
    }

    /// <summary>Opens no value, saves nothing and raises no MERGE, so that the main game's level stays as it is.</summary>
    IEnumerator<Wait> MergeSequenceForChallenge()
    {
        isMerging = true;
        AnnounceMerge();
        var made = new PlacedCoinsOnSlot { vudoIndex = slots[0].attachedVudo!.vudoIndex + 1, count = CoinsAfterMerge };
        yield return Gather();

        RemoveMergedCoins();
        SpawnManager.Instance!.SpawnBundle(GetAttachedSlotSystem()!, made, VudoSpawnReason.AfterMerge);
        isMerging = false;
        EventTypes.MERGE_ENDED.Raise();
        GetAttachedSlotSystem()!.RefreshMergeableSlots();
        var created = GetLastFullSlotPlacePoint()?.attachedVudo;
        yield return Wait.NextFrame;

        EventTypesChallengeMode.CHALLENGE_LEVEL_MERGE.Raise(new MergeEventParametersChallenge(created));
    }

    static void AnnounceMerge()
    {
        EventTypes.MERGE_STARTED.Raise();
        GamePlayUIController.Instance?.ChangeInteractableMergeButton(false);
    }

    void RemoveMergedCoins()
    {
        DeleteRopes();
        OnPlayDisappearParticle();
        DestroyAllAttachedCoins();
        VibrationController.SelectionHaptic();
    }

    /// <summary>The front coin slides to the back and takes along the others as it passes them.</summary>
    Tween Gather()
    {
        foreach (var coin in Coins())
            coin.CancelCheckpointMotion();

        return Tweens.Value(this, slots.Count - 1, 0, GatherSeconds + slots.Count * GatherSecondsPerCoin, Fold).With(Ease.Linear);
    }

    /// <param name="front">The place that the front coin has reached.</param>
    void Fold(float front)
    {
        var step = slots[1].Object.Transform.LocalPosition - slots[0].Object.Transform.LocalPosition;
        for (var i = slots.Count - 1; i > front; i--)
        {
            if (slots[i].attachedVudo is not { } coin)
                continue;

            // A lifted one is being put down meanwhile.
            var at = coin.Object.Transform;
            at.LocalPosition = ((front - i) * step) with { Y = at.LocalPosition.Y };
            at.Scale = new Vector3(1 + ExtraScale * (1 - front / (slots.Count - 1)));
        }
    }

    /// <summary>Its <c>HasOpened</c> tells whether this merge opened it. A retired value is replaced by the lowest in play.</summary>
    static VudoInfo FindNewValue(int vudoIndex)
    {
        var values = GameDataContainer.Instance;
        var made = values.GetVudoByEnum(vudoIndex);
        return made.HasClosed ? new VudoInfo(values.GetNotClosedOpenedFirstVudo().vudoIndex, false, false) : made;
    }

    void SpawnCoinsAfterMerge(int vudoIndex, int count)
    {
        var spawner = SpawnManager.Instance!;
        spawner.Run(spawner.COR_Spawn(
            GetAttachedSlotSystem()!, VudoUsageType.InGameVudo, VudoSpawnReason.AfterMerge, vudoIndex, count, spawnInSlot: true));
    }

    /// <summary>Takes the first coin of a new value out of the slot to show it. The second spawns a frame later.</summary>
    bool TryShowNewValue(bool isTargetReached)
    {
        if (!MayShowNewValue || GetLastFullSlotPlacePoint()?.attachedVudo is not { } coin)
            return false;

        // Parented to the table so that it is destroyed with it.
        coin.RemoveFromSlot(setParentNull: false);
        coin.DrawOrder = BoardOrder.NewCoin;
        coin.Object.SetParent(GetAttachedSlotSystem()!.Object.Parent);
        Tweens.Later(coin, GlobalVariables.TargetUIImageMovementDuration, () => QueueNewValueShow(coin, isTargetReached));
        return true;
    }

    /// <summary>At a level's end the coin is queued before the panels; the table's last target is shown at once.</summary>
    static void QueueNewValueShow(VudoBase coin, bool isTargetReached)
    {
        var level = GlobalVariables.CurrentLevelData;
        var waits = coin.vudoIndex >= FirstCheckpointVudoIndex && level.LastOpenedVudoNumber != level.TargetList[^1].targetNumberValue
            && GameStateManager.Instance?.CheckGameState(GameStates.LEVEL_COMPLETE) == true;
        if (waits && StageCompleteEventPipelineManager.Instance is { } pipeline)
            pipeline.AddAsyncActionToQueue(new(Show, 0, "Send_Opened_Vudo_To_Center_Of_Screen"));
        else
            Show();

        void Show() => MergeController.Instance?.SendOpenedVudoToCenterOfScreen(coin, isTargetReached);
    }
}
