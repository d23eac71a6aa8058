/*
 * Decides when the panel may open and by which route. Arrival at the main menu, the session start
 * pool and a tap on the home button request a home turn, while the newbie rotation and the
 * development settings show the panel at once. All but the development settings rely on
 * CanOpenPanel; those have their own list of obstacles. The panel reports back through
 * OnPanelShown, which saves the current activation window, and TryAutoOpen later compares that
 * with the window of the moment to open once in each.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.RollingOffer;

/// <summary>The ways in which the panel opens.</summary>
partial class RollingOfferManager
{
    public const string RollingOfferPipelineActionId = "RollingOfferPanel";

    /// <summary>Opens the panel by itself once in every period, not only after the unlock.</summary>
    public bool AutoOpensInMainMenu { get; set; }

    /// <summary>The turn of an open that the player didn't ask for.</summary>
    internal HomeTurn AutoTurn { get; set; } = null!;

    internal HomeTurn ButtonTurn { get; set; } = null!;

    /// <summary>
    /// A panel that doesn't exist counts as not open here, so callers that need the instance check
    /// for it themselves.
    /// </summary>
    internal bool CanOpenPanel => IsAvailable() && Panel is not { Object.IsActive: true } && pendingPaidProduct == IAPProductType.none && !isPackSequenceOpen;

    /// <summary>
    /// Both turns are installed under this id, so a queued tap also keeps the automatic routes from
    /// queuing the offer again.
    /// </summary>
    static bool IsTurnQueued => MainPageEventPipelineManager.Instance?.HasAsyncAction(RollingOfferPipelineActionId) == true;

    /// <summary>For a tap on the home button.</summary>
    public void OpenPanel() => ButtonTurn.RequestForThisVisit();

    public bool CanQueueForSessionStart() => EventOffers.IsOn(LiveOpKey.RollingOffer) && !IsTurnQueued && CanOpenPanel;

    public bool TryQueueForSessionStart()
    {
        if (!CanQueueForSessionStart())
            return false;

        AutoTurn.RequestForThisVisit(isSessionStartOffer: true);
        // The answer is the turn's own state after the request, not the mere fact that a request
        // was made.
        return AutoTurn.IsQueued;
    }

    /// <summary>
    /// Stricter than CanOpenPanel, because this route skips the home turns: another popup on
    /// screen, or this panel already waiting in the popup queue, rules it out, and so does a
    /// missing controller or panel.
    /// </summary>
    public bool CanOpenForNewbieRotation() =>
        CanOpenPanel && !IsTurnQueued && UIShowController.Instance is { IsShowingUI: false } popups && RollingOfferPanel.Instance is { } panel && !popups.IsInQueue(panel);

    public bool TryOpenForNewbieRotation()
    {
        if (!CanOpenForNewbieRotation())
            return false;

        ShowPanelNow();
        return HomeTurn.IsOpen<RollingOfferPanel>();
    }

    public void ForceOfferRollingOfferFromDevelopmentSettings()
    {
        // Comes before the obstacle check, which reads the configuration.
        EnsureOfferConfig();
        if (FindForceOfferObstacle() is { } obstacle)
        {
            DeveloperLog.Skipped($"Rolling Offer force offer skipped. {obstacle}");
            return;
        }

        // Taken back below if the chain is complete, since no panel then opens whose closing would
        // clear it. Otherwise OnPanelClosed does that.
        isForcedOfferSessionOpen = true;
        RefreshPeriod();
        if (IsChainComplete)
        {
            isForcedOfferSessionOpen = false;
            DeveloperLog.Skipped("Rolling Offer force offer skipped. Rolling Offer chain is already complete.");
            return;
        }

        ShowPanelNow();
        DeveloperLog.Done("Rolling Offer force offer opened from development settings.");
    }

    /// <summary>Called by the panel when it opens.</summary>
    internal void OnPanelShown()
    {
        EnsureOfferConfig();
        RefreshPeriod();
        RollingOfferAnalytics.SendOpen();
        wasPanelPresented = true;
        EventIntroductions.MarkShown(LiveOpKey.RollingOffer);
        // Without a window the pattern doesn't match, and the saved pair stays as it was.
        if (Player is { } player && ActivationWindow is var (start, end))
            (player.RollingOfferLastShownActivationStartUtcTicks, player.RollingOfferLastShownActivationEndUtcTicks) = (start, end);

        if (Player is { RollingOfferUnlockPanelShown: false } newcomer)
        {
            newcomer.RollingOfferUnlockPanelShown = true;
            LiveOpsStagedUnlockGate.MarkRollingOfferOffered();
        }

        OnOfferStateChanged?.Invoke();
    }

    /// <summary>Called by the panel when it has closed.</summary>
    internal void OnPanelClosed()
    {
        isForcedOfferSessionOpen = false;
        OnOfferStateChanged?.Invoke();
    }

    internal static IEnumerator<Wait> ShowForButton() => HomeTurn.Popup(RollingOfferPanel.Instance);

    /// <summary>An offer at the start of a session has had its turn once it shows. Opened by a tap, it keeps that turn.</summary>
    internal static IEnumerator<Wait> ShowByItself()
    {
        var panel = RollingOfferPanel.Instance!;
        panel.OnShowAction = () =>
        {
            // The callback removes itself on its first run. Left in place, it would notify the
            // pool again at the next opening, even one from a tap.
            panel.OnShowAction = null;
            SessionStartOfferPool.NotifyOfferShown(SessionStartOfferType.RollingOffer);
        };
        return HomeTurn.Popup(panel);
    }

    static void ShowPanelNow()
    {
        if (RollingOfferPanel.Instance is { } panel)
            UIShowController.Instance?.AddOffer(panel, panel.Priority, showNow: true);
    }

    /// <summary>The calendar's cycle, the schedule's window or the period, in UTC ticks. Null between two of them.</summary>
    (long Start, long End)? ActivationWindow
    {
        get
        {
            // The first source that applies decides alone: a calendar entry between two cycles
            // gives null and doesn't fall back to the schedule or the period. Local times are
            // converted, so that the saved ticks are UTC whichever source they came from.
            if (HasCalendarEntry)
            {
                return Cycle.Current(LiveOpKey.RollingOffer) is not { } cycle ? null
                    : cycle.Config.useUtcTime ? (cycle.Start.Ticks, cycle.End.Ticks)
                    : (Time.ToUtc(cycle.Start).Ticks, Time.ToUtc(cycle.End).Ticks);
            }

            if (Config.Schedule is { UseSchedule: true } schedule)
            {
                return schedule.TryGetWindow(Time.LocalNow, out var start, out var end)
                    ? (Time.ToUtc(start).Ticks, Time.ToUtc(end).Ticks)
                    : null;
            }

            return HasActiveLockedPeriod ? (Player!.RollingOfferLockedPeriodStartUtcTicks, Player.RollingOfferLockedPeriodEndUtcTicks) : null;
        }
    }

    void OnGameStateChanged(GameStateChangedEParams change)
    {
        nextRefresh = 0;
        if (change.GameState == GameStates.MAIN_MENU)
            TryAutoOpen();
    }

    /// <summary>As the player arrives: whoever taps PLAY at once would never see a later request.</summary>
    void TryAutoOpen()
    {
        if (!IsInitialized || !GameStateManager.IsAtHome || !EventOffers.IsOn(LiveOpKey.RollingOffer) || IsTurnQueued || !CanOpenPanel || Player is not { } player)
            return;

        // Both ends must match: after a showing in window (100, 200), a window of (100, 250)
        // counts as new. A null window equals no saved pair, so it counts as not shown.
        var wasShown = (player.RollingOfferLastShownActivationStartUtcTicks, player.RollingOfferLastShownActivationEndUtcTicks) == ActivationWindow;
        // Until the first showing by any route, each arrival that passes the checks above requests
        // a turn, whatever the toggle says.
        if (!player.RollingOfferUnlockPanelShown || (AutoOpensInMainMenu && !wasShown))
            AutoTurn.RequestForThisVisit();
    }

    /// <summary>
    /// Gives the first obstacle in this order, or null if there is none. IsAvailable isn't asked,
    /// so a forced open can go ahead where the usual routes refuse.
    /// </summary>
    string? FindForceOfferObstacle() =>
        !Config.IsEnabled ? "Rolling Offer setup is inactive."
        : !SaveLoadController.IsGameDataReady ? "Player data is not ready."
        : pendingPaidProduct != IAPProductType.none ? "A Rolling Offer purchase is already in progress."
        : isPackSequenceOpen ? "Collection pack reward handoff is still running."
        : null;
}
