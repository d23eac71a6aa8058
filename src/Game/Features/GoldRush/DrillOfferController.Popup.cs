using System.Globalization;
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

    static bool IsMainPopupCurrentlyOpen => HomeTurn.IsOpen<DrillOfferMainPopupController>();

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
        if (!CanOpenMainPopup || saveData is { WasPurchasedInCycle: true } || IsMainPopupCurrentlyOpen || UIShowController.Instance is not { IsShowingUI: false })
            return false;

        OpenMainPopup(fromNmm, playIntroScroll: false, source);
        return true;
    }

    /// <summary>Closing the last chance without buying ends the cycle.</summary>
    public void OnLastChancePopupClosedWithoutPurchase()
    {
        if (saveData is not { LastChanceWindowActive: true, PremiumUnlocked: false })
            return;

        saveData.CycleEndUtcTicks = Time.UtcNow.Ticks;
        EndCycleByExpiration();
        RaiseAllChanges();
    }

    /// <summary>Called by the popup once it has closed.</summary>
    public void OnMainPopupClosed()
    {
        isLevelCompleteShowcaseRunning = IsExpiredClaimRecoveryShowcaseRunning = false;
        CurrentPopupOpenSource = DrillOfferOpenSource.Unknown;
        currentPopupIAPLocation = IAPLocation.Unknown;
        var isRecovered = saveData is { PendingExpiredClaimRecovery: true, PendingMilestoneClaim: null } && FirstUnpaidMilestone < 0;
        if (isRecovered)
        {
            ClearExpiredClaimRecovery();
            SaveData();
        }
        else if (TryEndCycleAfterAllRewardsCollected(allowWhenMainPopupIsOpen: true))
        {
            RaiseAllChanges();
        }

        CancelTurns();
        if (isRecovered)
            RefreshCycleState(forceRaise: true, isTimerTick: false);
    }

    /// <summary>Starts the rows that were filled since the last showing.</summary>
    /// <returns>False if there are none, or the popup can't show them now.</returns>
    public bool TryPlayPendingLevelCompleteShowcaseInOpenPopup()
    {
        if (saveData is not { PendingLevelCompleteClaimedMask: not 0 } save || isLevelCompleteShowcaseRunning || !CanOpenMainPopup || !IsMainPopupCurrentlyOpen)
            return false;

        isLevelCompleteShowcaseRunning = true;
        DrillOfferMainPopupController.Instance!.PlayMilestoneClaimSequence(
            save.PendingLevelCompleteFromProgress, save.PendingLevelCompleteToProgress, FinishLevelCompleteShowcase);
        return true;
    }

    /// <summary>The number of the cycle among those that the player has seen.</summary>
    public string GetCurrentOfferId() => saveData?.ActiveOfferId ?? "";

    public string GetLastTriggerSource() => saveData?.LastTriggerSource ?? "";

    /// <summary>2 for a cycle that began on a Friday, 1 for any other, 0 without one.</summary>
    public int GetCurrentOfferTime() => !UsesSavedTier || saveData!.CycleStartUtcTicks <= 0 ? 0
        : Time.ToLocal(new DateTime(saveData.CycleStartUtcTicks)).DayOfWeek == DayOfWeek.Friday ? 2
        : 1;

    public Phrase GetRemainingTimeText() => TimeDisplayHelper.GetFormattedTime(GetRemainingTime(), completedText: Texts.Get("DrillOffer_Finished"));

    /// <summary>Reports need a number even if the cycle hasn't been shown.</summary>
    public void EnsureAnalyticsOfferIdAssigned()
    {
        if (saveData is not null && ParseOfferNumber(saveData.ActiveOfferId) == 0)
        {
            AssignOfferId(saveData);
            SaveData();
        }
    }

    static void AssignOfferId(DrillOfferSaveData save)
    {
        if (ParseOfferNumber(save.ActiveOfferId) is > 0 and var number)
            save.OfferSequenceCounter = Math.Max(save.OfferSequenceCounter, number);
        else
            save.ActiveOfferId = (++save.OfferSequenceCounter).ToString(CultureInfo.InvariantCulture);
    }

    /// <returns>True if the record changed and has to be saved.</returns>
    bool RememberTriggerSource(DrillOfferOpenSource source)
    {
        var trigger = DrillOfferEventController.GetAnalyticsTriggerSource(source);
        if (trigger == DrillOfferEventController.UnknownValue || saveData is null || saveData.LastTriggerSource == trigger)
            return false;

        saveData.LastTriggerSource = trigger;
        return true;
    }

    /// <summary>The popup settles whatever waited for it.</summary>
    void MarkOfferAsShown(bool mustSave)
    {
        var save = saveData!;
        LiveOpsStagedUnlockGate.MarkDrillOfferOffered();
        if (save.PendingPremiumUnlockAutoOpen && isPremiumUnlockOwed)
        {
            (save.PendingPremiumUnlockAutoOpen, isPremiumUnlockReady) = (false, true);
            mustSave = true;
        }

        if (save is { HasShownCycleOffer: false, IsCycleActive: true })
        {
            AssignOfferId(save);
            save.HasShownCycleOffer = mustSave = true;
        }

        if (save is { PendingMilestoneForceAutoOpen: true } or { HasPendingMilestoneNotification: true } or { LastChancePopupPending: true })
        {
            save.PendingMilestoneForceAutoOpen = save.HasPendingMilestoneNotification = save.LastChancePopupPending = false;
            mustSave = true;
        }

        if (!mustSave)
            return;

        SaveData();
        RaiseStateChanged();
    }

    /// <summary>Several wins widen the range until the popup shows it.</summary>
    void RecordLevelCompleteShowcase(int from, int to, int completed)
    {
        var save = saveData!;
        save.PendingLevelCompleteFromProgress = save.PendingLevelCompleteClaimedMask == 0 ? from : Math.Min(save.PendingLevelCompleteFromProgress, from);
        save.PendingLevelCompleteToProgress = to;
        save.PendingLevelCompleteClaimedMask |= completed;
    }

    void FinishLevelCompleteShowcase()
    {
        saveData!.LastSeenProgress = Math.Max(saveData.LastSeenProgress, saveData.PendingLevelCompleteToProgress);
        ClearLevelCompleteShowcase();
        SaveData();
        isLevelCompleteShowcaseRunning = false;
        RaiseProgressChanged();
    }

    void ClearLevelCompleteShowcase()
    {
        (saveData!.PendingLevelCompleteFromProgress, saveData.PendingLevelCompleteToProgress) = (0, 0);
        (saveData.PendingLevelCompleteClaimedMask, saveData.PendingLevelCompleteRewardAmount) = (0, 0);
    }
}
