using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// A feature's turn in the home pipeline. It lasts as long as its sequence and then removes exactly its own action, however the
/// sequence ends. A request that the pipeline drops is queued again on the next visit home.
/// </summary>
public sealed class HomeTurn : Component
{
    const float TransitionOverlapSeconds = 0.2f;

    string id = "";
    int priority;
    bool isForced;
    Func<bool> stillWanted = null!;
    Func<IEnumerator<Wait>> show = null!;
    MainPageEventPipelineAction? action;

    /// <summary>The player is at home, on the main tab.</summary>
    public static bool IsOnMainPage => GameStateManager.IsAtHome && IsMainTabOpen;

    /// <summary>The sub-page alone isn't enough: after a challenge, the calendar can lie over the main one.</summary>
    public static bool IsMainTabOpen =>
        MainPageController.Instance is null or { MainPageState: MainPageStates.MainMenu }
        && TheCreated<MainPageFooterUIController>() is not { SelectedItem.State: not MainPageStates.MainMenu };

    /// <summary>
    /// The player has tapped PLAY, and a page came in between. One who accepts its offer goes on to the level; the event's own page opens only
    /// for others.
    /// </summary>
    public static bool IsOnWayToLevel => MainPageEventPipelineManager.Instance is { IsOnWayToLevel: true };

    /// <summary>This visit home shows the result of an event, or an offer that can't wait, such as a new season.</summary>
    public static bool IsBusy => Scenes.All<HomeTurn>().Exists(static turn =>
        (turn.priority == OfferPriorities.LiveOpsCompletePriority || EventIntroductions.IsDue(turn.Introduces)) && !turn.CanWait() && turn.stillWanted());

    /// <summary>Asks <c>stillWanted</c> on every arrival at home, for turns that follow from saved state alone.</summary>
    public bool RequestsOnArrival { get; set; }

    /// <summary>Asked when the turn is queued by itself. While true, it may have to wait for a later visit home, as for an offer.</summary>
    /// <remarks>
    /// Never use it for a turn that gives the player something. A lost result can wait only while nothing could follow it, as no win counts for
    /// the next run until the result has shown.
    /// </remarks>
    public Func<bool> CanWait { get; set; } = static () => false;

    /// <summary>The event that this offer introduces. The first offer of each run waits only a few visits home.</summary>
    public LiveOpKey? Introduces { get; set; }

    /// <summary>False while the event makes a pause of its own before it offers itself, so that its introduction isn't late.</summary>
    public Func<bool> MayIntroduce { get; set; } = static () => true;

    /// <summary>An offer follows in the same turn.</summary>
    public Func<bool> BringsOffer { get; set; } = static () => false;

    public bool IsShowing { get; private set; }

    /// <summary>Waiting in the pipeline or showing.</summary>
    public bool IsQueued => Pipeline?.ContainsAsyncAction(action) == true;

    /// <summary>The events that have begun and haven't offered themselves since.</summary>
    public static List<DueEvent> DueIntroductions => [.. Scenes.All<HomeTurn>()
        .Where(static turn => EventIntroductions.IsDue(turn.Introduces) && turn.MayIntroduce() && turn.stillWanted())
        .Select(static turn => turn.Introduces).Distinct().Select(static liveOp => EventIntroductions.Find(liveOp)!)];

    static MainPageEventPipelineManager? Pipeline => MainPageEventPipelineManager.Instance;

    /// <summary>Outlives the scene, which a level restart reloads.</summary>
    static HashSet<(string Id, int Priority)> Requested => Runtime.Current.Part<Requests>().Turns;

    /// <summary>A page's turn for a tap has the same id as the one in which it comes by itself, but another priority.</summary>
    (string, int) RequestKey => (id, priority);

    /// <param name="forced">The player can't leave the home page while it is queued.</param>
    /// <param name="stillWanted">Asked when the turn is queued and again right before it shows.</param>
    /// <param name="show">Usually <c>() => HomeTurn.Popup(MyPanel.Instance)</c>.</param>
    public static HomeTurn Install(Scene scene, string id, int priority, bool forced, Func<bool> stillWanted, Func<IEnumerator<Wait>> show)
    {
        var turn = scene.Add<HomeTurn>();
        (turn.id, turn.priority, turn.isForced, turn.stillWanted, turn.show) = (id, priority, forced, stillWanted, show);
        return turn;
    }

