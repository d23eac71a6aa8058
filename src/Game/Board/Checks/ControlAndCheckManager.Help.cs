namespace Quenmarsh.Vellacor.Endless;

/// <summary>Help for a player whose board fills up.</summary>
partial class ControlAndCheckManager
{
    const float FullEnoughForHelp = 80;
    const float BeforeHand = 0.5f;

    /// <summary>A slot is only recommended to players who know how to merge.</summary>
    const int MergesBeforeHand = 2;

    static readonly Type[] lessonsWithHand = [typeof(TutorialSectionComplete), typeof(TutorialSectionDealComplete)];

    static bool HasRescueBooster => GlobalVariables.RemoteConfigRecord is { InGameBoostersActive: true }
        && (GetSetPlayerDataValues.GetShuffleCountBooster() > 0 || GetSetPlayerDataValues.GetHammerCount() > 0);

    /// <summary>Can the first locked slot be opened, for nothing or for the player's coins?</summary>
    public bool CanOpenFirstLockedSlot() =>
        Slots?.GetFirstLockedSlot()?.SlotLocked is { } slot && (slot.IsFreeByCheckpointNumber || slot.CheckHasAmountMoneyToOpenSlot());

    /// <summary>Points at the next slot when the player needs one and can have it. Who has a booster for that is left alone.</summary>
    public void HandleRentableSlot()
    {
        if (!IsOnTable || Slots is not { } slots)
            return;

        var isStuck = !(CanDeal || CanMerge) || GetSlotPlacePointsFillPercentage(FullEnoughForHelp, slots, raiseEvent: false);
        if (!isStuck || !CanOpenFirstLockedSlot())
            ActivateTutorialHandForFirstLockedSlot(false, BeforeHand, typeof(TutorialSectionComplete));
        else if (HasRescueBooster && TutorialController.Instance is not { IsNewer: true })
            return;
        else if (Level.MergeCountInCurrentTable >= MergesBeforeHand)
            ActivateTutorialHandForFirstLockedSlot(true, BeforeHand, lessonsWithHand);

        slots.OnShowAvailableRentableSlot();
    }

    /// <param name="lessons">The steps of the tutorial at which it may happen.</param>
    public void ActivateTutorialHandForFirstLockedSlot(bool value, float delay, params ReadOnlySpan<Type> lessons)
    {
        if (TutorialController.Instance?.IsCurrentStateValid(lessons) != false)
            Slots?.GetFirstLockedSlot()?.SlotLocked.TutorialHandActivation(value, delay);
    }

    /// <summary>Counts the special groups on the table: a deal brings no more than the level allows.</summary>
    public void CheckIngameElementCount(object? parameter = null)
    {
        var count = 0;
        if (IsOnTable && Slots is { } slots)
        {
            count = slots.GetVudoBundleValuesOnAllSlots().Sum(static bundles => bundles.Count(static bundle => IsElement(bundle.vudoUsageType)))
                + slots.SlotSystems.Where(static slot => slot.GetHasGlassBlocker()).Select(static slot => slot.GetGlassBlockerId()).Distinct().Count();
            CustomLogger.Log($"IngameElement Group Count In Table: {count}", CustomLogger.Color.Red);
        }

        GlobalVariables.SpawnedIngameElementCount = count;
    }

    static bool IsElement(VudoUsageType type) => type is VudoUsageType.HiddenVudo or > VudoUsageType.None;

    /// <summary>Whoever spent his coins meanwhile isn't led to a slot that he can't pay any more.</summary>
    void OnMoneyAmountChanged(object? parameter)
    {
        if (GameStateManager.Instance?.CheckGameState(GameStates.PLAYING) == true && !CanOpenFirstLockedSlot())
            Slots?.GetFirstLockedSlot()?.SlotLocked.TutorialHandActivation(false, 0);
    }

    /// <summary>
    /// Makes room on a board on which the next level would begin stuck: the coins of the lowest value leave one slot, of which a
    /// crowded board has the most.
    /// </summary>
    void OnNMMConditionsWhileCheckpointCheck(object? parameter)
    {
        if (Slots is not { } slots)
            return;

        var isCrowded = GetSlotPlacePointsFillPercentage(NearlyFull, slots, raiseEvent: false);
        foreach (var value in GameDataContainer.Instance.GetNotClosedOpenedCoins())
        {
            var slot = isCrowded ? slots.GetSlotBySpesificVudoIndexSumMax(value.vudoIndex) : slots.GetSlotBySpesificVudoIndexSumMin(value.vudoIndex);
            if (slot is null)
                continue;

            slots.OnDeleteGivenVudoTypeInGivenSlot(slot, value.vudoIndex, CheckEmptySlotCountOpenedAndRentable);
            return;
        }
    }
}
