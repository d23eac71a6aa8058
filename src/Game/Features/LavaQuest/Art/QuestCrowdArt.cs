/*
 * Paints the ground and four rows of players, from the small ones at the back to the large ones in
 * front, so that nearer players overlap farther ones. Coordinates are those of the whole page,
 * shifted up by Top. Heads are made once per animal, shared by its players and disposed after the
 * last row.
 */
using SkiaSharp;

namespace LavaQuest;

/// <summary>The players before the start, shoulder to shoulder, with a gap for the own one. Nobody is cut by the edge, as wide windows mirror them there.</summary>
public sealed record QuestCrowdArt : Art
{
    /// <summary>Where its upper edge lies on the page.</summary>
    public const float Top = 1030;

    const string Ground = "M-20 1180 Q120 1090 280 1130 T560 1126 T820 1120 T1100 1170 V1920 H-20 Z";

    static readonly (float Y, int Count, float Scale)[] rows = [(1176, 11, 0.82f), (1236, 10, 0.98f), (1306, 9, 1.16f), (1394, 8, 1.34f)];

    static readonly string[] animals =
        ["panda", "tiger", "frog", "rabbit", "koala", "cat", "dog", "bear", "lion", "owl", "penguin", "monkey", "raccoon", "unicorn"];

    static readonly SKColor[] shirts = [Palette.Teal, Palette.Blue, Palette.Purple, Palette.Green, Palette.Pink, Palette.Red, SKColor.Parse("#3F62D8")];

    public override SKSize Size => new(Screen.Width, Screen.Height - Top);

    public override void Paint(SKCanvas canvas)
    {
        using var page = canvas.Moved(0, -Top);
        canvas.FillContour(Ground, Brush.Down(
            (SKColor.Parse("#FFE070"), 0), (SKColor.Parse("#FF9A2E"), 0.02f), (SKColor.Parse("#8A4A86"), 0.05f), (SKColor.Parse("#4A2058"), 0.4f)));
        var heads = new SKImage?[animals.Length];
        var player = 0;
        foreach (var (y, count, scale) in rows)
        {
            for (var i = 0; i < count; i++, player++)
            {
                // Only the two front rows have a gap: of 9 players the one in the middle (i = 4)
                // is left out, of 8 the middle two (3 and 4). The loop still counts them, so the
                // gap does not change the looks of those after it.
                var isGap = y > 1300 && MathF.Abs(i - (count - 1) / 2f) <= 0.9f;
                if (isGap)
                    continue;

                // Steps of 5 share no factor with 14, so all animals appear before one repeats:
                // first 2 (frog), then 7 (bear). As 14 is a multiple of 7, an animal keeps the
                // same shirt throughout.
                var number = player * 5 + 2;
                using var place = canvas.Moved(540 + Screen.Width * ((i + 0.5f) / count - 0.5f), y + 9 * (i % 2), scale);
                var art = new QuestPlayerArt(animals[number % animals.Length], shirts[number % shirts.Length], number % QuestPlayerArt.Poses);
                canvas.Translate(-QuestPlayerArt.Foot.X, -QuestPlayerArt.Foot.Y);
                art.Paint(canvas, heads[number % animals.Length] ??= art.CreateHead(canvas));
            }
        }

        foreach (var head in heads)
            head?.Dispose();
    }
}
