/*
 * Paints an open vault with a heap of 72 coins spilling from it, in nine rows that grow wider and
 * nearer downwards.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The open bonus bank, out of which the gold pours.</summary>
public sealed record GoldFloodArt : Art
{
    const int Rows = 9;
    const float CoinLength = 132;

    public override SKSize Size => new(Screen.Width, 700);

    public override void Paint(SKCanvas canvas)
    {
        // The heights below are 700 larger than those in the art: the vault's 950 lands at 250.
        using var place = canvas.Moved(0, -700);
        canvas.DrawVault(540, 950, 2.35f, isOpen: true);
        canvas.DrawOpenDoor(250, 950);
        // The fixed seed gives the same heap at every paint. Each coin takes three numbers, so one
        // more draw shifts all later coins.
        var dice = new Random(11);
        using var coin = new Stamp(CoinLength + 20, CoinLength + 20, static stamp => stamp.DrawCentred(new IconArt(Icon.Coin, CoinLength, 0.45f), 0, 0));
        for (var row = 0; row < Rows; row++)
        {
            // Row 0 has 4 coins within 96 of the middle, row 8 has 12 within 456.
            var (coins, reach) = (4 + row, 96 + 34 * row + (row > 4 ? 22 * (row - 4) : 0));
            for (var i = 0; i < coins; i++)
            {
                var along = (i + 0.5f) / coins * 2 - 1;
                using var at = canvas.Moved(
                    540 + along * reach + dice.Next(-12, 12), 905 + 48 * row + 26 * along * along + dice.Next(-10, 10), (92 + 5 * row) / CoinLength, dice.Next(-50, 50));
                coin.Draw(canvas);
            }
        }
    }
}
