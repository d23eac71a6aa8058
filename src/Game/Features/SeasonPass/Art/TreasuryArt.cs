using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The treasury behind a page: a hall whose pillars are stacked coins, with heaps of gold.</summary>
public sealed record TreasuryArt(TreasuryView View) : Art
{
    const float Axis = 540;
    const float Height = 1920;

    static readonly SKColor deep = SKColor.Parse("#2B1468");
    static readonly SKColor pinkLight = SKColor.Parse("#FF9AE8");

    public override SKSize Size => new(Screen.Width, Height);

    public override void Paint(SKCanvas canvas)
    {
        using var clip = canvas.Within(Shape.Box(0, 0, Screen.Width, Height));
        switch (View)
        {
            case TreasuryView.Track:
                PaintTrack(canvas);
                break;
            case TreasuryView.Offer:
                PaintHall(canvas, floor: 1010, light: 1000, SKColor.Parse("#FFF0B0"));
                canvas.DrawGoldHeap(Axis, 800, 1900, 480, 3);
                canvas.DrawCentred(new CoinPileArt(190, 3), 950, 900);
                PaintNight(canvas, from: 1180, solidAt: 0.4f);
                break;
            case TreasuryView.Rules:
                PaintHall(canvas, floor: 1500, light: 1300, pinkLight);
                canvas.DrawGoldHeap(Axis, 1560, 2000, 420, 5);
                canvas.Fill(Shape.Box(0, 0, Screen.Width, Height), Brush.Down(
                    (TreasuryColors.Night.Fade(0.15f), 0), (TreasuryColors.Night.Fade(0.4f), 0.7f), (TreasuryColors.Night.Fade(0.85f), 1)));
                break;
            case TreasuryView.End:
                PaintHall(canvas, floor: 800, light: 900, SKColor.Parse("#FFC46A"));
                canvas.DrawGoldHeap(Axis, 620, 1700, 360, 5);
                PaintNight(canvas, from: 960, solidAt: 0.12f);
                break;
            default:
                PaintHall(canvas, floor: 960, light: 1050, pinkLight);
                canvas.DrawGoldHeap(Axis, 1030, 1850, 450, 5);
                PaintNight(canvas, from: 1300, solidAt: 0.3f);
                break;
        }
    }

    static void PaintTrack(SKCanvas canvas)
    {
        PaintHall(canvas, floor: 520, light: 560, SKColor.Parse("#FFF0B0"));
        canvas.DrawGoldHeap(Axis, 440, 1500, 210, 3);
        canvas.DrawCentred(new CoinPileArt(170, 3), 262, 530);
        canvas.DrawCentred(new CoinPileArt(150, 2), 846, 548);
        canvas.DrawTurned(new IconArt(Icon.Gem, 84), 132, 574, -14);
        canvas.DrawTurned(new IconArt(Icon.Crown, 92), 968, 566, 12);
        canvas.Fill(Shape.Box(0, 640, Screen.Width, Height - 640), Brush.Down(deep, TreasuryColors.Night));
        canvas.Fill(Shape.Box(0, 620, Screen.Width, 60), TreasuryColors.Night, 16);
    }

    /// <summary>Darkness for the words at the foot.</summary>
    static void PaintNight(SKCanvas canvas, float from, float solidAt) => canvas.Fill(
        Shape.Box(0, from, Screen.Width, Height - from), Brush.Down((TreasuryColors.Night.Fade(0), 0), (deep, solidAt), (TreasuryColors.Night, 1)));

    static void PaintHall(SKCanvas canvas, float floor, float light, SKColor rays)
    {
        canvas.Fill(Shape.Box(0, 0, Screen.Width, Height), Brush.Down(
            (SKColor.Parse("#2A1468"), 0), (SKColor.Parse("#5A2BB4"), 0.16f), (SKColor.Parse("#7A3AD0"), 0.3f), (deep, 0.6f), (TreasuryColors.Night, 1)));
        foreach (var (x, width) in (ReadOnlySpan<(float, float)>)[(Axis, 420), (150, 210), (930, 210)])
            PaintArch(canvas, x, width, floor);

        canvas.DrawCentred(new RaysArt(light, rays, 0.75f, 18), Axis, floor - 190);
        canvas.DrawCentred(new GlowArt(330, SKColor.Parse("#FFF3C0"), 0.25f), Axis, floor - 200);
        canvas.DrawMirrored(Axis, () => PaintPillar(canvas, floor));
    }

    static void PaintArch(SKCanvas canvas, float x, float width, float floor)
    {
        const float height = 300;

        var half = width / 2;
        using var arch = Contour.Of($"M{x - half} {floor} V{floor - height} A{half} {half} 0 0 1 {x + half} {floor - height} V{floor} Z");
        canvas.Outline(arch, 26, SKColor.Parse("#4A22A0"));
        canvas.Outline(arch, 8, SKColor.Parse("#9A66F0").Fade(0.6f));
        canvas.Fill(arch, Brush.Down(SKColor.Parse("#B06AF8"), SKColor.Parse("#FF9AD0"), SKColor.Parse("#FFE3A0")));
    }

    static void PaintPillar(SKCanvas canvas, float floor)
    {
        const int coins = 15;
        const int goldenEvery = 5;

        for (var i = 0; i < coins; i++)
        {
            var value = i % goldenEvery == goldenEvery - 1 ? 18 : i % 2 == 0 ? 5 : 19;
            LyingCoins.Paint(canvas, 286, floor + 26 - 40 * i, 62, 40, [value], 0.22f, CoinPattern.Blocks);
        }
    }
}

public enum TreasuryView { Track, Offer, Rules, End, Bank }
