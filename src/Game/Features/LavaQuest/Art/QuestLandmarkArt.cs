/*
 * Draws the theme's landmark in a square 100 units wide around the origin, which the first Moved
 * scales to Length; at Length 200 each unit counts double. Numbers in the cases are therefore
 * independent of the button's size.
 */
using SkiaSharp;

namespace LavaQuest;

/// <summary>The quest's picture on the home button: a smoking volcano, a castle on a cloud, or a tree.</summary>
public sealed record QuestLandmarkArt(LavaQuestThemeTypes Theme, float Length) : Art
{
    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.12f * Length);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Length / 2, Length / 2, Length / 100);
        switch (Theme)
        {
            case LavaQuestThemeTypes.LAVA:
                canvas.DrawCentred(new IconArt(Icon.Volcano, 100), 0, 0);
                break;

            case LavaQuestThemeTypes.SKY:
                // The small scale ends with this block, so the clouds keep the 100 unit measure
                // and lie over the castle.
                using (canvas.Moved(0, -8, 0.155f))
                    canvas.DrawCentred(new CastleArt(), 0, 0);

                canvas.DrawCentred(new CloudArt(70), -20, 34);
                canvas.DrawCentred(new CloudArt(64), 24, 36);
                break;

            default:
                Greenery.PaintTree(canvas, 0, 46, 100);
                break;
        }
    }
}
