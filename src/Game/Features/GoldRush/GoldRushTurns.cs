using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Asks the home page for its turns. All of them open the same popup, and closing it withdraws the others. A turn that is refused or dropped is
/// asked for again on the next visit, as long as its reason lasts.
/// </summary>
public sealed class GoldRushTurns
{
    readonly DrillOfferController offer;
    readonly GoldRushRecord record;
    readonly List<HomeTurn> turns = [];
    readonly HomeTurn offerTurn;
    readonly HomeTurn sessionStartTurn;
    readonly HomeTurn milestoneTurn;
    readonly HomeTurn buttonTurn;
    readonly HomeTurn lastChanceTurn;
    readonly HomeTurn recoveryTurn;
    readonly HomeTurn revealTurn;

    (DrillOfferOpenSource Source, IAPLocation Location) buttonRequest;

    public GoldRushTurns(Scene scene, DrillOfferController offer, GoldRushRecord record)
    {
        (this.offer, this.record) = (offer, record);
        offerTurn = Turn("DrillOfferOffer", () => IsFirstShowDue, () => ShowInTurn(playIntroScroll: true));
        sessionStartTurn = Turn("DrillOfferOffer", () => IsSessionStartShowDue, ShowOnSessionStart);
        milestoneTurn = Turn("DrillOfferMilestoneOffer", () => IsMilestoneShowDue, () => ShowInTurn());
        recoveryTurn = Turn("DrillOfferExpiredClaimRecovery", () => IsExpiredClaimRecoveryDue, () => ShowInTurn());
        revealTurn = Turn("DrillOfferPremiumUnlockReveal", () => offer.Reveal.IsRevealDue, () => ShowInTurn());
        lastChanceTurn = Turn(
            "DrillOfferLastChance", () => IsLastChanceShowDue, () => ShowInTurn(DrillOfferOpenSource.LastChance), OfferPriorities.DrillOfferLastChancePriority);

        // Both open the same page, and the second goes first.
        offerTurn.Introduces = milestoneTurn.Introduces = LiveOpKey.DrillOffer;
        offerTurn.CanWait = sessionStartTurn.CanWait = static () => true;
        milestoneTurn.CanWait = () => !offer.IsPremiumUnlocked;
        buttonTurn = Turn(
            "DrillOfferButton", () => offer.CanOpenMainPopup, () => ShowInTurn(buttonRequest.Source, location: buttonRequest.Location),
            OfferPriorities.DrillOfferButtonClickPipelinePriority, forced: false);

        HomeTurn Turn(
            string id, Func<bool> stillWanted, Func<IEnumerator<Wait>> show, int priority = OfferPriorities.DrillOfferPriority, bool forced = true)
        {
            var turn = HomeTurn.Install(scene, id, priority, forced, stillWanted, show);
            turns.Add(turn);
            return turn;
        }
    }

    /// <summary>The player has left the home page since the start of the session, at which the page chooses the offers itself.</summary>
    public bool HasLeftHome { get; set; }

    /// <summary>False while the tests keep the home page free.</summary>
    static bool MayOfferItself => EventOffers.IsOn(LiveOpKey.DrillOffer);

    /// <summary>A cycle that the player hasn't seen yet.</summary>
    bool IsFirstShowDue => MayOfferItself && offer.CanOpenMainPopup && record.Data is { HasShownCycleOffer: false, PremiumUnlocked: false };

    bool IsMilestoneShowDue => MayOfferItself && offer.CanOpenMainPopup && record.Data is { PendingMilestoneForceAutoOpen: true };

    bool IsSessionStartShowDue =>
        MayOfferItself && offer.CanOpenMainPopup && record.Data is { WasPurchasedInCycle: false } && !DrillOfferController.IsMainPopupCurrentlyOpen;

    bool IsExpiredClaimRecoveryDue =>
        offer.IsExpiredClaimRecoveryPresentationActive && offer.Track.FirstUnpaidMilestone >= 0
        && !offer.IsExpiredClaimRecoveryShowcaseRunning && !DrillOfferController.IsMainPopupCurrentlyOpen;

