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

    /// <summary>Shows the hand on the next locked slot if the player needs it, can afford it and has no rescue booster.</summary>
    public void HandleRentableSlot()
    {
        if (!IsOnTable || Slots is not { } slots)
            return;

        var isStuck = !(CanDeal || CanMerge) || GetSlotPlacePointsFillPercentage(HelpFullnessPercent, slots, raiseEvent: false);
        if (!isStuck || !CanOpenFirstLockedSlot())
            ActivateTutorialHandForFirstLockedSlot(false, HandDelaySeconds, typeof(TutorialSectionComplete));
        else if (HasRescueBooster && TutorialController.Instance is not { IsNewer: true })
            return;
        else if (Level.MergeCountInCurrentTable >= MergesBeforeHand)
            ActivateTutorialHandForFirstLockedSlot(true, HandDelaySeconds, sectionsWithHand);

        slots.OnShowAvailableRentableSlot();
    }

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
