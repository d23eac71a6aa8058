/*
 * Paints a card in layers on the grid of its base class: metal frame, clipped scene, gold trim,
 * sparkles, name plate and stars. The scene wraps the card's cut-out between the back and the
 * front of one Diorama. Later layers overlap earlier ones, so the order of the calls is part of
 * the look.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>
/// An owned card, without its name. The set gives the land and the name plate; the stars give the hour, the size of the picture and,
/// from four on, rays and sparkles; the id arranges hills and plants; gold gilds all but the picture.
/// </summary>
public sealed record CardFaceArt(float Width, CollectionSetData Set, CollectionCardInfo Card) : CardShapedArt(Width)
{
    const int SparklingStars = 4;

    public SKColor PlateColor => Card.isGold ? Gilding.Ruby : Set.Color;

    protected override void PaintOnGrid(SKCanvas canvas)
    {
        var frame = Shape.Box(0, 0, 300, 394, 34);
        var edge = Card.isGold ? Gilding.Bronze : Gilding.Steel;
        canvas.Shadow(frame, 12, 9, 0.45f);
        // This box ends at 402 and the frame at 394, so the edge shows 8 units below but only 2 at
        // the sides and top, like the thickness of the card.
        canvas.Fill(Shape.Box(-2, -2, 304, 404, 36), edge);
        canvas.Fill(frame, Card.isGold ? Gilding.Gilt : Gilding.Silver);
        canvas.Outline(frame.Inset(2.5f), 3, Brush.Down(SKColors.White, SKColors.White.Fade(0.2f)));
        // The scene starts at inset 15, so a line of 2.5 units in the edge colour remains around
        // it.
        canvas.Fill(frame.Inset(12.5f), edge);
        PaintScene(canvas, frame.Inset(15));
        if (Card.isGold)
            PaintGoldTrim(canvas);

        if (Card.starCount >= SparklingStars)
        {
            foreach (var (x, y, radius) in new[] { (48, 104, 15), (260, 144, 12), (76, 72, 8) })
                canvas.DrawCentred(new SparkArt(radius), x, y);
        }

        PaintNamePlate(canvas);
        foreach (var (x, y, turn) in StarPlaces(Card.starCount))
            canvas.Star(x, y, 28, turn);
    }

    void PaintScene(SKCanvas canvas, Shape window)
    {
        using var clip = canvas.Within(window);
        // Stars count from one and hours from zero, so one star gives the Hour of value 0 and five
        // stars that of value 4; gold ignores the stars. The scene ends at 15 + 335 = 350, and the
        // band painted last, from 345 on, covers the rest of the window.
        var scene = new Diorama(canvas, 270, 335, Set.land, Card.isGold ? Hour.Gilded : (Hour)(Card.starCount - 1), Card.id);
        using (canvas.Moved(15, 15))
            scene.PaintBack(hasRays: Card.starCount >= SparklingStars);

        canvas.InnerShadow(window, 5, 5, Palette.Shadow.Fade(0.3f));
        if (Card.isGold)
            canvas.FillContour("M170 0 h56 L0 270 v-68 Z M244 0 h16 L0 312 v-20 Z", SKColors.White.Fade(0.35f));

        // One star gives a length of 207, five stars 243.
        var length = 198f + 9 * Card.starCount;
        canvas.Fill(Shape.Oval(150, 304, (Card.floats ? 0.24f : 0.4f) * length, 11), Palette.Shadow.Fade(0.35f), 5);
        // A floating picture keeps its centre, and is smaller and tilted over a narrower shadow. A
        // standing one moves its centre up as it grows, so its lower edge stays near 317: 308 -
        // 0.46 * 243 is about 196, plus half the length.
        if (Card.floats)
            canvas.CutOut(Card.artwork, 150, 178, 0.88f * length, turn: -9);
        else
            canvas.CutOut(Card.artwork, 150, 308 - 0.46f * length, length);

        using (canvas.Moved(15, 15))
            scene.PaintFront();

        canvas.Fill(Shape.Box(0, 345, 300, 60), (Card.isGold ? Palette.DeepGold : Set.Color).Dark(0.45f));
    }

    static void PaintGoldTrim(SKCanvas canvas)
    {
        canvas.DrawMirrored(150, () =>
        {
            // Undoes the offset of the mirror axis, so the corner can be written in card
            // coordinates.
            using var corner = canvas.Moved(-150, 0);
            canvas.FillContour("M-4 96 V32 Q-4 -4 32 -4 H50 V44 Q48 68 26 64 Q24 90 -4 96 Z", Gilding.Gilt, Gilding.Bronze, 5);
            canvas.Gem(7, 190, 9, Palette.Red);
        });

        // The same arch is stroked three times, ever narrower: 68, 63 and 55 leave 2.5 units of
        // bronze and 4 of gold on either side of the red.
        const string starBand = "M54 18 Q150 2 246 18";
        canvas.StrokeContour(starBand, 68, Gilding.Bronze);
        canvas.StrokeContour(starBand, 63, Palette.Gold);
        canvas.StrokeContour(starBand, 55, SKColor.Parse("#B81E44"));
    }

    void PaintNamePlate(SKCanvas canvas)
    {
        using var plate = Contour.Of("M-7 336 Q150 316 307 336 L299 362 L307 390 Q150 372 -7 390 L1 362 Z");
        canvas.Shadow(plate, 7, 4, 0.4f);
        canvas.Outline(plate, 6, Card.isGold ? Gilding.Gilt : PlateColor.Dark(0.5f));
        canvas.Fill(plate, Brush.Down(PlateColor.Light(0.3f), PlateColor, PlateColor.Dark(0.12f)));
        canvas.StrokeContour("M4 339 Q150 321 296 339", 2.5f, SKColors.White.Fade(0.5f));
    }
}
