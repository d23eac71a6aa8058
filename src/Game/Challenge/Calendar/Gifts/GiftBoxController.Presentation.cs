using GiftBox.Common;
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;
using MainSave = Quenmarsh.Vellacor.Endless.SaveLoadController;

namespace Quenmarsh.Calendar;

/// <summary>Shows a paid claim in the reward popup, then its packs. Packs that can't open wait in the pack queue and never block input.</summary>
partial class GiftBoxController
{
    const string MilestonePipelineActionId = "CalendarMilestoneReward";
    const string PackSource = "Calendar";

    /// <summary>The delivery ids of claims whose popup was shown and that only wait for their packs.</summary>
    readonly HashSet<string> deferredPackPresentations = [];

    LiveOpsCollectionPackQueue packQueue = null!;
    HomeTurn homeTurn = null!;
    CalendarClaim? presentedClaim;

    /// <summary>The first claim whose popup hasn't been shown.</summary>
    public CalendarClaim? PendingPresentation =>
        GlobalVariables.GameData.CalendarClaims?.Find(claim => !claim.PresentationCompleted && !deferredPackPresentations.Contains(claim.DeliveryId));

    public bool IsGiftPending => PendingPresentation is not null;

    static bool IsCalendarOpen => TheCreated<CalendarUI>() is { Object.IsActive: true };

    /// <summary>Presents at once on the calendar screen, and elsewhere at home in the pipeline's turn.</summary>
    public void PresentPendingMilestone()
    {
        if (presentedClaim is not null || !IsGiftPending || MainSave.Instance is { HasUnwrittenProgress: true } || !GameStateManager.IsAtHome
            || TheCreated<CalendarGiftBoxUI>() is { Object.IsActive: true } || TheCreated<CollectionPackOpeningCanvas>() is { Object.IsActive: true })
            return;

        if (IsCalendarOpen)
            ShowHomepageRewardAnimation();
        else
            homeTurn.RequestForThisVisit();
    }

    /// <summary>Pays the pending claim if it isn't paid yet, and shows it. The popup itself grants nothing.</summary>
    public void ShowHomepageRewardAnimation()
    {
        if (presentedClaim is not null || GiveRewardPopup.IsShowing || GiveRewardPopup.Instance is not { } popup || !TryClaimPending(out var claim))
            return;

        presentedClaim = claim;
        GiveRewardPopUpRegistry.SetRewardPopUp(new GiveRewardPopupRewardsSO
        {
            Rewards = [.. claim.Rewards.Select(static gift => gift.ToReward())],
            OnCompleted = () => FinishPresentation(claim),
            ChangeMoneyAmount = false,
            CallClaimAfterAnimations = true,
            SuppressFlyAnimation = true,
            ClaimSavedRewardsOnDraw = false,
            DisableRewardPersistence = true,
            ShouldRemovePipelineAction = false,
        });
        (popup.IsCalendarMilestone, popup.SkipMoneyGrantOnClear) = (true, true);
        popup.DrawRewards();
    }

    /// <summary>Makes sure that every prepared claim is paid, and returns the one to present.</summary>
    public bool TryClaimPending([NotNullWhen(true)] out CalendarClaim? claim)
    {
        claim = CalendarClaimPersistence.RecoverPending() ? PendingPresentation : null;
        return claim is not null;
    }

    /// <summary>Called when the player has seen the claim's gifts.</summary>
    public void FinishPresentation(CalendarClaim claim)
    {
        presentedClaim = null;
        deferredPackPresentations.Add(claim.DeliveryId);
        CompleteDeliveredPresentations();
        UpdateGiftUis();
        OpenPacksOverCalendar(claim);
    }

    /// <summary>The pack queue opens packs only on the main tab, so on the calendar they are opened from here.</summary>
    static void OpenPacksOverCalendar(CalendarClaim claim)
    {
        if (IsCalendarOpen && The<IPackReceiver>() is { IsPackVisible: true, CanAcceptPackSequence: true }
            && CalendarClaimPersistence.GetPendingPacks(claim, out var packs, out var deliveryIds))
            CollectionPackRewardHelper.OpenPackFromItemNames(packs, inPipeline: false, PackSource, deliveryIds: deliveryIds);
    }

    IEnumerator<Wait> ShowInHomeTurn()
    {
        ShowHomepageRewardAnimation();
        while (presentedClaim is not null)
            yield return Wait.NextFrame;
    }

    /// <summary>Whatever fails here is tried again at the next check.</summary>
    void CompleteDeliveredPresentations()
    {
        foreach (var claim in GlobalVariables.GameData.CalendarClaims ?? [])
        {
            if (claim.PresentationCompleted || !WasShown(claim))
                continue;

            deferredPackPresentations.Add(claim.DeliveryId);
            if (!CalendarClaimPersistence.GetPendingPacks(claim, out var packs, out var deliveryIds))
                CalendarClaimPersistence.CompletePresentation(claim);
            else if (!HasQueuedPack(claim))
                packQueue.Enqueue(claim.CycleId, claim.DeliveryId, packs, deliveryIds);
        }
    }

    /// <summary>Packs are queued only after the popup, so a queued or delivered pack proves it also after a restart.</summary>
    bool WasShown(CalendarClaim claim)
    {
        CalendarClaimPersistence.GetPendingPacks(claim, out var packs, out _);
        return deferredPackPresentations.Contains(claim.DeliveryId) || packs.Count < claim.Packs.Count || HasQueuedPack(claim);
    }

    bool HasQueuedPack(CalendarClaim claim) =>
        packQueue.TryGetPending(out _, out var queued) && Enumerable.Range(0, claim.Packs.Count).Any(pack => queued.Contains(claim.PackDeliveryId(pack)));
}
