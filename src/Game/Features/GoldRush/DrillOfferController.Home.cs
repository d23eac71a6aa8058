/*
 * Turns each reason for opening the gold-rush popup at home into a turn with a condition, a
 * priority and a show routine. Install builds these turns and keeps them in one list, which the
 * queue checks and CancelTurns go through. Changes of game state or main page refresh the cycle
 * and then request turns through RequestHomeTurns, while taps and the session start request theirs
 * directly. Whichever turn runs ends in ShowInTurn, which opens the popup. The conditions read the
 * save and the purchase flags kept by the rest of the class.
 */
using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Asks the home page for its turns. All of them open the same popup, and closing it withdraws the others.</summary>
partial class DrillOfferController
{
    readonly List<HomeTurn> turns = [];

    /// <summary>
    /// Install assigns the turns only after scene.Add has returned, so code that runs inside Add
    /// still finds them null.
    /// </summary>
    HomeTurn offerTurn = null!;
    HomeTurn sessionStartTurn = null!;
    HomeTurn milestoneTurn = null!;
    HomeTurn buttonTurn = null!;
    HomeTurn lastChanceTurn = null!;
    HomeTurn recoveryTurn = null!;
    HomeTurn revealTurn = null!;
    (DrillOfferOpenSource Source, IAPLocation Location) buttonRequest;
    /// <summary>
    /// Set on leaving the main menu state or its main page, and not reset here. Until then
    /// RequestHomeTurns holds back the ordinary offer.
    /// </summary>
    bool hasExitedMainMenuSinceStartup;

    /// <summary>False while the tests keep the home page free.</summary>
    static bool MayOfferItself => EventOffers.IsOn(LiveOpKey.DrillOffer);

    static bool IsInLevelStateForLastChance => GameStateManager.Instance?.GetCurrentGameState()
        is GameStates.PLAYING or GameStates.LEVEL_COMPLETE or GameStates.LEVEL_FAIL or GameStates.TUTORIAL or GameStates.CHALLENGE_MODE;

    /// <summary>A cycle that the player hasn't seen yet.</summary>
    bool IsFirstShowDue => MayOfferItself && CanOpenMainPopup && saveData is { HasShownCycleOffer: false, PremiumUnlocked: false };

    bool IsMilestoneShowDue => MayOfferItself && CanOpenMainPopup && saveData is { PendingMilestoneForceAutoOpen: true };

    /// <summary>
    /// Doesn't look at HasShownCycleOffer, so a cycle already seen is due again until its tier is
    /// bought. A missing save fails the pattern.
    /// </summary>
    bool IsSessionStartShowDue => MayOfferItself && CanOpenMainPopup && saveData is { WasPurchasedInCycle: false } && !IsMainPopupCurrentlyOpen;

    bool IsRevealDue =>
        isPremiumUnlockOwed && !isPremiumUnlockReady && !pendingDirectShopPurchaseContext && saveData is { PendingPremiumUnlockAutoOpen: true }
        && IsPremiumUnlocked && CanOpenMainPopup && !IsMainPopupCurrentlyOpen;

    public static void Install(Scene scene)
    {
        var offer = scene.Add<DrillOfferController>();
        offer.offerTurn = Turn("DrillOfferOffer", () => offer.IsFirstShowDue, () => offer.ShowInTurn(playIntroScroll: true));
        offer.sessionStartTurn = Turn("DrillOfferOffer", () => offer.IsSessionStartShowDue, offer.ShowOnSessionStart);
        offer.milestoneTurn = Turn("DrillOfferMilestoneOffer", () => offer.IsMilestoneShowDue, () => offer.ShowInTurn());
        offer.recoveryTurn = Turn("DrillOfferExpiredClaimRecovery", () => offer.IsExpiredClaimRecoveryDue, () => offer.ShowInTurn());
        offer.revealTurn = Turn("DrillOfferPremiumUnlockReveal", () => offer.IsRevealDue, () => offer.ShowInTurn());
        offer.lastChanceTurn = Turn(
            "DrillOfferLastChance", () => offer.IsLastChanceShowDue, () => offer.ShowInTurn(DrillOfferOpenSource.LastChance),
            OfferPriorities.DrillOfferLastChancePriority);
        offer.offerTurn.Introduces = LiveOpKey.DrillOffer;
        offer.offerTurn.CanWait = offer.sessionStartTurn.CanWait = static () => true;
        // Once the tier is unlocked, a milestone turn can no longer wait.
        offer.milestoneTurn.CanWait = () => !offer.IsPremiumUnlocked;
        // buttonRequest is read when the turn shows, not when it is requested. If a Button tap is
        // followed by a Shop tap before that, the popup opens with Shop.
        offer.buttonTurn = Turn(
            "DrillOfferButton", () => offer.CanOpenMainPopup, () => offer.ShowInTurn(offer.buttonRequest.Source, location: offer.buttonRequest.Location),
            OfferPriorities.DrillOfferButtonClickPipelinePriority, forced: false);

        HomeTurn Turn(
            string id, Func<bool> stillWanted, Func<IEnumerator<Wait>> show, int priority = OfferPriorities.DrillOfferPriority, bool forced = true)
        {
            var turn = HomeTurn.Install(scene, id, priority, forced, stillWanted, show);
            // A turn left out of this list would be missed by CancelTurns and by the checks that
            // keep a second offer from being queued.
            offer.turns.Add(turn);
            return turn;
        }
    }

