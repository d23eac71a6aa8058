namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Leads the player from checkpoint to checkpoint. Each asks for so many coins of one value on the table at the same time; the
/// real ones among them complete a level.
/// </summary>
public sealed partial class LevelUpPointsController : Component
{
    /// <summary>Noted once, when a new player's first level begins.</summary>
    const string FirstLevelStartedKey = "LevelUp_LevelUpStarted_FirstEventSent";

    readonly CheckPointBarCalculations checkPointBarCalculations = new();

    public static LevelUpPointsController? Instance => The<LevelUpPointsController>();

    public BarType ActiveBarType { get; private set; } = BarType.Newest;

    /// <summary>The place of the next checkpoint on the way, from 1.</summary>
    public static int LastReachedCheckPointStage => GetSetPlayerDataValues.GetCheckPointStage();

    /// <summary>The number of the level.</summary>
    public static int LastReachedRealCheckPointStage => GetSetPlayerDataValues.GetCheckPointRealStage();

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    static LevelUpActivationSCO Way => BalancesController.Instance.GameplayLevelUpBalance;

    /// <summary>The checkpoint at a place of the way, from 0; null before its start.</summary>
    public CheckPointInfo? GetLevelUpPoint(int index) => Way.GetLevelUpPoint(index);

    /// <summary>The same, counting only those that complete a level.</summary>
    public CheckPointInfo? GetRealLevelUpPoint(int index) => Way.GetRealLevelUpPoint(index);

    public int GetLoopStartPointForStagesIndex() => Way.LoopStartPointForStagesIndex;

    public int GetLoopStartPointForRealStagesIndex() => Way.LoopStartPointForRealStagesIndex;

    public int GetLastRealLevelUpPointInList() => Way.GetLastItemIndexInRealPointsList();

    public bool IsLastCheckPointReached(int stage) => stage >= Way.GetFlatList().Count;

    /// <summary>The level of a player who arrives at a checkpoint, the one before which must have completed a level.</summary>
    /// <param name="subStage">The checkpoint's place, from 1.</param>
    public int ConvertSubStageToRealStage(int subStage) =>
        subStage < 2 ? 1 : Way.GetRealCheckPointNumberWithSubCheckPointData(Way.GetSpesificStageItem(subStage - 1));

    /// <summary>Looks whether the board has reached the next checkpoint.</summary>
    public void CheckCheckPoint(object? parameter) => Check(parameter as MergeEventParameters, isProgress: true);

    /// <summary>The same for a board that nobody has just played on.</summary>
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
        this.Listen(GameEventManagerHack.GameHackEventTypes.GameHackSpawnLastCoins, CheckCheckPoint);
        this.Listen(EventTypesBooster.BOOSTER_HAMMER_HIT_ENDED, CheckCheckPoint);
    }

    protected override void WhenInactive() => waitForOpenCheckPointPanel?.Kill();

    /// <summary>The level's bar goes on where the player left it, or begins.</summary>
    public void InitializeNewBarForLevel(bool resume)
    {
        if (Level is null || TableManager.Instance is null)
            return;

        if (resume)
            checkPointBarCalculations.ResumeLevel(MeasureDistance());
        else
            checkPointBarCalculations.BeginLevel(MeasureDistance());
    }

    /// <summary>Where the board stands between the last level's end and this one's.</summary>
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

    /// <param name="merge">What made the coins; null if it was no merge.</param>
    /// <param name="isChained">One board can reach several checkpoints up to the end of the level; they are taken one after another.</param>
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

        // A board with a newer value has left it behind, and perhaps others with it.
        var isReached = point.VudoNumber == board.LastOpenedVudoNumber;
        var isLevelEnd = isReached ? Advance(point) : CatchUp(board, isRealUpdate);
        var attempt = GetSetPlayerDataValues.GetAttemptId(LevelAttemptTypes.level_up);
        var isNormal = isProgress && isReached && GameStateManager.Instance?.CheckGameState(GameStates.PLAYING) == true;
        var step = new LevelUpEParams(LastReachedCheckPointStage, LastReachedRealCheckPointStage, isLevelEnd, attempt, isNormal);
        EventTypes.LEVEL_UP.Raise(step);
        EventTypes.LEVEL_UP_PROCESSED.Raise(step);
        StartSequence(Confirm(step));
        if (isLevelEnd)
            CompleteLevel(merge);

        if (!point.IsRealCheckPoint && board is { Next: var next } && board.LastOpenedVudoNumber >= next.VudoNumber && board.VudoCount >= next.PointNumber)
            Check(merge: null, isProgress, isChained: true);
    }

    /// <summary>Did the merge make coins that count? Whatever else changed the board counts.</summary>
    bool IsRealUpdate(MergeEventParameters? merge, int newestVudoNumber)
    {
        var made = merge?.VudoIndex + 2 ?? newestVudoNumber;
        return made == newestVudoNumber || (ActiveBarType == BarType.Newest && made == newestVudoNumber - 1);
    }

    /// <summary>Goes on to the next checkpoint; true when a level ends at this one.</summary>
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

    /// <summary>A moment later, when the board has settled, it becomes the one that a restart leads back to.</summary>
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
