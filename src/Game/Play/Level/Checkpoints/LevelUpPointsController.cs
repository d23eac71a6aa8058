namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Advances the player through the checkpoints. Each needs a number of coins of one value on the table at once; real checkpoints
/// complete a level.
/// </summary>
public sealed partial class LevelUpPointsController : Component
{
    /// <summary>Set once, when a new player's first level begins.</summary>
    const string FirstLevelStartedKey = "LevelUp_LevelUpStarted_FirstEventSent";

    readonly CheckPointBarCalculations checkPointBarCalculations = new();

    public static LevelUpPointsController? Instance => The<LevelUpPointsController>();

    public BarType ActiveBarType { get; private set; } = BarType.Newest;

    /// <summary>The one-based index of the next checkpoint.</summary>
    public static int LastReachedCheckPointStage => GetSetPlayerDataValues.GetCheckPointStage();

    /// <summary>The number of the level.</summary>
    public static int LastReachedRealCheckPointStage => GetSetPlayerDataValues.GetCheckPointRealStage();

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    static LevelUpActivationSCO Progression => BalancesController.Instance.GameplayLevelUpBalance;

    /// <summary>The checkpoint at a zero-based index; null for a negative index.</summary>
    public CheckPointInfo? GetLevelUpPoint(int index) => Progression.GetLevelUpPoint(index);

    /// <summary>The level-completing checkpoint at a zero-based index; null for a negative index.</summary>
    public CheckPointInfo? GetRealLevelUpPoint(int index) => Progression.GetRealLevelUpPoint(index);

    public int GetLoopStartPointForStagesIndex() => Progression.LoopStartPointForStagesIndex;

    public int GetLoopStartPointForRealStagesIndex() => Progression.LoopStartPointForRealStagesIndex;

    public int GetLastRealLevelUpPointInList() => Progression.GetLastItemIndexInRealPointsList();

    public bool IsLastCheckPointReached(int stage) => stage >= Progression.GetFlatList().Count;

    /// <summary>The level number at a checkpoint whose predecessor completed a level.</summary>
    /// <param name="subStage">The one-based checkpoint index.</param>
    public int ConvertSubStageToRealStage(int subStage) =>
        subStage < 2 ? 1 : Progression.GetRealCheckPointNumberWithSubCheckPointData(Progression.GetSpesificStageItem(subStage - 1));

    /// <summary>Checks whether the board has reached the next checkpoint.</summary>
    public void CheckCheckPoint(object? parameter) => Check(parameter as MergeEventParameters, isProgress: true);

    /// <summary>Checks a freshly loaded board; a reached checkpoint doesn't count as a normal completion.</summary>
    public void CheckCheckpointWithoutCompletion(object? parameter) => Check(parameter as MergeEventParameters, isProgress: false);

    protected override void WhenCreated() => ActiveBarType = GetSetPlayerDataValues.GetBarType();

