namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Runs the home page's popups and animations one at a time. <see cref="VisitPlan"/> decides which of them, and in which order. The head of
/// the async queue is the action being presented; its owner removes it when done, which starts the next one.
/// </summary>
public sealed partial class MainPageEventPipelineManager : Component
{
    /// <summary>The one forced action that doesn't keep the player on the home page.</summary>
    public const string MoneyActionID = "SpawnMoneyVirtualOnHomepage";

    const float StartDelaySeconds = 1;

    readonly List<MainPageEventPipelineAction> syncActionQueue = [];
    List<MainPageEventPipelineAction> asyncActionQueue = [];
    bool syncsStarted;
    bool sessionStartOfferPoolQueued;
    Sequence? resumeAfterSubState;

    public static MainPageEventPipelineManager? Instance => The<MainPageEventPipelineManager>();

    /// <summary>False while a forced action waits: the play button and the feature buttons refuse taps then.</summary>
    public bool CanSkip => !AnyForcedExceptMoney;

    public bool AnyForcedExceptMoney => asyncActionQueue.Exists(static action => action.IsBlocking);

    /// <summary>A forced action waits that <see cref="ShowForcedNow"/> can start.</summary>
    public bool CanShowForced => !asyncActionQueue.Exists(static action => action is { IsBlocking: true, HasBegun: true })
        && asyncActionQueue.Exists(static action => action is { IsBlocking: true, Action: not null });

    public bool AnyActionInAsyncQueue => asyncActionQueue.Count > 0;

    /// <summary>The priority of the action in second place, or -1 without one.</summary>
    public int PriorityOfNextAction => asyncActionQueue.Count > 1 ? asyncActionQueue[1].ActionPriority : -1;

    public MainPageEventPipelineAction? CurrentAsyncAction => asyncActionQueue.Count > 0 ? asyncActionQueue[0] : null;

    static bool IsAsyncQueueBlockedByMainPageSubState => !HomeTurn.IsMainTabOpen;

    public bool ContainsAsyncAction(MainPageEventPipelineAction? action) => action is not null && asyncActionQueue.Contains(action);

    public bool HasAsyncAction(string actionID) => IndexOf(asyncActionQueue, actionID) >= 0;

    /// <summary>Refuses a duplicate id, and an offer or a page beyond its limit; ask <see cref="HasAsyncAction"/> afterwards.</summary>
    public void AddAsyncActionToQueue(MainPageEventPipelineAction action)
    {
        if (IsDuplicate(asyncActionQueue, action) || (action.IsPage && !ShowsOnThisVisit(action)))
            return;

        Insert(asyncActionQueue.Count, action);
        if (asyncActionQueue.Count == 1)
            TryStartAsyncActionQueueIfPossible();

        ShowForcedIfOnWay();
    }

    /// <summary>Inserts right behind the action being presented. Starts nothing, and the next start sorts the queue again.</summary>
    public void InsertAsyncActionToHeadOfQueue(MainPageEventPipelineAction action)
    {
        if (!IsDuplicate(asyncActionQueue, action))
            Insert(syncsStarted && asyncActionQueue.Count > 0 ? 1 : 0, action);
    }

    /// <summary>Removes the head, whoever owns it. Prefer <see cref="RemoveOwnedAsyncAction"/>.</summary>
    public void RemoveAsyncActionFromQueue()
    {
        if (!GameStateManager.IsAtHome)
            return;

        if (asyncActionQueue.Count > 0)
            RemoveAt(0);

        StartAsyncActionQueue();
    }

    /// <summary>Restarts the queue even if a waiting action was removed, so the head's callback may run again.</summary>
    public void RemoveAsyncActionFromQueue(string actionID)
    {
        var index = IndexOf(asyncActionQueue, actionID);
        if (index < 0)
            return;

        RemoveAt(index);
        if (GameStateManager.IsAtHome)
            StartAsyncActionQueue();
    }

    public void RemoveAsyncActionFromQueueIfQueued(string actionID) => RemoveAsyncActionsFromQueueIfQueued([actionID]);

    /// <summary>Restarts the queue only if the head was among the removed actions.</summary>
    public void RemoveAsyncActionsFromQueueIfQueued(IReadOnlyCollection<string>? actionIDs)
    {
        if (actionIDs is null)
            return;

        var head = CurrentAsyncAction;
        for (var i = asyncActionQueue.Count - 1; i >= 0; i--)
        {
            if (actionIDs.Contains(asyncActionQueue[i].ActionID))
                RemoveAt(i);
        }

        if (head != CurrentAsyncAction && GameStateManager.IsAtHome)
            StartAsyncActionQueue();
    }

    /// <summary>Removes exactly this action, and restarts the queue only if it was the head.</summary>
    public void RemoveOwnedAsyncAction(MainPageEventPipelineAction? action)
    {
        var wasHead = action == CurrentAsyncAction;
        if (action is null || !asyncActionQueue.Remove(action))
            return;

        CustomLogger.Log($"MainPagePipeline Action Removed: {action.ActionID}", CustomLogger.Color.Red);
        if (wasHead && GameStateManager.IsAtHome)
            StartAsyncActionQueue();

        ShowForcedIfOnWay();
    }

    public void RemoveAsyncActionFromQueueWithoutStartOther()
    {
        if (asyncActionQueue.Count > 0)
            asyncActionQueue.RemoveAt(0);
    }

    public void TryStartAsyncActionQueueIfPossible()
    {
        if (syncsStarted && GameStateManager.IsAtHome)
            StartAsyncActionQueue();
    }

    /// <summary>Runs the head's callback without sorting or any check.</summary>
    public void StartFirstAsync() => CurrentAsyncAction?.Begin();

