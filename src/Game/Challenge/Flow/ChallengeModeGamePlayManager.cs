using static Quenmarsh.Vellacor.Endless.EventTypesChallengeMode;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Runs one challenge level at a time on a table of its own, and keeps its state.</summary>
public sealed partial class ChallengeModeGamePlayManager : Component
{
    /// <summary>Counts from 0; -1 without a level.</summary>
    public int lastCLevelLevelOrderID = -1;

    public int lastCLevelLevelUniqueID = -1;

    ChallengeLevelStates challengeLevelState;
    ChallengeLevelTablePropertiesScriptable? currentChallengeLevel;
    int rewardVudoAmount;

    public static ChallengeModeGamePlayManager? Instance => The<ChallengeModeGamePlayManager>();

    /// <summary>Rises with every attempt, so that panels and callbacks of an earlier one can tell that they are late.</summary>
    public int ChallengeSessionVersion { get; private set; }

    /// <summary>True while the level is being played and not yet won. The limits count only then.</summary>
    public bool IsRunning => challengeLevelState == ChallengeLevelStates.Playing && !isWon;

    /// <summary>False also while the last move of the budget is still in the air.</summary>
    public bool AcceptsMoves => IsRunning && ChallengeModeMoveController.Instance is not { IsBudgetSpent: true };

    /// <summary>The saved record of the current level.</summary>
    public ChallengeLevelInfo? CurrentRecord => Records?.GetLevelInfoByGivenIndex(lastCLevelLevelOrderID);

    static ChallengeLevelData? Records => GlobalVariables.ChallengeGameData?.ChallangeLevelData;

    static SlotController? Slots => TableManager.Instance?.challengeLevelTable?.slotController;

    public ChallengeLevelStates GetChallengeLevelState() => challengeLevelState;

    public bool CheckChallengeLevelState(params ReadOnlySpan<ChallengeLevelStates> states) => states.Contains(challengeLevelState);

    /// <summary>An outcome never replaces the other one.</summary>
    public void SetChallengeLevelState(ChallengeLevelStates state)
    {
        if ((challengeLevelState, state) is (ChallengeLevelStates.Fail, ChallengeLevelStates.Complete) or (ChallengeLevelStates.Complete, ChallengeLevelStates.Fail))
            return;

        challengeLevelState = state;
        if (state == ChallengeLevelStates.Opened)
            ChallengeSessionVersion++;

        if (state != ChallengeLevelStates.Playing)
            return;

        ShowQuitAndRetry(true);
        CatchUpWithBoard();
    }

    /// <summary>Starts a level that waits for the player, or resumes a paused one.</summary>
    public void SetStateToPlaying()
    {
        if (challengeLevelState is ChallengeLevelStates.Initialized or ChallengeLevelStates.Paused)
            SetChallengeLevelState(ChallengeLevelStates.Playing);
    }

    /// <summary>Only a running level can be paused.</summary>
    public void SetStateToPause()
    {
        if (IsRunning)
            challengeLevelState = ChallengeLevelStates.Paused;
    }

    public void Resume()
    {
        if (challengeLevelState == ChallengeLevelStates.Paused)
            SetStateToPlaying();
    }

    public void SetCurrentChallengeLevel(ChallengeLevelTablePropertiesScriptable? level)
    {
        currentChallengeLevel = level;
        lastCLevelLevelOrderID = level is null ? -1 : ChallengeLevelsContainer.Instance?.GetLevelOrderIndexByGivenLevel(level) ?? -1;
        lastCLevelLevelUniqueID = level?.UniqueID ?? -1;
    }

    public ChallengeLevelTablePropertiesScriptable? GetCurrentChallengeLevel() => currentChallengeLevel;

    public int GetLastCLevelOrderID() => lastCLevelLevelOrderID;

    public int GetLastCLevelUniqueID() => lastCLevelLevelUniqueID;

    public LevelHardnessEnum GetLevelType() => currentChallengeLevel?.LevelHardness ?? LevelHardnessEnum.None;

    public int GetChallengeLevelRewardAmount() => rewardVudoAmount;

    /// <summary>The complete panel reads the amount when it opens.</summary>
    public void SetRewardMoneyAmount(int amount) => rewardVudoAmount = amount;

    public void ActivationMoveController(bool value) => ChallengeModeMoveController.Instance?.Object.SetActive(value);

    public void ActivationTimerController(bool value) => ChallengeModeTimerController.Instance?.Object.SetActive(value);

