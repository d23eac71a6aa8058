using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Quenmarsh.Vellacor.Endless.IAP;

namespace Quenmarsh.RollingOffer;

/// <summary>
/// Claims. A tap takes a free step at once. A paid step is claimed by the delivery of its product, also if the chain has moved on since.
/// </summary>
partial class RollingOfferManager
{
    /// <summary>The owner of the free steps' claim records.</summary>
    public const string PayoutOwner = "RollingOffer";

    IAPProductType pendingPaidProduct;

    /// <summary>The step whose claim the panel shows once the purchase popup has closed; null if the chain didn't move.</summary>
    (IAPProductType Product, int? StepIndex) pendingVisual;

    /// <summary>Raised with the index of a bought step when its claim can be shown.</summary>
    public event Action<int>? PaidPurchaseValidated;

    public EventPayout Payout { get; set; } = null!;

    /// <summary>Paid orders wait for the manager. Afterwards every one can be granted, whatever step is current by then.</summary>
    public ProductAvailability PaidStepAvailability =>
        IsInitialized && GiftBoxManager.Instance is not null ? ProductAvailability.Ready : ProductAvailability.Starting;

    /// <summary>What a step shows and grants. A paid step without rewards stands for its product's items.</summary>
    public static IReadOnlyList<RollingOfferReward> GetRewards(RollingOfferStep step)
    {
        if (step.IsFree)
            return [.. step.Rewards.Where(static reward => reward.ToReward().IsVisible)];

        return step.Rewards.Count == 0 && IAPManager.Instance?.TryGetIapReceivedItemList(step.ProductType, out var items) == true
            ? RollingOfferEconomyProductMapper.ToRollingOfferRewards(items)
            : step.Rewards;
    }

    /// <summary>The free steps that a player has claimed in their period, with the ids of the claims. Card packs are left out.</summary>
    internal static IEnumerable<(string Id, List<ItemReward> Rewards)> GetClaimedSteps(PlayerData player)
    {
        if (player.RollingOfferCurrentStep == 0 || !IsLocked(player.RollingOfferLockedLayoutType) || !IsLocked(player.RollingOfferLockedSegmentType))
            return [];

        var config = new RollingOfferGameConfig(RollingOfferEffectiveSetup.Resolve(GlobalVariables.RemoteConfigRecord?.RollingOfferSetup));
        config.SetActive((RollingOfferLayoutType)player.RollingOfferLockedLayoutType, (RollingOfferSegmentType)player.RollingOfferLockedSegmentType);
        return config.Steps.Take(player.RollingOfferCurrentStep).Index().Where(static step => step.Item.IsFree).Select(step => (
            EventClaim.IdOf(PayoutOwner, RunIdOf(player), step.Index),
            step.Item.Rewards.Select(static reward => reward.ToReward()).Where(static reward => !reward.IsPack).ToList()));
    }

    /// <summary>True if two claims are of one free step. Devices in different time zones name it after different times.</summary>
    internal static bool IsSameStep(string firstId, string secondId) =>
        firstId.Split(':') is [PayoutOwner, var period, _, _, var step] && secondId.Split(':') is [PayoutOwner, var otherPeriod, _, _, var otherStep]
        && (period, step) == (otherPeriod, otherStep);

    /// <summary>Claims a free step. Returns false if it isn't the current one or can't be paid now.</summary>
    public bool ClaimCurrentStep(int stepIndex)
    {
        // An interrupted claim may be that of this very step.
        RefreshPeriod();
        if (!IsInitialized || !EventPayout.RecoverPending() || stepIndex != CurrentClaimIndex || CurrentStep is not { IsFree: true } step)
            return false;

        // Stored with the claim's first save, so that the packs arrive if and only if the rest does.
        var rewards = GetRewards(step);
        var packs = AddPendingPacks(PacksOf(rewards.Select(static reward => reward.ToReward()), GetClaimIdentity(RunId, stepIndex)));
        if (!Payout.TryPay(RunId, stepIndex, [.. rewards.Select(static reward => reward.ToReward()).Where(static reward => !reward.IsPack)]))
        {
            // A recorded claim is finished later, and then needs them.
            if (!Payout.HasUnfinishedClaim)
                Player!.RollingOfferPendingPacks?.RemoveAll(packs.Contains);

            return false;
        }

        ReportFreeStep(stepIndex, rewards);
        return true;
    }

    /// <summary>Moves the chain on for a paid claim. A claim of a period that is over changes nothing.</summary>
    /// <returns>False if it has changed nothing.</returns>
    public bool MarkPaid(EventClaim claim)
    {
        if (claim.RunId != RunId || claim.Step != CurrentClaimIndex)
            return false;

        Player!.RollingOfferCurrentStep++;
        return true;
    }

    /// <summary>Recovery can come before the offer's configuration, which holds the step.</summary>
    public void ReportRecovered(EventClaim claim) => StartSequence(ReportWhenReady(claim.Step));

    /// <summary>Opens the store for a paid step. Returns false if it isn't the current one or another purchase runs.</summary>
    public bool TryBeginPaidPurchase(int stepIndex)
    {
        if (!IsAvailable() || pendingPaidProduct != IAPProductType.none || stepIndex != CurrentClaimIndex
            || CurrentStep is not { ProductType: not IAPProductType.none and var product } || IAPManager.Instance is not { IsInitialized: true } front)
            return false;

        if (!Runtime.Current.Host.HasNetwork)
        {
            IAPNoInternetConnectionUI.Instance?.ChangeActivation(true);
            return false;
        }

        pendingPaidProduct = product;
        front.Buy(product, IAPLocation.Unknown, notStarted: ClearPendingPaidPurchase, placement: MonetizationLocationValue);
        return true;
    }

