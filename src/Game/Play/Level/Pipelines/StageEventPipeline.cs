namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Queues the actions at the end of a level. Synchronous ones run at once. Asynchronous ones run one at a time; the owner removes each
/// when it is done.
/// </summary>
public abstract class StageEventPipeline : Component
{
    readonly List<StageEventPipelineAction> syncActionQueue = [];
    readonly List<StageEventPipelineAction> asyncActionQueue = [];

    bool syncsStarted;

    public bool CanSkip() => asyncActionQueue.Count == 0;

    /// <summary>The state of the game in which the queues run.</summary>
    protected abstract GameStates State { get; }

    bool IsRunning => syncsStarted && IsInState;

    bool IsInState => GameStateManager.Instance?.CheckGameState(State) == true;

    public void AddSyncActionToQueue(StageEventPipelineAction action)
    {
        if (!TryInsert(syncActionQueue, syncActionQueue.Count, action))
            return;

        if (IsRunning)
            StartSyncActionQueue();
    }

    public void AddAsyncActionToQueue(StageEventPipelineAction action)
    {
        if (TryInsert(asyncActionQueue, asyncActionQueue.Count, action) && asyncActionQueue.Count == 1 && IsRunning)
            StartAsyncActionQueue();
    }

    /// <summary>Inserts the action right after the running one.</summary>
    public void InsertAsyncActionToHeadOfQueue(StageEventPipelineAction action) =>
        TryInsert(asyncActionQueue, IsInState && asyncActionQueue.Count > 0 ? 1 : 0, action);

    /// <summary>Removes the running action and starts the next. Ignored once the game state has changed.</summary>
    public void RemoveAsyncActionFromQueue()
    {
        if (!IsInState)
            return;

        RemoveAsyncActionFromQueueWithoutStartOther();
        StartAsyncActionQueue();
    }

    public void RemoveAsyncActionFromQueueWithoutStartOther() => RemoveFirst(asyncActionQueue);

    public void RemoveSyncActionFromQueue() => RemoveFirst(syncActionQueue);

    public virtual void StartQueues()
    {
        syncsStarted = true;
        StartSyncActionQueue();
        StartAsyncActionQueue();
    }

    public void StartSyncActionQueue()
    {
        while (syncActionQueue.Count > 0)
        {
            syncActionQueue[0].Action?.Invoke();
            RemoveSyncActionFromQueue();
        }
    }

    public void StartAsyncActionQueue()
    {
        var sorted = asyncActionQueue.OrderBy(static action => action.ActionPriority).ToList();
        asyncActionQueue.Clear();
        asyncActionQueue.AddRange(sorted);
        StartFirstAsync();
    }

    public void StartFirstAsync()
    {
        if (asyncActionQueue.Count > 0)
            asyncActionQueue[0].Action?.Invoke();
    }

    public void ClearSyncActionQueue() => syncActionQueue.Clear();

    public void ClearAsyncActionQueue() => asyncActionQueue.Clear();

    public void ClearQueues()
    {
        ClearSyncActionQueue();
        ClearAsyncActionQueue();
        syncsStarted = false;
    }

    /// <summary>Developer aid: plays a token pop-in on every visible reward tile.</summary>
    public void TestLiveOpsPops() => LiveOpsPopInAnimation.PlayTests(Scenes.All<RewardTile>(hidden: false));

    protected override void WhenActive() => this.Listen(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);

    static bool TryInsert(List<StageEventPipelineAction> queue, int place, StageEventPipelineAction action)
    {
        if (queue.Exists(queued => queued.ActionID == action.ActionID))
        {
            Log.Warning($"Action Already Added: {action.ActionID}");
            return false;
        }

        queue.Insert(place, action);
        return true;
    }

    static void RemoveFirst(List<StageEventPipelineAction> queue)
    {
        if (queue.Count > 0)
            queue.RemoveAt(0);
    }

    void OnGameStateChanged(object? parameter)
    {
        if (parameter is not GameStateChangedEParams { GameState: var state, PreviousGameState: var before })
            return;

        // Re-entering the state must not restart the running action.
        if (state == State && before != State)
            StartQueues();
        else if (state is GameStates.PLAYING or GameStates.PAUSE)
            ClearQueues();
    }
}

/// <param name="ActionPriority">The lowest asynchronous action runs first.</param>
/// <param name="ActionID">A queue holds each id at most once.</param>
public sealed record StageEventPipelineAction(Action? Action, int ActionPriority, string ActionID);
