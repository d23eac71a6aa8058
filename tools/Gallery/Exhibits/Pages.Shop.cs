/*
 * Builds a sample shop page from fixed offers and prices. Shop sets up the head with its counters,
 * then fills the content from top to bottom with two bundle cards and a grid of coin products, and
 * puts the footer on the stage. AddOffer returns its card, so that the old price and the seal can
 * be laid over the first bundle. Positions inside a card are fixed numbers that belong to the
 * card's size, so they have to change together.
 */
using SkiaSharp;

namespace Gallery;

partial class Pages
{
    static readonly SKColor violet = SKColor.Parse("#9B59EE"), azure = SKColor.Parse("#2B96EE");

    public static void Shop(SceneObject stage)
    {
        var page = Kit.Page(stage, "SHOP", hasFooter: true);
        page.Ribbon.CentredAt(506, 76);
        Kit.Resource(page.Head, Icon.Heart, width: 230, height: 72).At(24, 32).Text = "FULL";
        Kit.Resource(page.Head, Icon.Coin, 12450, sellsMore: true, width: 312, height: 72).At(744, 32);

        // Kept, because the old price and the seal are added to this card afterwards and so lie
        // over what it already holds.
        var starter = AddOffer(page.Content, "STARTER BUNDLE", violet, ChestTier.Gold, "5,000", "$4.99",
            (Icon.Hammer, "×3"), (Icon.Wand, "×3"), (Icon.Heart, "2h"), (Sign.Cards(Palette.Blue), "×2"));
        AddOldPrice(starter, "$12.99");
        AddSeal(starter, "-60%");
        AddOffer(page.Content, "BOOSTER BOX", azure, ChestTier.Wood, "2,000", "$7.99",
            (Icon.Hammer, "×5"), (Icon.Wand, "×5"), (Icon.Hourglass, "×5"), (Icon.Heart, "1h"));

        Kit.Section(page.Content, "COINS");
        var products = page.Content.AddChild("Wares");
        // Three cells of 322 and two gaps of 25 make 1016, the width of the offer cards above.
        products.Add<GridLayout>(grid => (grid.Columns, grid.CellSize, grid.Spacing) = (3, new(322, 394), new(25, 36)));
        products.Add<ContentFitter>(fitter => (fitter.Width, fitter.Height) = (true, true));
        (string Amount, string Price)[] piles =
            [("500", "$0.99"), ("1,500", "$2.49"), ("4,000", "$5.99"), ("9,000", "$9.99"), ("20,000", "$19.99"), ("50,000", "$39.99")];
        foreach (var (index, (amount, price)) in piles.Index())
            AddProduct(products, index + 1, amount, price);

        // Needs the products to exist already. Children[1] is the second one, "1,500", and 161 is
        // the middle of its 322 wide cell, so the badge straddles the upper edge.
        Kit.Badge(products.Children[1], "POPULAR", Palette.Pink, 46).CentredAt(161, 0);
        Kit.Footer(stage, (Icon.Cart, "Shop"), (Icon.PlayingCard, "Cards"), (Icon.House, "Home"), (Icon.Trophy, "Ranks"), (Icon.Handshake, "Team"));
    }

    /// <summary>
    /// The card is 1016 x 390: the open chest and its coins are centred on x = 200, while title,
    /// items and price start from x = 404 on.
    /// </summary>
    static SceneObject AddOffer(SceneObject list, string title, SKColor color, ChestTier tier, string coins, string price, params (Sign Sign, string Amount)[] items)
    {
        var card = Kit.Picture(list, new OfferArt(1016, 390, color)).Object;
        Kit.Chest(card, tier, 270).CentredAt(200, 195).IsOpen = true;
        var amount = Kit.Row(card, 8).CentredAt(200, 334);
        Kit.Picture(amount, new IconArt(Icon.Coin, 62));
        Kit.Heading(amount, coins, 58, color);

        Kit.Heading(card, title, on: color).Aligned(TextAlign.Left).At(404, 58, 480);
        // Panes start 152 apart, so four stand at 404, 556, 708 and 860. A fifth would start at
        // 1012, at the very edge of the card.
        foreach (var (index, item) in items.Index())
            Kit.RewardPane(card, item.Sign, item.Amount).At(404 + 152 * index, 104);

        Kit.Button(card, price, width: 330, height: 96, textSize: 54).At(654, 272);
        return card;
    }

    /// <summary>
    /// The text colour is derived from violet and not from the card, so it matches only a card of
    /// that colour.
    /// </summary>
    static void AddOldPrice(SceneObject card, string price)
    {
        var old = Kit.Number(card, price, 38, violet.Dark(0.5f)).At(555, 316);
        var line = Kit.Picture(old, new LineArt(6, SKColor.Parse("#FF5A48")));
        // Measured from the finished text, so the line is 20 longer than the price whatever its
        // digits are.
        line.Object.Transform.Size = new(old.PreferredSize.X + 20, 6);
        line.Object.Transform.Angles = new(0, 0, 5);
    }

    static void AddSeal(SceneObject card, string text)
    {
        // Held in a variable because the label takes its text style from the same art that draws
        // the seal.
        var art = new BurstArt(68, Palette.Red);
        var seal = Kit.Picture(card, art).CentredAt(940, 30);
        seal.Object.Transform.Angles = new(0, 0, 8);
        Kit.Number(seal, text).Style = art.Text;
    }

    static void AddProduct(SceneObject grid, int size, string amount, string price)
    {
        var card = Kit.Picture(grid, new ShopItemArt(322, 386)).Object;
        // Pile art goes no higher than 3: the products 1 to 6 get the sizes 1, 2, 3, 3, 3, 3.
        Kit.Picture(card, new CoinPileArt(210, Math.Min(3, size))).CentredAt(161, 118);
        Kit.Number(card, amount, 54, on: Palette.Ink).At(161, 244, 290);
        Kit.Button(card, price, width: 274, height: 82, textSize: 44).At(24, 282);
    }
}
