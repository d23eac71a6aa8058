/*
 * Composes a small scene from the quest's own art, clipped to a rounded card: land, a step, four
 * small players, the large leaning player and a chest. The frame and inner shadow come after the
 * clip has ended, so the outline is not cut at the card's edge.
 */
using SkiaSharp;

namespace LavaQuest;

/// <summary>A card that shows the player wavering at the edge of a step, while the others stand safe.</summary>
public sealed record QuestEdgeArt(LavaQuestThemeTypes Theme, string Animal) : Art
{
    static readonly Shape card = Shape.Box(0, 0, 812, 430, 40);

    static readonly (string Animal, float X, float Y, SKColor Shirt)[] others =
        [("koala", 110, 276, Palette.Teal), ("owl", 192, 266, Palette.Purple), ("frog", 144, 312, Palette.Pink), ("raccoon", 230, 310, Palette.Red)];

    public override SKSize Size => new(812, 430);

    public override SKRect Bounds => Grown(4);

    public override void Paint(SKCanvas canvas)
    {
        using (canvas.Within(card))
        {
            using (canvas.Moved(-126, -374))
            {
                // Squeezes the land in height so that more of it fits: the shore at 770 lands at
                // 770 * 0.76 - 374, about 211, near the middle of the card.
                canvas.Scale(1, 0.76f);
                canvas.Draw(new QuestLandArt(Theme), 0, 0);
            }

            using (canvas.Moved(298, 296, 1.1f))
                canvas.Draw(new QuestStepArt(Theme, 3, QuestStepKind.Passed), -QuestStepArt.Top.X, -QuestStepArt.Top.Y);

            foreach (var (animal, x, y, shirt) in others)
                PaintPlayer(canvas, animal, shirt, x, y, 1.05f, 0);

            PaintPlayer(canvas, Animal, Palette.Orange, 514, 312, 1.9f, 24);
            canvas.DrawCentred(new ChestArt(150, ChestTier.Royal), 716, 84);
        }

        canvas.Outline(card.Inset(-1), 5, Brush.Down(SKColors.White.Fade(0.9f), SKColors.White.Fade(0.3f)));
        canvas.InnerShadow(card, 6, 6, Palette.Shadow.Fade(0.35f));
    }

    /// <summary>
    /// Puts the origin at the player's foot, so scale and turn leave the foot at (x, y) and a
    /// turned player tips over it.
    /// </summary>
    static void PaintPlayer(SKCanvas canvas, string animal, SKColor shirt, float x, float y, float scale, float turn)
    {
        using var place = canvas.Moved(x, y, scale, turn);
        canvas.Draw(new QuestPlayerArt(animal, shirt), -QuestPlayerArt.Foot.X, -QuestPlayerArt.Foot.Y);
    }
}
