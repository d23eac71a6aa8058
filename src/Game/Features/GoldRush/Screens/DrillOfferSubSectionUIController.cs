/*
 * Draws the current tier's gold, price and time left on a warning page, with a button that buys
 * directly from it. BuildLook creates the parts once; WhenActive fills them, reports the
 * impression and then repeats Refresh once a second until hidden. Everything shown is read anew
 * from the controller's instance, so a change of tier appears at the next tick.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold rush's page of the no-more-moves panel.</summary>
public sealed class DrillOfferSubSectionUIController : WarningContent, IMonetizationUITrackable
{
    public const string Location = "nmm_drill_offer";

    const float SceneHeight = 360;
    const float MoleScale = 0.62f;

    GoldRushMole mole = null!;
    Label sentence = null!;
    TimeChip timeChip = null!;
    IAPUIItem buyButton = null!;
    SceneObject playOnIncluded = null!;

    public override bool CanShow => Offer is { CanShowInNmm: true };

    public override Phrase Title => Texts.Get("Product_GoldRush");

    public override SKColor Color => Palette.Purple;

    public string MonetizationLocation => Location;

    static DrillOfferController? Offer => DrillOfferController.Instance;

    protected override void BuildLook()
    {
        Kit.Picture(Object, new MineSceneArt(Width, SceneHeight)).At(0, 0);
        mole = GoldRushMole.Add(Object, MoleScale).CentredAt(Width / 2, 170);
        timeChip = Kit.TimeChip(Object, color: GoldRushColors.Night, height: 52).At(56, 24);
        sentence = Kit.Sentence(Object, size: 38).At(0, SceneHeight + 8, Width, 66);
        sentence.Wraps = false;
        buyButton = IAPUIItem.Add(Object, IAPProductType.drill_offer_dolphin, 440, 112).CentredAt(Width / 2 + 130, 502);
        // The offer is looked up at the tap, not captured at build time; without an instance the
        // tap does nothing.
        buyButton.BuyOverride = static () => Offer?.RequestPurchaseFromNmmDirect();
        playOnIncluded = PlayOnIncluded.Add(Object, 90, 500, textWidth: 190, isOnCream: true);
    }

    protected override void WhenActive()
    {
        Refresh();
        buyButton.SetMonetizationOwner(this);
        // Raised after Refresh, so the button already carries the current tier's product, and
        // outside the repeated call, so it counts once per activation.
        MonetizationUITracking.RaiseIapImpression(Location, buyButton);
        Tweens.Every(this, 1, Refresh).Unscaled().UntilHidden();
    }

    void Refresh()
    {
        if (Offer is not { } offer)
            return;

        mole.Show(offer.Track.GetCurrentTier(), offer.Track.GetCurrentTierTotalRewardCoins());
        sentence.Text = Texts.Get("DrillOffer_EarnUpToGolds", Kit.Amount(offer.Track.GetCurrentTierTotalRewardCoins()));
        timeChip.Text = offer.GetRemainingTimeText();
        // BuildLook starts the button as drill_offer_dolphin; the product is assigned only when
        // the tier's differs, so ticks within a tier leave it alone.
        if (buyButton.ProductType != offer.GetCurrentTierProductType())
            buyButton.ProductType = offer.GetCurrentTierProductType();

        buyButton.SetPriceText(offer.GetCurrentTierPriceText());
        // Refresh goes on as long as an instance exists, so an offer that stops being showable
        // keeps its page but can't be bought from it.
        buyButton.Button.Interactable = offer.CanShowInNmm;
        playOnIncluded.SetActive(DrillOfferController.Setup.drill_offer_free_playon_enabled);
    }
}
