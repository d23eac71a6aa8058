/*
 * Picks the goals of the current level, tracks how many coins each has, and drives the rows.
 * ResetForNewObjectiveCycle drops the old state, BuildGoals makes the goals and ApplyGoalsToRows
 * shows them; from then on flights and board changes both end in SetArrived, which completes and
 * retires a filled goal. isBoardReady holds back counting until the goals exist. isObjectiveFrozen
 * keeps the goals from being rebuilt after a real checkpoint until play resumes or the main menu
 * opens.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows what wins the level: the main goal, and a helping goal one value lower while the board has no goal coin.</summary>
public sealed partial class TargetUIControllerObjective : TargetUIControllerBase
{
    const int MergeRequiredVudoCount = SlotPlan.Places;

    /// <summary>The main goal comes first. Goal i belongs to row i.</summary>
    readonly List<ObjectiveGoal> goals = [];

    (int Level, int Table) applied = (-1, -1);
    /// <summary>
    /// Raised by GetObjectiveCycleId when the stage or table changes, so that rows present even an
    /// equal goal anew.
    /// </summary>
    int objectiveCycleId;
    bool isObjectiveFrozen;
    bool isBoardReady;

    /// <summary>The view in use; null in the display modes without objectives.</summary>
    public static TargetUIControllerObjective? ActiveInstance =>
        TargetController.Instance?.GetObjectiveController(TargetDisplayModeHelper.ObjectiveVariant) is { Object.IsActive: true } view ? view : null;

    public ObjectiveUIVariant Variant { get; set; } = ObjectiveUIVariant.Bar;

    public IReadOnlyList<ObjectiveGoal> Goals => goals;

    static GameStates? State => GameStateManager.Instance?.GetCurrentGameState();

    static bool CanShowUI => TargetDisplayModeHelper.ShowObjectiveUI && State != GameStates.MAIN_MENU;

    static int Stage => GetSetPlayerDataValues.GetCheckPointRealStage();

    static DDA_LevelDifficultyType Difficulty =>
        DDAController.Instance is { } engine && engine.TryGetCurrentLevelDifficultyType(out var type) ? type : DDA_LevelDifficultyType.Normal;

    public override bool IsTargetUIVisible() => ObjectiveUIContainer.IsActive;

    public override void SetTargetValues(bool calledFromLoad, float delayTime)
    {
        ObjectiveUIContainer.SetActive(CanShowUI);
        if (CanShowUI && calledFromLoad)
            Tweens.Later(this, delayTime, ResetForNewObjectiveCycle);
    }

    public ObjectiveGoal? GetGoal(int vudoNumber) => goals.Find(goal => goal.VudoNumber == vudoNumber && !goal.IsRetired);

    /// <summary>
    /// A goal that has left the list has index -1, for which ElementAtOrDefault gives null.
    /// </summary>
    public ObjectiveTargetRowUI? GetRowOfGoal(ObjectiveGoal goal) => targetRows.ElementAtOrDefault(goals.IndexOf(goal));

    protected override void WhenActive()
    {
        if (!TargetDisplayModeHelper.ShowObjectiveUI)
        {
            ObjectiveUIContainer.SetActive(false);
            return;
        }

        BoardVudoCounter.OnBoardChanged += OnBoardChanged;
        this.Listen(EventTypes.LEVEL_INITIALIZATION_COMPLETE, BuildGoals);
        this.Listen(EventTypes.TUTORIAL_COMPLETED, OnTutorialCompleted);
        this.Listen<LevelUpEParams>(EventTypes.LEVEL_UP, levelUp => isObjectiveFrozen |= levelUp.IsRealCheckPoint);
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
        ResetForNewObjectiveCycle();
    }

    protected override void WhenInactive()
    {
        BoardVudoCounter.OnBoardChanged -= OnBoardChanged;
        goals.Clear();
        isObjectiveFrozen = isBoardReady = false;
    }

    void OnGameStateChanged(GameStateChangedEParams change)
    {
        if (change.GameState == GameStates.MAIN_MENU || (change.GameState == GameStates.PLAYING && isObjectiveFrozen))
        {
            // Cleared before the reset, because BuildGoals does nothing while it is set.
            isObjectiveFrozen = false;
            ResetForNewObjectiveCycle();
        }
        else if (change.GameState == GameStates.PLAYING)
        {
            ObjectiveUIContainer.SetActive(CanShowUI);
            // A reset during the table change builds no goals, so they are made once it is over.
            if (change.PreviousGameState == GameStates.TABLE_CHANGING)
                ResetForNewObjectiveCycle();
        }
    }

    /// <summary>The merge that ends the tutorial may also win its level, whose goal stays until the next one begins.</summary>
    void OnTutorialCompleted()
    {
        var isWon = goals is [var main, ..] && MissionVudoProgress.CountCoins(main.VudoNumber) >= main.RequiredCount;
        if (!isObjectiveFrozen && !isWon)
            ResetForNewObjectiveCycle();
    }

    void ResetForNewObjectiveCycle()
    {
        // Ends the waiting launches and delivery timeouts of the old goals. Coins already in the
        // air may still land, but OnVudoFlightArrived doesn't count them for a goal that has left
        // the list.
        this.StopSequences();
        goals.Clear();
        isBoardReady = false;
        ObjectiveUIContainer.SetActive(CanShowUI);
        levelView.Apply(Stage, Difficulty);
        if (State == GameStates.TABLE_CHANGING)
            return;

        if (CanShowUI)
            BuildGoals();
        else
            targetRows.ForEach(static row => row.Clear());
    }

    void BuildGoals()
    {
        if (isObjectiveFrozen || !CanShowUI || State == GameStates.TABLE_CHANGING || !MissionVudoProgress.TryGetCurrent(out var number, out var count))
            return;

        // The table ends with the first coins of its last target, even where the level needs more of them.
        if (MissionVudoProgress.TryGetTableTransitionGate(out var last, out var lastCount) && last == number)
            count = Math.Min(count, lastCount);

        // If the level needs 3 coins of 8 and the table's last target is one coin of 8, count is 1
        // by now.
        goals.Clear();
        AddGoal(number, count);
        // With 8 as the main goal and no coin of it counted yet, 7 becomes the helping goal. The
        // check reads goals[0], so the main goal has to be added first.
        if (number > 1 && Stage > 1 && goals[0].ArrivedCount == 0)
            AddGoal(number - 1, MergeRequiredVudoCount);

        isBoardReady = true;
        ApplyGoalsToRows();
    }

    /// <summary>Counts from the saved level while the table is still being built.</summary>
    void AddGoal(int number, int count) => goals.Add(new(number, count) { ArrivedCount = Math.Min(MissionVudoProgress.CountCoins(number), count) });

    void ApplyGoalsToRows()
    {
        var cycleId = GetObjectiveCycleId();
        levelView.Apply(Stage, Difficulty);
        // A goal that is filled from the start retires quietly: its row is cleared and plays no
        // completion.
        goals.ForEach(static goal => goal.IsRetired = goal.IsFilled);
        var isAlone = goals.Count(static goal => !goal.IsRetired) == 1;
        foreach (var (index, row) in targetRows.Index())
        {
            if (goals.ElementAtOrDefault(index) is not { IsRetired: false } goal)
            {
                row.Clear();
                continue;
            }

            // Main is used only beside a live helping goal. SetGoal compares the role, so it is
            // set first; SetProgress comes last because SetGoal may reset the count.
            row.Role = index > 0 ? ObjectiveRole.Helping : isAlone ? ObjectiveRole.Only : ObjectiveRole.Main;
            row.SetGoal(goal.VudoNumber, goal.RequiredCount, Difficulty, cycleId);
            row.SetProgress(goal.ArrivedCount, playFeedback: false);
        }

        rowLayout.Apply(targetRows, animated: false);
    }

    int GetObjectiveCycleId()
    {
        var current = (Stage, GlobalVariables.CurrentLevelData?.CurrentTableIndex ?? 0);
        if (current != applied)
            (applied, objectiveCycleId) = (current, objectiveCycleId + 1);

        return objectiveCycleId;
    }

    /// <summary>Counts normally rise as flights land. Coins that send no flight, such as those of an undo, are counted here.</summary>
    void OnBoardChanged()
    {
        if (!isBoardReady)
            return;

        foreach (var goal in goals)
        {
            var onBoard = Math.Min(BoardVudoCounter.GetBoardVudoCount(goal.VudoNumber), goal.RequiredCount);
            // A fall counts at once; a rise waits while coins are under way, as their landings
            // will add them. With 2 of 3 arrived, a board count of 1 applies immediately, but 3
            // only when PendingFlightCount is 0.
            if (!goal.IsRetired && (onBoard < goal.ArrivedCount || (onBoard > goal.ArrivedCount && goal.PendingFlightCount == 0)))
                SetArrived(goal, onBoard, playFeedback: false);
        }
    }

    /// <summary>
    /// Fills the goal whatever number of its coins has landed. It is then retired, so later
    /// landings add nothing.
    /// </summary>
    void FulfillMergedGoal(int vudoNumber)
    {
        if (GetGoal(vudoNumber) is { } goal)
            SetArrived(goal, goal.RequiredCount, playFeedback: true);
    }

    void OnVudoFlightArrived(ObjectiveGoal goal)
    {
        // Lowered even for a retired or dropped goal; the floor keeps it from going negative.
        goal.PendingFlightCount = Math.Max(0, goal.PendingFlightCount - 1);
        AudioEnum.TargetVudoReachedUI.Raise();
        if (!goal.IsRetired && goals.Contains(goal))
            SetArrived(goal, Math.Min(goal.ArrivedCount + 1, goal.RequiredCount), playFeedback: true);
    }

    void SetArrived(ObjectiveGoal goal, int count, bool playFeedback)
    {
        goal.ArrivedCount = count;
        GetRowOfGoal(goal)?.SetProgress(count, playFeedback);
        if (!goal.IsFilled)
            return;

        // Retired before the completion plays, so GetGoal no longer finds it and no new flight
        // starts for it.
        goal.IsRetired = true;
        GetRowOfGoal(goal)?.PlayCompletion(RefreshRowLayout);
        // A filled main goal ends the helping one too, while a filled helping goal leaves the main
        // one running.
        if (goal == goals[0])
            RetireSubGoal();
    }

    void RetireSubGoal()
    {
        foreach (var goal in goals.Where(static goal => !goal.IsRetired))
        {
            goal.IsRetired = true;
            if (GetRowOfGoal(goal) is { IsPlayingCompletion: false } row)
                row.Clear();
        }
    }

    void RefreshRowLayout()
    {
        // Each completion ends with this call, but the rows move only after the last one, so none
        // slides while another is still playing.
        if (!targetRows.Exists(static row => row.IsPlayingCompletion))
            rowLayout.Apply(targetRows, animated: true);
    }
}
