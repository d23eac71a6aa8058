/*
 * Runs the 20-second countdown of one coin offer and passes the ad's outcome on to its slot.
 * OfferVudo creates it hidden with Add, ties it to slot and offer with Bind, and shows it when the
 * coins have landed; FreeAdIcon then calls StopTimer, GiveReward or RemoveOffer.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The ad icon of a coin offer with its countdown. When the time runs out, the offer disappears.</summary>
public sealed partial class FreeAdController : Component, IMonetizationUITrackable
{
    public const float OfferSeconds = 20;

    SlotOpened? slot;
    VudoOfferWithRewardedAd? offer;
    float timer = OfferSeconds;
    bool isCounting = true;

    public string MonetizationLocation => "vudo_offer";

    /// <summary>Adds a hidden icon to a place of a slot.</summary>
    public static FreeAdController Add(SlotPlacePoint place)
    {
        var canvas = Canvas.AddInWorld("Offer icon", place);
        canvas.Order = BoardOrder.OverCoins;
        canvas.Object.SetActive(false);
        return canvas.Object.Add<FreeAdController>();
    }

    public void Bind(SlotOpened owner, VudoOfferWithRewardedAd shownOffer)
    {
        (slot, offer) = (owner, shownOffer);
        button.Text = $"+{offer.VudoCount}";
    }

    /// <summary>
    /// Also ends the IsDisplaced check in EachFrame, as both wait behind isCounting.
    /// </summary>
    public void StopTimer() => isCounting = false;

    public void GiveReward()
    {
        if (offer is not null && slot.Exists())
            slot!.GiveClaimedVudoRewardFrozen(offer);
    }

    public void RemoveOffer()
    {
        if (offer is not null && slot.Exists())
            slot!.DeleteVirtualVudoOfferReward(offer);
    }

    protected override void EachFrame()
    {
        if (!isCounting || offer is null)
            return;

        timer -= Time.Delta;
        timerBar.Share = Math.Max(0, timer / OfferSeconds);
        if (offer.IsDisplaced)
        {
            RemoveOffer();
        }
        else if (timer <= 0)
        {
            // Unlike RemoveOffer, this path raises no EXTRA_VUDO_OFFER_REMOVED. It detaches the
            // offer first, then RemoveFromBoard destroys this icon as one of the decorations.
            slot?.GetAttachedSlotSystem()?.SetAttachedVudoOfferWithRewardedAd(null);
            offer.RemoveFromBoard();
        }
    }
}
