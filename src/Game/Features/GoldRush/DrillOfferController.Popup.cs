using Quenmarsh.Vellacor.Endless.Timer;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Opens the popup, and keeps what it has shown.</summary>
partial class DrillOfferController
{
    static readonly GameStates[] popupStates = [GameStates.MAIN_MENU, GameStates.LEVEL_FAIL, GameStates.UI_SHOWING];

    IAPLocation currentPopupIAPLocation;
    bool isLevelCompleteShowcaseRunning;

    /// <summary>What opened the popup that is showing.</summary>
    public DrillOfferOpenSource CurrentPopupOpenSource { get; private set; }

    public bool CanOpenMainPopup => CanShowOffer || IsExpiredClaimRecoveryPresentationActive;

    internal static bool IsMainPopupCurrentlyOpen => HomeTurn.IsOpen<DrillOfferMainPopupController>();

    /// <summary>Hands the popup to the popup queue.</summary>
    /// <param name="playIntroScroll">Begins with a look at the whole track.</param>
    public void OpenMainPopup(bool fromNmm, bool playIntroScroll, DrillOfferOpenSource source, IAPLocation location = IAPLocation.Unknown)
    {
        if (!CanOpenMainPopup || IsMainPopupCurrentlyOpen || DrillOfferMainPopupController.Instance is not { } popup)
            return;

        CurrentPopupOpenSource = source;
        currentPopupIAPLocation = fromNmm ? IAPLocation.NMM : location;
        if (fromNmm)
            MarkPendingNmmPurchaseContext();

        var hasNewSource = RememberTriggerSource(source);
        MarkOfferAsShown(mustSave: hasNewSource);
        popup.IsOpenedFromNmm = fromNmm;
        popup.PlaysIntroScroll = playIntroScroll;
        popup.DelaysOpeningFill = !playIntroScroll
            && source is DrillOfferOpenSource.Button or DrillOfferOpenSource.HomePage or DrillOfferOpenSource.Shop or DrillOfferOpenSource.AutoQueue;
        if (UIShowController.Instance is not { } popups)
        {
            popup.ShowOffer();
            return;
        }

        var showNow = fromNmm || !popups.IsShowingUI || source is not (DrillOfferOpenSource.AutoQueue or DrillOfferOpenSource.LastChance);
        var priority = showNow ? OfferPriorities.DrillOfferButtonClickOfferPriority : OfferPriorities.DrillOfferPriority;
        popups.AddOffer(popup, priority, showNow, popupStates);
    }

    /// <summary>A new player's offer; false if the gold rush can't take the turn.</summary>
    public bool TryOpenMainPopupForNewbieRotation(bool fromNmm, DrillOfferOpenSource source)
    {
        if (!CanOpenMainPopup || record.Data is { WasPurchasedInCycle: true } || IsMainPopupCurrentlyOpen || UIShowController.Instance is not { IsShowingUI: false })
            return false;

        OpenMainPopup(fromNmm, playIntroScroll: false, source);
        return true;
    }

    /// <summary>Closing the last chance without buying ends the cycle.</summary>
    public void OnLastChancePopupClosedWithoutPurchase()
    {
        if (record.Data is not { LastChanceWindowActive: true, PremiumUnlocked: false })
            return;

        record.Data.CycleEndUtcTicks = Time.UtcNow.Ticks;
        Cycles.EndCycleByExpiration();
        RaiseAllChanges();
    }

    /// <summary>Called by the popup once it has closed.</summary>
    public void OnMainPopupClosed()
    {
        isLevelCompleteShowcaseRunning = IsExpiredClaimRecoveryShowcaseRunning = false;
        CurrentPopupOpenSource = DrillOfferOpenSource.Unknown;
        currentPopupIAPLocation = IAPLocation.Unknown;
        var isRecovered = record.Data is { PendingExpiredClaimRecovery: true, PendingMilestoneClaim: null } && Track.FirstUnpaidMilestone < 0;
        if (isRecovered)
        {
            Cycles.ClearExpiredClaimRecovery();
            record.Save();
        }
        else if (Cycles.TryEndCycleAfterAllRewardsCollected(allowWhenMainPopupIsOpen: true))
        {
            RaiseAllChanges();
        }

        Turns.Cancel();
        if (isRecovered)
            Cycles.RefreshCycleState(forceRaise: true, isTimerTick: false);
    }

