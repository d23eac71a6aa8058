using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The slot's side of the coin offer: making it, granting it and removing it.</summary>
partial class SlotOpened
{
    /// <summary>Offers come only when three more coins bring the top bundle close to a merge.</summary>
    const int MinBundleForOffer = 6;
    const int MaxBundleForOffer = 7;

    public bool CanOfferVirtualVudoByRVCap() => RVCapControllerForVudoOffer.Instance?.IsEmpty() != true;

    public void VudoOfferActivationAfterXSameVudo(int vudoIndex, int count)
    {
        if (AdsDisplayPolicy.CanShowRewarded() && CanOfferVirtualVudoByRVCap()
            && GetLastOrderVudoBundle() is { Count: >= MinBundleForOffer and <= MaxBundleForOffer }
            && GetAttachedSlotSystem() is { } slotSystem && VudoOfferController.CanOfferCoins(slotSystem))
        {
            OfferVudo.Offer(slotSystem, vudoIndex, count, this);
        }
    }

    /// <summary>Turns the offered coins into real ones.</summary>
    public void GiveClaimedVudoRewardFrozen(VudoOfferWithRewardedAd offer)
    {
        if (GetAttachedSlotSystem() is { } slotSystem && slotSystem.CurrentActiveSlot == this && SpawnManager.Instance is { } spawner)
            StartSequence(GiveClaimedCoins(spawner, slotSystem, offer));
    }

    /// <summary>Removes this offer if it is still the slot's current one.</summary>
    public void DeleteVirtualVudoOfferReward(VudoOfferWithRewardedAd offer)
    {
        if (GetAttachedSlotSystem()?.attachedVudoOfferWithRewardedAd == offer)
            DeleteVirtualVudoOfferReward();
    }

    public void DeleteVirtualVudoOfferReward()
    {
        if (GetAttachedSlotSystem() is not { attachedVudoOfferWithRewardedAd: { } offer } slotSystem)
            return;

        offer.RemoveFromBoard();
        slotSystem.SetAttachedVudoOfferWithRewardedAd(null);
        EventTypes.EXTRA_VUDO_OFFER_REMOVED.Raise(new ExtraVudoOfferRemovedEventParameters());
    }

    IEnumerator<Wait> GiveClaimedCoins(SpawnManager spawner, SlotSystem slotSystem, VudoOfferWithRewardedAd offer)
    {
        yield return spawner.Run(spawner.COR_Spawn(
            slotSystem, VudoUsageType.InGameVudo, VudoSpawnReason.ByClaimedRewardVudo, offer.VudoIndex, offer.VudoCount, spawnInSlot: true));

        RVCapControllerForVudoOffer.Instance?.ClaimReward();
        EventTypes.SLOTCONTROLLER_RESUBSCRIBE.Raise();
        EventTypes.EXTRA_VUDO_ADDED.Raise();
        DeleteVirtualVudoOfferReward(offer);
    }
}
