/*
 * Sends mission steps for highlighted boosters, for a full board without moves and for the booster
 * that resolves it. IndicateBoosters starts the path: it reports new highlights, then
 * ObserveRecoverableStuckBoard stores the board as stuckEpisode once the step is sent.
 * ObserveStuckRecovery later compares that episode with the current one and reports the booster if
 * a move exists again. Ordinary board actions, a new attempt and certain state changes drop the
 * episode unreported. ListenForReports has to run on activation for the event-driven resets to
 * work.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Analytics that follow a stuck board from the moment a rescue is highlighted until the player uses it.</summary>
partial class NoMoreMovesController
{
    const string RentName = "Rent";
    const float RentHighlightFullnessPercent = 80;

    /// <summary>The stuck board that was reported last, until it is resolved or left.</summary>
    StuckEpisode? stuckEpisode;

    /// <summary>
    /// Guards against repeated rent reports. It is set only when a report was sent, so a failed one
    /// is tried again at the next highlight.
    /// </summary>
    bool rentHighlightVisible;

    static bool CanObserveMissionSteps =>
        TableManager.Instance?.currentActiveTable is { gamePlayType: GamePlayType.InGameMode, slotController: not null }
        && GlobalVariables.GameData?.Player is not null && State == GameStates.PLAYING
        && TutorialController.Instance is { IsTutorialCompleted: true };

    static StuckEpisode CurrentEpisode => new(
        TableManager.Instance?.currentActiveTable,
        GetSetPlayerDataValues.GetCheckPointRealStage(),
        GetSetPlayerDataValues.GetAttemptId(LevelAttemptTypes.level_up));

    /// <returns>True if it was reported.</returns>
    public bool ReportBoosterHighlight(string boosterName) =>
        CanObserveMissionSteps && TrySendMissionStep("booster_highlight", ("highlight_detail", "showed", boosterName));

    /// <summary>Reports the rent highlight once for as long as it stays visible.</summary>
    public void ReportRentHighlight() => rentHighlightVisible = rentHighlightVisible || ReportBoosterHighlight(RentName);

    public void OnRentSlotOpened()
    {
        // Reset ahead of the recovery check, which may return early, so that a later rent
        // highlight can be reported again.
        rentHighlightVisible = false;
        ObserveStuckRecovery(RentName);
    }

    /// <summary>Call after a booster has acted; reports it if it freed the stuck board.</summary>
    public void ObserveStuckRecovery(string boosterName)
    {
        // An episode of another table is left as it is, while one of the same table but another
        // level or attempt is dropped below without a report.
        if (stuckEpisode is not { } episode || !CanObserveMissionSteps || episode.Table != CurrentEpisode.Table)
            return;

        // If neither branch applies, the episode stays, so a later booster can still resolve it.
        if (episode != CurrentEpisode)
        {
            ClearStuckEpisode();
        }
        else if (Slots is { IsRevealingGlassHiddenCoins: false } slots && HasPlayableMove(slots))
        {
            // Cleared first, so one stuck board is resolved at most once, even if the step can't
            // be sent.
            ClearStuckEpisode();
            TrySendMissionStep("stuck_resolved", ("resolved_detail", "used", boosterName));
        }
    }

    /// <summary>A deal, move, merge or opened slot shows that the board wasn't stuck after all.</summary>
    public void OnNormalBoardActionCompleted()
    {
        if (State == GameStates.PLAYING)
            ClearStuckEpisode();
    }

    void ListenForReports()
    {
        this.Listen(EventTypes.AttemptChanged, ClearStuckEpisode);
        this.Listen<OpenedSlotsFullnessEventParameters>(EventTypes.OPENED_SLOTS_FULLNESS, UpdateRentHighlight);
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, change =>
        {
            if (change.GameState is GameStates.MAIN_MENU or GameStates.LEVEL_COMPLETE or GameStates.LEVEL_FAIL or GameStates.TABLE_CHANGING)
                (stuckEpisode, rentHighlightVisible) = (null, false);
        });
    }

    void ClearStuckEpisode() => stuckEpisode = null;

    void UpdateRentHighlight(OpenedSlotsFullnessEventParameters board)
    {
        var canPlay = ControlAndCheckManager.Instance is { CanDeal: true } or { CanMerge: true };
        // At 79 percent fullness the flag is reset if the player can deal or merge; at 80, or with
        // neither possible, it stays for as long as a slot can be rented.
        if (rentHighlightVisible && (!CanRent || (board.FullnessPercentage < RentHighlightFullnessPercent && canPlay)))
            rentHighlightVisible = false;
    }

    void ReportNewHighlight(BoosterTypes booster)
    {
        // Rent goes through its visibility flag; the others rely on IndicateBoosters to pass on
        // only highlights that weren't showing before.
        if (booster == BoosterTypes.RENT)
            ReportRentHighlight();
        else
            ReportBoosterHighlight(booster == BoosterTypes.SHUFFLE ? "Shuffle" : "Hammer");
    }

    /// <summary>Reports a full, settled board once per table, level and attempt.</summary>
    void ObserveRecoverableStuckBoard()
    {
        if (!CanObserveMissionSteps || stuckEpisode == CurrentEpisode || Slots is not { IsRevealingGlassHiddenCoins: false } slots
            || ControlAndCheckManager.Instance is { GetIsBoardActionInProgress: true }
            || GlobalVariables.IsHammerActive || GlobalVariables.IsFreeMoveActive || GlobalVariables.IsReverseActive)
        {
            return;
        }

        var playable = PlayableSlots(slots);
        // TrueForAll also holds for an empty list, so a slot with coins is required first. The
        // episode is stored only after a successful send, which lets a later check try again.
        if (playable.Exists(static slot => slot.Bundles.Count > 0) && playable.TrueForAll(IsFullAndSettled) && TrySendMissionStep("no_moves_stuck"))
            stuckEpisode = CurrentEpisode;
    }

    static List<SlotContents> PlayableSlots(SlotController slots) =>
        SlotContents.Of(slots).FindAll(static contents => InGameElementBehaviorLookup.IsSlotInteractionAllowed(contents.Slot));

    static bool IsFullAndSettled(SlotContents contents) =>
        contents.Room == 0 && !contents.Slot.IsMergeable()
        && !(contents.Slot.CurrentActiveSlot is IMerge merge && merge.GetIsMerging())
        && contents.Slot.CurrentActiveSlot is IPointsInSlot points
        && !points.GetAllAttachedCoins().Exists(static coin => coin.isMoving || coin.IsSpawnAnimationActive);

    /// <summary>True if a slot can be merged, or some coins can move.</summary>
    internal static bool HasPlayableMove(SlotController slots)
    {
        var playable = PlayableSlots(slots).ConvertAll(static contents => contents.Slot);
        // Each pair is tried in both directions, so three slots give up to six checks. Without a
        // TransferController no transfer counts.
        return playable.Exists(static slot => slot.IsMergeable()) || playable.Exists(source => playable.Exists(target =>
            target != source && TransferController.Instance?.CanTransferForBoardCheck(source.CurrentActiveSlot!, target.CurrentActiveSlot!) == true));
    }

    static bool TrySendMissionStep(string stepName, (string Group, string Key, string Booster)? detail = null)
    {
        if (MissionVudoProgress.CaptureForProgression(0) is not { IsValid: true } mission
            || EventFunctions.Instance?.AddFixedEventsForVrel(mission.MissionId) is not { } data)
        {
            return false;
        }

        // A null detail doesn't match this pattern and adds nothing. For a rented slot that freed
        // the board, data["resolved_detail"] gets the entry used = Rent.
        if (detail is var (group, key, booster))
            data[group] = new EventData { [key] = booster };

        EventManager.Instance?.SendLevelStepEvent(
            mission.MissionId, EventFunctions.MainMissionType, EventFunctions.MainMissionPrefix, stepName, mission.MissionAttempt, data, mission);
        return true;
    }

    readonly record struct StuckEpisode(TableController? Table, int Level, int Attempt);
}
