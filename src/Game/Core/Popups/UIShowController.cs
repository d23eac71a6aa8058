namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Lets exactly one popup be on the screen. The others wait; when one closes or the game's state changes, the next is picked.
/// Entries that may appear in any state come before all that name their states.
/// </summary>
[Order(ExecutionOrder.PopupQueue)]
public sealed class UIShowController : Component
{
    readonly List<OfferEntry> offerQueue = [];
    readonly HashSet<SceneObject> blockers = [];
    IUIShowItem? currentShowingUI;

    public static UIShowController? Instance => The<UIShowController>();

    /// <summary>Somebody holds all popups back, for instance while there is no internet.</summary>
    public bool IsOfferPresentationBlocked => blockers.Count > 0;

    public bool IsShowingUI => currentShowingUI is not null || IsOfferPresentationBlocked;

    static GameStates State => GameStateManager.Instance?.GetCurrentGameState() ?? GameStates.MAIN_MENU;

    /// <summary>Queues a panel and shows it at once where the rules allow. One that is queued already keeps its entry.</summary>
    /// <param name="showNow">Show it whatever else is on the screen.</param>
    /// <param name="allowedStates">The states in which it may appear; none = all.</param>
    public void AddOffer(IUIShowItem item, int priority, bool showNow = false, params GameStates[] allowedStates) =>
        AddOfferWithValidation(item, priority, null, null, showNow, allowedStates);

    /// <param name="canShow">Asked right before it would be shown; when it says no, the entry is dropped.</param>
    /// <param name="onInvalidated">Told that the entry was dropped.</param>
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

    /// <summary>Whoever blocks asks for the next popup itself once it is done.</summary>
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

    void OnGameStateChanged(object? parameter)
    {
        Log.Info($"The game is in {State}");
        ShowNext();
    }

    /// <summary>
    /// With others waiting, a new panel may only come up by itself when something could be shown now: an entry for any state,
    /// or the level's own reward panel.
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

    /// <summary>The next entry that still wants to be shown; those that don't are dropped on the way.</summary>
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
