/*
 * Paints around HeadCentre, and the order of the calls gives the depth: rays, upper arms,
 * treasure, then the two lower arms. The octopus itself is OctopusArt, which has a different
 * HeadCentre.
 */
using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>The octopus's rear arms and the treasure that they guard, behind its cards.</summary>
public sealed record OctopusHoardArt(TreasureColors Colors) : Art
{
    static readonly SKColor rays = SKColor.Parse("#FFF6C0");

    /// <summary>Where the middle of the octopus's head is.</summary>
    public static SKPoint HeadCentre => new(500, 260);

    public override SKSize Size => new(1000, 600);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(HeadCentre.X, HeadCentre.Y);
        canvas.DrawCentred(new RaysArt(130, rays, 0.95f, 12), 270, -104);
        canvas.DrawCentred(new RaysArt(110, rays, 0.8f, 12), -276, -92);
        // The arm tapers from 40 to 13. Its tip at -270, -58 ends behind the coin, which is
        // painted later around -276, -94; the other arm ends behind the gem in the same way.
        PaintArm(canvas, "M-90 96 Q-216 130 -274 46 Q-306 -10 -270 -58", 40, 13);
        PaintArm(canvas, "M90 96 Q210 130 272 40 Q302 -24 262 -70", 40, 13);
        canvas.DrawTurned(new IconArt(Icon.Gem, 128), 266, -108, 12);
        canvas.DrawTurned(new IconArt(Icon.Coin, 108), -276, -94, -12);
        canvas.DrawTurned(new ChestArt(250, ChestTier.Gold, Open: true), -326, 166, -5);
        canvas.DrawCentred(new CoinPileArt(226, 3), 326, 176);
        PaintArm(canvas, "M-24 120 Q-40 220 -90 270", 44, 34);
        PaintArm(canvas, "M24 120 Q40 220 90 270", 44, 34);
    }

    void PaintArm(SKCanvas canvas, string course, float from, float to) =>
        canvas.Limb(course, from, to, Colors.Creature, Colors.Ink, Colors.Creature.Light(0.62f));
}