    bool IsLastChanceShowDue => record.Data is { LastChanceWindowActive: true, LastChancePopupPending: true } && offer.CanOpenMainPopup;

    /// <summary>Opens the popup for a tap, after whatever the home page is showing.</summary>
    public void QueueMainPopupFromButton(DrillOfferOpenSource source, IAPLocation location = IAPLocation.Unknown)
    {
        buttonRequest = (source, location);
        buttonTurn.RequestForThisVisit();
    }

    public bool CanQueueMainPopupForSessionStart() => IsSessionStartShowDue && !turns.Exists(static turn => turn.IsQueued);

    /// <returns>True if the pipeline has accepted it.</returns>
    public bool TryQueueMainPopupForSessionStart()
    {
        if (!CanQueueMainPopupForSessionStart())
            return false;

        sessionStartTurn.Request(isSessionStartOffer: true);
        if (sessionStartTurn.IsQueued)
            return true;

        sessionStartTurn.Cancel();
        return false;
    }

    /// <summary>Requests whatever is due.</summary>
    public void RequestHomeTurns()
    {
        if (!GameStateManager.IsAtHome)
            return;

        if (HasLeftHome || record.Data is { PendingMilestoneForceAutoOpen: true })
        {
            TryQueueMainMenuOffer();
            offer.TryPlayPendingLevelCompleteShowcaseInOpenPopup();
        }

        lastChanceTurn.RequestForThisVisit();
        TryQueuePendingExpiredClaimRecoveryAction();
        RequestOwedReveal();
    }

    /// <summary>
    /// A tier that was bought in a level's shop, or delivered after a restart, is revealed at home. Any other one follows its purchase's result.
    /// </summary>
    public void RequestOwedReveal()
    {
        var isShowingPurchase = offer.Reveal.IsShowingPurchase || IAPResultPopupController.Instance is { IsPresenting: true };
        if (offer.Reveal.IsOwed && GameStateManager.IsAtHome && !isShowingPurchase)
            revealTurn.RequestForThisVisit();
    }

    /// <summary>Requests the offer, unless the popup opens anyway.</summary>
    public void TryQueueMainMenuOffer()
    {
        if (!GameStateManager.IsAtHome || turns.Exists(static turn => turn.IsQueued))
            return;

        (record.Data is { PendingMilestoneForceAutoOpen: true } ? milestoneTurn : offerTurn).RequestForThisVisit();
    }

    public void TryQueuePendingExpiredClaimRecoveryAction()
    {
        if (GameStateManager.IsAtHome)
            recoveryTurn.RequestForThisVisit();
    }

    /// <summary>The player has seen the purchase's result at home.</summary>
    public void RequestReveal() => revealTurn.RequestForThisVisit();

    public void Cancel() => turns.ForEach(static turn => turn.Cancel());

    /// <summary>Withdraws what only the cycle that was bought could show.</summary>
    public void CancelOfBoughtCycle()
    {
        recoveryTurn.Cancel();
        revealTurn.Cancel();
    }

    IEnumerator<Wait> ShowInTurn(DrillOfferOpenSource source = DrillOfferOpenSource.AutoQueue, bool playIntroScroll = false, IAPLocation location = IAPLocation.Unknown)
    {
        offer.OpenMainPopup(fromNmm: false, playIntroScroll, source, location);
        var popup = DrillOfferMainPopupController.Instance;
        return UIShowController.Instance?.IsInQueue(popup!) == true ? HomeTurn.Popup(popup) : HomeTurn.Popup(null);
    }

    IEnumerator<Wait> ShowOnSessionStart()
    {
        var popup = DrillOfferMainPopupController.Instance!;
        popup.OnShowAction = () =>
        {
            popup.OnShowAction = null;
            SessionStartOfferPool.NotifyOfferShown(SessionStartOfferType.GoldRush);
        };
        return ShowInTurn(playIntroScroll: record.Data is { HasShownCycleOffer: false });
    }
}
