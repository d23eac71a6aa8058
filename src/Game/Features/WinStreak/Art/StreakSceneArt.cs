/*
 * Composes a fixed picture from other art: sky, rays and clouds at the back, the tower in the
 * middle, a cloud bank and an inner shadow in front. Everything is clipped to a rounded card.
 * PaintTower works in its own coordinates, with x 0 on the tower's axis and y 0 on the upper edge
 * of its top storey.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The offer's picture: the top of the tower with the royal chest, and an island beside it.</summary>
public sealed record StreakSceneArt : Art
{
    public const float TowerX = 406;

    public override SKSize Size => new(812, 620);

    public override void Paint(SKCanvas canvas)
    {
        var (width, height) = (Size.Width, Size.Height);
        var card = Shape.Box(0, 0, width, height, 44);
        using var clip = canvas.Within(card);
        canvas.Draw(new DawnSkyArt(width, 1.15f * height), 0, 0);
        canvas.DrawCentred(new RaysArt(460, SKColor.Parse("#8FE8FF"), 0.7f, 16), TowerX, 170);
        canvas.DrawCentred(new GlowArt(200, StreakColors.Light, 0.4f), TowerX, 170);
        canvas.DrawCentred(new CloudArt(190), 80, 170);
        canvas.DrawCentred(new CloudArt(150), 740, 120);
        // At this scale the card's lower edge falls at (620 - 290) / 0.66 = 500 in the tower's
        // units, so most of the lower storey is cut off.
        using (canvas.Moved(TowerX, 290, 0.66f))
            PaintTower(canvas);

        canvas.Draw(new CloudBankArt(width, 200), 0, height - 120);
        canvas.InnerShadow(card, 6, 6, Palette.Shadow.Fade(0.4f));
    }

    static void PaintTower(SKCanvas canvas)
    {
        // The bridge comes first, so that the island covers its right end at 290 and the tower its
        // left end at 140.
        canvas.Draw(new RopeBridgeArt(150), 140, 250 - RopeBridgeArt.Deck);
        canvas.DrawCentred(new SkyIslandArt(HasFlag: false), 410, 250);
        canvas.DrawCentred(new ChestArt(190, ChestTier.Gold), 404, 180);
        // The lower storey spans 320 to 640 and the upper one 0 to 320. The upper is painted later
        // because it stands on the lower.
        canvas.DrawCentred(new TowerStoreyArt(1), 0, 480);
        canvas.DrawCentred(new TowerStoreyArt(0), 0, 160);
        canvas.DrawCentred(new SummitArt(), 0, 0);
        canvas.DrawCentred(new RungsArt(6, IsLit: true), 0, 250);
        canvas.DrawCentred(new StepPlateArt(150, IsShield: true, IsReached: false), 0, 90);
        canvas.DrawCentred(new IconArt(Icon.Star, 84), 0, 90);
        canvas.DrawCentred(new ChestArt(330, ChestTier.Royal), 0, -164);
        canvas.DrawTurned(new IconArt(Icon.Crown, 130), -8, -356, -5);
        canvas.DrawCentred(new SparkArt(34), -220, -250);
        canvas.DrawCentred(new SparkArt(26), 190, -310);
    }
}