    /// <summary>Ends the attempt as won, unless it has an outcome already.</summary>
    public void CompleteLevel()
    {
        if (!CanEnd)
            return;

        Win();
        var record = CurrentRecord;
        SetChallengeLevelState(ChallengeLevelStates.Complete);
        CHALLENGE_LEVEL_COMPLETED.Raise(
            new ChallengeLevelCompleteEventParameters(lastCLevelLevelOrderID, record?.PlayedCount ?? -1, record?.levelProgressEnum ?? ChallengeLevelTypeEnum.None));
    }

    /// <summary>Ends the attempt as lost, unless it has an outcome already.</summary>
    public void FailLevel(ChallengeLevelFailReason reason)
    {
        if (!CanEnd || isWon)
            return;

        GlobalVariables.ChallengeGameData?.IncreaseFailCountAfterCBundleOffer();
        SetChallengeLevelState(ChallengeLevelStates.Fail);
        CHALLENGE_LEVEL_FAILED.Raise(new ChallengeLevelFailEventParameters(lastCLevelLevelOrderID, reason, GetLevelType()));
    }

    bool CanEnd => challengeLevelState is ChallengeLevelStates.Initialized or ChallengeLevelStates.Playing or ChallengeLevelStates.Paused;

    /// <summary>Listens whatever the configuration says, because the calendar switches the mode on only when a level starts.</summary>
    protected override void WhenActive()
    {
        this.Listen<ChallengeLevelFailEventParameters>(CHALLENGE_LEVEL_FAILED, OnFailed);
        this.Listen<ChallengeLevelCompleteEventParameters>(CHALLENGE_LEVEL_COMPLETED, OnCompleted);
        this.Listen<ChallengeLevelCloseEventParameters>(CHALLENGE_LEVEL_CLOSED, OnClosed);
        this.Listen([CHALLENGE_LEVEL_MOVE_ADDED, CHALLENGE_LEVEL_TIME_ADDED], OnBudgetAdded);
        this.Listen(CHALLENGE_LEVEL_PAUSED, SetStateToPause);
        this.Listen(CHALLENGE_LEVEL_QUITCANCEL, Resume);
        this.Listen<MergeEventParametersChallenge>(CHALLENGE_LEVEL_MERGE, merge => DeliverIfTarget(merge.CreatedVudoAfterMerge));
        this.Listen<MergeableSlotEventParameters>(EventTypes.MERGEABLE_SLOT, OnMergeableSlot);
        this.Listen(EventTypes.MERGE_STARTED, OnMergeStarted);
        this.Listen(EventTypes.TRANSFER_START, OnMoveStarted);
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
    }

    protected override void WhenInactive() => ChallengeSessionVersion++;

    /// <param name="value">True activates only the limits that the level has.</param>
    void ActivateLimits(bool value)
    {
        ActivationMoveController(value && currentChallengeLevel is { MovementCounter: true });
        ActivationTimerController(value && currentChallengeLevel is { TimeCounter: true });
    }

    void StopPlay()
    {
        ActivateLimits(false);
        ArmedBoosterController.Armed?.Cancel();
        ControlAndCheckManager.PutBackHeldCoins();
    }

    void OnFailed(ChallengeLevelFailEventParameters fail)
    {
        StopPlay();
        Records?.GetLevelInfoByGivenIndex(fail.LevelOrderID)?.MarkFailed();
    }

    void OnCompleted(ChallengeLevelCompleteEventParameters complete)
    {
        StopPlay();
        Records?.GetLevelInfoByGivenIndex(complete.LevelOrderID)?.MarkCompleted();
    }

    static void OnClosed(ChallengeLevelCloseEventParameters close)
    {
        if (close.ChallengeLevelCloseType == ChallengeLevelCloseType.Quit)
            Records?.GetLevelInfoByGivenIndex(close.LevelOrderID)?.MarkFailed();
    }

    void OnBudgetAdded()
    {
        if (challengeLevelState != ChallengeLevelStates.Fail)
            return;

        ActivateLimits(true);
        SetChallengeLevelState(ChallengeLevelStates.Playing);
    }

    /// <summary>A level can't outlive its game state, whoever changes that.</summary>
    void OnGameStateChanged(GameStateChangedEParams change)
    {
        if (change.GameState != GameStates.CHALLENGE_MODE && currentChallengeLevel is not null)
            CloseLevel(ChallengeLevelCloseType.None);
    }
}

public enum ChallengeLevelStates { None, SelectionMenu, Opened, Initialized, Playing, Paused, Complete, Fail, Closed }
