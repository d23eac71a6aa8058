using static Quenmarsh.Vellacor.Endless.EventTypesChallengeMode;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The undo in challenge levels: records the board before each move and restores the newest record. It gives no move back.</summary>
public sealed class UndoControllerChallenge : BoosterController
{
    const string FirstUndoKey = "Calendar_UndoFirstValue";
    const int UndosPerAd = 3;
    const int MinSteps = 2;

    readonly ChallangeUndo currentUndo = new();

    public static UndoControllerChallenge? Instance => The<UndoControllerChallenge>();

    public override BoosterTypes BoosterType => BoosterTypes.UNDO;

    public bool HasStepToUndo => GetUndoStepCount() >= MinSteps;

    static ChallengeModeGamePlayManager? Flow => ChallengeModeGamePlayManager.Instance;

    public int GetUndoStepCount() => currentUndo.Steps.Count;

    public int GetUndoCount() => Stock;

    public SlotController? GetSlotController() => TableManager.Instance?.challengeLevelTable?.slotController;

    /// <summary>Restores the board within the call and spends one undo. False, and free of charge, if that isn't possible now.</summary>
    public bool OnClickUndo()
    {
        TransferController.Instance?.FinishTransfers();
        if (Stock < 1 || !HasStepToUndo || Flow is not { AcceptsMoves: true, IsBoardSettled: true } || GetSlotController() is not { } table)
            return false;

        // An undone move must not count down the restored bombs.
        SlotSystem.CancelBombCountdowns();
        ArmedBoosterController.Armed?.Cancel();
        ControlAndCheckManager.PutBackHeldCoins();
        ChangeAmount(-1);
        RestoreLastStep(table);
        AudioEnum.Shuffle.Raise();
        EventTypesBooster.BOOSTER_UNDO_CLICKED.Raise();
        ReportUse();
        return true;
    }

    /// <summary>A key or bomb in the air is on no slot, so such a snapshot is skipped and the earlier one stands for both moves.</summary>
    public void AddLastStep()
    {
        if (GameStateManager.IsInChallenge && Flow is { IsElementInFlight: false })
            currentUndo.SaveLastStep();
    }

    protected override void WhenCreated() => RewardCountForSkipItOrReward = UndosPerAd;

    protected override void WhenActive()
    {
        this.Listen(CHALLENGE_LEVEL_OPENED, GiveFirstUndo);
        this.Listen([CHALLENGE_LEVEL_OPENED, CHALLENGE_LEVEL_CLOSED], currentUndo.ClearAllSteps);
        this.Listen(CHALLENGE_LEVEL_INITIALIZED, AddLastStep);
        this.Listen(EventTypes.SNAP_SHOT, AddLastStep);
    }

    /// <summary>A win writes the preferences at once, so the save with the gift mustn't wait for its turn.</summary>
    void GiveFirstUndo()
    {
        if (Preferences.Has(FirstUndoKey))
            return;

        ChangeAmount(1);
        Preferences.SetInt(FirstUndoKey, 1);
        SaveLoadController.Instance?.RequestGameDataSave();
    }

    /// <summary>A step taken while an earlier move was in the air lacks what its landing set off, so keys and full slots are checked again.</summary>
    void RestoreLastStep(SlotController table)
    {
        var step = currentUndo.Steps[^1];
        currentUndo.Steps.RemoveAt(currentUndo.Steps.Count - 1);
        new BoardRestore().Restore(table.SlotSystems.Zip(step.SlotDatas));
        table.GetAllOpenedSlots().ForEach(static slot => slot.SlotOpened.OpenKey());
        table.RefreshMergeableSlots();
    }
}
