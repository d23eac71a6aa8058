/*
 * Draws the coin part of the sheet: values 1 to 24 in two rows of twelve, each large with a small
 * copy below it, then one row with a coin of each special kind. DrawCoins hands that last row a y
 * derived from its own, so the whole part moves together.
 */
namespace Gallery;

partial class KitSheet
{
    static readonly CoinKind[] SpecialKinds =
        [CoinKind.Hidden, CoinKind.Iced, CoinKind.Rainbow, CoinKind.Tied, CoinKind.Bomb, CoinKind.Key, CoinKind.Lock];

    void DrawCoins(float y)
    {
        Heading("COINS 1–24", y);
        for (var value = 1; value <= 24; value++)
        {
            // Remainder and integer division split the value into column and row: 13 gives column
            // 0 of row 1, so x = 132 and row = y + 376.
            var x = 132 + (value - 1) % 12 * 172.5f;
            var row = y + 162 + (value - 1) / 12 * 214;
            PutCentred(new CoinArt(value, 70), x, row);
            PutCentred(new CoinArt(value, 24), x, row + 104);
        }

        DrawSpecialCoins(y + 586);
    }

    void DrawSpecialCoins(float y)
    {
        foreach (var (index, kind) in SpecialKinds.Index())
        {
            var x = 128 + index * 176;
            var value = kind switch { CoinKind.Iced => 3, CoinKind.Tied => 8, _ => 1 };
            PutCentred(new CoinArt(value, 64, kind), x, y);
            PutCentred(new CoinArt(value, 22, kind), x + 76, y + 46);
            Caption(kind.ToString().ToLowerInvariant(), x, y + 94);
        }
    }
}
