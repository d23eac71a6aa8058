using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>Reports claimed rewards, and has their card packs opened once the home page is free.</summary>
public sealed class SeasonPassRewardController : Component
{
    const string EconomyEventName = "season_pass";
    const string PackSource = "SeasonPass";
    const double CheckSeconds = 0.5;

    /// <summary>Between a claim on the track and its packs.</summary>
    const float RewardPresentationDelaySeconds = 1;

    /// <summary>Set until a look at all claims has found no waiting pack.</summary>
    bool mayHavePacks = true;

    double nextCheck;

    public static SeasonPassRewardController? Instance => The<SeasonPassRewardController>();

    /// <summary>Packs are being opened, or will be in a moment.</summary>
    public bool IsOpeningPack { get; private set; }

    /// <summary>The bonus bank comes before the packs of the season's end.</summary>
    public static bool IsBonusBankPending => SeasonPassController.Season is
        { RewardLayoutRequiresReview: false, IsVip: true, BonusBankMoney: > 0, CurrentState: SeasonPassState.RewardClaimRemaining or SeasonPassState.Completed };

    /// <summary>Ends once no claim is open; a claim that fails later starts it again.</summary>
    public ClaimRecovery Recovery { get; set; } = null!;

    static IPackReceiver? Receiver => The<IPackReceiver>();

    /// <inheritdoc cref="SeasonPassClaimPersistence.TryClaimSteps"/>
    public bool TryClaimSteps(string? expectedCycleId, IEnumerable<SeasonPassClaimRequest> requests, out List<SeasonPassClaim> claims)
    {
        var isPaid = SeasonPassClaimPersistence.TryClaimSteps(expectedCycleId, requests, out claims);
        Recovery.Enabled |= !isPaid;
        return isPaid;
    }

    /// <summary>Reports new claims, and opens their packs.</summary>
    /// <param name="opensPacksNow">Opens them on top of the track; otherwise they wait for the home page.</param>
    public void PresentClaims(IReadOnlyList<SeasonPassClaim> claims, bool opensPacksNow)
    {
        SendEconomy(claims, isPaidTrack: false, new MProductData(ProcessType.Earned, ProcessName.InGame));
        SendEconomy(claims, isPaidTrack: true, new MProductData(ProcessType.IAPBought, ProcessName.IAP));
        if (!claims.Any(static claim => claim.Packs.Count > 0))
            return;

        mayHavePacks = true;
        if (!opensPacksNow || IsOpeningPack)
            return;

        IsOpeningPack = true;
        Tweens.Later(this, RewardPresentationDelaySeconds, () => OpenPacks(isOnTrack: true)).Unscaled();
    }

    public static void GetPendingCollectionPacks(out List<ItemName> packs, out List<string> deliveryIds)
    {
        (packs, deliveryIds) = ([], []);
        if (Receiver is not { } collection)
            return;

        foreach (var claim in (GlobalVariables.GameData?.SeasonPassClaims ?? []).Where(static claim => claim.Applied))
        {
            for (var pack = 0; pack < claim.Packs.Count; pack++)
            {
                if (collection.HasPackDelivery(claim.PackDeliveryId(pack)))
                    continue;

                packs.Add(claim.Packs[pack]);
                deliveryIds.Add(claim.PackDeliveryId(pack));
            }
        }
    }

    protected override void WhenStarted()
    {
        if (SeasonPassPendingCollectionPackStore.Load().Count > 0)
            CustomLogger.Log("[SeasonPass] Legacy pack obligations retained for reconciliation.", CustomLogger.Color.Yellow);
    }

    protected override void EachFrame()
    {
        if (!mayHavePacks || IsOpeningPack || Time.Real < nextCheck)
            return;

        nextCheck = Time.Real + CheckSeconds;
        if (HomeTurn.IsOnMainPage && UIShowController.Instance is { IsShowingUI: false } && !GiftBox.Common.GiveRewardPopup.IsShowing
            && !IsBonusBankPending && RewardClaimGuard.CanDeliver)
            OpenPacks(isOnTrack: false);
    }

    static void SendEconomy(IEnumerable<SeasonPassClaim> claims, bool isPaidTrack, MProductData record)
    {
        var rewards = claims.Where(claim => claim.IsPaidTrack == isPaidTrack).SelectMany(static claim => claim.Rewards).Select(static reward => reward.ToReward());
        record.ReceivedList.AddRange(rewards.Where(static reward => reward.Amount > 0)
            .Select(static reward => reward.Product ?? new MProduct(ItemType.collection_pack, reward.Item, reward.Amount)));
        if (record.ReceivedList.Count > 0)
            EventManager.Instance?.SendEconomyEvent(EconomyEventName, record);
    }

    /// <summary>Packs that can't be opened now stay on the claims, and are tried again.</summary>
    void OpenPacks(bool isOnTrack)
    {
        IsOpeningPack = false;
        if (Receiver is not { IsPackVisible: true, CanAcceptPackSequence: true } collection)
            return;

        GetPendingCollectionPacks(out var packs, out var deliveryIds);
        mayHavePacks = packs.Count > 0;
        if (!mayHavePacks)
            return;

        IsOpeningPack = true;
        if (isOnTrack)
            CollectionPackRewardHelper.OpenPackFromItemNames(packs, inPipeline: false, PackSource, onSequenceClosed: End, deliveryIds: deliveryIds);
        else
            collection.OpenWaitingPacks(packs, deliveryIds, PackSource, End, static () => { });

        void End() => IsOpeningPack = false;
    }
}