    /// <summary>Shows a panel through the popup queue and ends when it has closed.</summary>
    public static IEnumerator<Wait> Popup(IUIShowItem? panel)
    {
        if (panel is null || UIShowController.Instance is not { } popups)
            yield break;

        popups.AddOffer(panel, panel.Priority, showNow: false, GameStates.MAIN_MENU);
        while (popups.IsInQueue(panel))
        {
            // A panel that closed while the game was paused hasn't left the queue; one that still waits is no use in a level.
            if (popups.GetCurrentShowingUI() == panel)
            {
                if (panel is CanvasPanelBase { Object.ActiveSelf: false })
                    panel.RemoveOffer();
            }
            else if (!GameStateManager.IsAtHome)
            {
                MainPageEventPipelineManager.LogNotShown(panel.GetType().Name, "the player has left the home page");
                panel.RemoveOffer();
            }

            popups.TryShowNextOfferIfIdle();
            yield return Wait.NextFrame;
        }
    }

    /// <summary>Shows a panel that leads on to others, and ends when none of them is open.</summary>
    /// <param name="followers">One <see cref="IsOpen{T}"/> for each page that can follow.</param>
    public static IEnumerator<Wait> Pages(IUIShowItem? first, params Func<bool>[] followers)
    {
        using var popup = Popup(first);
        while (popup.MoveNext())
            yield return popup.Current;

        yield return Wait.Until(() => !Array.Exists(followers, static isOpen => isOpen()));
    }

    /// <summary>Builds no panel.</summary>
    public static bool IsOpen<T>() where T : Component => TheCreated<T>() is { Object.IsActive: true };

    /// <summary>Plays a token flight into a home button. If another one waits, the turn ends early, so that the two overlap.</summary>
    /// <param name="play">Starts the animation, and calls its argument at the end.</param>
    public static IEnumerator<Wait> Transition(int priority, Action<Action> play)
    {
        var isFollowed = Pipeline?.PriorityOfNextAction == priority;
        var isDone = false;
        play(() => isDone = true);
        yield return isFollowed ? TransitionOverlapSeconds : Wait.Until(() => isDone || !GameStateManager.IsAtHome);
    }

    /// <summary>Shows the turn once: now if the player is at home, else on the next visit.</summary>
    public void Request(bool isSessionStartOffer = false)
    {
        if (IsShowing)
            return;

        Requested.Add(RequestKey);
        if (GameStateManager.IsAtHome)
            Queue(isSessionStartOffer);
    }

    /// <summary>Queues the turn for this visit home only.</summary>
    /// <param name="isTapped">The player has asked for it, so it can't wait.</param>
    public void RequestForThisVisit(bool isSessionStartOffer = false, bool isTapped = false) => Queue(isSessionStartOffer, isTapped);

    /// <summary>Withdraws a request that isn't showing yet.</summary>
    public void Cancel()
    {
        Requested.Remove(RequestKey);
        if (!IsShowing)
            Release();
    }

    protected override void WhenActive() => this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);

    void OnGameStateChanged(GameStateChangedEParams change)
    {
        if (change.GameState == GameStates.MAIN_MENU && (RequestsOnArrival || Requested.Contains(RequestKey)))
            Queue(isSessionStartOffer: false);
    }

    void Queue(bool isSessionStartOffer, bool isTapped = false)
    {
        if (IsShowing || Pipeline is not { } pipeline || pipeline.HasAsyncAction(id))
            return;

        if (!stillWanted())
        {
            if (Requested.Remove(RequestKey))
                LogNotWanted();

            return;
        }

        // Nobody waits for a page before tapping PLAY, so an event's last visit in time can't leave its introduction to chance.
        var introduction = EventIntroductions.Find(Introduces);
        action = new MainPageEventPipelineAction(Begin, priority, id, isForced || introduction is { VisitsLeft: 0 }, isSessionStartOffer)
        {
            CanWait = !isTapped && CanWait(),
            Introduction = introduction,
            BringsOffer = BringsOffer(),
        };
        pipeline.AddAsyncActionToQueue(action);
    }

    /// <summary>The pipeline calls this again each time it restarts.</summary>
    void Begin()
    {
        if (!IsShowing)
            StartSequence(Run());
    }

    IEnumerator<Wait> Run()
    {
        IsShowing = true;
        Requested.RemoveWhere(request => request.Id == id);
        try
        {
            if (stillWanted())
            {
                var run = Introduces is { } liveOp ? Cycle.Current(liveOp)?.Start : null;
                yield return StartSequence(show());

                // Only now: one on which the program was closed, or which the player has left for a level, comes again.
                if (run is not null && GameStateManager.IsAtHome)
                    EventIntroductions.MarkShown(Introduces!.Value, run);
            }
            else
            {
                LogNotWanted();
            }
        }
        finally
        {
            IsShowing = false;
            if (Object.IsActive)
                Release();
        }
    }

    void LogNotWanted() => MainPageEventPipelineManager.LogNotShown(id, "there is no longer a reason for it");

    void Release() => Pipeline?.RemoveOwnedAsyncAction(action);

    sealed class Requests
    {
        public HashSet<(string Id, int Priority)> Turns { get; } = [];
    }
}