    /// <summary>
    /// Starts the forced action that keeps the player at home, without waiting for the animations before it. Those that follow on this
    /// visit don't wait either.
    /// </summary>
    public void ShowForcedNow()
    {
        if (!GameStateManager.IsAtHome || IsAsyncQueueBlockedByMainPageSubState)
            return;

        IsOnWayToLevel = OpensPacksByItself = true;
        ShowForced();
    }

    /// <summary>
    /// Call for a tap on a home button other than play. While a forced page waits, that page comes at once in place of the button's, and the
    /// result is false.
    /// </summary>
    public bool AllowsTap()
    {
        LeaveWayToLevel();
        if (CanSkip)
            return true;

        if (GameStateManager.IsAtHome && !IsAsyncQueueBlockedByMainPageSubState)
            ShowForced();

        return false;
    }

    public void AddSyncActionToQueue(MainPageEventPipelineAction action)
    {
        if (IsDuplicate(syncActionQueue, action))
            return;

        syncActionQueue.Add(action);
        if (syncsStarted && GameStateManager.IsAtHome)
            StartSyncActionQueue();
    }

    public void StartSyncActionQueue()
    {
        while (syncActionQueue is [var action, ..])
        {
            // Removed first: a callback that queues another sync action would otherwise run twice.
            syncActionQueue.RemoveAt(0);
            action.Action?.Invoke();
        }
    }

    public void StartSyncs() => StartSyncActionQueue();

    public void ClearSyncActionQueue() => syncActionQueue.Clear();

    public void ClearAsyncActionQueue()
    {
        asyncActionQueue.Clear();
        Log.Info("<color=blue>MainPagePipeline Actions Cleared </color>");
    }

    /// <summary>Drops everything without telling the owners.</summary>
    public void ClearQueues()
    {
        foreach (var action in asyncActionQueue.Where(static action => !action.HasBegun))
            LogNotShown(action.ActionID, "the player has left the home page");

        ClearSyncActionQueue();
        ClearAsyncActionQueue();
        pagesOfVisit.Clear();
        syncsStarted = false;
    }

    public void StartQueues() => Tweens.Later(this, StartDelaySeconds, StartQueuesNow);

    public void TryQueueSessionStartOfferPool()
    {
        if (sessionStartOfferPoolQueued)
            return;

        sessionStartOfferPoolQueued = true;

        // Whoever has just signed in had them before, and gets a word about the account now.
        if (CloudRestoreRuntime.HasHomeMessage)
        {
            LogNotShown("Session start offers", "the account's message goes first");
            return;
        }

        SessionStartOfferPool.TryQueueSelectedOffersForSessionStart();
    }

    protected override void WhenActive()
    {
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
        this.Listen<MainMenuSubStateChangedEParams>(MainPageEventTypes.MainPage_SubStateChanged, OnMainPageSubStateChanged);
    }

    static int IndexOf(List<MainPageEventPipelineAction> queue, string actionID)
    {
        for (var i = 0; i < queue.Count; i++)
        {
            if (queue[i].ActionID == actionID)
                return i;
        }

        return -1;
    }

    static bool IsDuplicate(List<MainPageEventPipelineAction> queue, MainPageEventPipelineAction action)
    {
        if (IndexOf(queue, action.ActionID) < 0)
            return false;

        Log.Warning($"Action Already Added: {action.ActionID}");
        return true;
    }

    void Insert(int index, MainPageEventPipelineAction action)
    {
        Log.Info($"<color=green>MainPagePipeline Action Added: {action.ActionID}</color>");
        asyncActionQueue.Insert(index, action);
    }

    void RemoveAt(int index)
    {
        Log.Info($"<color=red>MainPagePipeline Action Removed: {asyncActionQueue[index].ActionID}</color>");
        asyncActionQueue.RemoveAt(index);
    }

    void ShowForced()
    {
        if (!syncsStarted)
            StartQueuesNow();

        // A page that isn't forced may be open; the forced one would lie on top of it.
        if (!CanShowForced || UIShowController.Instance is { IsShowingUI: true })
            return;

        MoneyVirtualController.Instance?.HideHomeFlight();
        VisitPlan.InOrder(asyncActionQueue).First(static action => action.IsBlocking).Begin();
    }

    void StartQueuesNow()
    {
        if (!GameStateManager.IsAtHome)
            return;

        if (SessionStartOfferPool.IsEnabled)
            TryQueueSessionStartOfferPool();

        syncsStarted = true;
        StartSyncActionQueue();
        StartAsyncActionQueue();
    }

    void StartAsyncActionQueue()
    {
        if (asyncActionQueue.Count == 0 || IsAsyncQueueBlockedByMainPageSubState)
            return;

        asyncActionQueue = VisitPlan.InOrder(asyncActionQueue);
        StartFirstAsync();
        ShowForcedIfOnWay();
    }

    void OnGameStateChanged(GameStateChangedEParams change)
    {
        if (change.GameState == GameStates.MAIN_MENU)
        {
            BeginVisit(change.PreviousGameState);
            StartQueues();
        }
        else if (change.GameState != GameStates.SETTINGS)
        {
            EndVisit(wasAtHome: change.PreviousGameState == GameStates.MAIN_MENU);
            ClearQueues();
        }
    }

    void OnMainPageSubStateChanged(MainMenuSubStateChangedEParams change)
    {
        if (change.MainPageState != MainPageStates.MainMenu)
        {
            LeaveWayToLevel();
            return;
        }

        resumeAfterSubState?.Stop();
        resumeAfterSubState = StartSequence(ResumeNextFrame());
    }

    /// <summary>The controller stores the new sub-page only after it has raised the event.</summary>
    IEnumerator<Wait> ResumeNextFrame()
    {
        yield return Wait.NextFrame;
        TryStartAsyncActionQueueIfPossible();
    }
}
