using SkiaSharp;

namespace LavaQuest;

/// <summary>
/// The splash around somebody who missed the step: the ring and the drops behind, or the wave in front. In the sky it is puffs of cloud.
/// </summary>
public sealed record QuestSplashArt(LavaQuestThemeTypes Theme, bool IsInFront) : Art
{
    const string Drop = "M0 -26 Q15 -4 13 6 A13 13 0 0 1 -13 6 Q-15 -4 0 -26 Z";
    const string Wave = "M-84 2 Q-62 -16 -40 -2 T4 -2 T46 -2 T84 2 Q70 31 0 31 Q-70 31 -84 2 Z";

    static readonly (float X, float Y, float Scale)[] drops =
        [(-78, -34, 1), (-96, -74, 0.7f), (80, -40, 1.1f), (102, -84, 0.75f), (-52, -118, 0.55f), (60, -124, 0.6f)];

    static readonly (float X, float Y, float Radius)[] cloudBehind = [(-74, -6, 28), (-40, -20, 32), (2, -26, 36), (42, -20, 32), (76, -6, 28)];

    static readonly (float X, float Y, float Radius)[] cloudInFront = [(-66, 8, 24), (-30, 14, 28), (8, 16, 30), (44, 12, 26), (74, 6, 20)];

    /// <summary>The surface is at the middle.</summary>
    public override SKSize Size => new(240, 280);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Size.Width / 2, Size.Height / 2);
        var (light, deep) = (Theme.Pick("#FFF3A0", "#FFFFFF", "#E0FFF8"), Theme.Pick("#FF7A1E", "#A8CCF8", "#3CB8C4"));
        if (Theme == LavaQuestThemeTypes.SKY)
        {
            PaintPuffs(canvas, IsInFront ? cloudInFront : cloudBehind, light, deep);
            if (!IsInFront)
                PaintPuffs(canvas, drops.Select(static drop => (drop.X, drop.Y, 15 * drop.Scale)), light, deep);

            return;
        }

        if (IsInFront)
        {
            canvas.FillContour(Wave, Brush.Down((light, 0), (light.Mix(deep, 0.6f), 0.35f), (deep, 1)));
            return;
        }

        canvas.Fill(Shape.Oval(0, 2, 100, 30), light);
        canvas.Fill(Shape.Oval(0, 2, 84, 23), deep);
        foreach (var (x, y, scale) in drops)
        {
            using var drop = canvas.Moved(x, y, scale, 0.35f * x);
            canvas.FillContour(Drop, Brush.Down(light, deep), deep.Dark(0.4f), 6);
        }
    }

    /// <summary>The edges go below all puffs, so that only the outline of the cloud shows.</summary>
    internal static void PaintPuffs(SKCanvas canvas, IEnumerable<(float X, float Y, float Radius)> puffs, SKColor light, SKColor edge)
    {
        foreach (var (x, y, radius) in puffs)
            canvas.Fill(Shape.Disc(x, y, radius + 3), edge);

        foreach (var (x, y, radius) in puffs)
            canvas.Fill(Shape.Disc(x, y, radius), Brush.Down(light, light.Mix(edge, 0.35f)));
    }
}
