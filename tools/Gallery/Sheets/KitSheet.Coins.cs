/*
 * Draws the coin section on one panel: the values 1 to 24 in two rows, then the special kinds on
 * the left and the chests on the right of a shared last row. DrawCoins derives the places of both
 * from its own y.
 */
namespace Gallery;

partial class KitSheet
{
    static readonly CoinKind[] specialKinds =
        [CoinKind.Hidden, CoinKind.Iced, CoinKind.Rainbow, CoinKind.Tied, CoinKind.Bomb, CoinKind.Key, CoinKind.Lock];

    void DrawCoins(float y)
    {
        Heading("COINS 1–24", y);
        Put(new PanelArt(Width - 80, 648), 40, y + 64);
        for (var value = 1; value <= 24; value++)
        {
            var x = 132 + (value - 1) % 12 * 172.5f;
            var row = y + 162 + (value - 1) / 12 * 214;
            PutCentred(new CoinArt(value, 70), x, row);
            PutCentred(new CoinArt(value, 24), x, row + 104);
        }

        DrawSpecialCoins(y + 586);
        DrawChests(1420, y + 590);
    }

    void DrawSpecialCoins(float y)
    {
        foreach (var (index, kind) in specialKinds.Index())
        {
            // The seventh kind stands at x = 1184 and its small copy at 1260, which leaves little
            // room for more before the chests that start from 1420.
            var x = 128 + index * 176;
            var value = kind switch { CoinKind.Iced => 3, CoinKind.Tied => 8, _ => 1 };
            PutCentred(new CoinArt(value, 64, kind), x, y);
            PutCentred(new CoinArt(value, 22, kind), x + 76, y + 46);
            if (kind == CoinKind.Bomb)
                Badge("5", x + 28, y + 32, 36, Palette.Red);

            Caption(kind.ToString().ToLowerInvariant(), x, y + 94);
        }
    }

    void DrawChests(float x, float y)
    {
        // The tier's number is its column, 150 apart, so the caption below must name the tiers in
        // the order of the enum.
        foreach (var tier in Enum.GetValues<ChestTier>())
            PutCentred(new ChestArt(128, tier), x + 150 * (int)tier, y);

        PutCentred(new ChestArt(136, ChestTier.Gold, Open: true), x + 614, y + 6);
        Caption("chests: wood, silver, gold, royal, open", x + 300, y + 90);
    }
}
