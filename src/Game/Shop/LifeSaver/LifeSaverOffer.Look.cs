/*
 * Builds the life saver's card, fills in the product's contents and makes the buoy bob. BuildLook
 * must run before StartBobbing, which uses the buoy and the resting place stored there.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class LifeSaverOffer
{
    const float BobHeight = 9;
    const float BobSeconds = 1.3f;

    static readonly SKColor deepWater = SKColor.Parse("#2A8FE0");

    Picture buoy;
    Vector2 buoyRest;
    IAPUIItem buyButton;

    protected override void BuildLook()
    {
        Object.Name = "SpecialOfferV3_HomePage";
        Object.Transform.Size = new Vector2(SeaCardArt.Width, SeaCardArt.Height);
        Kit.Picture(Object, new SeaCardArt(IsForeground: false)).CatchesTouches = true;
        // Added between the two sea layers. It is 280 high and centred at 170, so it reaches down
        // to 310, where the front sea covers its lower part.
        buoy = Kit.Picture(Object, new BuoyArt()).CentredAt(172, 170);
        buoyRest = buoy.Object.Transform.AnchoredPosition;
        Kit.Picture(Object, new SeaCardArt(IsForeground: true));

        Kit.Heading(Object, Texts.Get("Product_LifeSaver"), 60, SeaCardArt.Sunset).At(664, 50, 560).Case = LetterCase.Upper;
        Kit.Picture(Object, new DoneArt(44)).CentredAt(384, 310);
        Kit.Heading(Object, Texts.Get("Shop_LifeSaverPlayOn"), 38, deepWater).Aligned(TextAlign.Left).At(418, 296, 200);
        Kit.Heading(Object, Texts.Get("Shop_LifeSaverIncluded"), 30, deepWater).Aligned(TextAlign.Left).At(418, 330, 200);
        buyButton = IAPUIItem.Add(Object, Product, 340, 96).At(628, 250);
    }

    void ShowContents(ProductContents contents)
    {
        ProductRewardTiles.AddGold(Object, Kit.Amount(contents.Gold), 58, deepWater).CentredAt(166, 314);
        // Tiles of 132 at steps of 156 leave gaps of 24: they start at 364, 520, 676 and so on.
        foreach (var (i, reward) in contents.Extras.Index())
            ProductRewardTiles.AddTile(Object, reward, 132).At(364 + 156 * i, 92);
    }

    void StartBobbing()
    {
        // A bob stopped midway leaves the buoy off its place, so each run starts from the stored
        // one.
        buoy.Object.Transform.AnchoredPosition = buoyRest;
        buoy.SlideTo(buoyRest + new Vector2(0, BobHeight), BobSeconds).With(Ease.InOutSine).Forever(toAndFro: true).UntilHidden();
    }
}
