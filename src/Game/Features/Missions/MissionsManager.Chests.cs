using MissionCenter.Controllers;
using Quenmarsh.Collection;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Pays the chests, and opens their card packs.</summary>
partial class MissionsManager
{
    /// <summary>Set until a look at all claims has found no waiting pack.</summary>
    bool mayHavePacks = true;

    bool isOpeningPacks;

    /// <summary>Shows a chest's rewards in the shared popup instead of letting them rise from the chest.</summary>
    public bool GivesRewardsFromPopup { get; set; }

    static string PurchaseName => Save.SavedData.eventVersion == MissionVariant.Pursuit ? "mission_pursuit" : "mission_center";

    /// <summary>"Center" or "Pursuit".</summary>
    static string PackSource => Save.SavedData.eventVersion.ToString();

    /// <summary>Pays a chest. The page shows it afterwards, and then calls <see cref="FinishChest"/>. Null if it can't be paid now.</summary>
    public MissionChestClaim? TryClaimChest(StageChest chest)
    {
        if (MissionChestClaimPersistence.TryClaim(chest.Id, chest.Rewards) is not { } claim)
            return null;

        ReportChest(claim);
        return claim;
    }

    /// <summary>Reports a paid chest, and has its packs opened.</summary>
    public void ReportChest(MissionChestClaim claim)
    {
        mayHavePacks |= claim.Packs.Count > 0;
        EventMission.SendEarned(PurchaseName, claim.Rewards.Where(static reward => reward.amount > 0).Select(static reward => reward.ToReward()));
        if (MissionChestClaimPersistence.IsCurrentEvent(claim))
            MissionHandler.Instance?.Chests.FirstOrDefault(chest => chest.Id == claim.ChestId)?.SendReport(MissionsEventController.EventStatus.Claim);
    }

    /// <summary>Opens the chest's packs. The last chest ends the event.</summary>
    public void FinishChest(MissionChestClaim claim, Action onCompleted)
    {
        if (IsMissionAutoClaimRuntimeActive)
        {
            onCompleted();
            return;
        }

        OpenPacks(claim, () =>
        {
            onCompleted();
            if (claim.LastChest && State == MissionsState.Started && MissionChestClaimPersistence.IsCurrentEvent(claim))
                EndMissionCenter(isTimeOver: false);
        });
    }

    static (List<ItemName> Packs, List<string> DeliveryIds) GetPendingChestPacks(MissionChestClaim? only, IPackReceiver collection)
    {
        var pending = (GlobalVariables.GameData?.MissionChestClaims ?? [])
            .Where(claim => claim.Applied && (only is null || claim.DeliveryId == only.DeliveryId))
            .SelectMany(static claim => claim.Packs.Select((pack, index) => (Pack: pack, Id: claim.PackDeliveryId(index))))
            .Where(pack => !collection.HasPackDelivery(pack.Id))
            .ToList();
        return (pending.ConvertAll(static pack => pack.Pack), pending.ConvertAll(static pack => pack.Id));
    }

    /// <summary>Opens packs on top of the page. Those that can't be opened now wait for the home page.</summary>
    /// <param name="claim">Null for all claims.</param>
    void OpenPacks(MissionChestClaim? claim, Action onClosed)
    {
        if (isOpeningPacks || The<IPackReceiver>() is not { IsPackVisible: true, CanAcceptPackSequence: true } collection
            || GetPendingChestPacks(claim, collection) is not { Packs.Count: > 0 } pending)
        {
            onClosed();
            return;
        }

        isOpeningPacks = true;
        CollectionPackRewardHelper.OpenPackFromItemNames(pending.Packs, inPipeline: false, PackSource, deliveryIds: pending.DeliveryIds, onSequenceClosed: () =>
        {
            isOpeningPacks = false;
            onClosed();
        });
    }

    void OpenWaitingPacks()
    {
        if (!mayHavePacks || isOpeningPacks || isClaimingLeftovers || !HomeTurn.IsOnMainPage || UIShowController.Instance is not { IsShowingUI: false }
            || GiftBox.Common.GiveRewardPopup.IsShowing || !RewardClaimGuard.CanDeliver
            || The<IPackReceiver>() is not { IsPackVisible: true, CanAcceptPackSequence: true } collection)
            return;

        var (packs, deliveryIds) = GetPendingChestPacks(only: null, collection);
        mayHavePacks = packs.Count > 0;
        if (!mayHavePacks)
            return;

        isOpeningPacks = true;
        collection.OpenWaitingPacks(packs, deliveryIds, PackSource, () => isOpeningPacks = false, static () => { });
    }
}