    /// <summary>Starts the rows that were filled since the last showing.</summary>
    /// <returns>False if there are none, or the popup can't show them now.</returns>
    public bool TryPlayPendingLevelCompleteShowcaseInOpenPopup()
    {
        if (record.Data is not { PendingLevelCompleteClaimedMask: not 0 } save || isLevelCompleteShowcaseRunning || !CanOpenMainPopup || !IsMainPopupCurrentlyOpen)
            return false;

        isLevelCompleteShowcaseRunning = true;
        DrillOfferMainPopupController.Instance!.PlayMilestoneClaimSequence(
            save.PendingLevelCompleteFromProgress, save.PendingLevelCompleteToProgress, FinishLevelCompleteShowcase);
        return true;
    }

    /// <summary>The number of the cycle among those that the player has seen.</summary>
    public string GetCurrentOfferId() => record.Data?.ActiveOfferId ?? "";

    public string GetLastTriggerSource() => record.Data?.LastTriggerSource ?? "";

    /// <summary>2 for a cycle that began on a Friday, 1 for any other, 0 without one.</summary>
    public int GetCurrentOfferTime() => !Track.UsesSavedTier || record.Data!.CycleStartUtcTicks <= 0 ? 0
        : Time.ToLocal(new DateTime(record.Data.CycleStartUtcTicks)).DayOfWeek == DayOfWeek.Friday ? 2
        : 1;

    public Phrase GetRemainingTimeText() => TimeDisplayHelper.GetFormattedTime(GetRemainingTime(), completedText: Texts.Get("DrillOffer_Finished"));

    /// <summary>Reports need a number even if the cycle hasn't been shown.</summary>
    public void EnsureAnalyticsOfferIdAssigned()
    {
        if (record.Data is not null && GoldRushOfferId.Parse(record.Data.ActiveOfferId) == 0)
        {
            GoldRushOfferId.Assign(record.Data);
            record.Save();
        }
    }

    /// <summary>Forgets what a bought cycle still had to show.</summary>
    internal void ResetCyclePresentation()
    {
        Turns.CancelOfBoughtCycle();
        Reveal.Expect(false);
        IsExpiredClaimRecoveryShowcaseRunning = false;
    }

    /// <returns>True if the record changed and has to be saved.</returns>
    bool RememberTriggerSource(DrillOfferOpenSource source)
    {
        var trigger = DrillOfferEventController.GetAnalyticsTriggerSource(source);
        if (trigger == DrillOfferEventController.UnknownValue || record.Data is null || record.Data.LastTriggerSource == trigger)
            return false;

        record.Data.LastTriggerSource = trigger;
        return true;
    }

    /// <summary>The popup settles whatever waited for it.</summary>
    void MarkOfferAsShown(bool mustSave)
    {
        var save = record.Data!;
        LiveOpsStagedUnlockGate.MarkDrillOfferOffered();
        if (save.PendingPremiumUnlockAutoOpen && Reveal.IsOwed)
            Reveal.MakeReady();

        if (save is { HasShownCycleOffer: false, IsCycleActive: true })
        {
            GoldRushOfferId.Assign(save);
            save.HasShownCycleOffer = mustSave = true;
        }

        if (save is { PendingMilestoneForceAutoOpen: true } or { HasPendingMilestoneNotification: true } or { LastChancePopupPending: true })
        {
            save.PendingMilestoneForceAutoOpen = save.HasPendingMilestoneNotification = save.LastChancePopupPending = false;
            mustSave = true;
        }

        if (!mustSave)
            return;

        record.Save();
        RaiseStateChanged();
    }

    /// <summary>Several wins widen the range until the popup shows it.</summary>
    void RecordLevelCompleteShowcase(int from, int to, int completed)
    {
        var save = record.Data!;
        save.PendingLevelCompleteFromProgress = save.PendingLevelCompleteClaimedMask == 0 ? from : Math.Min(save.PendingLevelCompleteFromProgress, from);
        save.PendingLevelCompleteToProgress = to;
        save.PendingLevelCompleteClaimedMask |= completed;
    }

    void FinishLevelCompleteShowcase()
    {
        var save = record.Data!;
        save.LastSeenProgress = Math.Max(save.LastSeenProgress, save.PendingLevelCompleteToProgress);
        save.ClearLevelCompleteShowcase();
        record.Save();
        isLevelCompleteShowcaseRunning = false;
        RaiseProgressChanged();
    }
}