    public static void CountWonLevels() => WonLevels.CountFor(
        LiveOpKey.DrillOffer, static () => Instance?.CountingRun, static () => Instance!.CountWin(), Instance);

    /// <summary>Opens the popup for a tap, after whatever the home page is showing.</summary>
    public void QueueMainPopupFromButton(DrillOfferOpenSource source, IAPLocation location = IAPLocation.Unknown)
    {
        buttonRequest = (source, location);
        buttonTurn.RequestForThisVisit();
    }

    /// <summary>
    /// The list includes the session-start turn itself, so a second call while it is queued gives
    /// false.
    /// </summary>
    public bool CanQueueMainPopupForSessionStart() => IsSessionStartShowDue && !turns.Exists(static turn => turn.IsQueued);

    /// <returns>True if the pipeline has accepted it.</returns>
    public bool TryQueueMainPopupForSessionStart()
    {
        if (!CanQueueMainPopupForSessionStart())
            return false;

        sessionStartTurn.Request(isSessionStartOffer: true);
        if (sessionStartTurn.IsQueued)
            return true;

        // The request wasn't queued, so it is withdrawn before the caller is told false.
        sessionStartTurn.Cancel();
        return false;
    }

    void OnGameStateChanged(GameStateChangedEParams change)
    {
        if (!isInitialized)
            return;

        if (change.GameState != GameStates.MAIN_MENU)
        {
            hasExitedMainMenuSinceStartup = true;
            // A purchase from the stuck panel is made during LEVEL_FAIL, so that state keeps its
            // context. Going on to PLAYING, for example, clears it.
            if (change.GameState != GameStates.LEVEL_FAIL)
                ClearPendingNmmPurchaseContext();
        }
        else if (EnforceFeatureState())
        {
            // The refresh comes first because the turns' conditions read the cycle's state.
            RefreshCycleState(forceRaise: false, isTimerTick: false);
            RequestHomeTurns();
        }
    }

    void OnMainPageSubStateChanged(MainMenuSubStateChangedEParams change)
    {
        if (!isInitialized)
            return;

        if (change.MainPageState != MainPageStates.MainMenu)
        {
            // Changing to another page counts as leaving, but unlike a change of game state it
            // keeps the purchase context.
            hasExitedMainMenuSinceStartup = true;
        }
        else if (EnforceFeatureState())
        {
            RefreshCycleState(forceRaise: false, isTimerTick: false);
            RequestHomeTurns();
        }
    }

    /// <summary>Requests whatever is due. At the start of a session the home page chooses the offers itself.</summary>
    void RequestHomeTurns()
    {
        if (!GameStateManager.IsAtHome)
            return;

        // A pending milestone doesn't wait for the player to have left the main menu once.
        if (hasExitedMainMenuSinceStartup || saveData is { PendingMilestoneForceAutoOpen: true })
        {
            TryQueueMainMenuOffer();
            TryPlayPendingLevelCompleteShowcaseInOpenPopup();
        }

        lastChanceTurn.RequestForThisVisit();
        TryQueuePendingExpiredClaimRecoveryAction();
        RequestOwedReveal();
    }

    /// <summary>
    /// A tier that was bought in a level's shop, or delivered after a restart, is revealed at home. Any other one follows its purchase's result.
    /// </summary>
    void RequestOwedReveal()
    {
        // While the shop sequence or the result popup is running, the reveal is left to
        // OnIapSuccessContinue. If either is null, it doesn't block.
        if (isPremiumUnlockOwed && GameStateManager.IsAtHome && shopPresentation is not { IsRunning: true } && IAPResultPopupController.Instance is not { IsPresenting: true })
            revealTurn.RequestForThisVisit();
    }

    void TryQueueMainMenuOffer()
    {
        // One queued turn is enough, as they share a popup. A pending milestone gets its own turn
        // because offerTurn's condition fails once the cycle has been shown.
        if (!GameStateManager.IsAtHome || turns.Exists(static turn => turn.IsQueued))
            return;

        (saveData is { PendingMilestoneForceAutoOpen: true } ? milestoneTurn : offerTurn).RequestForThisVisit();
    }

    void CancelTurns() => turns.ForEach(static turn => turn.Cancel());

    IEnumerator<Wait> ShowInTurn(DrillOfferOpenSource source = DrillOfferOpenSource.AutoQueue, bool playIntroScroll = false, IAPLocation location = IAPLocation.Unknown)
    {
        OpenMainPopup(fromNmm: false, playIntroScroll, source, location);
        var popup = DrillOfferMainPopupController.Instance;
        // OpenMainPopup can return without opening anything and doesn't report it, so the queue is
        // asked. This method has no yield, so the popup is opened during the call itself.
        return UIShowController.Instance?.IsInQueue(popup!) == true ? HomeTurn.Popup(popup) : HomeTurn.Popup(null);
    }

    IEnumerator<Wait> ShowOnSessionStart()
    {
        var popup = DrillOfferMainPopupController.Instance!;
        popup.OnShowAction = () =>
        {
            // Clears itself so that a later showing of the same popup isn't reported as a
            // session-start offer.
            popup.OnShowAction = null;
            SessionStartOfferPool.NotifyOfferShown(SessionStartOfferType.GoldRush);
        };
        // The argument is evaluated before OpenMainPopup sets HasShownCycleOffer, so a new cycle
        // still gets its intro scroll.
        return ShowInTurn(playIntroScroll: saveData is { HasShownCycleOffer: false });
    }
}
