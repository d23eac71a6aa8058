namespace Quenmarsh.Vellacor.Endless;

/// <summary>Builds one coin offer: see-through coins on the slot's last places, ice over them and an ad icon.</summary>
public static class OfferVudo
{
    const float SettleDelaySeconds = 0.25f;
    const float SettleSeconds = 1;

    /// <summary>Does nothing if the slot has fewer empty places than coins are offered.</summary>
    public static void Offer(SlotSystem slotSystem, int vudoIndex, int count, SlotOpened slot)
    {
        var places = slot.GetEmptySlotPlacePoints(count, reverse: true);
        if (count <= 0 || places.Count < count)
            return;

        var coins = places.ConvertAll(place => SpawnOfferVudo(place, vudoIndex));
        var ice = WorldPicture.Add(places[0], new FrozenOfferArt(count), name: "Offer ice");
        (ice.Order, ice.Offset) = (BoardOrder.OverCoins - 1, new Vector2(0, (count - 1) * SlotPlan.Step / 2));
        ice.Object.SetActive(false);

        var icon = FreeAdController.Add(places[0]);
        var offer = new VudoOfferWithRewardedAd([.. coins], ice, icon);
        icon.Bind(slot, offer);
        var settling = coins.ConvertAll(static coin => coin.SettleDownSpawnedOfferVudo(FindOrigin(), SettleDelaySeconds, SettleSeconds));
        settling[0].OnComplete(() =>
        {
            ice.Object.SetActive(true);
            ice.Pop(0.8f);
            icon.Object.SetActive(true);
        });

        slotSystem.SetAttachedVudoOfferWithRewardedAd(offer);
        VudoOfferController.Instance?.ResetMaxVudoOfferTimer();
        EventTypes.EXTRA_VUDO_OFFERED.Raise(new ExtraVudoOfferedEventParameters(vudoIndex, count, icon.Icon.RewardedPlacementName));
    }

    static VudoOfferTransparent SpawnOfferVudo(SlotPlacePoint place, int vudoIndex)
    {
        var coin = (VudoOfferTransparent)VudoPools.Take(VudoUsageType.TransparentForAdsVudo);
        coin.SetAllValuesOfVudo(vudoIndex);
        coin.SetVudoUsageType(VudoUsageType.TransparentForAdsVudo);
        coin.Object.SetParent(place);
        place.SetAttachedFrozenOfferVudo(coin);
        return coin;
    }

    /// <summary>The coins fly in from the current goal, or from the middle of the screen.</summary>
    static Vector3 FindOrigin()
    {
        var goal = TargetUIControllerNew.Instance?.GetCorrectTargetUI(GlobalVariables.CurrentLevelData.CurrentTarget?.targetNumberValue ?? 0);
        return Camera.Main?.ToWorld(goal is { Object.IsActive: true } ? goal.MiddleOnScreen() : Screen.Size / 2) ?? Vector3.Zero;
    }
}
