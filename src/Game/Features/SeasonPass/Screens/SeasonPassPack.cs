/*
 * Shows the golden pass's card as a shop entry, fills it and lets analytics know of the offer when
 * it becomes active, and opens the purchase page with the shop location it was tapped at.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.IAP;

namespace Quenmarsh.SeasonPass;

/// <summary>The golden pass's card in the shop.</summary>
public sealed class SeasonPassPack : ShopEntry
{
    const string OfferLocation = "Shop";

    GoldenPassCard card = null!;

    public override bool CanShow => SeasonPassController.Instance is { CanPurchaseGoldenPass: true };

    protected override void BuildLook()
    {
        card = GoldenPassCard.Add(Object);
        // The entry takes the card's size, so the shop reserves just the room the card needs.
        Object.Transform.Size = card.Object.Transform.Size;
        card.Clicked = OnOpenBuyButtonClicked;
    }

    protected override void WhenActive()
    {
        this.Listen(SeasonPassEventTypes.StateChanged, () => Object.SetActive(CanShow));
        SeasonPassAnalytics.TrySendPaidPassOffered(OfferLocation);
        // Filled only on becoming active; a change of state switches the entry on or off but
        // leaves these texts alone.
        card.Refresh(
            (new IconArt(Icon.Heart, 92), Texts.Get("SeasonPass_HeartsFormat", HeartController.GoldenPassCap)),
            (new IconArt(Icon.Gift, 86), Texts.Get("SeasonPass_GiftsFormat", SeasonPassController.Instance?.RewardSet?.Steps.Count ?? 0)),
            (new IconArt(Icon.Crown, 84), Texts.Get("SeasonPass_NewLook")));
    }

    void OnOpenBuyButtonClicked()
    {
        // Looked up at the tap from where this object lies, as the location depends on the shop
        // page and can't be a constant.
        IAPLocationResolver.TryResolveShopPage(Object, out var location);
        SeasonPassUiController.Instance?.ShowBuy(OfferLocation, location);
    }
}
