/*
 * Paints the round illustrations of the rules, one for each SeasonScene. PaintPlace lays the sky
 * and its rays, and PaintHero puts the scene's objects on them. Both work around an origin in the
 * middle of the window.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>A window of the rules page.</summary>
public sealed record SeasonSceneArt(SeasonScene Scene, SeasonPassThemeType Theme) : RoundWindowArt(TreasuryColors.Violet)
{
    protected override void PaintPlace(SKCanvas canvas)
    {
        canvas.Fill(Shape.Disc(0, 0, GlassRadius + 4), Brush.Down(SKColor.Parse("#7A3AD0"), SKColor.Parse("#C77BFF"), SKColor.Parse("#FFD9A0")));
        canvas.DrawCentred(new RaysArt(230, SKColor.Parse("#FFF0B0"), 0.7f, 12), 0, 0);
    }

    protected override void PaintHero(SKCanvas canvas)
    {
        // Bank is served by the default case, so a new scene without a case of its own would show
        // the vault too.
        switch (Scene)
        {
            case SeasonScene.Keys:
                canvas.DrawTurned(new CoinArt(18, 118), -40, 8, -8);
                canvas.DrawCentred(new DoneArt(78), -118, 88);
                canvas.DrawSeasonKey(Theme, 74, 6, 1.02f, 18);
                break;
            case SeasonScene.Stairs:
                PaintStairs(canvas);
                break;
            case SeasonScene.Pass:
                // Ticket, coins and cards share the turn of -7, so they tilt as one group, with
                // the crown painted last on top.
                canvas.DrawTurned(new TicketArt(320, 186, Palette.Gold), 0, 5, -7);
                canvas.DrawTurned(new CoinPileArt(136, 3), -70, 8, -7);
                canvas.DrawTurned(new CardPackArt(126, TreasuryColors.Violet), 72, -4, -7);
                canvas.DrawTurned(new IconArt(Icon.Crown, 132), 0, -112, 4);
                break;
            default:
                canvas.DrawVault(-6, -2, 1.22f);
                canvas.DrawTurned(new IconArt(Icon.Coin, 92), 112, 96, 12);
                canvas.DrawTurned(new IconArt(Icon.Coin, 74), -126, 104, -14);
                break;
        }

        // Drawn after the switch, so the sparks lie over whichever scene was chosen.
        canvas.DrawCentred(new SparkArt(22), -132, -104);
        canvas.DrawCentred(new SparkArt(26), 140, -114);
    }

    /// <summary>Stacks of coins as stairs, with a chest on the highest.</summary>
    static void PaintStairs(SKCanvas canvas)
    {
        using var place = canvas.Moved(0, 16, 0.98f);
        // The highest coins lie at 106 - 25 * (Coins - 1), which is 81, 31 and -19. The hammer,
        // cards and chest below are placed by hand to suit, so a changed count means moving its
        // object too.
        ReadOnlySpan<(int Coins, int Value)> stacks = [(2, 18), (4, 5), (6, 19)];
        for (var i = 0; i < stacks.Length; i++)
        {
            // Runs from the bottom up, so that a higher coin covers the one beneath it.
            for (var layer = 0; layer < stacks[i].Coins; layer++)
                LyingCoins.Paint(canvas, -104 + 104 * i, 106 - 25 * layer, 50, 25, [stacks[i].Value], 0.26f, CoinPattern.Blocks);
        }

        canvas.DrawCentred(new IconArt(Icon.Hammer, 88), -104, 22);
        canvas.DrawCentred(new CardPackArt(90, Palette.Green), 0, -32);
        canvas.DrawCentred(new ChestArt(124, ChestTier.Royal), 106, -92);
    }
}

public enum SeasonScene { Keys, Stairs, Pass, Bank }
