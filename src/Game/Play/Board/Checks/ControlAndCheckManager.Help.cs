namespace Quenmarsh.Vellacor.Endless;

/// <summary>Help for a player whose board fills up.</summary>
partial class ControlAndCheckManager
{
    const float HelpFullnessPercent = 80;
    const float HandDelaySeconds = 0.5f;

    /// <summary>A slot is only recommended to players who know how to merge.</summary>
    const int MergesBeforeHand = 2;

    static readonly Type[] sectionsWithHand = [typeof(TutorialSectionComplete), typeof(TutorialSectionDealComplete)];

    static bool HasRescueBooster => GlobalVariables.RemoteConfigRecord is { InGameBoostersActive: true }
        && (GetSetPlayerDataValues.GetShuffleCountBooster() > 0 || GetSetPlayerDataValues.GetHammerCount() > 0);

    /// <summary>True if the first locked slot is free or affordable.</summary>
    public bool CanOpenFirstLockedSlot() =>
        Slots?.GetFirstLockedSlot()?.SlotLocked is { } slot && (slot.IsFreeByCheckpointNumber || slot.CheckHasAmountMoneyToOpenSlot());

    /// <summary>
    /// Offers a slot for rent, and points a crowded player to it or to the next locked slot. What costs gold waits until no merge and no
    /// empty slot is left.
    /// </summary>
    public void HandleRentableSlot()
    {
        if (!IsOnTable || Slots is not { } slots || TutorialController.Instance is { IsRentTutorialActive: true })
            return;

        var isCrowded = GetSlotPlacePointsFillPercentage(HelpFullnessPercent, slots, raiseEvent: false);
        var isStuck = isCrowded || !(CanDeal || CanMerge);
        var hasFreeSlot = slots.GetFirstLockedSlot()?.SlotLocked is { IsFreeByCheckpointNumber: true };
        var mayCost = !hasFreeSlot && !CanMerge && !slots.SlotSystems.Exists(IsEmptyOpenedSlot);
        var pointsAtLock = isStuck && (hasFreeSlot || (mayCost && CanOpenFirstLockedSlot()));
        if (pointsAtLock && !hasFreeSlot && HasRescueBooster && !SlotRentable.IsTutorial2Active)
            return;

        slots.OnShowAvailableRentableSlot();
        if (slots.GetRentedSlot() is { } rentable)
        {
            var mayPointAtRent = mayCost && (!HasRescueBooster || GetSetPlayerDataValues.GetRentCount() > 0);
            PointAtRent(rentable, isStuck && mayPointAtRent, isCrowded && mayPointAtRent, pointsAtLock);
        }

        if (!pointsAtLock)
            ActivateTutorialHandForFirstLockedSlot(false, HandDelaySeconds, typeof(TutorialSectionComplete));
        else if (Level.MergeCountInCurrentTable >= MergesBeforeHand)
            ActivateTutorialHandForFirstLockedSlot(true, HandDelaySeconds, sectionsWithHand);
    }

    /// <summary>Ends a throw out of the rented slot after a wait, and closes any gaps in both slots.</summary>
    public void WaitForEndingVudoThrowing(VudoSlot from, VudoSlot to, float waitSeconds) => Tweens.Later(this, waitSeconds, () =>
    {
        IsVudoThrowing = false;
        foreach (var slot in (ReadOnlySpan<VudoSlot>)[from, to])
        {
            if (slot.Exists() && slot.Object.IsActive && !slot.isMerging && slot.IsClickable && GlobalVariables.HoldedSlotBase != slot)
                slot.SlideAllCoinsToBack();
        }
    });

    /// <param name="sections">Tutorial sections in which the hand may change.</param>
    public void ActivateTutorialHandForFirstLockedSlot(bool value, float delay, params ReadOnlySpan<Type> sections)
    {
        if (TutorialController.Instance?.IsCurrentStateValid(sections) != false)
            Slots?.GetFirstLockedSlot()?.SlotLocked.TutorialHandActivation(value, delay);
    }

    /// <summary>Recounts the element groups on the table; deals compare this with their limit.</summary>
    public void CheckIngameElementCount(object? parameter = null)
    {
        var count = CountElementGroups();
        if (IsOnTable && Slots is not null)
            CustomLogger.Log($"IngameElement Group Count In Table: {count}", CustomLogger.Color.Red);

        GlobalVariables.SpawnedIngameElementCount = count;
    }

    /// <summary>Special groups and panes of glass on the table.</summary>
    public int CountElementGroups() => IsOnTable && Slots is { } slots
        ? slots.GetVudoBundleValuesOnAllSlots().Sum(static bundles => bundles.Count(static bundle => IsElement(bundle.vudoUsageType)))
            + slots.SlotSystems.Where(static slot => slot.GetHasGlassBlocker()).Select(static slot => slot.GetGlassBlockerId()).Distinct().Count()
        : 0;

    /// <summary>Raises CHECK_INGAME_ELEMENTCOUNT while elements are switched on.</summary>
    public static void RecountElements()
    {
        if (GlobalVariables.RemoteConfigRecord is { IngameElementDeal: true })
            EventTypes.CHECK_INGAME_ELEMENTCOUNT.Raise();
    }

    static void PointAtRent(SlotRentable rentable, bool isStuck, bool isCrowded, bool pointsAtLock)
    {
        var isOffered = rentable.CheckRentableSlotState(RentableSlotState.Buy);
        if (SlotRentable.IsTutorial2Active && isOffered && isStuck)
            rentable.ShowOverlayHand();
        else if (SlotRentable.IsTutorial2Active || !isOffered || !isCrowded)
            rentable.StopSlotsAreAlmostFullSequence();
        else if (!pointsAtLock)
            rentable.PlaySlotsAreAlmostFullSequence();
    }

    static bool IsElement(VudoUsageType type) => type is VudoUsageType.HiddenVudo or > VudoUsageType.None;

    /// <summary>Hides the hand when the player can no longer afford the slot.</summary>
    void OnMoneyAmountChanged(object? parameter)
    {
        if (GameStateManager.Instance?.CheckGameState(GameStates.PLAYING) == true && !CanOpenFirstLockedSlot())
            Slots?.GetFirstLockedSlot()?.SlotLocked.TutorialHandActivation(false, 0);
    }

    /// <summary>
    /// Frees room so that the next level does not start stuck: deletes the lowest value from one slot
    /// (on a crowded board from the slot with the most of it, otherwise the fewest).
    /// </summary>
    void OnNMMConditionsWhileCheckpointCheck(object? parameter)
    {
        if (Slots is not { } slots)
            return;

        var isCrowded = GetSlotPlacePointsFillPercentage(NearlyFullPercent, slots, raiseEvent: false);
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
