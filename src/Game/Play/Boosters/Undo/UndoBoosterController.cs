namespace Quenmarsh.Vellacor.Endless;

/// <summary>The undo booster: records the board before each action and restores the newest record.</summary>
public sealed class UndoBoosterController : BoosterController
{
    const int MinSteps = 2;

    readonly InGameUndo currentUndo = new();

    int runningMerges;
    bool isDealRecorded;

    /// <summary>The board at the start of the last deal, which lays its glass before it raises the first snapshot event.</summary>
    StepData? beforeDeal;

    public static UndoBoosterController? Instance => The<UndoBoosterController>();

    public override BoosterTypes BoosterType => BoosterTypes.UNDO;

    /// <summary>True if there is a step to go back to, whether or not the board is busy.</summary>
    public bool HasStepToUndo => currentUndo.Steps.Count >= MinSteps && TableManager.CurrentSlots is { } table && FitsBoard(currentUndo.Steps[^1], table);

    bool IsBoardBusy =>
        runningMerges > 0 || ControlAndCheckManager.Instance is { GetIsBoardActionInProgress: true } || HammerController.Instance is { IsSwinging: true }
        || TableManager.CurrentSlots is not { IsRevealingGlassHiddenCoins: false } table
        || table.SlotSystems.Exists(static slot => slot.CurrentActiveSlot is { AreHiddenCoinsConverting: true })
        || IsElementInFlight(table);

    public int GetUndoStepCount() => currentUndo.Steps.Count;

    /// <summary>Restores and saves the board within the call and spends one undo. False, and free of charge, if that isn't possible now.</summary>
    public bool Undo()
    {
        TransferController.Instance?.FinishTransfers();
        if (!HasStepToUndo || IsBoardBusy)
            return false;

        // An undone move must not count down the restored bombs.
        SlotSystem.CancelBombCountdowns();
        ControlAndCheckManager.PutBackHeldCoins();
        var step = currentUndo.Steps[^1];
        currentUndo.Steps.RemoveAt(currentUndo.Steps.Count - 1);
        var table = TableManager.CurrentSlots!;
        new BoardRestore().Restore(table.SlotSystems.Zip(step.SlotDatas));
        OpenUncovered(table);
        table.FetchSaveableSlotsList();
        UndoCounters.Instance?.PutBack(step.Counts ?? []);
        ChangeAmount(-1);
        SaveLoadController.Instance?.RequestGameDataSave();

        AudioEnum.Shuffle.Raise();
        BoardVudoCounter.NotifyBoardChanged();
        EventTypes.CHECK_INGAME_ELEMENTCOUNT.Raise();
        ControlAndCheckManager.Instance?.RecheckBoard();
        ReportUse();
        return true;
    }

    public void AddLastStep() => currentUndo.SaveLastStep();

    public void ClearAllSteps()
    {
        currentUndo.ClearAllSteps();
        runningMerges = 0;
    }

    protected override void WhenActive()
    {
        this.Listen([EventTypes.GAME_INITIALIZATION_START, EventTypes.TABLE_CHANGED], ClearAllSteps);
        this.Listen([EventTypes.LEVEL_INITIALIZATION_COMPLETE, EventTypes.EXTRA_VUDO_ADDED], BeginHistory);
        this.Listen(EventTypesBooster.BOOSTER_SHUFFLE_ENDED, BeginHistory);
        this.Listen(EventTypes.SNAPSHOT_INGAME, OnSnapShot);
        this.Listen(EventTypes.DealFunctionStarted, () => (isDealRecorded, beforeDeal) = (false, currentUndo.GetLastStep()));
        this.Listen(EventTypes.MERGE_STARTED, () => runningMerges++);
        this.Listen(EventTypes.MERGE, () => runningMerges = Math.Max(0, runningMerges - 1));
    }

    static bool IsElementInFlight(SlotController table) => table.Object.GetInChildren<ThrownElement>() is not null;

    /// <summary>A step taken while an earlier move was in the air lacks what its landing set off.</summary>
    static void OpenUncovered(SlotController table)
    {
        foreach (var slot in table.GetAllOpenedSlots())
        {
            slot.SlotOpened.CheckHiddenCoins();
            slot.SlotOpened.OpenKey();
        }

        table.RemoveClearedGlass();
    }

    /// <summary>A step is void once a level was completed, a value retired, or the rent ended that held some of its coins.</summary>
    static bool FitsBoard(StepData step, SlotController table)
    {
        if (step.Stage != GetSetPlayerDataValues.GetCheckPointRealStage() || step.ClosedVudoCount != GlobalVariables.CurrentLevelData.ClosedVudoCount
            || step.SlotDatas.Count != table.SlotSystems.Count)
        {
            return false;
        }

        for (var i = 0; i < step.SlotDatas.Count; i++)
        {
            if (step.SlotDatas[i] is { slotType: SlotType.SlotRentable, PlacedVudoIndexes.Count: > 0 }
                && table.SlotSystems[i].CurrentActiveSlot is not SlotRentable { IsCountingDown: true })
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>
    /// Moves made while the table was still filling recorded an incomplete board. After a shuffle, and after coins that an ad has paid for,
    /// earlier boards must not come back.
    /// </summary>
    void BeginHistory()
    {
        currentUndo.ClearAllSteps();
        AddLastStep();
    }

    /// <summary>
    /// A board in the middle of a deal or a merge is incomplete, and so is one whose key or bomb is in the air. Such a snapshot is skipped, and
    /// the earlier one stands for both.
    /// </summary>
    void OnSnapShot()
    {
        var isDealing = DealController.Instance is { IsDealing: true };
        var isComplete = runningMerges == 0 && !(isDealing && isDealRecorded) && TableManager.CurrentSlots is { } table && !IsElementInFlight(table);
        if (isComplete && isDealing && beforeDeal is { } step)
            currentUndo.SaveStep(step);
        else if (isComplete)
            AddLastStep();

        isDealRecorded |= isDealing;
    }
}
