/*
 * Paints the picture in a round window for one rule of the combo rush. PaintPlace lays the same
 * sky and rays behind them all, and PaintHero picks the figures by Rule. Both overrides place
 * things around the origin as the middle of the window, and in both what is painted later lies on
 * top.
 */
using SkiaSharp;
using static Quenmarsh.Vellacor.Endless.ComboColors;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The windows of the rules page.</summary>
public sealed record ComboWindowArt(ComboRule Rule) : RoundWindowArt(Amber)
{
    protected override void PaintPlace(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(-200, -200, 400, 400), Brush.Down(SKColor.Parse("#3D3FC0"), SKColor.Parse("#7A5BE8"), SKColor.Parse("#FF9AC0")));
        canvas.DrawCentred(new RaysArt(230, Electric, 0.6f, 12), 0, 0);
    }

    protected override void PaintHero(SKCanvas canvas)
    {
        switch (Rule)
        {
            case ComboRule.Merge:
                // The middle coin comes last so that it overlaps its neighbours; it is also
                // larger, 150 against 122, and lower.
                foreach (var (x, value) in (IEnumerable<(int, int)>)[(-92, 5), (92, 2), (0, 4)])
                    canvas.DrawCentred(new CoinArt(value, x == 0 ? 150 : 122), x, x == 0 ? 62 : 42);

                canvas.DrawCentred(new BoltArt(230, 6), 0, -56);
                break;
            case ComboRule.Multiplier:
                canvas.DrawCentred(new ThunderCloudArt(350), 0, 4);
                break;
            case ComboRule.Bar:
                canvas.DrawCentred(new ComboCupArt(250, 5), 0, -30);
                canvas.Fill(Shape.Pill(-132, 92, 264, 60), Night);
                // Inset by 5 on each side, so the dark pill below shows as a frame around a full
                // bar.
                canvas.Fill(Shape.Pill(-127, 97, 254, 50), Brush.Down(Amber.Light(0.38f), Amber, Amber.Dark(0.16f)));
                canvas.DrawCentred(new BoltArt(100, 8), -126, 118);
                break;
            case ComboRule.Reward:
                canvas.DrawCentred(new ChestArt(250, ChestTier.Gold), 0, 0);
                break;
            // Race is the one named rule without a case of its own, so it lands here; a new rule
            // would show the race picture too until it gets a case.
            default:
                canvas.DrawCentred(new AvatarArt(Icon.Lion, 104, Palette.Purple), -116, 70);
                canvas.DrawCentred(new AvatarArt(Icon.Owl, 104, Palette.Teal), 116, 70);
                canvas.DrawCentred(new ChestArt(250, ChestTier.Royal), 0, -16);
                canvas.DrawCentred(new MedalArt(1, 96), 0, 108);
                break;
        }
    }
}

public enum ComboRule { Merge, Multiplier, Bar, Race, Reward }
