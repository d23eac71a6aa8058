namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The popup queue: shows one popup at a time, and picks the next when one closes or the game state changes. Entries allowed in every
/// state come before those restricted to some states.
/// </summary>
[Order(ExecutionOrder.PopupQueue)]
public sealed class UIShowController : Component
{
    readonly List<OfferEntry> offerQueue = [];
    readonly HashSet<SceneObject> blockers = [];
    IUIShowItem? currentShowingUI;

    public static UIShowController? Instance => The<UIShowController>();

    /// <summary>True while a blocker holds all popups back, for example the no-internet screen.</summary>
    public bool IsOfferPresentationBlocked => blockers.Count > 0;

    public bool IsShowingUI => currentShowingUI is not null || IsOfferPresentationBlocked;

    static GameStates State => GameStateManager.Instance?.GetCurrentGameState() ?? GameStates.MAIN_MENU;

    /// <summary>Queues a panel and shows it immediately if allowed. A panel that is already queued keeps its entry.</summary>
    /// <param name="showNow">Show it even if another popup is open.</param>
    /// <param name="allowedStates">The states in which it may appear; empty means all.</param>
    public void AddOffer(IUIShowItem item, int priority, bool showNow = false, params GameStates[] allowedStates) =>
        AddOfferWithValidation(item, priority, null, null, showNow, allowedStates);

    /// <param name="canShow">Checked just before showing; false drops the entry.</param>
    /// <param name="onInvalidated">Called when the entry is dropped.</param>
    public void AddOfferWithValidation(IUIShowItem item, int priority, Func<bool>? canShow, Action? onInvalidated, bool showNow = false, params GameStates[] allowedStates)
    {
        var entry = offerQueue.Find(queued => queued.Item == item);
        if (entry is null)
            offerQueue.Add(entry = new OfferEntry(item, priority, allowedStates, canShow, onInvalidated));

        if (IsOfferPresentationBlocked || !(showNow || MayShowAddedNow()))
            return;

        if (entry.CanShow?.Invoke() == false)
        {
            Invalidate(entry);
            RaiseQueueReadyIfNeeded();
            ShowNext();
            return;
        }

        Show(item);
    }

    public void RemoveOffer(IUIShowItem? item)
    {
        if (item is null)
            return;

        offerQueue.RemoveAll(entry => entry.Item == item);
        if (currentShowingUI == item)
            currentShowingUI = null;

        RaiseQueueReadyIfNeeded();
    }

    public void TryShowNextOfferIfIdle()
    {
        if (currentShowingUI is null)
            ShowNext();
    }

    public bool IsInQueue(IUIShowItem item) => offerQueue.Exists(entry => entry.Item == item);

    public IUIShowItem? GetCurrentShowingUI() => currentShowingUI;

    /// <summary>The owner must request the next popup itself after unregistering.</summary>
    public void RegisterOfferPresentationBlocker(SceneObject? owner)
    {
        if (owner is not null)
            blockers.Add(owner);
    }

    public void UnregisterOfferPresentationBlocker(SceneObject? owner)
    {
        if (owner is not null)
            blockers.Remove(owner);
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypes.UI_ACTIVATION, OnUIActivation);
        this.Listen(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
    }

    void OnUIActivation(object? parameter)
    {
        if (parameter is not UIActivationEventParameters activation)
            throw new ArgumentException("UI parameter is null!", nameof(parameter));

        if (activation.UIActivation == UIActivation.Closed)
            ShowNext();
    }

    void OnGameStateChanged()
    {
        Log.Info($"Game state changed to {State}");
        ShowNext();
    }

    /// <summary>
    /// With other entries waiting, a new panel opens immediately only if the queue holds an entry allowed in every state, or the
    /// level's reward panel.
    /// </summary>
    bool MayShowAddedNow()
    {
        if (currentShowingUI is not null)
            return false;

        if (offerQueue.Count == 1)
            return offerQueue[0].MayAppearIn(State);

        return offerQueue.Exists(entry => entry.AllowedStates.Length == 0
            || (entry.Item is CheckPointPanel && entry.AllowedStates.Contains(State)));
    }

    void ShowNext()
    {
        if (IsOfferPresentationBlocked)
            return;

        if (PickValid() is { } picked && currentShowingUI is null)
            Show(picked);
    }

    void Show(IUIShowItem item)
    {
        currentShowingUI = item;
        item.ShowOffer();
    }

    /// <summary>The next entry that passes its check; entries that fail are dropped.</summary>
    IUIShowItem? PickValid()
    {
        var hasDropped = false;
        while (Pick() is { } entry)
        {
            if (entry.CanShow?.Invoke() != false)
                return entry.Item;

            Invalidate(entry);
            hasDropped = true;
        }

        if (hasDropped)
            RaiseQueueReadyIfNeeded();

        return null;
    }

    OfferEntry? Pick()
    {
        OfferEntry? Lowest(Func<OfferEntry, bool> isCandidate) => offerQueue.Where(isCandidate).MinBy(entry => entry.Priority);

        return Lowest(entry => entry.AllowedStates.Length == 0) ?? Lowest(entry => entry.AllowedStates.Contains(State));
    }

    void Invalidate(OfferEntry entry)
    {
        offerQueue.Remove(entry);
        entry.OnInvalidated?.Invoke();
    }

    void RaiseQueueReadyIfNeeded()
    {
        if (!offerQueue.Exists(entry => entry.MayAppearIn(State)))
            EventTypes.UIShowQueueIsReady.Raise();
    }

    sealed record OfferEntry(IUIShowItem Item, int Priority, GameStates[] AllowedStates, Func<bool>? CanShow, Action? OnInvalidated)
    {
        public bool MayAppearIn(GameStates state) => AllowedStates.Length == 0 || AllowedStates.Contains(state);
    }
}
