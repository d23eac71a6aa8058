using GiftBox.Common;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Takes the packs of other features, and finishes once a second whatever was interrupted.</summary>
partial class CollectionUIManager : IPackReceiver
{
    const double RecoverySeconds = 0.5;

    /// <summary>Each attempt at a claim writes the main save.</summary>
    const double FailedClaimRetrySeconds = 15;

    /// <summary>A player who left a refused season end gets time to start a level.</summary>
    const double TransitionRetrySeconds = 30;
    const int WaitingPacksPriority = -1;

    double nextRecovery;
    double nextClaimRecovery;
    double nextTransitionRetry;

    bool IPackReceiver.IsPackVisible => CollectionPackRewardHelper.IsPackVisible;

    bool IPackReceiver.CanAcceptPackSequence => CanAcceptPackSequence && Save.CurrentData.IsOfferShown && !Seasons.HasPendingOfflineTransition;

    /// <summary>A claim screen animates between paying and completing; the recovery must not overtake it.</summary>
    static bool IsClaimScreenAtWork => CollectionClaimPersistence.IsPresenting
        || (Pipeline?.CurrentAsyncAction?.ActionID is SET_COMPLETION_ACTION_ID or SEASON_COMPLETION_ACTION_ID
            && UIShowController.Instance is { IsShowingUI: true } && !CollectionClaimPersistence.AwaitsCompletion);

    /// <summary>The game ended between the welcome pack and the end of the tour that follows it, or the player was on the way to a level.</summary>
    static bool IsTourOwed => Save.CurrentData is { IsOfferShown: true, IsTutorialShown: false, currentLoopIndex: 0 }
        && TheCreated<CollectionTutorialCanvas>() is not { Object.ActiveSelf: true }
        && Seasons.ActiveSeason?.welcomePack is not null && Pipeline is { AnyActionInAsyncQueue: false, IsOnWayToLevel: false };

    static bool IsHomeFree => HomeTurn.IsOnMainPage && UIShowController.Instance is { IsShowingUI: false } && !GiveRewardPopup.IsShowing;

    public void PostponeSeasonTransition() => nextTransitionRetry = Time.Real + TransitionRetrySeconds;

    bool IPackReceiver.HasPackDelivery(string deliveryId) => Save.HasPackDelivery(deliveryId);

    /// <summary>The caller's next flush takes the pack off its own list and stores the cards, so neither happens alone.</summary>
    void IPackReceiver.GrantPack(ItemName pack) => Save.DeferFlush(() =>
    {
        var drops = CollectionDropManager.Instance!;
        var data = drops.GetPackDataWithItemName(pack);
        if (!Save.CurrentData.IsOfferShown || Seasons.HasPendingOfflineTransition || drops.TryOpenPack(data) != CollectionPackOpenResult.Opened)
            CollectionOwedRewards.Instance!.AddPacks([data.itemName], CollectionRewardGrantHelper.TelemetryEconomyEventName);
    });

    void IPackReceiver.OpenWaitingPacks(
        List<ItemName> packs, List<string> deliveryIds, string source, Action onSequenceClosed, Action onPackPersisted) =>
        CollectionPackRewardHelper.OpenPackFromItemNames(
            packs, inPipeline: true, source, WaitingPacksPriority, onSequenceClosed, _ => onPackPersisted(), deliveryIds);

    protected override void EachFrame()
    {
        if (Time.Real < nextRecovery || IsClaimScreenAtWork)
            return;

        nextRecovery = Time.Real + RecoverySeconds;
        ResumeDroppedPackSequence();
        if (!RecoverClaims() || !hasRunStartChecks || !IsHomeFree)
            return;

        Seasons.FollowClock();
        if (isOfferLeft && Pipeline is { IsOnWayToLevel: false })
            ShowOfferCanvas();

        if (!CollectionPackRewardHelper.CanOpenPacks)
            return;

        // A season can end while the album, which has the timer, is closed; its packs wait until the player has moved on.
        if (Seasons.HasPendingOfflineTransition)
        {
            if (Time.Real >= nextTransitionRetry)
                TryShowSeasonTransitionCanvas();
        }
        else if (CanAcceptPackSequence && !TryOpenClaimPacks())
        {
            OpenOwedPacks();
        }
    }

    static bool TryOpenClaimPacks()
    {
        if (GlobalVariables.GameData.CollectionClaims?.Exists(static claim => claim.Packs.Count > 0) != true)
            return false;

        CollectionClaimPersistence.GetPendingPacks(out var items, out var deliveryIds);
        var packs = items.ConvertAll(CollectionPackData.Of);
        CollectionPackRewardHelper.OpenPacks(
            packs, inPipeline: true, CollectionRewardGrantHelper.TelemetryEconomyEventName, deliveryIds: deliveryIds);
        return packs.Count > 0;
    }

    /// <summary>Opens the packs of one source; the next pass takes the next.</summary>
    void OpenOwedPacks()
    {
        var pending = CollectionOwedRewards.Instance!.GetPendingPacks();
        if (pending.Count > 0)
            OpenOwedPacks([.. pending.GroupBy(static pack => pack.source).First()]);
        else if (IsTourOwed)
            OnTutorialAction();
    }

    void OpenOwedPacks(List<CollectionOwedRewards.OwedPack> owed)
    {
        var packs = owed.ConvertAll(static pack => CollectionPackData.Of(pack.itemName));
        OnPackOpeningAction(new CollectionPackOpeningPayload
        {
            PackData = packs[0],
            RemainingPacks = packs[1..],
            IsWelcomePack = owed[0].source == WelcomeSource,
            Source = owed[0].source,
            PackDeliveryIds = owed.ConvertAll(static pack => pack.deliveryId),
        });
    }

    /// <summary>Returns true if no claim is unfinished.</summary>
    bool RecoverClaims()
    {
        if (Time.Real < nextClaimRecovery || !RewardClaimGuard.CanDeliver)
            return false;

        if (CollectionClaimPersistence.RecoverPending())
            return true;

        // An unpaid claim only waits for its owners; it blocks other features' claims, so it is tried again soon.
        if (!RewardClaimGuard.HasPendingClaim)
            nextClaimRecovery = Time.Real + FailedClaimRetrySeconds;

        return false;
    }
}
