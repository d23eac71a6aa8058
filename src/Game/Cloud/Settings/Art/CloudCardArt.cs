/*
 * Paints a card of a fixed 812 by 292 units, from back to front: the body, the scenery clipped to
 * it, the border, a pile of coins, the main cloud and two sparks. CloudAccountCard takes its own
 * size from Width and Height and stands its state sign on SignCentre, so the cloud is left blank
 * here. The sign is placed apart from the cloud, so whoever moves one has to move the other.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The card of the cloud save in the settings: gold on a cloud in a light sky.</summary>
sealed record CloudCardArt : Art
{
    public const float Width = 812;
    public const float Height = 292;

    const string Cloud = "M-72 40 a37 37 0 1 1 -16 -70 a32 32 0 0 1 50 -12 a46 46 0 0 1 74 2 a32 32 0 0 1 52 10 a37 37 0 1 1 -16 70 a52 52 0 0 1 -72 2 a52 52 0 0 1 -72 -2 Z";

    /// <summary>Where the sign of the backup's state stands.</summary>
    public static readonly SKPoint SignCentre = new(160, 192);

    public override SKSize Size => new(Width, Height);

    /// <summary>
    /// The lowered copy of the card reaches 7 below its edge, which needs this room.
    /// </summary>
    public override SKRect Bounds => Grown(0, below: 8);

    public override void Paint(SKCanvas canvas)
    {
        var card = Shape.Box(0, 0, Width, Height, 44);
        canvas.Fill(card.Lower(7), SKColor.Parse("#5FA2D2"));
        canvas.Fill(card, Brush.Down(SKColor.Parse("#8FD3F7"), SKColor.Parse("#DDF4FF")));
        // The last small cloud is centred just 20 from the right edge, so without the clip it
        // would stick out.
        using (canvas.Within(card))
        {
            canvas.DrawCentred(new RaysArt(260, SKColors.White, 0.6f, 12), 160, 130);
            canvas.DrawCentred(new CloudArt(200), 40, 280);
            canvas.DrawCentred(new CloudArt(170), 250, 296);
            canvas.DrawCentred(new CloudArt(120), Width - 20, 40);
        }

        canvas.Outline(card.Inset(3), 5, Brush.Down(SKColors.White, SKColors.White.Fade(0.3f)));
        canvas.DrawCentred(new CoinPileArt(190, 2), 160, 100);
        using (canvas.Moved(160, 190))
        {
            using (canvas.Moved(0, 10))
                canvas.FillContour(Cloud, SKColor.Parse("#2A7DEB").Fade(0.35f), blur: 8);

            canvas.FillContour(Cloud, Brush.Down(SKColors.White, SKColors.White, SKColor.Parse("#CFE6FA")), SKColor.Parse("#6FB0E0"), 6);
        }

        canvas.DrawCentred(new SparkArt(16), 56, 62);
        canvas.DrawCentred(new SparkArt(12), 272, 84);
    }
}
