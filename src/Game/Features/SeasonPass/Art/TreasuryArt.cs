/*
 * Paints the backdrop of the season pass's pages in fixed coordinates, with View choosing the
 * layout and SeasonLook the colours and figures. PaintHall comes first, with wall, arches, light,
 * pillars and garlands. PaintHeap then sets gold in front, and darkness goes over both so that
 * words stay readable. Each step covers the one before, so the order of calls is the depth of the
 * picture. Random places come from fixed seeds, which keeps a page the same at each repaint.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The treasury behind a page: a hall whose pillars are stacked coins, with heaps of gold. Each season decorates it.</summary>
public sealed record TreasuryArt(TreasuryView View, SeasonPassThemeType Theme) : Art
{
    const float Axis = 540;
    const float Height = 1920;

    static readonly SKColor deep = SKColor.Parse("#2B1468");
    static readonly SKColor pinkLight = SKColor.Parse("#FF9AE8");

    public override SKSize Size => new(Screen.Width, Height);

    /// <summary>
    /// Looked up from Theme at each use, so a copy made with another theme cannot keep the old
    /// look.
    /// </summary>
    SeasonLook Look => SeasonLook.Of(Theme);

    public override void Paint(SKCanvas canvas)
    {
        // Heaps up to 2000 wide are centred on 540 and so begin far left of 0; the clip cuts them
        // off at the page.
        using var clip = canvas.Within(Shape.Box(0, 0, Screen.Width, Height));
        switch (View)
        {
            case TreasuryView.Track:
                PaintTrack(canvas);
                break;
            case TreasuryView.Offer:
                PaintHall(canvas, floor: 1010, light: 1000, Look.Light);
                PaintHeap(canvas, 800, 1900, 480, 3);
                // The golden pass has a pile of coins where the other themes have their standing
                // figure.
                if (Theme == SeasonPassThemeType.GoldenPass)
                    canvas.DrawCentred(new CoinPileArt(190, 3), 950, 900);
                else
                    PaintStanding(canvas, Look.Right, 930, 950, 1.4f);

                PaintNight(canvas, from: 1180, solidAt: 0.4f);
                break;
            case TreasuryView.Rules:
                PaintHall(canvas, floor: 1500, light: 1300, LightOr(pinkLight));
                PaintHeap(canvas, 1560, 2000, 420, 5);
                // A veil over the whole page takes the place of PaintNight here, from 0.15 at the
                // top to 0.85 at the foot.
                canvas.Fill(Shape.Box(0, 0, Screen.Width, Height), Brush.Down(
                    (TreasuryColors.Night.Fade(0.15f), 0), (TreasuryColors.Night.Fade(0.4f), 0.7f), (TreasuryColors.Night.Fade(0.85f), 1)));
                break;
            case TreasuryView.End:
                PaintHall(canvas, floor: 800, light: 900, LightOr(SKColor.Parse("#FFC46A")));
                PaintHeap(canvas, 620, 1700, 360, 5);
                PaintNight(canvas, from: 960, solidAt: 0.12f);
                break;
            // Serves the Bank view, and would serve a new view without a case of its own.
            default:
                PaintHall(canvas, floor: 960, light: 1050, LightOr(pinkLight));
                PaintHeap(canvas, 1030, 1850, 450, 5);
                PaintNight(canvas, from: 1300, solidAt: 0.3f);
                break;
        }
    }

    /// <summary>The golden pass has a light of its own on each page.</summary>
    SKColor LightOr(SKColor golden) => Theme == SeasonPassThemeType.GoldenPass ? golden : Look.Light;

    void PaintTrack(SKCanvas canvas)
    {
        PaintHall(canvas, floor: 520, light: 560, Look.Light);
        PaintHeap(canvas, 440, 1500, 210, 3);
        canvas.DrawCentred(new CoinPileArt(170, 3), 262, 530);
        canvas.DrawCentred(new CoinPileArt(150, 2), 846, 548);
        // The golden pass's figures lie tilted and without the ground shadow that PaintStanding
        // gives.
        if (Theme == SeasonPassThemeType.GoldenPass)
        {
            canvas.DrawTurned(Look.Left, 132, 574, -14);
            canvas.DrawTurned(Look.Right, 968, 566, 12);
        }
        else
        {
            PaintStanding(canvas, Look.Left, 116, 592, 1);
            PaintStanding(canvas, Look.Right, 964, 592, 1);
        }

        // Hides hall and heap below 640. The band that follows runs from 620 to 680 across this
        // edge, so that it does not show as a hard line.
        canvas.Fill(Shape.Box(0, 640, Screen.Width, Height - 640), Brush.Down(deep, TreasuryColors.Night));
        canvas.Fill(Shape.Box(0, 620, Screen.Width, 60), TreasuryColors.Night, 16);
    }

    static void PaintStanding(SKCanvas canvas, IconArt figure, float x, float foot, float scale)
    {
        // The foot is where the figure stands, so its centre goes half a length higher. A length
        // of 200 on a foot of 592 puts the centre at 492 and the shadow at 580.
        var length = scale * figure.Length;
        canvas.Fill(Shape.Oval(x, foot - 0.06f * length, 0.42f * length, 0.08f * length), Palette.Shadow.Fade(0.4f), 6);
        // The copy leaves the look's own figure at its length.
        canvas.DrawCentred(figure with { Length = length }, x, foot - length / 2);
    }

    /// <summary>The gold, with the season's small things on it.</summary>
    void PaintHeap(SKCanvas canvas, float top, float width, float height, int seed)
    {
        const int pieces = 32;

        canvas.DrawGoldHeap(Axis, top, width, height, seed);
        // A season without small things keeps the bare gold.
        if (Look.Scattered is not { } small)
            return;

        // Painted once and copied 32 times. The area is 1.3 times the length, which leaves room
        // for what reaches beyond it.
        using var stamp = new Stamp(1.3f * small.Length, 1.3f * small.Length, piece => piece.DrawCentred(small, 0, 0));
        var dice = new Random(seed);
        for (var i = 0; i < pieces; i++)
        {
            var x = Screen.Width * dice.NextSingle();
            // Follows the outline of the gold: 1.4 is about 1 / 0.72, the inverse of the slope in
            // DrawGoldHeap, so change both together. With width 1500 and height 210, a piece 375
            // from the axis starts about 80 below the top. Beyond half the width the slope would
            // exceed the height, so the heap must reach the sides of the screen.
            var slope = height * MathF.Pow(MathF.Abs(x - Axis) / (width / 2), 1.4f);
            // The throws are taken from left to right, so adding or moving one rearranges all
            // later pieces.
            using var place = canvas.Moved(x, top + slope + 24 + (height - slope) * dice.NextSingle(), 0.7f + 0.5f * dice.NextSingle(), dice.Next(360));
            stamp.Draw(canvas);
        }
    }

    /// <summary>Darkness for the words at the foot.</summary>
    static void PaintNight(SKCanvas canvas, float from, float solidAt) => canvas.Fill(
        Shape.Box(0, from, Screen.Width, Height - from), Brush.Down((TreasuryColors.Night.Fade(0), 0), (deep, solidAt), (TreasuryColors.Night, 1)));

    void PaintHall(SKCanvas canvas, float floor, float light, SKColor rays)
    {
        // Everything but the wall's gradient is measured from the floor, so a page moves its hall
        // by that one number. The gradient spans the full height whatever the floor.
        var wall = Look.Wall;
        canvas.Fill(Shape.Box(0, 0, Screen.Width, Height), Brush.Down(
            (wall.Top, 0), (wall.Middle, 0.16f), (wall.Bottom, 0.3f), (deep, 0.6f), (TreasuryColors.Night, 1)));
        // The arches come before the rays and the glow, so the light falls over the views in them.
        foreach (var (x, width) in (ReadOnlySpan<(float, float)>)[(Axis, 420), (150, 210), (930, 210)])
            PaintArch(canvas, x, width, floor);

        canvas.DrawCentred(new RaysArt(light, rays, 0.75f, 18), Axis, floor - 190);
        canvas.DrawCentred(new GlowArt(330, SKColor.Parse("#FFF3C0"), 0.25f), Axis, floor - 200);
        // The pillar is painted at 286 and mirrored about 540 to 794. The garlands below are
        // fastened at these same two places, so they move together.
        canvas.DrawMirrored(Axis, () => PaintPillar(canvas, floor));
        foreach (var (from, to) in (ReadOnlySpan<(float, float)>)[(14, 286), (286, 794), (794, 1066)])
            canvas.DrawGarland(Theme, from, to, floor - 392);
    }

    void PaintArch(SKCanvas canvas, float x, float width, float floor)
    {
        const float height = 300;

        var half = width / 2;
        // The straight sides are 300 high and carry a half circle: the middle arch is 300 + 210 =
        // 510 high, the side ones 405.
        using var arch = Contour.Of($"M{x - half} {floor} V{floor - height} A{half} {half} 0 0 1 {x + half} {floor - height} V{floor} Z");
        // The stone goes first, so that the sky covers whatever part of it falls inside the arch.
        canvas.Outline(arch, 26, Look.Stone);
        canvas.Outline(arch, 8, Look.Stone.Light(0.45f).Fade(0.6f));
        canvas.Fill(arch, Brush.Down(Look.Sky.Top, Look.Sky.Middle, Look.Sky.Bottom));
        // Clips before the origin moves, because the arch is given in the page's coordinates while
        // the view counts from the sill.
        using var inside = canvas.Within(arch);
        using var place = canvas.Moved(x, floor);
        canvas.DrawSeasonView(Theme, half);
    }

    void PaintPillar(SKCanvas canvas, float floor)
    {
        const int coins = 15;
        const int goldenEvery = 5;

        // On the track's page no gap between two coins then lies at the upper edge, which a tall window draws out.
        const int sunken = 21;

        var (first, second) = Look.Pillars;
        for (var i = 0; i < coins; i++)
        {
            // Every fifth coin, at i = 4, 9 and 14, has the value 18; the others take the first
            // value at even places and the second at odd ones.
            var value = i % goldenEvery == goldenEvery - 1 ? 18 : i % 2 == 0 ? first : second;
            // Coins go up in steps of 40, each over the one beneath, from floor + 21 to floor -
            // 539.
            LyingCoins.Paint(canvas, 286, floor + sunken - 40 * i, 62, 40, [value], 0.22f, CoinPattern.Blocks);
        }
    }
}

public enum TreasuryView { Track, Offer, Rules, End, Bank }