    protected override void WhenActive()
    {
        this.Listen(EventTypes.GAME_INITIALIZATION_START, OnGameInitializationStart);
        this.Listen(EventTypes.GAME_INITIALIZATION_END, OnGameInitializationEnd);
        this.Listen(EventTypes.GAME_INITIALIZATION_END, CheckCheckpointWithoutCompletion);
        this.Listen(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
        this.Listen(EventTypes.MERGE, CheckCheckPoint);
        this.Listen(EventTypes.EXTRA_VUDO_ADDED, CheckCheckPoint);
        this.Listen(GameEventManagerInGameElements.EventTypes.IcedCoinsConverted, CheckCheckPoint);
        this.Listen(GameEventManagerInGameElements.EventTypes.StickedCoinsConverted, CheckCheckPoint);
        this.Listen(GameEventManagerInGameElements.EventTypes.RainbowCoinsConverted, CheckCheckPoint);
        this.Listen(GameEventManagerHack.GameHackEventTypes.GameHackSpawnLastCoins, CheckCheckPoint);
        this.Listen(EventTypesBooster.BOOSTER_HAMMER_HIT_ENDED, CheckCheckPoint);
    }

    protected override void WhenInactive() => waitForOpenCheckPointPanel?.Kill();

    /// <summary>Resumes or starts the progress bar.</summary>
    public void InitializeNewBarForLevel(bool resume)
    {
        if (Level is null || TableManager.Instance is null)
            return;

        if (resume)
            checkPointBarCalculations.ResumeLevel(MeasureDistance());
        else
            checkPointBarCalculations.BeginLevel(MeasureDistance());
    }

    CheckpointDistance MeasureDistance()
    {
        var index = GetSetPlayerDataValues.GetLastReachedCheckPointRealStageIndex();
        var newest = Level.LastOpenedVudoNumber;
        return new CheckpointDistance(
            GetRealLevelUpPoint(index)!, GetRealLevelUpPoint(index - 1) ?? CheckpointDistance.Start, newest, BoardVudoCounter.GetBoardVudoCount(newest));
    }

    static void OnGameInitializationStart(object? parameter)
    {
        if (GlobalVariables.RemoteConfigRecord is { CheckPointBucket: not 0 } && LastReachedRealCheckPointStage == 1 && !Preferences.Has(FirstLevelStartedKey))
            Preferences.SetInt(FirstLevelStartedKey, 1);

        CustomLogger.Log($"CheckPoint: {LastReachedCheckPointStage}", CustomLogger.Color.Green);
        CustomLogger.Log($"CheckPoint Real: {LastReachedRealCheckPointStage}", CustomLogger.Color.Green);
        CustomLogger.Log($"CheckPoint LastReachedCheckPointRealStageIndex: {GetSetPlayerDataValues.GetLastReachedCheckPointRealStageIndex()}", CustomLogger.Color.Green);
    }

    void OnGameInitializationEnd(object? parameter)
    {
        if (ActiveBarType == BarType.Classical)
            return;

        var resume = Preferences.GetFlag(GlobalVariables.QuitFromInGameKey);
        InitializeNewBarForLevel(resume);
        if (resume)
            Preferences.SetInt(GlobalVariables.QuitFromInGameKey, 0);
    }

    void OnGameStateChanged(object? parameter)
    {
        if (ActiveBarType == BarType.Classical || parameter is not GameStateChangedEParams change)
            return;

        switch (change)
        {
            case { GameState: GameStates.LEVEL_COMPLETE }:
                checkPointBarCalculations.LockAtMax();
                break;
            case { GameState: GameStates.MAIN_MENU, PreviousGameState: not GameStates.MAIN_MENU }:
            case { GameState: GameStates.TUTORIAL, PreviousGameState: GameStates.MAIN_MENU }:
                CheckPointBarCalculations.Bar?.ResetFillBarImmediate();
                checkPointBarCalculations.ResetNewStateForNextLevel();
                break;
            case { GameState: GameStates.PLAYING, PreviousGameState: GameStates.LEVEL_COMPLETE }:
            case { GameState: GameStates.PLAYING, PreviousGameState: GameStates.TABLE_CHANGING } when checkPointBarCalculations.IsLockedAtMax:
                CheckPointBarCalculations.Bar?.ResetFillBarImmediate();
                InitializeNewBarForLevel(resume: false);
                break;
        }
    }

    /// <param name="merge">The merge that triggered the check, if any.</param>
    /// <param name="isChained">True for follow-up checks: one board can reach several checkpoints in a row.</param>
    void Check(MergeEventParameters? merge, bool isProgress, bool isChained = false)
    {
        var point = GetLevelUpPoint(LastReachedCheckPointStage - 1)!;
        var board = MeasureDistance();
        var isPassed = point.IsReachedBy(board.LastOpenedVudoNumber, board.VudoCount);
        var isRealUpdate = IsRealUpdate(merge, board.LastOpenedVudoNumber);
        if (!isChained)
        {
            if (isPassed)
                GamePlayManager.Instance?.PrepareCheckpointTrimPresentation();

            checkPointBarCalculations.CalculateAndSetFillBarValue(board, isRealUpdate);
        }

        if (!isPassed)
            return;

        // A board with a newer value has passed this checkpoint, and possibly more.
        var isReached = point.VudoNumber == board.LastOpenedVudoNumber;
        var isLevelEnd = isReached ? Advance(point) : CatchUp(board, isRealUpdate);
        var isNormal = isProgress && isReached && GameStateManager.Instance?.CheckGameState(GameStates.PLAYING) == true;
        RaiseStep(merge, isLevelEnd, isNormal);

        if (!point.IsRealCheckPoint && board is { Next: var next } && board.LastOpenedVudoNumber >= next.VudoNumber && board.VudoCount >= next.PointNumber)
            Check(merge: null, isProgress, isChained: true);
    }

    void RaiseStep(MergeEventParameters? merge, bool isLevelEnd, bool isNormal)
    {
        var attempt = GetSetPlayerDataValues.GetAttemptId(LevelAttemptTypes.level_up);
        var step = new LevelUpEParams(LastReachedCheckPointStage, LastReachedRealCheckPointStage, isLevelEnd, attempt, isNormal);
        EventTypes.LEVEL_UP.Raise(step);
        EventTypes.LEVEL_UP_PROCESSED.Raise(step);
        StartSequence(Confirm(step));
        if (isLevelEnd)
            CompleteLevel(merge);
    }

    /// <summary>True if the merge made coins that count towards the bar. Changes other than merges always count.</summary>
    bool IsRealUpdate(MergeEventParameters? merge, int newestVudoNumber)
    {
        var made = merge?.VudoIndex + 2 ?? newestVudoNumber;
        return made == newestVudoNumber || (ActiveBarType == BarType.Newest && made == newestVudoNumber - 1);
    }

    /// <summary>Advances to the next checkpoint; returns true if this one completed a level.</summary>
    static bool Advance(CheckPointInfo reached)
    {
        Player.CheckPointStage++;
        if (!reached.IsRealCheckPoint)
            return false;

        CustomLogger.Log($"CheckPoint Real: {LastReachedRealCheckPointStage}", CustomLogger.Color.Green);
        Player.CheckPointRealStage++;
        Player.LastReachedCheckPointRealStageIndex++;
        GlobalVariables.ReachedCheckPointCountInLevel++;
        return true;
    }

    /// <summary>Waits for the board to settle, then makes it the restart point.</summary>
    IEnumerator<Wait> Confirm(LevelUpEParams step)
    {
        yield return Wait.Frames(5);
        if (step.IsRealCheckPoint)
        {
            GamePlayManager.FreeSlotsWhile(static () => NoMoreMovesController.Instance?.CheckNMMConditions() == true);
            SaveCheckPoint();
        }

        EventTypes.CHECKPOINT_REACHED.Raise(step);
    }
}