    public void ClearPendingPaidPurchase() => pendingPaidProduct = IAPProductType.none;

    /// <summary>Whether the step has rewards. If not, the purchase front grants the product's own items.</summary>
    public bool ShouldDeferPaidGrantsToRollingOfferClaim(IAPProductType productType) => FindSoldStep(productType) is { Rewards.Count: > 0 };

    public bool TryGetCurrentPaidStepEconomyReceivedProducts(IAPProductType productType, out List<MProduct>? products)
    {
        products = FindSoldStep(productType) is { } step ? RollingOfferEconomyProductMapper.ToEconomyProducts(GetRewards(step)) : null;
        return products is { Count: > 0 };
    }

    /// <summary>
    /// Grants the step that was sold as the product, and moves the chain if that step is the current one. Runs within the delivery of
    /// the order, which saves afterwards.
    /// </summary>
    public bool NotifyPaidPurchaseCompleted(IAPProductType productType, float pricePoint)
    {
        if (PaidStepAvailability != ProductAvailability.Ready || Player is not { } player || FindSoldStep(productType) is not { } step)
            return false;

        ClearPendingPaidPurchase();
        GiftBoxManager.Instance!.ApplyRewardsDirectly(
            RollingOfferMProductGiftConverter.ToGiftInfos(step.Rewards), PayoutOwner, suppressEconomyEvent: true, NativePurchasePersistence.IsApplying);

        var index = CurrentClaimIndex;
        var isCurrent = IsCurrentSoldAs(productType);
        AddPendingPacks(GetBoughtPacks(step.Rewards.Select(static reward => reward.ToReward()), NativePurchasePersistence.Current?.TransactionId ?? $"{Guid.NewGuid()}"));
        (player.RollingOfferHighSegmentUnlocked, player.RollingOfferHighSegmentNoPurchaseCycleCount) = (true, 0);
        player.RollingOfferCurrentPeriodHadPurchase = true;
        pendingVisual = (productType, isCurrent ? index : null);
        if (isCurrent)
        {
            player.RollingOfferCurrentStep++;
            RollingOfferAnalytics.SendClaimPaid(index, productType, pricePoint);
        }

        FinishClaim(hasMoved: isCurrent);
        return true;
    }

    /// <summary>Shows the claim of the bought step on the panel. Called once the purchase popup has closed.</summary>
    public void PlayPendingPaidPurchaseCompletionVisual(IAPProductType productType)
    {
        if (pendingVisual.Product != productType)
            return;

        var index = pendingVisual.StepIndex;
        pendingVisual = default;
        if (index is { } step && Panel is { Object.IsActive: true })
            PaidPurchaseValidated?.Invoke(step);
    }

    static void Report(IEnumerable<RollingOfferReward> rewards)
    {
        foreach (var reward in rewards.Select(static reward => reward.ToReward()).Where(static reward => reward.Product is not null))
            GiftBoxManager.ReportGranted(reward, location: null);

        if (RollingOfferEconomyProductMapper.ToEconomyProducts(rewards) is not { Count: > 0 } products)
            return;

        var record = Player!.RollingOfferCurrentPeriodHadPurchase
            ? new MProductData(ProcessType.IAPBought, ProcessName.IAP)
            : new MProductData(ProcessType.Earned, ProcessName.InGame);
        record.ReceivedList.AddRange(products);
        EventManager.Instance?.SendEconomyEvent(RollingOfferEconomyProductMapper.PurchaseName, record);
    }

    void ReportFreeStep(int stepIndex, IReadOnlyList<RollingOfferReward> rewards)
    {
        Report(rewards);
        RollingOfferAnalytics.SendClaimFree(stepIndex);
        FinishClaim(hasMoved: true);
    }

    IEnumerator<Wait> ReportWhenReady(int stepIndex)
    {
        yield return Wait.Until(() => IsInitialized);
        if (Config.GetStep(stepIndex) is { IsFree: true } step)
            ReportFreeStep(stepIndex, GetRewards(step));
    }

    /// <param name="hasMoved">False for an order from an earlier period.</param>
    void FinishClaim(bool hasMoved)
    {
        if (hasMoved && IsChainComplete)
            RollingOfferAnalytics.SendChainComplete();

        CloudBackupRuntime.RequestLiveOpsBackup();
        OnOfferStateChanged?.Invoke();
    }

    /// <summary>An order from an earlier period must not move the new chain.</summary>
    bool IsCurrentSoldAs(IAPProductType productType) =>
        productType != IAPProductType.none && CurrentStep?.ProductType == productType
        && (NativePurchasePersistence.Current is not { } order || order.PaidUtcTicks >= Player!.RollingOfferLockedPeriodStartUtcTicks
            || LockedPeriod is { IsAhead: true });

    RollingOfferStep? FindSoldStep(IAPProductType productType) =>
        CurrentStep is { } current && current.ProductType == productType ? current : Config.FindStepSoldAs(productType);

    /// <summary>Names one claim: its period, layout, segment and step.</summary>
    string GetClaimIdentity(string period, int stepIndex) =>
        FormattableString.Invariant($"{period}:{(int)Config.ActiveLayoutType}:{(int)Config.ActiveSegmentType}:{stepIndex}");
}
