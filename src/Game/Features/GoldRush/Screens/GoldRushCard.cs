/*
 * Lays out the offer's card for whichever object hosts it. Add sizes the host and hangs the card
 * inside it, BuildLook places the parts, and Refresh fills in the tier, price and time. The card
 * has no timer and doesn't check whether the offer may show: its owner does both and passes in the
 * offer. BuyButton and TimeChip are exposed so that the owner can hand on the one and hide the
 * other.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold rush's card in the shop and below a stuck level, in the look of the tier on offer.</summary>
sealed class GoldRushCard : Component
{
    /// <summary>
    /// 0.5828, which is 94% of the mole's scale on the no-more-moves page.
    /// </summary>
    const float MoleScale = 0.62f * 0.94f;

    static readonly SKColor ink = SKColor.Parse("#3A1250");

    GoldRushMole mole = null!;
    Label amount = null!;

    public IAPUIItem BuyButton { get; private set; } = null!;

    public TimeChip TimeChip { get; private set; } = null!;

    public static GoldRushCard Add(SceneObject parent)
    {
        // This overwrites the size of the caller's own object. The positions in BuildLook are
        // fixed numbers on the art's grid, so the host has to match the art.
        parent.Transform.Size = new Vector2(GoldRushCardArt.Width, GoldRushCardArt.Height);
        var card = parent.AddChild("Card");
        card.Transform.Fill();
        return card.Add<GoldRushCard>();
    }

    public void Refresh(DrillOfferController offer)
    {
        mole.Show(offer.Track.GetCurrentTier(), offer.Track.GetCurrentTierTotalRewardCoins());
        amount.Text = Texts.Get("DrillOffer_CardAmountFormat", Kit.Amount(offer.Track.GetCurrentTierTotalRewardCoins()));
        // The button is built as drill_offer_dolphin and moves to the tier's product at the first
        // Refresh; later calls assign it only when the tier's product changes.
        if (BuyButton.ProductType != offer.GetCurrentTierProductType())
            BuyButton.ProductType = offer.GetCurrentTierProductType();

        BuyButton.SetPriceText(offer.GetCurrentTierPriceText());
        TimeChip.Text = offer.GetRemainingTimeText();
        TimeChip.IsUrgent = Countdown.IsUrgent(offer.GetRemainingTime());
    }

    protected override void BuildLook()
    {
        Kit.Picture(Object, new GoldRushCardArt()).At(0, 0);
        mole = GoldRushMole.Add(Object, MoleScale).CentredAt(210, 176);

        var title = Kit.Number(Object, Texts.Get("Product_GoldRush"), 82, ink).At(712, 66, 520);
        (title.Case, title.SmallestSize) = (LetterCase.Upper, 44);
        title.Style = title.Style with { Color = GoldRushColors.Lettering, LowerColor = Palette.Gold };
        Kit.Sentence(Object, Texts.Get("DrillOffer_CardSentence"), 38, SKColors.White).At(712, 142, 520).Wraps = false;
        Kit.Picture(Object, new IconArt(Icon.Coin, 84)).CentredAt(530, 196);
        amount = Kit.Number(Object, size: 56, on: ink).At(752, 198, 360);
        amount.Style = amount.Style with { Color = SKColor.Parse("#FFFBD8"), LowerColor = SKColor.Parse("#FFC93A") };
        TimeChip = Kit.TimeChip(Object, color: GoldRushColors.Night, height: 54).At(440, 269);
        BuyButton = IAPUIItem.Add(Object, IAPProductType.drill_offer_dolphin, 330, 98).At(648, 246);
    }
}
