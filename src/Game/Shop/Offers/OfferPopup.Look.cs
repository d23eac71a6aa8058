namespace Quenmarsh.Vellacor.Endless;

partial class OfferPopup
{
    const float TileWidth = 180;

    Picture hero;
    SceneObject illustration;
    SceneObject tiles;

    public IAPUIItem BuyButton { get; private set; }

    /// <summary>The picture behind the illustration.</summary>
    protected Picture Hero => hero;

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get(Offer.TitleKey), Offer.Ribbon);
        popup.Title.Case = LetterCase.Upper;
        hero = Kit.Picture(popup.Content, Offer.Background);
        illustration = hero.Object.AddChild("Illustration");
        illustration.Transform.Fill();
        Offer.Illustrate(illustration);
        Particles.Add(hero, Effects.Twinkling).PlaysWhenShown = true;

        tiles = Kit.Row(popup.Content, 22);
        Kit.Sentence(popup.Content, Texts.Get(Offer.TextKey), 40);
        BuyButton = IAPUIItem.Add(popup.Content, Offer.Product, 520, 142);
    }

    void ShowContents(ProductContents contents)
    {
        if (TimeLeft is not null)
            Countdown.On(Kit.TimeChip(hero, color: Palette.Pill, height: 60).At(24, 24), () => TimeLeft ?? TimeSpan.Zero);

        tiles.SetActive(contents.Gold > 0);
        if (contents.Gold == 0)
            return;

        ProductRewardTiles.AddGold(hero, Kit.Amount(contents.Gold), 84, Offer.Color).CentredAt(OfferDefinition.HeroWidth / 2, OfferDefinition.HeroHeight - 62);
        foreach (var reward in contents.Extras)
            ProductRewardTiles.AddTile(tiles, reward, TileWidth);
    }
}
