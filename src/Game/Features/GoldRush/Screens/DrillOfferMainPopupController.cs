/*
 * Ties the page to the running offer: it redraws from the offer's state and passes purchases and
 * claims back to it. OnOpened takes the current offer, subscribes to its events, refreshes, and
 * then picks the animation to play; OnClosed undoes the subscriptions and resets what belongs to
 * one showing. RefreshUI redraws the head at any time but the rows only when no animation runs,
 * and the refresh after the animation catches up. Taps on a row arrive in OnRowTapped, which
 * explains, refuses or claims.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold rush's page: the tier on offer, and a cart for each milestone. It keeps no state of its own.</summary>
public sealed partial class DrillOfferMainPopupController : QueuedPanel, IMonetizationUITrackable, IBlocksInterstitials, IBackPressed
{
    public const string Location = "drill_offer";

    /// <summary>
    /// Null until the first opening and kept after a close, hence the null checks in code that can
    /// run outside a showing.
    /// </summary>
    DrillOfferController? offer;

    /// <summary>The player has asked to leave while the page played an animation.</summary>
    bool closesAfterAnimation;

    public static DrillOfferMainPopupController? Instance => The<DrillOfferMainPopupController>();

    public override bool IsFullScreen => true;

    public string MonetizationLocation => Location;

    public bool IsOpenedFromNmm { get; set; }

    /// <summary>Begins the next showing with a look at the whole track.</summary>
    public bool PlaysIntroScroll { get; set; }

    /// <summary>Lets the page settle before its rows fill.</summary>
    public bool DelaysOpeningFill { get; set; }

    /// <summary>Only the page's own animations hold it open, never anything that waits elsewhere.</summary>
    public bool IsCloseBlockedByAnimation => presentation is { IsRunning: true };

    /// <summary>Waits for the end of the page's animation.</summary>
    public override void OnClickCloseButton()
    {
        // During an animation this only notes the wish, and RefreshAfter calls the method again at
        // the end. That second call clears the flag and really closes.
        closesAfterAnimation = IsCloseBlockedByAnimation;
        if (closesAfterAnimation)
            return;

        offer?.OnLastChancePopupClosedWithoutPurchase();
        base.OnClickCloseButton();
    }

    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    protected override void WhenCreated()
    {
        list.Scrolled = HideLockedInfoWhenScrolled;
        // Reads offer and IsOpenedFromNmm when the button is tapped, so it can be set once, before
        // there is an offer.
        buyButton.BuyOverride = () => offer?.RequestPurchase(IsOpenedFromNmm);
    }

    protected override void OnOpened()
    {
        (offer, closesAfterAnimation) = (DrillOfferController.Instance!, false);
        OpenPopUpSequence().With(Ease.OutBack, Motions.Overshoot);
        DrillOfferEventController.SendOffered(offer, offer.CurrentPopupOpenSource);
        base.OnOpened();
        // Each of these three needs its counterpart in OnClosed, or a closed page would go on
        // refreshing and a second opening would refresh twice.
        offer.StateChanged += RefreshUI;
        offer.ProgressChanged += RefreshUI;
        offer.TimerChanged += RefreshHead;
        this.Listen(IAPEventTypes.IAPPricesUpdated, RefreshHead);
        // Comes before the animations, as it creates the rows that they look up by index, and
        // before the impression, as it decides whether the buy button is shown.
        RefreshUI();
        if (buyButton.Object.IsActive)
            MonetizationUITracking.RaiseIapImpression(Location, buyButton);

        // The recovery goes first, then the level showcase, and the plain opening plays only if
        // neither starts. The opening replaces an unlock that RefreshUI has just begun; that one
        // isn't marked as played yet, so the refresh after the opening can begin it anew.
        if (!offer.TryPlayPendingExpiredClaimRecoveryShowcase(this) && !offer.TryPlayPendingLevelCompleteShowcaseInOpenPopup())
            Present(PlayOpening());
    }

    protected override void OnClosed()
    {
        presentation?.Stop();
        PlaysIntroScroll = DelaysOpeningFill = showsPadlocksForReveal = false;
        list.Enabled = true;
        lockedInfo.Hide();
        if (offer is { } closed)
        {
            closed.StateChanged -= RefreshUI;
            closed.ProgressChanged -= RefreshUI;
            closed.TimerChanged -= RefreshHead;
        }

        base.OnClosed();
    }

    protected override void BeforeNextPanel() => offer?.OnMainPopupClosed();

    void RefreshUI()
    {
        RefreshHead();
        if (IsCloseBlockedByAnimation)
            return;

        // Has to be set before the rows are refreshed, because StateOf reads it.
        showsPadlocksForReveal = offer!.Reveal.IsPremiumUnlockPresentationReadyToPlay;
        RefreshRows(offer.Progress, canClaim: true);
        if (showsPadlocksForReveal)
            Present(PlayPremiumUnlock());
    }

    /// <summary>The time, the sentence and the purchase.</summary>
    void RefreshHead()
    {
        var isBought = offer!.IsPremiumUnlockedForPopup;
        var isOnSale = offer.IsOnSale && !isBought;
        timeChip.Text = offer.GetRemainingTimeText();
        timeChip.IsUrgent = Countdown.IsUrgent(offer.GetRemainingTime());
        // The first case that holds wins: a payout hides the purchase state, and a bought tier is
        // never called too late.
        ShowTier(offer.Track.GetCurrentTier(), offer.Track.GetCurrentTierTotalRewardCoins(), offer.IsExpiredClaimRecoveryPresentationActive ? "DrillOffer_Payout"
            : isBought ? "DrillOffer_WinLevelsToEarnGolds"
            : isOnSale ? "DrillOffer_UnlockOfferToEarn"
            : "DrillOffer_TooLate");
        buyButton.Object.SetActive(isOnSale);
        tapHint.Object.SetActive(offer.IsPremiumUnlocked);
        PulseTotal(isBought && offer.Track.HasAnyClaimableMilestoneForPopup && !IsCloseBlockedByAnimation);
        if (!isOnSale)
            return;

        if (buyButton.ProductType != offer.GetCurrentTierProductType())
            buyButton.ProductType = offer.GetCurrentTierProductType();

        price.Text = offer.GetCurrentTierPriceText();
        // Stays bright only when an animation locks the button, not when the tier can't be
        // purchased.
        buyButton.Button.StaysBright = IsCloseBlockedByAnimation;
        buyButton.Button.Interactable = offer.CanPurchaseCurrentTier && !IsCloseBlockedByAnimation;
    }

    void RefreshRows(int progress, bool canClaim)
    {
        while (rows.Count < offer!.Track.MilestoneCount)
            rows.Add(AddRow());

        foreach (var (index, row) in rows.Index())
        {
            // If the track goes from five milestones to three, rows 3 and 4 are kept but hidden.
            row.Object.SetActive(index < offer.Track.MilestoneCount);
            if (index < offer.Track.MilestoneCount && !row.IsClaimCollectAnimationRunning)
                row.Configure(StateOf(index, progress, canClaim));
        }
    }

    /// <summary>
    /// During the reveal a bought tier still gets padlocks and no claimable carts, so that the
    /// padlocks are there to fall.
    /// </summary>
    MilestoneRowState StateOf(int index, int progress, bool canClaim) => new(
        index, offer!.Track.GetCurrentTier(), progress, offer.Track.GetMilestoneTarget(index), offer.Track.GetMilestoneReward(index), offer.Track.IsMilestoneClaimed(index),
        canClaim && !showsPadlocksForReveal && offer.Track.CanClaimMilestoneForPopup(index), showsPadlocksForReveal || !offer.IsPremiumUnlockedForPopup);

    void OnRowTapped(DrillOfferMilestoneRow row)
    {
        // A full but locked cart shows the bubble while the offer is on sale, and only refuses
        // once it can't be bought any more.
        if (row.State.IsWaitingForPurchase && offer!.IsOnSale)
            ShowLockedInfo(row);
        else if (row.State.IsWaitingForPurchase)
            row.Refuse();
        else if (!IsCloseBlockedByAnimation)
            ClaimRow(row);
    }

    void ClaimRow(DrillOfferMilestoneRow row)
    {
        lockedInfo.Hide();
        if (offer!.TryClaimMilestoneForPopup(row.State.Index, out var reward))
        {
            // The reward is already claimed here. This tween isn't a presentation, so the page can
            // be closed and other carts tapped while it plays.
            row.PlayClaimCollectAnimation(reward).OnKill(RefreshIfOpen);
            return;
        }

        RefreshUI();
        if (row.State.IsClaimable)
            row.Refuse();
    }

    void RefreshIfOpen()
    {
        // The tween can also be killed by the page going away, when there is nothing to redraw.
        if (Object.IsActive)
            RefreshUI();
    }
}
