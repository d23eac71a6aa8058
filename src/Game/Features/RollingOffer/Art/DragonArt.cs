/*
 * Paints the dragon in layers from back to front: wings, rear gold, body, head, then the front
 * gold and treasures. Paint moves the origin to the head's centre, and PaintBody and PaintHead
 * rely on that shift. Mirrored calls draw the paired parts, while the tail is drawn once, on the
 * right.
 */
using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>The little dragon on its hoard.</summary>
public sealed record DragonArt(TreasureColors Colors) : Art
{
    static readonly SKColor cream = SKColor.Parse("#FFF0B8");

    /// <summary>Where the middle of its head is.</summary>
    public static SKPoint HeadCentre => new(530, 240);

    public override SKSize Size => new(1060, 600);

    /// <summary>
    /// Shared by the wings, the tail's tip and the ears, so that they match.
    /// </summary>
    Brush Membrane => Brush.Down(Colors.Trim, Colors.Trim.Mix(Colors.Creature, 0.6f));

    public override void Paint(SKCanvas canvas)
    {
        // All coordinates below count from the head's centre; moving it moves the whole picture.
        using var place = canvas.Moved(HeadCentre.X, HeadCentre.Y);
        canvas.DrawMirrored(0, () =>
        {
            canvas.FillContour(
                "M70 60 Q150 -110 330 -170 Q318 -110 360 -84 Q318 -64 330 -20 Q282 -20 274 26 Q222 10 204 60 Q150 40 100 110 Z", Membrane, Colors.Ink, 12);
            // The ribs of the wing lie over its membrane, within the same mirrored call.
            canvas.StrokeContour("M84 70 Q170 -60 324 -162 M92 78 Q190 -20 352 -82 M98 90 Q190 30 270 20", 7, Colors.Ink.Fade(0.45f));
        });
        // Comes before the body, so that the dragon sits in front of this heap; the two smaller
        // heaps later cover its foot.
        canvas.GoldHeap(0, 300, 470, 150, 4);
        PaintBody(canvas);
        PaintHead(canvas);
        canvas.GoldHeap(-250, 320, 240, 120, 7);
        canvas.GoldHeap(260, 322, 230, 110, 9);
        // The treasures come last, to lie on top of the gold.
        canvas.DrawTurned(new ChestArt(196, ChestTier.Royal), -352, 176, -8);
        canvas.DrawTurned(new IconArt(Icon.Crown, 150), 262, 196, 12);
        canvas.DrawTurned(new IconArt(Icon.Gem, 92), -196, 214, -10);
    }

    void PaintBody(SKCanvas canvas)
    {
        var skin = Colors.Creature;
        // The tail goes first, so that the body hides where it starts.
        canvas.Limb("M110 210 Q280 250 330 130 Q346 60 300 40", 46, 13, skin, Colors.Ink);
        canvas.FillContour("M236 10 Q290 14 328 -4 Q306 36 300 88 Q276 42 236 10 Z", Membrane, Colors.Ink, 10);
        canvas.FillContour(
            "M-112 270 Q-150 120 -70 60 H70 Q150 120 112 270 Z",
            Brush.Across((skin.Dark(0.16f), 0), (skin.Light(0.3f), 0.3f), (skin, 0.62f), (skin.Dark(0.34f), 1)), Colors.Ink, 12);
        // The belly reaches down to 270 like the body but is narrower, which leaves skin visible
        // on both sides.
        canvas.FillContour("M-66 270 Q-88 150 -40 90 H40 Q88 150 66 270 Z", Brush.Down(cream, SKColor.Parse("#FFD98A")), Colors.Ink.Fade(0.4f), 4);
        canvas.StrokeContour("M-60 150 Q0 166 60 150 M-60 186 Q0 202 60 186 M-60 222 Q0 238 60 222", 5, SKColor.Parse("#E09A4A"));
    }

    void PaintHead(SKCanvas canvas)
    {
        var (skin, ink) = (Colors.Creature, Colors.Ink);
        // Horns and ears come before the skull, whose fill covers their roots.
        canvas.DrawMirrored(0, () =>
        {
            canvas.FillContour("M58 -118 Q66 -196 128 -218 Q132 -150 104 -92 Z", Brush.Down(cream, SKColor.Parse("#F0B868")), ink, 10);
            canvas.StrokeContour("M78 -150 L116 -142 M94 -180 L124 -176", 4, SKColor.Parse("#C07A3E"));
            canvas.FillContour("M112 -60 Q176 -96 192 -54 Q186 -14 118 -18 Z", Membrane, ink, 10);
        });
        canvas.FillContour(
            "M-128 -30 C-138 -118 -70 -152 0 -152 C70 -152 138 -118 128 -30 C150 30 96 92 0 92 C-96 92 -150 30 -128 -30 Z",
            Brush.Around(-40, -90, 230, (skin.Light(0.4f), 0), (skin, 0.55f), (skin.Dark(0.3f), 1)), ink, 12);
        // Three scales shrink down the forehead. Each is painted over the lower edge of the one
        // above: the first reaches below -120, and the second has its tip at -136.
        foreach (var (y, size) in (ReadOnlySpan<(float, float)>)[(-146, 26), (-116, 20), (-92, 15)])
        {
            // For y -116 and size 20, the tip is at -136, the corners are at -96 and the base
            // curves towards -86.
            using var scale = Contour.Of($"M{-size} {y + size} L0 {y - size} L{size} {y + size} Q0 {y + 1.5f * size} {-size} {y + size} Z");
            // The ink goes under the fill, which covers its inner part.
            canvas.Outline(scale, 8, ink);
            canvas.Fill(scale, Brush.Down(Palette.Gold, Palette.Orange));
        }

        canvas.Eyes(0, -22, 66, 27, SKColor.Parse("#FFD23F"));
        // The muzzle is painted after the skull and eyes, and carries the nostrils and mouth.
        canvas.FillContour(
            "M-82 42 C-82 4 -40 2 0 2 C40 2 82 4 82 42 C82 78 44 90 0 90 C-44 90 -82 78 -82 42 Z", Brush.Down(skin.Light(0.56f), skin.Light(0.26f)), ink.Fade(0.35f), 6);
        canvas.DrawMirrored(0, () => canvas.Fill(Shape.Oval(24, 22, 8, 6), ink));
        // The mouth must precede the teeth and tongue, which lie inside it.
        canvas.FillContour("M-44 44 Q0 60 44 44 Q36 78 0 78 Q-36 78 -44 44 Z", SKColor.Parse("#8E1F3A"));
        canvas.FillContour("M-36 47 L-28 62 L-20 50 Z M36 47 L28 62 L20 50 Z", SKColors.White);
        canvas.Fill(Shape.Oval(0, 72, 16, 6), SKColor.Parse("#FF9DB8"));
    }
}
